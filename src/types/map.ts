/** Answers of the map service. */

export interface MapPoint {
  lat: number
  lng: number
}

interface AddressParts {
  province: string
  city: string
  district: string
  street: string
  /** Brings the street's name along. */
  street_number: string
}

/** The address of a position. */
export interface PositionAddress {
  address: string
  /** Abroad and at sea it has no city. */
  address_component: Partial<AddressParts> & { nation: string }
  formatted_addresses?: { recommend: string; standard_address: string }
  ad_info: { adcode?: string }
  location: MapPoint
}

/** The position of an address. */
export interface AddressPosition {
  address?: string
  address_components: Partial<AddressParts> & { country?: string }
  citycode?: number
  ad_info?: { adcode?: string }
  location: MapPoint
}

export interface PlaceSuggestion {
  id: string
  title: string
  address: string
  province: string
  city: string
  district: string
  adcode: number
  location: MapPoint
}

export interface SuggestionReply {
  status: number
  message: string
  data: PlaceSuggestion[]
}

/** A region found by its names. */
export interface RegionGeocode {
  country: string
  province: string
  city: string
  district: string
  citycode: number
  formatted_address: string
  /** Longitude and latitude joined by a comma. */
  location: string
  adcode: string | number
}

/** What a map picker hands to `sendPosition` of the page that opened it. */
export interface MapPickResult {
  address: string
  /** Longitude and latitude joined by a comma. */
  position: string
  /** The map company's answer for the place, as it words it. */
  originalData: object
  /** The suggestion that was chosen, in the company's words too. */
  chooseobj?: object
}

/** What a packaged picker page says to the page that shows it. */
export interface MapWebMessage {
  data: { type: 'back' } | ({ type: 'confirm' } & Partial<MapPickResult>)
}
