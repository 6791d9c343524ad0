import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { TrackedParcel, TrackingNode } from '@/types/logistics'
import type { Mall, MallCategory, MallGoods, MallOrder, PointsOrder, PointsRedeemResult } from '@/types/mall'

/** The points shop and the gift mall. */

type Id = number | string

const of = (mall: Mall, call: string) => `/v1/rededa.${mall}.${call}`

export const getMallCategories = (mall: Mall) =>
  $api.get<MallCategory[]>({ url: of(mall, 'category/categoryInit'), shape: 'list' })

/** The first page, which is all that the malls show. Without a category the goods of all. */
export const getMallGoods = async (mall: Mall, category: Id) =>
  (
    await $api.get<PagedResult<MallGoods>>({
      url: of(mall, 'goods/index'),
      shape: 'page',
      data: { category, search: '', sort: '', order: '', ...(mall === 'integral' && { type: '' }), page: 1 },
    })
  ).data

export const getMallOffer = (mall: Mall, id: Id | undefined) =>
  $api.get<MallGoods>({ url: of(mall, 'goods/detail'), shape: ['id', 'title'], data: { id } })

/** The server may agree without saying to what. */
export const exchangePoints = (good_id: number, address_id: number | undefined) =>
  $api.post<Partial<PointsRedeemResult> | null>({
    url: of('integral', 'order/addOrder'),
    data: { address_id, good_id },
  })

export const exchangeVoucher = (goods_id: number, addressid: number | undefined, coupon_id: Id | undefined) =>
  $api.post({ url: of('welfaremall', 'order/addOrder'), data: { addressid, goods_id, coupon_id } })

/* ---- orders ---- */

export const getMallOrders = (mall: Mall, state: number, page: number) =>
  $api.get<PagedResult<MallOrder>>({
    url: of(mall, mall === 'integral' ? 'order/index' : 'order/getOrderList'),
    shape: 'page',
    data: { state, page },
  })

export const getMallOrder = (mall: Mall, id: Id | undefined) =>
  $api.get<MallOrder>({
    url: of(mall, mall === 'integral' ? 'order/detail' : 'order/getOrderInfo'),
    shape: ['id', 'state', 'goods'],
    data: { id },
  })

export const getPointsOrder = (id: Id | undefined) => getMallOrder('integral', id) as Promise<PointsOrder>

export const cancelMallOrder = (mall: Mall, id: Id) => $api.post({ url: of(mall, 'order/cancelOrder'), data: { id } })
export const deleteMallOrder = (mall: Mall, id: Id) => $api.post({ url: of(mall, 'order/delOrder'), data: { id } })
export const confirmGift = (id: Id) => $api.post({ url: of('welfaremall', 'order/confirmOrder'), data: { id } })

export const moveMallOrder = (mall: Mall, id: Id, address_id: Id) =>
  $api.post({ url: of(mall, 'order/editOrderAddress'), data: { id, address_id } })

/** The parcel of an order of the points shop; none before it is sent. */
export async function getDelivery(order_id: Id): Promise<TrackedParcel | undefined> {
  const { express_no, com_text, kuaidis, data } = await $api.get<{
    express_no: string
    com_text?: string
    kuaidis?: { tel?: string } | null
    data: TrackingNode[]
  }>({ url: of('integral', 'kuaidi/getExpressByOrderId'), shape: ['data[]'], data: { order_id } })
  return express_no ? { express_no, com_text: com_text ?? '', tel: kuaidis?.tel ?? '', trace: data } : undefined
}
