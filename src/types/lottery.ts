/** Points, a coupon, or nothing. */
export type LotteryPrizeType = 'integral' | 'coupon' | 'noprize'

export interface LotteryPrize {
  id: number
  type: LotteryPrizeType
  title: string
  /** Its chance in per cent. */
  probability: number
}

export interface Lottery {
  /** What a draw costs. */
  lottery_consumes_points: number
  prize: LotteryPrize[]
}

export interface PrizeRecord {
  title: string
  type: LotteryPrizeType
  createtime_text: string
}

/** Somebody who has won something. */
export interface LotteryWinner {
  title: string
  user: { avatar: string; nickname: string }
}

/** A cell of a draw grid; its sizes are CSS lengths, and numbers are px. */
export interface DrawCell {
  /** Column and row, from 0. */
  x: number
  y: number
  background: string
  borderRadius?: string
  imgs?: { src: string; width: string; height?: string; top?: string }[]
  fonts: { text: string; top: string; fontSize: number | string; fontColor: string; wordWrap?: boolean }[]
}

/** How a draw grid looks. It travels to the platform's draw page as JSON. */
export interface DrawGridConfig {
  width: string
  height: string
  /** Frames inside each other. */
  blocks: { padding: string; imgs?: { src: string; width: string; height: string }[] }[]
  /** `range` is the chance of the prize. */
  prizes: (DrawCell & { id: number; range: number })[]
  buttons: DrawCell[]
}

/** What the platform's draw page asks the app to open: with type 3 the rules, otherwise the user's prizes. */
export interface DrawPageMessage {
  data?: { type?: number }[]
}
