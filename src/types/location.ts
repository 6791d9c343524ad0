import { needed, number, record, text, type Read, type Reader } from './reader'

/** Id of the default city, used until the user's city is known. */
export const DEFAULT_CITY = 861

/** The selected service city. It determines the catalogue, the prices and the sitters. */
export const SiteCity = record({ cid: needed(number), name: text, shortname: text })
export interface SiteCity extends Read<typeof SiteCity> {}

/** A city in which the platform offers its services. */
export const ServiceCityRow = record({
  cityid: needed(number),
  name: text,
  shortname: text,
  /** Lower case. */
  pinyin: text,
  /** 1 for a popular city. */
  hot: number,
})
export interface ServiceCityRow extends Read<typeof ServiceCityRow> {}

/** The purpose of a map key: geocoding, reverse geocoding, place suggestions or routes. */
export type MapApi = 'address' | 'location' | 'suggestion' | 'driving'

export const MapConfig = record({
  id: number,
  /** 0 Baidu Map, 1 AMap, 2 Tencent Location Service. */
  platform: number as Reader<0 | 1 | 2>,
  /** Key of the provider's map scripts. */
  webkey: text,
  /** Key of the provider's web service. */
  wechatminiprogramskey: text,
})
export interface MapConfig extends Read<typeof MapConfig> {}
