import { $api } from '@/common/request/request'
import type { MapApi, MapConfig, ServiceCityRow, SiteCity } from '@/types/location'
import { CommonApiPaths, SiteCityApiPaths } from './paths'

export const getMapConfig = (apiUrl: MapApi) =>
  $api.post<MapConfig>({ url: '/v1/rededa/mapconfig/getMapConfig', data: { type: 0, platform: 2, apiUrl } })

/** The city for a user whose position isn't known. */
export const getDefaultCity = () => $api.post<SiteCity>({ url: CommonApiPaths.checksitecity, shape: ['cid'] })

/** Refused for a city without service. */
export const getCityByName = (cityname: string) =>
  $api.post<SiteCity>({ url: '/v1/common/accordingCityNameSelectCityId', shape: ['cid'], data: { cityname } })

export const getServiceCities = () => $api.post<ServiceCityRow[]>({ url: SiteCityApiPaths.sitecity, shape: 'list' })

/** The cities in which a card of that level can be used. */
export const getCitiesOfLevel = (level: number) =>
  $api.get<SiteCity[]>({ url: '/v1/common/siteCityList', shape: 'list', data: { level } })

/** Level of a city, or of the city that serves an address. */
export const getCityLevel = (place: { cityid?: number; address_id?: number }, { unseen = false } = {}) =>
  $api.get<{ level: number }>({
    url: '/v1/common/getRededaSiteCity',
    data: { cityid: '', ...place },
    loadingTip: unseen ? undefined : '加载中',
  })
