import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { GoodsFilters, GoodsKind, ShopGoodsCategory, ShopGoodsQuery, ShopGoodsRow } from '@/types/shop-goods'

/** The goods of the shops; `T` where the list shows group goods. */
export const getShopGoods = <T extends ShopGoodsRow = ShopGoodsRow>(query: ShopGoodsQuery) =>
  $api.get<PagedResult<T>>({ url: '/v1/vururada/product/lists', shape: 'page', data: { ...query } })

export const getGoodsFilters = (query: { search?: string; category_id?: number | string; type?: GoodsKind }) =>
  $api.get<GoodsFilters>({ url: '/v1/vururada/product/drawer', shape: ['brand', 'attribute'], data: query })

export const getDiscoveryCategories = () =>
  $api.get<ShopGoodsCategory[]>({ url: '/v1/rededa.shop.category/categoryInit', shape: 'list' })
