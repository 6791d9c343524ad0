import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import { ShopKind, ShopReview, type ShopApplication, type ShopRecord } from '@/types/shop'
import type { GoodsFilters, GoodsKind, ShopGoodsCategory, ShopGoodsQuery, ShopGoodsRow } from '@/types/shop-goods'

export const getShop = (id: number | string) =>
  $api.get<ShopRecord>({
    url: '/v1/vururada/shop/getShopInfo',
    shape: ['id', 'find_user', 'category[]', 'page[]'],
    data: { id },
  })

export const noApplication: ShopApplication = {
  state: ShopKind.Person,
  verify: ShopReview.None,
  name: '',
  number: '',
  image: '',
  trademark: '',
  wechat: '',
  mobile: '',
}

/** A short number looks like one that the server has written as text. */
const withText = (known: Partial<ShopApplication>): ShopApplication => ({
  ...noApplication,
  ...known,
  number: String(known.number ?? ''),
})

/** The user's wish to open a shop; an empty one until it has been sent. */
export async function getShopApplication() {
  const known = await $api.get<Partial<ShopApplication> | string>({ url: '/v1/vururada/shop/apply' })
  return typeof known === 'string' ? noApplication : withText(known)
}

export const sendShopApplication = async (application: ShopApplication) =>
  withText(
    await $api.post<ShopApplication>({ url: '/v1/vururada/shop/apply', shape: ['id'], data: { ...application } }),
  )

/** The goods of the shops; `T` where the list shows group goods. */
export const getShopGoods = <T extends ShopGoodsRow = ShopGoodsRow>(query: ShopGoodsQuery) =>
  $api.get<PagedResult<T>>({ url: '/v1/vururada/product/lists', shape: 'page', data: { ...query } })

export const getGoodsFilters = (query: { search?: string; category_id?: number | string; type?: GoodsKind }) =>
  $api.get<GoodsFilters>({ url: '/v1/vururada/product/drawer', shape: ['brand', 'attribute'], data: query })

export const getDiscoveryCategories = () =>
  $api.get<ShopGoodsCategory[]>({ url: '/v1/rededa.shop.category/categoryInit', shape: 'list' })
