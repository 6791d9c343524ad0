import { $api } from '@/common/request/request'
import type { Payable } from '@/types/cashier'
import { paged } from '@/types/common'
import type { GroupGoods, GroupOrderDraft, GroupOrderPreview, GroupOrderSubmission } from '@/types/groups'
import { GroupGoodsRow } from '@/types/shop-goods'

/** Goods of shops, and the way from their choice to an order. */

/** `query` is all that the page was opened with: the goods' `id`, and perhaps the team to join. */
export const getGroupGoods = (query: { id?: string; groups_id?: string }) =>
  $api.get<GroupGoods>({
    url: '/v1/vururada/groups/product/goods',
    shape: ['id', 'price', 'groups', 'shop', 'images[]', 'spu[]', 'sku[]', 'coupon[]', 'shop_recommend[]'],
    data: query,
  })

export const getStock = async (sku_id: number) =>
  Number(await $api.get<number | string>({ url: '/v1/vururada/groups/product/stock', data: { sku_id } }))

/** Answers whether the user follows the goods from now on. */
export const followGoods = (id: number) =>
  $api.post<boolean>({ url: '/v1/vururada/groups/product/follow', data: { id } })

/** Refuses when the user has bought as much of the goods as one user may. */
export const checkPurchaseLimit = (id: number) =>
  $api.get({ url: '/v1/vururada/groups/order/getOrderPurchaseLimit', data: { id } })

/** What can be bought in teams, of one category or (0) of all. */
export const getRecommendedGroups = (cid: number, page: number) =>
  $api.get({ url: '/v1/vururada/groups/product/recommend', reads: paged(GroupGoodsRow), data: { cid, page } })

export const previewGroupOrder = (data: GroupOrderDraft[]) =>
  $api.post<GroupOrderPreview>({
    url: '/v1/vururada/groups/order/getOrderGoodsList',
    shape: ['token', 'orderData'],
    loadingTip: '加载中',
    data: { data },
  })

export const addGroupOrder = (submission: GroupOrderSubmission) =>
  $api.post<Payable>({
    url: '/v1/vururada/groups/order/addOrder',
    shape: ['token', 'list[]'],
    loadingTip: '提交订单中...',
    data: { ...submission },
  })
