/*
 * Supplies sample refunds for two kinds of orders, each told as a dated history instead of a
 * single current state. The last step of a history is the state the refund is in now, and the
 * earlier ones show how it got there. Ages are relative, so the samples stay recent whenever they
 * are used. The complaints fit the goods that were ordered: integral order 5 has a loose sisal
 * rope, and the fifth row of `pointsRows` in mall.ts is the sisal cat tree.
 */
import type { GoodsRefundState } from '../../src/types/goods-refund'
import { RefundState } from '../../src/types/refund'

/**
 * Short names for the histories below. Each of these states is the last step of at least one
 * refund, so removing an entry can leave a state without a sample.
 */
const { Asked, Agreed, Refused, Judged, Done, Closed, Returned, Paying, Failed } = RefundState

/**
 * Steps run from the oldest to the newest, so `ago` falls from one to the next, and each history
 * starts with `Asked`. Days may be fractions: 0.4 is a little under ten hours.
 */
export interface SeededGoodsRefund {
  kind: 'integral' | 'groups'
  /**
   * Unique only together with `kind`: orders 5 to 11 occur in both kinds.
   */
  order_id: number
  /** The user's choices as positions in `goodsRefundChoices`. */
  choices: [expressType: number, type: number, reason: number]
  /**
   * The user's own words. They may be empty, as in three of the group orders.
   */
  refund_content: string
  /**
   * The seller's answer, set where the history contains `Refused`. It stays when a later step
   * follows, as with `Judged`.
   */
  refusal?: string
  /** The returned parcel has arrived at the seller. */
  hasArrived?: boolean
  /** The history of the refund: each state and how many days ago it was reached. */
  steps: [state: GoodsRefundState, ago: number][]
}

const USED = '商品有明显使用痕迹，影响二次销售，无法退货。'

/** Refunds in all states. Their ids are numbered from 1. */
export const goodsRefundSeeds: SeededGoodsRefund[] = [
  {
    kind: 'integral',
    order_id: 5,
    choices: [1, 1, 4],
    refund_content: '立柱的剑麻绳松了一圈，猫一抓就掉屑。',
    steps: [[Asked, 0.4]],
  },
  {
    kind: 'integral',
    order_id: 6,
    choices: [1, 1, 0],
    refund_content: '颜色和家里不太搭。',
    refusal: USED,
    steps: [
      [Asked, 4],
      [Refused, 3],
    ],
  },
  {
    kind: 'integral',
    order_id: 7,
    choices: [1, 1, 3],
    refund_content: '比想象的大，卫生间放不下。',
    steps: [
      [Asked, 3],
      [Agreed, 2.2],
    ],
  },
  {
    kind: 'integral',
    order_id: 8,
    choices: [1, 1, 4],
    refund_content: '门锁扣不紧，不敢带上飞机。',
    steps: [
      [Asked, 5],
      [Agreed, 4],
      [Returned, 1],
    ],
  },
  {
    kind: 'integral',
    order_id: 9,
    choices: [1, 1, 3],
    refund_content: '小一号，猫钻不进去。',
    hasArrived: true,
    steps: [
      [Asked, 8],
      [Agreed, 7],
      [Returned, 3],
    ],
  },
  {
    kind: 'integral',
    order_id: 10,
    choices: [1, 1, 3],
    refund_content: '尺码偏小。',
    hasArrived: true,
    steps: [
      [Asked, 14],
      [Agreed, 13],
      [Returned, 12],
      [Done, 9],
    ],
  },
  {
    kind: 'integral',
    order_id: 11,
    choices: [1, 0, 5],
    refund_content: '少了替换齿。',
    steps: [
      [Asked, 12],
      [Closed, 11],
    ],
  },
  {
    kind: 'groups',
    order_id: 5,
    choices: [0, 0, 2],
    refund_content: '物流五天没有更新了。',
    steps: [[Asked, 0.5]],
  },
  {
    kind: 'groups',
    order_id: 6,
    choices: [1, 1, 3],
    refund_content: '想换长一点的。',
    steps: [
      [Asked, 3],
      [Agreed, 1.3],
    ],
  },
  {
    kind: 'groups',
    order_id: 7,
    choices: [1, 1, 0],
    refund_content: '味道太浓，狗狗一直打喷嚏。',
    refusal: USED,
    steps: [
      [Asked, 5],
      [Refused, 4],
    ],
  },
  {
    kind: 'groups',
    order_id: 8,
    choices: [1, 0, 6],
    refund_content: '瓶身的防伪码查不到。',
    refusal: '本店商品均为正品，请提供检测报告。',
    steps: [
      [Asked, 6],
      [Refused, 5],
      [Judged, 1],
    ],
  },
  {
    kind: 'groups',
    order_id: 9,
    choices: [1, 0, 5],
    refund_content: '少发了一个替换头。',
    steps: [
      [Asked, 12],
      [Done, 11],
    ],
  },
  {
    kind: 'groups',
    order_id: 10,
    choices: [1, 1, 0],
    refund_content: '',
    steps: [
      [Asked, 9],
      [Closed, 8],
    ],
  },
  {
    kind: 'groups',
    order_id: 11,
    choices: [1, 1, 3],
    refund_content: '放不进后备箱。',
    steps: [
      [Asked, 6],
      [Agreed, 5],
      [Returned, 2],
    ],
  },
  {
    kind: 'groups',
    order_id: 12,
    choices: [0, 0, 0],
    refund_content: '',
    steps: [
      [Asked, 1],
      [Paying, 0.3],
    ],
  },
  {
    kind: 'groups',
    order_id: 13,
    choices: [0, 0, 2],
    refund_content: '',
    steps: [
      [Asked, 10],
      [Failed, 8],
    ],
  },
]
