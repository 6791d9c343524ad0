import { config, networkTimeout } from '@/config'
import { http } from '@/platform/http'
import { AddressPosition, PositionAddress, SuggestionReply, type MapPoint } from '@/types/map'
import { list, number, optional, read, record, text, type Reader } from '@/types/reader'

/**
 * The map service, which the app calls directly. Each kind of call has its own key: see `getMapConfig`. Failures are
 * logged, and the result is `undefined`.
 */

const MapResponse = record({ status: text, message: text, info: text })

/** Calls a map service. `successStatus` is the status of a successful response: "1" for AMap, "0" for the others. */
export async function requestMap<Reply>(
  url: string,
  query: Record<string, string>,
  reads: Reader<Reply>,
  successStatus = '0',
): Promise<Reply | undefined> {
  const { data, errMsg } = await http({
    method: 'GET',
    url: `${url}?${new URLSearchParams(query)}`,
    headers: {},
    timeout: networkTimeout.request,
  })
  const response = read(MapResponse, data)
  if (response?.status === successStatus) return read(reads, data)
  console.warn(`${url} failed: ${response?.message || response?.info || errMsg}`)
  return undefined
}

const request = <Reply>(path: string, reads: Reader<Reply>, query: Record<string, string>) =>
  requestMap(config.mapurl + path, query, reads)

export const latitudeFirst = ({ lat, lng }: MapPoint) => `${lat},${lng}`

/** Returns the address of a position. Requires the key for "location". */
export const findAddress = async (key: string, position: MapPoint) =>
  (
    await request('/ws/geocoder/v1/', record({ result: optional(PositionAddress) }), {
      key,
      location: latitudeFirst(position),
    })
  )?.result

/** Returns the position of an address. Requires the key for "address". */
export const findPosition = async (key: string, address: string) =>
  (await request('/ws/geocoder/v1/', record({ result: optional(AddressPosition) }), { key, address }))?.result

interface SuggestionQuery {
  keyword: string
  /** Name of a city or a district. */
  region?: string
  /** Excludes places outside the region. */
  isFixed?: boolean
  /** Places near this position come first. */
  near?: MapPoint
}

/** Returns suggestions for a typed place. Requires the key for "suggestion". */
export const suggestPlaces = (key: string, { keyword, region, isFixed, near }: SuggestionQuery) =>
  request('/ws/place/v1/suggestion', SuggestionReply, {
    key,
    keyword,
    ...(region && { region }),
    ...(isFixed && { region_fix: '1' }),
    ...(near && { location: latitudeFirst(near) }),
  })

const Drive = record({ result: record({ routes: list(record({ polyline: list(number) })) }) })

/** Returns the encoded line of a driving route. Requires the key for "driving". */
export const findDrive = async (key: string, from: MapPoint, to: MapPoint) =>
  (await request('/ws/direction/v1/driving/', Drive, { key, from: latitudeFirst(from), to: latitudeFirst(to) }))?.result
    .routes[0]?.polyline
