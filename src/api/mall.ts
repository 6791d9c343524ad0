/*
 * Serves two malls through one set of functions: the `mall` argument becomes part of the path, and
 * a comparison with "integral" picks the variant where their calls differ. Exchanging is split in
 * two, since one mall takes points and the other a voucher. Parcel tracking is fixed to "integral"
 * and confirming receipt to "welfaremall", so those functions take no `mall`.
 */
import { $api } from '@/common/request/request'
import { paged, type Id } from '@/types/common'
import { TrackingNode, type TrackedParcel } from '@/types/logistics'
import { MallCategory, MallGoods, MallOrder, PointsRedeemResult, type Mall } from '@/types/mall'
import { list, optional, record, text } from '@/types/reader'

/** The points shop and the gift mall. */

const urlOf = (mall: Mall, call: string) => `/v1/rededa.${mall}.${call}`

/**
 * For "integral" the path becomes "/v1/rededa.integral.category/categoryInit": a dot on both sides
 * of the mall, a slash before the action.
 */
export const getMallCategories = (mall: Mall) =>
  $api.get({ url: urlOf(mall, 'category/categoryInit'), reads: list(MallCategory) })

/** Returns the first page of goods; the malls show no more. An empty category means all goods. */
export const getMallGoods = async (mall: Mall, category: Id) =>
  (
    await $api.get({
      url: urlOf(mall, 'goods/index'),
      reads: paged(MallGoods),
      data: { category, search: '', sort: '', order: '', ...(mall === 'integral' && { type: '' }), page: 1 },
    })
  ).data

export const getMallOffer = (mall: Mall, id: Id | undefined) =>
  $api.get({ url: urlOf(mall, 'goods/detail'), reads: MallGoods, data: { id } })

/** Exchanges points for goods. The response may be empty even if it succeeded. */
export const exchangePoints = (good_id: number, address_id: number | undefined) =>
  $api.post({
    url: urlOf('integral', 'order/addOrder'),
    reads: optional(PointsRedeemResult),
    data: { address_id, good_id },
  })

/**
 * The field names differ from `exchangePoints`: `addressid` and `goods_id` here, `address_id` and
 * `good_id` there.
 */
export const exchangeVoucher = (goods_id: number, addressid: number | undefined, coupon_id: Id | undefined) =>
  $api.post({ url: urlOf('welfaremall', 'order/addOrder'), data: { addressid, goods_id, coupon_id } })

/* ---- orders ---- */

export const getMallOrders = (mall: Mall, state: number, page: number) =>
  $api.get({
    url: urlOf(mall, mall === 'integral' ? 'order/index' : 'order/getOrderList'),
    reads: paged(MallOrder),
    data: { state, page },
  })

/**
 * Call names differ between the malls as in `getMallOrders`, but both answers go through
 * `MallOrder`, so callers handle one type.
 */
export const getMallOrder = (mall: Mall, id: Id | undefined) =>
  $api.get({
    url: urlOf(mall, mall === 'integral' ? 'order/detail' : 'order/getOrderInfo'),
    reads: MallOrder,
    data: { id },
  })

/**
 * Cancelling, deleting and changing the address use the same call name in both malls, so the
 * prefix alone tells them apart.
 */
export const cancelMallOrder = (mall: Mall, id: Id) =>
  $api.post({ url: urlOf(mall, 'order/cancelOrder'), data: { id } })
export const deleteMallOrder = (mall: Mall, id: Id) => $api.post({ url: urlOf(mall, 'order/delOrder'), data: { id } })
export const confirmGift = (id: Id) => $api.post({ url: urlOf('welfaremall', 'order/confirmOrder'), data: { id } })

export const changeMallAddress = (mall: Mall, id: Id, address_id: Id) =>
  $api.post({ url: urlOf(mall, 'order/editOrderAddress'), data: { id, address_id } })

const Delivery = record({
  express_no: text,
  com_text: text,
  kuaidis: record({ tel: text }),
  data: list(TrackingNode),
})

/** Returns the parcel of an order in the points shop, or `undefined` until it is sent. */
export async function getDelivery(order_id: Id): Promise<TrackedParcel | undefined> {
  const delivery = await $api.get({
    url: urlOf('integral', 'kuaidi/getExpressByOrderId'),
    reads: optional(Delivery),
    data: { order_id },
  })
  // Covers both an absent response and one whose parcel number is still empty.
  if (!delivery?.express_no) return undefined
  // Flattens the answer: `{ express_no: '12', com_text: 'X', kuaidis: { tel: '34' }, data: [] }`
  // becomes `{ express_no: '12', com_text: 'X', tel: '34', trace: [] }`.
  const { kuaidis, data: trace, ...parcel } = delivery
  return { ...parcel, tel: kuaidis.tel, trace }
}
