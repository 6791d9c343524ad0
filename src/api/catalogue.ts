import { $api } from '@/common/request/request'
import { CategoryName, HomeIndexData, ServiceCategory, ServiceGoodsRow } from '@/types/catalogue'
import { paged } from '@/types/common'
import { list, orEmpty } from '@/types/reader'
import { ServiceApiPaths } from './paths'

/** Id of a service city; empty if none is selected. */
export type CityId = number | ''

export const getHomeIndex = (cityid: CityId) =>
  $api.get({
    url: '/v1/common/index',
    reads: orEmpty(HomeIndexData),
    data: { cityid, limit: 20, type: 1 },
  })

/** Returns all categories with their subcategories. */
export const getServiceCategories = (cityid: CityId) =>
  $api.get({ url: ServiceApiPaths.goodsgoodscategoryInit, reads: list(ServiceCategory), data: { cityid } })

/** Returns the categories except `without`, or the subcategories of the category `pid`. */
export const getCategoryNames = (cityid: CityId, { pid = '' as CityId, without = [] as number[] } = {}) =>
  $api.get({
    url: ServiceApiPaths.goodscategory,
    reads: list(CategoryName),
    data: { cityid, pid, noid: without.join(',') },
  })

interface ServiceQuery {
  cityid: CityId
  category?: number | ''
  /** 1 for recommended services only, and 1 for popular services only. */
  rec?: 0 | 1
  hot?: 0 | 1
  search?: string
  page?: number
  courierscreening?: 0
}

export const getServices = (query: ServiceQuery) =>
  $api.get({ url: ServiceApiPaths.goodsindex, reads: paged(ServiceGoodsRow), data: { ...query } })
