import { money } from '@/common/number'
import { $api } from '@/common/request/request'
import {
  CategoryName,
  HomeIndexData,
  ServiceCategory,
  ServiceGoodsRow,
  type ServiceGoods,
  type SitterGoods,
  type SitterGoodsRow,
} from '@/types/catalogue'
import { paged, type PagedResult } from '@/types/common'
import { list, text } from '@/types/reader'
import { ServiceApiPaths } from './paths'

/** Id of a service city; empty while there is none. */
export type CityId = number | ''

export const getHomeIndex = (cityid: CityId) =>
  $api.get({
    url: '/v1/common/index',
    reads: HomeIndexData,
    data: { cityid, limit: 20, type: 1 },
  })

/** The categories with their subcategories. */
export const getServiceCategories = (cityid: CityId) =>
  $api.get({ url: ServiceApiPaths.goodsgoodscategoryInit, reads: list(ServiceCategory), data: { cityid } })

/** The categories alone, without those of the given ids; with `pid` the subcategories of one. */
export const getCategoryNames = (cityid: CityId, { pid = '' as CityId, without = [] as number[] } = {}) =>
  $api.get({
    url: ServiceApiPaths.goodscategory,
    reads: list(CategoryName),
    data: { cityid, pid, noid: without.join(',') },
  })

interface ServiceQuery {
  cityid: CityId
  category?: number | ''
  /** 1: only those that the platform recommends, or that most users want. */
  rec?: 0 | 1
  hot?: 0 | 1
  search?: string
  page?: number
  courierscreening?: 0
}

export const getServices = (query: ServiceQuery) =>
  $api.get({ url: ServiceApiPaths.goodsindex, reads: paged(ServiceGoodsRow), data: { ...query } })

type Id = number | string

const goodsShape = ['id', 'title', 'album[]', 'sharethumb[]', 'spu[]', 'sku[]', 'similargoods[]'] as const

/** A service with everything that its page shows. */
export const getServiceGoods = (id: Id, cityid?: CityId) =>
  $api.get<ServiceGoods>({
    url: ServiceApiPaths.goodsdetail,
    shape: goodsShape,
    data: { id, cityid },
  })

/** The same of a sitter's own service. */
export const getSitterGoods = (id: Id) =>
  $api.get<SitterGoods>({
    url: '/v1/rededa/courier/goods/detail',
    shape: goodsShape,
    data: { id },
  })

/** What a sitter offers; nothing for who isn't one. */
export async function getSitterServices(user_id: number, page: number, isShare: number) {
  const answer = await $api.get<Partial<PagedResult<SitterGoodsRow>>>({
    url: '/v1/rededa/courier/goods/index',
    data: { user_id, page, status: '1', isShare },
  })
  return answer.data ? (answer as PagedResult<SitterGoodsRow>) : undefined
}

export interface PriceQuery {
  goods_id: number
  sku_id: number
  cityid: CityId
  /** Days, or pieces of a card. */
  number: number
  petnum: number | ''
}

/** The price of one day. */
export const getServicePrice = async (query: PriceQuery): Promise<string> =>
  money(await $api.get({ url: '/v1/rededa.store.goods.goods/price', reads: text, data: { ...query } }))
