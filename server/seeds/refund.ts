import { RefundState } from '../../src/types/refund'

/** Refunds of service orders in all states, oldest first. New ones have to be added at the end. */

export interface SeededRefund {
  id: number
  order_id: number
  state: RefundState
  reasonId: number
  refund_content: string
  /** Age of the application in days, and the number of hours until the decision. */
  daysAgo: number
  hours?: number
  /** The refunded amount, if it isn't the whole price. */
  price?: string
  images?: string[]
  /** The payment method of the order: see `refund_pay_type`. */
  payway?: 0 | 1 | 2
  /** The visits were refunded as credits, as older refunds were. */
  inCredits?: boolean
  refusereason?: string
}

export const seededRefunds: SeededRefund[] = [
  {
    id: 8,
    order_id: 13,
    state: RefundState.Done,
    reasonId: 2,
    refund_content: '提前回家了，最后一天不用来了。',
    daysAgo: 74,
    hours: 5,
    inCredits: true,
  },
  {
    id: 3,
    order_id: 12,
    state: RefundState.Closed,
    reasonId: 2,
    refund_content: '行程可能有变，先申请退款。',
    daysAgo: 50,
    hours: 2,
  },
  {
    id: 11,
    order_id: 220,
    state: RefundState.Done,
    reasonId: 2,
    refund_content: '搬家推迟了，暂时不用送宠物过去。',
    daysAgo: 25,
    hours: 3,
  },
  {
    id: 2,
    order_id: 22,
    state: RefundState.Done,
    reasonId: 0,
    refund_content: '选错规格了，重新下单。',
    daysAgo: 9,
    hours: 3,
    payway: 2,
  },
  {
    id: 1,
    order_id: 4,
    state: RefundState.Failed,
    reasonId: 1,
    refund_content: '最后一次只待了二十分钟，比约定的时间少了一半。',
    daysAgo: 6,
    hours: 24,
    price: '28.00',
    images: ['/uploads/scene/4.png'],
    payway: 2,
  },
  {
    id: 6,
    order_id: 38,
    state: RefundState.Refused,
    reasonId: 3,
    refund_content: '不想要了',
    daysAgo: 2,
    hours: 20,
    refusereason: '申请理由不够具体，请补充说明后重新提交。',
  },
  {
    id: 7,
    order_id: 39,
    state: RefundState.Paying,
    reasonId: 2,
    refund_content: '家人临时回来了，可以自己照顾。',
    daysAgo: 0.4,
    hours: 6,
    payway: 1,
  },
  {
    id: 9,
    order_id: 40,
    state: RefundState.Refused,
    reasonId: 2,
    refund_content: '家人提前回来了，可以自己喂。',
    daysAgo: 0.3,
    hours: 2,
    refusereason: '当天的时间已经为您预留，猫砂和罐头也按您的要求备好了',
  },
  {
    id: 10,
    order_id: 219,
    state: RefundState.Asked,
    reasonId: 2,
    refund_content: '行程取消了，不用托运了。',
    daysAgo: 0.3,
  },
  {
    id: 5,
    order_id: 31,
    state: RefundState.Asked,
    reasonId: 2,
    refund_content: '出差取消了，不需要上门了。',
    daysAgo: 0.2,
  },
  {
    id: 4,
    order_id: 6,
    state: RefundState.Asked,
    reasonId: 2,
    refund_content: '狗狗感冒了，医生让在家休息几天，这次先不遛了。',
    daysAgo: 0.1,
    images: ['/uploads/scene/10.png', '/uploads/scene/2.png'],
  },
]
