import { $api } from '@/common/request/request'
import type { HomeIndexData, ServiceCategory, ServiceGoodsRow } from '@/types/catalogue'
import type { PagedResult } from '@/types/common'
import { ServiceApiPaths } from './paths'

/** Id of a service city; empty while there is none. */
export type CityId = number | ''

export const getHomeIndex = (cityid: CityId) =>
  $api.get<HomeIndexData>({ url: '/v1/common/index', shape: [], data: { cityid, limit: 20, type: 1 } })

export const getServiceCategories = (cityid: CityId) =>
  $api.get<ServiceCategory[]>({ url: ServiceApiPaths.goodsgoodscategoryInit, shape: 'list', data: { cityid } })

/** The services of a category, or the hot ones of all. */
export const getHomeServices = (cityid: CityId, category: number | 'hot') =>
  $api.get<PagedResult<ServiceGoodsRow>>({
    url: ServiceApiPaths.goodsindex,
    shape: 'page',
    data: {
      cityid,
      category: category === 'hot' ? '' : category,
      hot: category === 'hot' ? 1 : 0,
      courierscreening: 0,
    },
  })
