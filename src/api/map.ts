import { config, networkTimeout } from '@/config'
import { http } from '@/platform/http'
import { AddressPosition, PositionAddress, SuggestionReply, type MapPoint } from '@/types/map'
import { list, number, optional, read, record, text, type Reader } from '@/types/reader'

/**
 * The map service, which the app asks directly. Each kind of call wants the key of its own
 * configuration. Its failures are logged and answer nothing: the pages stay as they are.
 */

const MapReply = record({ status: text, message: text, info: text })

/** Asks a map company; two of them say "0" when all is well, the third "1". */
export async function askMap<Reply>(
  url: string,
  query: Record<string, string>,
  reads: Reader<Reply>,
  well = '0',
): Promise<Reply | undefined> {
  const { data, errMsg } = await http({
    method: 'GET',
    url: `${url}?${new URLSearchParams(query)}`,
    headers: {},
    timeout: networkTimeout.request,
  })
  const reply = read(MapReply, data)
  if (reply?.status === well) return read(reads, data)
  console.warn(`${url} failed: ${reply?.message || reply?.info || errMsg}`)
  return undefined
}

const ask = <Reply>(path: string, reads: Reader<Reply>, query: Record<string, string>) =>
  askMap(config.mapurl + path, query, reads)

export const latitudeFirst = ({ lat, lng }: MapPoint) => `${lat},${lng}`

/** Key: "location". */
export const findAddress = async (key: string, position: MapPoint) =>
  (
    await ask('/ws/geocoder/v1/', record({ result: optional(PositionAddress) }), {
      key,
      location: latitudeFirst(position),
    })
  )?.result

/** Key: "address". */
export const findPosition = async (key: string, address: string) =>
  (await ask('/ws/geocoder/v1/', record({ result: optional(AddressPosition) }), { key, address }))?.result

interface SuggestionQuery {
  keyword: string
  /** Name of a city or a district. */
  region?: string
  /** Only places inside the region. */
  isFixed?: boolean
  /** Places near it come first. */
  near?: MapPoint
}

/** Key: "suggestion". */
export const suggestPlaces = (key: string, { keyword, region, isFixed, near }: SuggestionQuery) =>
  ask('/ws/place/v1/suggestion', SuggestionReply, {
    key,
    keyword,
    ...(region && { region }),
    ...(isFixed && { region_fix: '1' }),
    ...(near && { location: latitudeFirst(near) }),
  })

const Drive = record({ result: record({ routes: list(record({ polyline: list(number) })) }) })

/** The encoded line of the way by car. Key: "driving". */
export const findDrive = async (key: string, from: MapPoint, to: MapPoint) =>
  (await ask('/ws/direction/v1/driving/', Drive, { key, from: latitudeFirst(from), to: latitudeFirst(to) }))?.result
    .routes[0]?.polyline
