import { $api } from '@/common/request/request'
import { MapConfig, ServiceCityRow, SiteCity, type MapApi } from '@/types/location'
import { list, needed, number, record, text } from '@/types/reader'
import { CommonApiPaths, SiteCityApiPaths } from './paths'

export const getMapConfig = (apiUrl: MapApi) =>
  $api.post({ url: '/v1/rededa/mapconfig/getMapConfig', reads: MapConfig, data: { type: 0, platform: 2, apiUrl } })

/** The city for a user whose position isn't known. */
export const getDefaultCity = () => $api.post({ url: CommonApiPaths.checksitecity, reads: SiteCity })

/** Refused for a city without service. */
export const getCityByName = (cityname: string) =>
  $api.post({ url: '/v1/common/accordingCityNameSelectCityId', reads: SiteCity, data: { cityname } })

export const getServiceCities = () => $api.post({ url: SiteCityApiPaths.sitecity, reads: list(ServiceCityRow) })

/** The names of the cities in which a card of that level can be used. */
export const getCitiesOfLevel = (level: number) =>
  $api.get({ url: '/v1/common/siteCityList', reads: list(record({ name: text })), data: { level } })

/** Level of a city, or of the city that serves an address. */
export const getCityLevel = (place: { cityid?: number; address_id?: number }, { unseen = false } = {}) =>
  $api.get({
    url: '/v1/common/getRededaSiteCity',
    reads: record({ level: needed(number) }),
    data: { cityid: '', ...place },
    loadingTip: unseen ? undefined : '加载中',
  })
