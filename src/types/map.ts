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

/** Responses of the map service. Some pages need the original response, so its records keep undeclared fields. */

export const MapPoint = record({ lat: needed(number), lng: needed(number) })
export interface MapPoint extends Read<typeof MapPoint> {}

/** The code of a city or district. It is sent to the server as received, because it can begin with 0. */
export const RegionCode = { ...anything, none: () => 0 } as Reader<string | number>
export type RegionCode = Read<typeof RegionCode>

const region = { province: text, city: text, district: text }

/** The address of a position. Positions abroad and at sea have no city. */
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

/** The position of a region that was searched by name. */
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

/** The result of a map picker for the page that opened it. */
export interface MapPickResult {
  address: string
  /** Longitude and latitude joined by a comma. */
  position: string
  /** The original response of the map service for the place. */
  originalData: unknown
  /** The original record of the chosen suggestion. */
  chooseobj?: unknown
}

export interface PlaceReceiver {
  sendPosition: (place: MapPickResult) => unknown
}

/** A message from a packaged picker page to the page that embeds it. */
export const MapWebMessage = record({
  data: needed(
    variants({ back: record({}), confirm: record({ address: text, position: text, originalData: anything }) }),
  ),
})
export interface MapWebMessage extends Read<typeof MapWebMessage> {}
