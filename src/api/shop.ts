import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { list, optional, orEmpty } from '@/types/reader'
import { ShopApplication, ShopRecord } from '@/types/shop'
import { GoodsFilters, ShopGoodsCategory, ShopGoodsRow, type GoodsKind, type ShopGoodsQuery } from '@/types/shop-goods'

export const getShop = (id: number | string) =>
  $api.get({ url: '/v1/vururada/shop/getShopInfo', reads: ShopRecord, data: { id } })

export const noApplication: ShopApplication = ShopApplication.none()

/** The user's wish to open a shop; an empty one until it has been sent. */
export const getShopApplication = async () =>
  (await $api.get({ url: '/v1/vururada/shop/apply', reads: optional(ShopApplication) })) ?? noApplication

/** Answers the stored application, if the server sends it back. */
export const sendShopApplication = (application: ShopApplication) =>
  $api.post({ url: '/v1/vururada/shop/apply', reads: optional(ShopApplication), data: { ...application } })

export const getShopGoods = (query: ShopGoodsQuery) =>
  $api.get({ url: '/v1/vururada/product/lists', reads: paged(ShopGoodsRow), data: { ...query } })

export const getGoodsFilters = (query: { search?: string; category_id?: number | string; type?: GoodsKind }) =>
  $api.get({ url: '/v1/vururada/product/drawer', reads: orEmpty(GoodsFilters), data: query })

export const getDiscoveryCategories = () =>
  $api.get({ url: '/v1/rededa.shop.category/categoryInit', reads: list(ShopGoodsCategory) })
