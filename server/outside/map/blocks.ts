/*
 * Cuts the ground between main streets in two, again and again, until each piece is small enough
 * to become a block with a use and perhaps a name. Each cut leaves a side street behind. All
 * choices come from `chance`, so the same arguments give the same quarter.
 */
import type { Street } from './plan'
import { chance } from './made-up'
import { homesName, lane } from './names'

/** Creates the blocks and side streets between four main streets. */

export interface Piece {
  west: number
  east: number
  north: number
  south: number
}

export interface Block extends Piece {
  use: 'homes' | 'towers' | 'offices' | 'park' | 'school' | 'hospital'
  /** "" for blocks without a name. */
  name: string
}

export interface Quarter {
  streets: Street[]
  blocks: Block[]
}

/** Divides an area by side streets until its blocks are small. */
export function divide(city: number, across: number, down: number, ground: Piece): Quarter {
  const streets: Street[] = []
  const blocks: Block[] = []

  function split(piece: Piece, depth: number) {
    const { west, east, north, south } = piece
    // `at` tells the draws of one piece apart. The depth is needed too: the first half keeps its
    // parent's north-west corner and would otherwise repeat the parent's draws.
    const draw = (at: number) => chance(city, across, down, Math.round(west), Math.round(north), depth, at)
    const [wide, high] = [east - west, south - north]
    const isLarge = depth === 1 && draw(1) < 0.08
    // The limit lies between 300 and 460 metres. With a draw of 0.5 it is 380, so a piece of 350
    // by 370 becomes a block.
    if (isLarge || Math.max(wide, high) < 300 + 160 * draw(2)) {
      blocks.push({ west, east, north, south, ...useOf(isLarge, draw) })
      return
    }
    const upright = wide > high
    const at = (upright ? west : north) + (upright ? wide : high) * (0.4 + 0.2 * draw(3))
    const [from, to] = upright ? [north, south] : [west, east]
    const name = lane(across, down, streets.length) + (draw(4) < 0.75 ? '路' : '街')
    streets.push({ name, rank: 0, upright, at, from, to })
    // The order of these two calls matters, since names depend on how many streets and blocks
    // exist already.
    split({ ...piece, [upright ? 'east' : 'south']: at }, depth + 1)
    split({ ...piece, [upright ? 'west' : 'north']: at }, depth + 1)
  }

  function useOf(isLarge: boolean, draw: (at: number) => number): Pick<Block, 'use' | 'name'> {
    const at = blocks.length
    const stem = lane(across, down, at + 5)
    const luck = draw(5)
    if (isLarge) return luck < 0.6 ? { use: 'park', name: `${stem}公园` } : { use: 'school', name: `${stem}大学` }
    // The limits add up: 7% parks, 6% schools, 2% hospitals.
    if (luck < 0.07) return { use: 'park', name: `${stem}公园` }
    if (luck < 0.13) return { use: 'school', name: `${stem}${luck < 0.1 ? '小学' : '中学'}` }
    if (luck < 0.15) return { use: 'hospital', name: `${stem}医院` }
    const isCentral = Math.hypot(across, down) < 4
    if (luck < (isCentral ? 0.4 : 0.22))
      return { use: 'offices', name: draw(6) < 0.5 ? `${stem}${isCentral ? '中心' : '广场'}` : '' }
    return { use: luck < 0.65 ? 'homes' : 'towers', name: draw(6) < 0.6 ? homesName(across, down, at) : '' }
  }

  split(ground, 0)
  return { streets, blocks }
}
