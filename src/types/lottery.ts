import { anything, boolean, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** Points, a coupon, or nothing. */
export type LotteryPrizeType = 'integral' | 'coupon' | 'noprize'

const prizeType = text as Reader<LotteryPrizeType>

/** The id as the server writes it, since the draw page of the platform's web site gets it, too. */
const prizeId = needed(anything as Reader<number | string>)

export const LotteryPrize = record({
  id: prizeId,
  type: prizeType,
  title: text,
  /** The chance to win it, in per cent. */
  probability: number,
})
export interface LotteryPrize extends Read<typeof LotteryPrize> {}

export const Lottery = record({
  /** How many points a draw costs. */
  lottery_consumes_points: needed(number),
  prize: list(LotteryPrize),
})
export interface Lottery extends Read<typeof Lottery> {}

export const PrizeRecord = record({ title: text, type: prizeType, createtime_text: text })
export interface PrizeRecord extends Read<typeof PrizeRecord> {}

/** Somebody who has won something. */
export const LotteryWinner = record({ title: text, user: record({ avatar: text, nickname: text }) })
export interface LotteryWinner extends Read<typeof LotteryWinner> {}

/** A cell of a draw grid; its sizes are CSS lengths, and numbers are px. */
const DrawCell = record({
  /** Column and row, from 0. */
  x: number,
  y: number,
  background: text,
  borderRadius: optional(text),
  imgs: list(record({ src: text, width: text, height: optional(text), top: optional(text) })),
  fonts: list(
    record({
      text,
      top: text,
      fontSize: anything as Reader<number | string>,
      fontColor: text,
      wordWrap: optional(boolean),
    }),
  ),
})
export interface DrawCell extends Read<typeof DrawCell> {}

/** How a draw grid looks. It travels to the platform's draw page as JSON. */
export const DrawGridConfig = record({
  width: text,
  height: text,
  /** Frames inside each other. */
  blocks: list(record({ padding: text, imgs: optional(list(record({ src: text, width: text, height: text }))) })),
  /** `range` is the chance of the prize. */
  prizes: list(record({ ...DrawCell.fields, id: prizeId, range: number })),
  buttons: list(DrawCell),
})
export interface DrawGridConfig extends Read<typeof DrawGridConfig> {}

/** What the platform's draw page asks the app to open: with type 3 the rules, otherwise the user's prizes. */
export const DrawPageMessage = record({ data: list(record({ type: number })) })
export interface DrawPageMessage extends Read<typeof DrawPageMessage> {}
