import { $api } from '@/common/request/request'
import { Payable } from '@/types/cashier'
import { paged } from '@/types/common'
import { GroupGoods, GroupOrderPreview, type GroupOrderDraft, type GroupOrderSubmission } from '@/types/groups'
import { needed, number, optional } from '@/types/reader'
import { GroupGoodsRow } from '@/types/shop-goods'

/** Goods of shops, their checkout and their orders. */

/** `query` is the whole query of the page: the `id` of the goods, and the team to join, if any. */
export const getGroupGoods = (query: { id?: string; groups_id?: string }) =>
  $api.get({ url: '/v1/vururada/groups/product/goods', reads: GroupGoods, data: query })

export const getStock = (sku_id: number) =>
  $api.get({ url: '/v1/vururada/groups/product/stock', reads: needed(number), data: { sku_id } })

/** Adds the goods to the favourites, or removes them. Returns 0 if they are removed, `undefined` if unknown. */
export const followGoods = (id: number) =>
  $api.post({ url: '/v1/vururada/groups/product/follow', reads: optional(number), data: { id } })

/** Throws if the user has reached the purchase limit of the goods. */
export const checkPurchaseLimit = (id: number) =>
  $api.get({ url: '/v1/vururada/groups/order/getOrderPurchaseLimit', data: { id } })

/** Returns goods that teams can buy, of one category or of all (0). */
export const getRecommendedGroups = (cid: number, page: number) =>
  $api.get({ url: '/v1/vururada/groups/product/recommend', reads: paged(GroupGoodsRow), data: { cid, page } })

export const previewGroupOrder = (data: GroupOrderDraft[]) =>
  $api.post({
    url: '/v1/vururada/groups/order/getOrderGoodsList',
    reads: GroupOrderPreview,
    loadingTip: '加载中',
    data: { data },
  })

export const addGroupOrder = (submission: GroupOrderSubmission) =>
  $api.post({
    url: '/v1/vururada/groups/order/addOrder',
    reads: Payable,
    loadingTip: '提交订单中...',
    data: { ...submission },
  })
