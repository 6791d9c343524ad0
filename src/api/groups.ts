import { $api } from '@/common/request/request'
import { Payable } from '@/types/cashier'
import { paged } from '@/types/common'
import { GroupGoods, GroupOrderPreview, type GroupOrderDraft, type GroupOrderSubmission } from '@/types/groups'
import { needed, number, optional } from '@/types/reader'
import { GroupGoodsRow } from '@/types/shop-goods'

/** Goods of shops, and the way from their choice to an order. */

/** `query` is all that the page was opened with: the goods' `id`, and perhaps the team to join. */
export const getGroupGoods = (query: { id?: string; groups_id?: string }) =>
  $api.get({ url: '/v1/vururada/groups/product/goods', reads: GroupGoods, data: query })

export const getStock = (sku_id: number) =>
  $api.get({ url: '/v1/vururada/groups/product/stock', reads: needed(number), data: { sku_id } })

/** Answers whether the user follows the goods from now on: 0 for no, nothing when the server doesn't say. */
export const followGoods = (id: number) =>
  $api.post({ url: '/v1/vururada/groups/product/follow', reads: optional(number), data: { id } })

/** Refuses when the user has bought as much of the goods as one user may. */
export const checkPurchaseLimit = (id: number) =>
  $api.get({ url: '/v1/vururada/groups/order/getOrderPurchaseLimit', data: { id } })

/** Goods that can be bought in teams, of one category or (0) of all. */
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
