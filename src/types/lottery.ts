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
