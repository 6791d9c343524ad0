import { $api } from '@/common/request/request'
import { MapConfig, ServiceCityRow, SiteCity, type MapApi } from '@/types/location'
import { list, needed, number, record, text } from '@/types/reader'
import { CommonApiPaths, SiteCityApiPaths } from './paths'

export const getMapConfig = (apiUrl: MapApi) =>
  $api.post({ url: '/v1/rededa/mapconfig/getMapConfig', reads: MapConfig, data: { type: 0, platform: 2, apiUrl } })

/** Returns the city to use if the user's position is unknown. */
export const getDefaultCity = () => $api.post({ url: CommonApiPaths.checksitecity, reads: SiteCity })

/** Returns a service city. Throws if the platform has no service there. */
export const getCityByName = (cityname: string) =>
  $api.post({ url: '/v1/common/accordingCityNameSelectCityId', reads: SiteCity, data: { cityname } })

export const getServiceCities = () => $api.post({ url: SiteCityApiPaths.sitecity, reads: list(ServiceCityRow) })

/** Returns the names of the cities in which cards of this level are valid. */
export const getCitiesOfLevel = (level: number) =>
  $api.get({ url: '/v1/common/siteCityList', reads: list(record({ name: text })), data: { level } })

/** Returns the level of a city, or of the service city of an address. */
export const getCityLevel = (place: { cityid?: number; address_id?: number }, { isQuiet = false } = {}) =>
  $api.get({
    url: '/v1/common/getRededaSiteCity',
    reads: record({ level: needed(number) }),
    data: { cityid: '', ...place },
    loadingTip: isQuiet ? undefined : '加载中',
  })
