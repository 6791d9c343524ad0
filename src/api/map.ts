import { config, networkTimeout } from '@/config'
import { http } from '@/platform/http'
import type { AddressPosition, MapPoint, PositionAddress, SuggestionReply } from '@/types/map'

/**
 * The map service, which the app asks directly. Each kind of call wants the key of its own
 * configuration. Its failures are logged and answer nothing: the pages stay as they are.
 */

async function ask<Reply>(path: string, query: Record<string, string>): Promise<Reply | undefined> {
  const { data, errMsg } = await http({
    method: 'GET',
    url: `${config.mapurl}${path}?${new URLSearchParams(query)}`,
    headers: {},
    timeout: networkTimeout.request,
  })
  const reply = data as { status?: number; message?: string } | undefined
  if (reply?.status === 0) return reply as Reply
  console.warn(`${path} failed: ${reply?.message ?? errMsg}`)
  return undefined
}

const latitudeFirst = ({ lat, lng }: MapPoint) => `${lat},${lng}`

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
