import {
  anything,
  list,
  needed,
  number,
  openRecord,
  optional,
  record,
  text,
  variants,
  type Read,
  type Reader,
} from './reader'

/** Answers of the map service. Some pages get them in the company's own words, so those records keep every field. */

export const MapPoint = record({ lat: needed(number), lng: needed(number) })
export interface MapPoint extends Read<typeof MapPoint> {}

/** The number of a city or district, which the server gets as the map has written it: it may begin with 0. */
export const RegionCode = { ...anything, none: () => 0 } as Reader<string | number>
export type RegionCode = Read<typeof RegionCode>

const region = { province: text, city: text, district: text }

/** The address of a position. Abroad and at sea it has no city. */
export const PositionAddress = openRecord({
  address: text,
  address_component: openRecord({ ...region, street: text, street_number: text }),
  formatted_addresses: optional(openRecord({ standard_address: text })),
})
export interface PositionAddress extends Read<typeof PositionAddress> {}

/** The position of an address. */
export const AddressPosition = record({
  address: text,
  address_components: record({ country: text, ...region }),
  citycode: RegionCode,
  ad_info: record({ adcode: RegionCode }),
  location: needed(MapPoint),
})
export interface AddressPosition extends Read<typeof AddressPosition> {}

export const PlaceSuggestion = openRecord({
  title: text,
  address: text,
  adcode: RegionCode,
  location: needed(MapPoint),
})
export interface PlaceSuggestion extends Read<typeof PlaceSuggestion> {}

export const SuggestionReply = openRecord({ data: list(PlaceSuggestion) })
export interface SuggestionReply extends Read<typeof SuggestionReply> {}

/** A region found by its names. */
export interface RegionGeocode {
  country: string
  province: string
  city: string
  district: string
  citycode: RegionCode
  formatted_address: string
  /** Longitude and latitude joined by a comma. */
  location: string
  adcode: RegionCode
}

/** What a map picker hands to the page that opened it. */
export interface MapPickResult {
  address: string
  /** Longitude and latitude joined by a comma. */
  position: string
  /** The map company's answer for the place, as it words it. */
  originalData: unknown
  /** The suggestion that was chosen, in the company's words too. */
  chooseobj?: unknown
}

export interface PlaceReceiver {
  sendPosition: (place: MapPickResult) => unknown
}

/** What a packaged picker page says to the page that shows it. */
export const MapWebMessage = record({
  data: needed(
    variants({ back: record({}), confirm: record({ address: text, position: text, originalData: anything }) }),
  ),
})
export interface MapWebMessage extends Read<typeof MapWebMessage> {}
