/** The service city that the catalogue, bookings and sitters are asked for. */
export interface SiteCity {
  cid: number
  name: string
  shortname: string
}

/** A city in which the platform offers its services. */
export interface ServiceCityRow {
  cityid: number
  name: string
  shortname: string
  /** Lower case. */
  pinyin: string
  /** 1 for a hot city. */
  hot: number
}

/** What a map key is for: geocoding, reverse geocoding, place suggestions, routes. */
export type MapApi = 'address' | 'location' | 'suggestion' | 'driving'

export interface MapConfig {
  id: number
  /** 0 Baidu Map, 1 AMap, 2 Tencent Location Service. */
  platform: 0 | 1 | 2
  /** Key of the provider's map scripts. */
  webkey: string
  /** Key of the provider's web service. */
  wechatminiprogramskey: string
}
