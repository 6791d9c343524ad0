import { bcadd, bcmul } from '@/common/decimal'
import { DAY, timeLeftText } from '@/common/time'
import { serverTime } from '@/platform/clock'
import type { GoodsRefund } from '@/types/goods-refund'
import { RefundState } from '@/types/refund'
import { listWords, pageWords, words } from './refund'

/** The options of the refund form. Their ids in requests and responses are their positions. */
export const goodsRefundChoices = {
  expressType: ['未收到货', '已收到货'],
  type: ['我要退款(无需退货)', '退货退款'],
  reason: ['不喜欢', '空包裹', '一直未送达', '颜色/尺码不符', '质量问题', '少件漏发', '假冒品牌'],
} as const

const options = (names: readonly string[]) => names.map((name, id) => ({ id, name }))

/** The options with their ids. */
export const goodsRefundOptions = {
  expressType: options(goodsRefundChoices.expressType),
  type: options(goodsRefundChoices.type),
  reason: options(goodsRefundChoices.reason),
}

const WITH_FREIGHT = 2

/**
 * Returns the maximum refund for an order line. It includes the freight in whole yuan, unless other lines share the
 * freight. `price` is the amount of an earlier application, which stays valid even if it is higher.
 */
export function goodsRefundLimit({
  goods,
  goods_number,
  freight_type,
  price = '0',
}: Pick<GoodsRefund, 'goods_number' | 'freight_type'> & {
  /** `actual_payment` is the paid amount after coupons, if the server has sent it. */
  goods: Pick<GoodsRefund['goods'], 'price' | 'number' | 'freight_price'> & { actual_payment?: string }
  price?: string
}) {
  const freight = Math.floor(Number(goods.freight_price) || 0)
  const hasFreight = goods_number === 1 || freight_type === WITH_FREIGHT
  const paid = goods.actual_payment ?? bcmul(goods.price, goods.number)
  const limit = Math.max(Number(bcadd(paid, hasFreight ? freight : 0)), Number(price))
  return { limit, freight, hasFreight }
}

export const goodsRefundListWords = listWords('卖家')
export const goodsRefundWords = pageWords('卖家', words('等待卖家同意', '您已成功发起退款，等待卖家同意'))

const EDITABLE = '如果退款被拒绝，您可以修改申请重新发起'

type Notes = Partial<Record<RefundState, readonly string[]>>

/** Additional notes for the states of a refund. */
export const pointsRefundNotes: Notes = {
  [RefundState.Asked]: [EDITABLE],
  [RefundState.Returned]: [EDITABLE, '卖家超时未处理，系统将自动确认'],
  [RefundState.Judged]: ['客服正在审核退款详情及退款历史记录', '大概1-3个工作日做出答复，请耐心等待'],
}
export const goodsRefundNotes: Notes = {
  ...pointsRefundNotes,
  [RefundState.Asked]: ['卖家同意或超时未处理，系统将自动确认', EDITABLE],
}

/** Returns the remaining time for the current step, or the time at which the refund has ended. */
export function goodsRefundTime(refund: GoodsRefund, now = serverTime()): string {
  const { createtime, agreetime, returntime, config } = refund
  switch (refund.state) {
    case RefundState.Asked:
      return timeLeftText(createtime + config.autoagree * DAY, now)
    case RefundState.Agreed:
      return timeLeftText(agreetime + config.returntime * DAY, now)
    case RefundState.Returned:
      return timeLeftText(returntime + config.receivingtime * DAY, now)
    case RefundState.Refused:
      return refund.rejecttime_text
    case RefundState.Judged:
      return '等待平台处理'
    case RefundState.Done:
      return refund.completetime_text
    case RefundState.Closed:
      return refund.closingtime_text
    default:
      return ''
  }
}
