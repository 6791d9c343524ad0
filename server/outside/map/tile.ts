import type { Spot } from './plan'

/** The SVG picture of one map tile. */

export const TILE_SIZE = 256
/** How far names may reach into the next tile, in pixels. */
export const MARGIN = 90
/** Half the width of the widest street, in pixels. */
const KERB = 40

/** The styles of areas and lines, in drawing order. */
const looks = {
  town: 'fill="#efede8" stroke="#efede8"',
  homes: 'fill="#f4f2ec"',
  offices: 'fill="#ecebf3"',
  school: 'fill="#f6eedb"',
  hospital: 'fill="#fae6e4"',
  park: 'fill="#cdebc2" stroke="#cdebc2"',
  tree: 'fill="none" stroke="#b5dda7"',
  path: 'fill="none" stroke="#e6f6df" stroke-width="2"',
  water: 'fill="#aadaf5" stroke="#aadaf5"',
  house: 'fill="#e3ded5" stroke="#d0c9bd" stroke-width=".7"',
  sideEdge: 'fill="none" stroke="#dad5cb"',
  mainEdge: 'fill="none" stroke="#d5cfc4"',
  trunkEdge: 'fill="none" stroke="#e8c56e"',
  side: 'fill="none" stroke="#fff"',
  main: 'fill="none" stroke="#fff"',
  trunk: 'fill="none" stroke="#ffe9ac"',
}
export type Look = keyof typeof looks

const short = (value: number) => Math.round(value * 10) / 10
const turnedSpot = ([x, y]: Spot, degrees: number): Spot => {
  const [cos, sin] = [Math.cos((degrees * Math.PI) / 180), Math.sin((degrees * Math.PI) / 180)]
  return [x * cos - y * sin, x * sin + y * cos]
}

export class Tile {
  private readonly scale: number
  private readonly paths: Partial<Record<Look, { path: string; width?: number }>> = {}
  private names = ''

  constructor(
    readonly zoom: number,
    private readonly column: number,
    private readonly row: number,
  ) {
    this.scale = TILE_SIZE * 2 ** zoom
  }

  /** Returns the tile's pixel for a point on the world map. */
  pixel = ([x, y]: Spot): Spot => [x * this.scale - this.column * TILE_SIZE, y * this.scale - this.row * TILE_SIZE]

  /** Returns the point on the world map for a pixel of the tile. */
  placeAt = ([x, y]: Spot): Spot => [
    (x + this.column * TILE_SIZE) / this.scale,
    (y + this.row * TILE_SIZE) / this.scale,
  ]

  shape(look: Look, pixels: Spot[]) {
    this.add(look, pixels, 'z')
  }

  line(look: Look, pixels: Spot[], width?: number) {
    this.add(look, pixels, '', width)
  }

  /** Adds lines to the path of their style. Relative coordinates keep the picture small. */
  private add(look: Look, pixels: Spot[], end: string, width?: number) {
    const isOut = (at: 0 | 1) =>
      pixels.every((one) => one[at] < -KERB) || pixels.every((one) => one[at] > TILE_SIZE + KERB)
    if (isOut(0) || isOut(1)) return
    const places = pixels.map(([x, y]) => [short(x), short(y)] as const)
    const steps = places.slice(1).map(([x, y], at) => `${short(x - places[at]![0])} ${short(y - places[at]![1])}`)
    const lookPath = (this.paths[look] ??= { path: '', width })
    lookPath.path += `M${places[0]!.join(' ')}l${steps.join(' ')}${end}`
  }

  /** Writes text centred on a pixel. It has the same position on every tile that it touches. */
  write([x, y]: Spot, text: string, size: number, colour: string, more = '') {
    if (Math.max(Math.abs(x - TILE_SIZE / 2), Math.abs(y - TILE_SIZE / 2)) > TILE_SIZE / 2 + MARGIN) return
    this.names += `<text x="${short(x)}" y="${short(y + size * 0.36)}" font-size="${size}" fill="${colour}" ${more}>${text}</text>`
  }

  /**
   * Writes text along a line. `at` returns the line's points by their distance from its middle. Letters stay as upright
   * as possible.
   */
  writeAlong(at: (pixels: number) => Spot, text: string, size: number, colour: string, spacing = 1.15) {
    const step = size * spacing
    const letters = Array.from(text, (_, index) => {
      const along = (index - (text.length - 1) / 2) * step
      const [[x, y], [fromX, fromY], [toX, toY]] = [at(along), at(along - step / 2), at(along + step / 2)]
      const slope = (Math.atan2(toY - fromY, toX - fromX) * 180) / Math.PI
      const turn = slope > 45 ? slope - 90 : slope
      const [left, low] = turnedSpot([-size / 2, size * 0.36], turn)
      return [x + left, y + low, turn].map(short)
    })
    const [xs, ys, turns] = [0, 1, 2].map((part) => letters.map((letter) => letter[part]).join(' '))
    this.names += `<text x="${xs}" y="${ys}" rotate="${turns}" font-size="${size}" fill="${colour}" text-anchor="start">${text}</text>`
  }

  /** Draws a round sign with a white symbol. */
  sign([x, y]: Spot, drawing: string, colour: string) {
    this.names += `<g transform="translate(${short(x)} ${short(y)})"><circle r="8" fill="${colour}" stroke="#fff"/><path d="${drawing}" fill="#fff"/></g>`
  }

  picture(): string {
    const paths = Object.entries(looks).map(([look, colours]) => {
      const { path, width } = this.paths[look as Look] ?? {}
      return path ? `<path ${colours}${width ? ` stroke-width="${short(width)}"` : ''} d="${path}"/>` : ''
    })
    return [
      `<svg xmlns="http://www.w3.org/2000/svg" width="${TILE_SIZE}" height="${TILE_SIZE}" viewBox="0 0 ${TILE_SIZE} ${TILE_SIZE}">`,
      `<rect width="${TILE_SIZE}" height="${TILE_SIZE}" fill="#f5f4f0"/>`,
      `<g stroke-linecap="round" stroke-linejoin="round">${paths.join('')}</g>`,
      '<g font-family="PingFang SC, Noto Sans CJK SC, Microsoft YaHei, sans-serif" text-anchor="middle" stroke="#fff"',
      ' stroke-opacity=".9" stroke-width="3" stroke-linejoin="round" paint-order="stroke">',
      `${this.names}</g></svg>`,
    ].join('')
  }
}
