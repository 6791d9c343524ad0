import type { GoodsRefundInput, GoodsRefundState } from '../../src/types/goods-refund'
import { RefundState, type RefundLogEntry } from '../../src/types/refund'
import { money } from '../../src/common/number'
import { goodsRefundChoices, goodsRefundLimit } from '../../src/models/goods-refund'
import { DAY, momentText, now } from '../base/time'
import { state } from '../base/world'
import { goodsRefundSeeds, type SeededGoodsRefund } from '../seeds/goods-refund'
import { groupOrders, type GroupLine, type GroupOrder } from './groups'
import { firmName, parcelFirms, type Parcel } from './logistics'
import { personOf, assistant } from './people'
import { pointsOrders, type PointsOrder } from './points-order'
import { shopOf } from './shop'

/** Refunds of goods from the points shop, and from shops with group purchases. */

const { Asked, Agreed, Refused, Judged, Done, Closed, Returned, Paying, Failed } = RefundState

export interface KeptGoodsRefund extends GoodsRefundInput {
  id: number
  user_id: number
  kind: SeededGoodsRefund['kind']
  order_id: number
  /** The line of the order. */
  line_id: number
  state: GoodsRefundState
  price: string
  integral: number
  /** When the refund reached each state, in seconds. */
  times: Partial<Record<GoodsRefundState, number>>
  /** Why the seller has refused. */
  refusal: string
  /** The parcel in which the goods go back. */
  parcel?: Parcel
  /** The cost of the return, as stated by the user. */
  freight?: string
  log: { by: 'buyer' | 'seller' | 'platform'; createtime: number; content: string }[]
}

/* ---- steps ---- */

type Step = [by: KeptGoodsRefund['log'][number]['by'], content: string]

const amountText = ({ price, integral }: KeptGoodsRefund) => `${integral ? `${integral} 积分和 ` : ''}${price} 元`

/** Creates the log entry for each new state. The refund still has its previous state. */
const steps: Record<GoodsRefundState, (refund: KeptGoodsRefund) => Step> = {
  [Asked]: (refund) => [
    'buyer',
    `申请退款 ${amountText(refund)}，原因：${goodsRefundChoices.reason[refund.reason]}。${refund.refund_content}`,
  ],
  [Agreed]: ({ state }) =>
    state === Judged ? ['platform', '判定可以退货，请寄回商品。'] : ['seller', '同意退货，请寄回商品。'],
  [Refused]: ({ state, refusal }) => [state === Judged ? 'platform' : 'seller', `拒绝了退款申请：${refusal}`],
  [Judged]: () => ['buyer', '申请平台介入。'],
  [Done]: (refund) => ['platform', `已退回 ${amountText(refund)}。`],
  [Closed]: () => ['buyer', '关闭了退款申请。'],
  [Returned]: ({ parcel, freight }) => [
    'buyer',
    `已寄回商品，${parcel ? `${firmName(parcel)} ${parcel.number}` : ''}${freight ? `，运费 ${freight} 元` : ''}。`,
  ],
  [Paying]: () => ['platform', '已提交给支付平台退款。'],
  [Failed]: () => ['platform', '支付平台退款失败，请联系商家。'],
}

export function changeState(refund: KeptGoodsRefund, state: GoodsRefundState, createtime = now()) {
  const [by, content] = steps[state](refund)
  refund.state = state
  refund.times[state] = createtime
  refund.log.unshift({ by, createtime, content })
}

export function markReturned({ parcel, log }: KeptGoodsRefund, createtime = now()) {
  if (!parcel) return
  parcel.arrivedtime = createtime
  log.unshift({ by: 'seller', createtime, content: '已签收退回的商品，正在验货。' })
}

/* ---- what is given back ---- */

/** A line of an order, with the highest amounts that can be refunded. */
export type RefundableLine = Pick<KeptGoodsRefund, 'kind' | 'order_id' | 'line_id' | 'price' | 'integral'>

export const refundablePointsOrder = ({ id, goods, price, integral }: PointsOrder): RefundableLine => ({
  kind: 'integral',
  order_id: id,
  line_id: goods.id,
  price,
  integral,
})

/** `askedPrice` is the amount that the user has requested before. */
export const refundableLine = (
  { id, goods, freight_type }: GroupOrder,
  line: GroupLine,
  askedPrice?: string,
): RefundableLine => ({
  kind: 'groups',
  order_id: id,
  line_id: line.id,
  price: money(goodsRefundLimit({ goods: line, goods_number: goods.length, freight_type, price: askedPrice }).limit),
  integral: 0,
})

/** Returns the newest refund for a line of an order. */
export const goodsRefundOf = (kind: KeptGoodsRefund['kind'], line: number) =>
  goodsRefunds().find((refund) => refund.kind === kind && refund.line_id === line)

function seededRefund(
  { kind, order_id, choices, steps, hasArrived, ...seed }: SeededGoodsRefund,
  at: number,
): KeptGoodsRefund {
  const [expressType, type, reason] = choices
  const order = groupOrders()[order_id - 1]!
  const refund: KeptGoodsRefund = {
    ...(kind === 'integral'
      ? refundablePointsOrder(pointsOrders()[order_id - 1]!)
      : refundableLine(order, order.goods[0]!)),
    id: at + 1,
    user_id: 1,
    state: Asked,
    expressType,
    type,
    reason,
    images: [],
    times: {},
    refusal: '',
    log: [],
    ...seed,
  }
  const momentOf = (daysAgo: number) => Math.floor(now() - daysAgo * DAY)
  for (const [state, daysAgo] of steps) {
    if (state === Returned) {
      const senttime = momentOf(daysAgo)
      refund.parcel = {
        carrier: 'zhongtong',
        number: `7812${4456018 + at}`,
        mobile: '13800138000',
        senttime,
        arrivedtime: 0,
      }
    }
    changeState(refund, state, momentOf(daysAgo))
    if (state === Returned && hasArrived) markReturned(refund, momentOf(daysAgo - 1))
  }
  return refund
}

/** Newest first. */
export const goodsRefunds = state(() =>
  goodsRefundSeeds.map(seededRefund).sort((one, other) => other.times[Asked]! - one.times[Asked]!),
)

const openStates: GoodsRefundState[] = [Asked, Agreed, Judged, Returned, Paying]

export const isOpenGoodsRefund = ({ state }: KeptGoodsRefund) => openStates.includes(state)

/** Returns whether money or points may still be returned to the user. */
export const hasOpenGoodsRefund = (user: { id: number }) =>
  goodsRefunds().some((refund) => refund.user_id === user.id && isOpenGoodsRefund(refund))

/* ---- what the app gets ---- */

/** Returns the fields that refunds of the points shop and of other shops share. */
export function refundFacts({ id, price, expressType, type, reason, refund_content, times, parcel }: KeptGoodsRefund) {
  return {
    id,
    price,
    expressType,
    type,
    reason,
    refund_content,
    expressType_text: goodsRefundChoices.expressType[expressType] ?? '',
    type_text: goodsRefundChoices.type[type] ?? '',
    // Refunds by the platform have no chosen reason, only a text.
    reason_text: goodsRefundChoices.reason[reason] ?? refund_content,
    createtime_text: momentText(times[Asked]),
    kuaidi: parcelFirms.map(({ code, name }) => ({ code, name })),
    express_name: parcel ? firmName(parcel) : '',
    express_no: parcel?.number ?? '',
  }
}

/** Returns the history of a refund, newest first, with the name and avatar of whoever took each step. */
export function logOf({ kind, user_id, order_id, log }: KeptGoodsRefund): RefundLogEntry[] {
  const order = kind === 'groups' && groupOrders().find(({ id }) => id === order_id)
  const shop = order && shopOf(order)
  const people = {
    buyer: personOf(user_id) ?? { nickname: '我', avatar: '' },
    seller: shop
      ? { nickname: shop.shopname, avatar: shop.avatar }
      : { nickname: '积分商城', avatar: '/uploads/nav/points.png' },
    platform: { nickname: 'Tovimo', avatar: assistant.avatar },
  }
  return log.map(({ by, createtime, content }, at) => ({
    id: log.length - at,
    name: people[by].nickname,
    avatar: people[by].avatar,
    createtime_text: momentText(createtime),
    content,
  }))
}
