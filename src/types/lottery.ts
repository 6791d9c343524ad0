import { anything, boolean, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** Points, a coupon or no prize. */
export type LotteryPrizeType = 'integral' | 'coupon' | 'noprize'

const prizeType = text as Reader<LotteryPrizeType>

/** The id in the server's own type, because the draw page on the platform's web site compares it. */
const prizeId = needed(anything as Reader<number | string>)

export const LotteryPrize = record({
  id: prizeId,
  type: prizeType,
  title: text,
  /** The probability of the prize in per cent. */
  probability: number,
})
export interface LotteryPrize extends Read<typeof LotteryPrize> {}

export const Lottery = record({
  /** The price of a draw in points. */
  lottery_consumes_points: needed(number),
  prize: list(LotteryPrize),
})
export interface Lottery extends Read<typeof Lottery> {}

export const PrizeRecord = record({ title: text, type: prizeType, createtime_text: text })
export interface PrizeRecord extends Read<typeof PrizeRecord> {}

/** A recent winner with the prize. */
export const LotteryWinner = record({ title: text, user: record({ avatar: text, nickname: text }) })
export interface LotteryWinner extends Read<typeof LotteryWinner> {}

/** A cell of a draw grid. Sizes are CSS lengths; numbers are pixels. */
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

/** The layout of a draw grid. The platform's draw page gets it as JSON. */
export const DrawGridConfig = record({
  width: text,
  height: text,
  /** Nested frames, the outermost first. */
  blocks: list(record({ padding: text, imgs: optional(list(record({ src: text, width: text, height: text }))) })),
  /** `range` is the probability of the prize. */
  prizes: list(record({ ...DrawCell.fields, id: prizeId, range: number })),
  buttons: list(DrawCell),
})
export interface DrawGridConfig extends Read<typeof DrawGridConfig> {}

/** A message from the platform's draw page. Type 3 opens the rules, other types open the user's prizes. */
export const DrawPageMessage = record({ data: list(record({ type: number })) })
export interface DrawPageMessage extends Read<typeof DrawPageMessage> {}
