import { config, networkTimeout } from '@/config'
import { http } from '@/platform/http'
import type { AddressPosition, MapPoint, PositionAddress, SuggestionReply } from '@/types/map'

/**
 * The map service, which the app asks directly. Each kind of call wants the key of its own
 * configuration. Its failures are logged and answer nothing: the pages stay as they are.
 */

/** Asks a map company; two of them say "0" when all is well, the third "1". */
export async function askMap<Reply>(
  url: string,
  query: Record<string, string>,
  isWell: string | number = 0,
): Promise<Reply | undefined> {
  const { data, errMsg } = await http({
    method: 'GET',
    url: `${url}?${new URLSearchParams(query)}`,
    headers: {},
    timeout: networkTimeout.request,
  })
  const reply = data as { status?: string | number; message?: string; info?: string } | undefined
  if (reply?.status === isWell) return reply as Reply
  console.warn(`${url} failed: ${reply?.message ?? reply?.info ?? errMsg}`)
  return undefined
}

const ask = <Reply>(path: string, query: Record<string, string>) => askMap<Reply>(config.mapurl + path, query)

export const latitudeFirst = ({ lat, lng }: MapPoint) => `${lat},${lng}`

/** Key: "location". */
export const findAddress = async (key: string, position: MapPoint) =>
  (await ask<{ result?: PositionAddress }>('/ws/geocoder/v1/', { key, location: latitudeFirst(position) }))?.result

/** Key: "address". */
export const findPosition = async (key: string, address: string) =>
  (await ask<{ result?: AddressPosition }>('/ws/geocoder/v1/', { key, address }))?.result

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
  ask<SuggestionReply>('/ws/place/v1/suggestion', {
    key,
    keyword,
    ...(region && { region }),
    ...(isFixed && { region_fix: '1' }),
    ...(near && { location: latitudeFirst(near) }),
  })

/** The encoded line of the way by car. Key: "driving". */
export const findDrive = async (key: string, from: MapPoint, to: MapPoint) =>
  (
    await ask<{ result?: { routes?: { polyline: number[] }[] } }>('/ws/direction/v1/driving/', {
      key,
      from: latitudeFirst(from),
      to: latitudeFirst(to),
    })
  )?.result?.routes?.[0]?.polyline
