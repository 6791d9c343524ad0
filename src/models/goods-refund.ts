import { bcadd, bcmul } from '@/common/number'
import type { GoodsRefund } from '@/types/goods-refund'

/** What users say of goods that they give back: each answer goes by its position. */
export const goodsRefundChoices = {
  expressType: ['未收到货', '已收到货'],
  type: ['我要退款(无需退货)', '退货退款'],
  reason: ['不喜欢', '空包裹', '一直未送达', '颜色/尺码不符', '质量问题', '少件漏发', '假冒品牌'],
} as const

export enum GoodsRefundState {
  Applied = 0,
  /** The seller has agreed, and waits for the goods. */
  Returning = 1,
  Refused = 2,
  /** The platform decides between the two. */
  Disputed = 3,
  Refunded = 4,
  Closed = 5,
  /** The goods are on their way to the seller, or there. */
  Returned = 6,
  /** A payment service pays the money back. */
  Paying = 7,
  Failed = 8,
}

/** The user can still do without the refund. */
export const isGoodsRefundOpen = (state: GoodsRefundState) =>
  ![GoodsRefundState.Refunded, GoodsRefundState.Closed, GoodsRefundState.Paying, GoodsRefundState.Failed].includes(
    state,
  )

const WITH_FREIGHT = 2

/** The most that a line of an order can bring back. Whole yuan of its freight are part of it, unless other lines share it. */
export function goodsRefundLimit({
  goods,
  goods_number,
  freight_type,
}: Pick<GoodsRefund, 'goods' | 'goods_number' | 'freight_type'>) {
  const freight = Math.floor(Number(goods.freight_price) || 0)
  const hasFreight = goods_number === 1 || freight_type === WITH_FREIGHT
  const limit = Number(bcadd(bcmul(goods.price, goods.number), hasFreight ? freight : 0))
  return { limit, freight, hasFreight }
}
