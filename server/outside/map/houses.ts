import type { Block, Piece } from './blocks'
import { chance } from './made-up'

/** The size of the houses and the space between them, in metres. */
const sizes = {
  homes: { wide: 46, high: 13, gap: 12, yard: 24 },
  towers: { wide: 27, high: 20, gap: 24, yard: 30 },
  offices: { wide: 64, high: 44, gap: 22, yard: 26 },
  school: { wide: 62, high: 16, gap: 30, yard: 34 },
  hospital: { wide: 58, high: 26, gap: 24, yard: 30 },
}
/** The distance from the middle of a street to the first house, in metres. */
const FENCE = 20

interface House extends Piece {
  /** Such as "6号楼"; "" for buildings without homes. */
  number: string
}

/** Returns the houses of a block: as many rows and columns as fit. */
export function housesOf({ use, west, east, north, south }: Block): House[] {
  if (use === 'park') return []
  const { wide, high, gap, yard } = sizes[use]
  const [width, height] = [east - west - 2 * FENCE, south - north - 2 * FENCE]
  const columns = Math.floor((width + gap) / (wide + gap))
  const rows = Math.floor((height + yard) / (high + yard))
  const left = west + FENCE + (width - columns * (wide + gap) + gap) / 2
  const top = north + FENCE + (height - rows * (high + yard) + yard) / 2
  const places = Array.from({ length: columns * rows }, (_, at) => [
    left + (at % columns) * (wide + gap),
    top + Math.floor(at / columns) * (high + yard),
  ]) as [number, number][]
  return places
    .filter((place) => chance(...place.map(Math.round)) > 0.08)
    .map(([x, y], at) => ({
      west: x,
      east: x + wide,
      north: y,
      south: y + high,
      number: use === 'homes' ? `${at + 1}幢` : use === 'towers' ? `${at + 1}号楼` : '',
    }))
}
