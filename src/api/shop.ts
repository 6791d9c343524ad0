import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { list, optional, orEmpty } from '@/types/reader'
import { ShopApplication, ShopRecord } from '@/types/shop'
import { GoodsFilters, ShopGoodsCategory, ShopGoodsRow, type GoodsKind, type ShopGoodsQuery } from '@/types/shop-goods'

export const getShop = (id: number | string) =>
  $api.get({ url: '/v1/vururada/shop/getShopInfo', reads: ShopRecord, data: { id } })

export const emptyApplication: ShopApplication = ShopApplication.none()

/** Returns the user's application to open a shop, or an empty one if there is none. */
export const getShopApplication = async () =>
  (await $api.get({ url: '/v1/vururada/shop/apply', reads: optional(ShopApplication) })) ?? emptyApplication

/** Submits the application. Returns the stored one if the response contains it. */
export const sendShopApplication = (application: ShopApplication) =>
  $api.post({ url: '/v1/vururada/shop/apply', reads: optional(ShopApplication), data: { ...application } })

export const getShopGoods = (query: ShopGoodsQuery) =>
  $api.get({ url: '/v1/vururada/product/lists', reads: paged(ShopGoodsRow), data: { ...query } })

export const getGoodsFilters = (query: { search?: string; category_id?: number | string; type?: GoodsKind }) =>
  $api.get({ url: '/v1/vururada/product/drawer', reads: orEmpty(GoodsFilters), data: query })

export const getDiscoveryCategories = () =>
  $api.get({ url: '/v1/rededa.shop.category/categoryInit', reads: list(ShopGoodsCategory) })
