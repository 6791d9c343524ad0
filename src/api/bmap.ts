/*
 * Asks Baidu's map service for places, addresses and routes. Each call goes through `request`,
 * which adds the JSON output option, wraps the given reader in one for the `result` field and
 * unwraps it again. If the response or its `result` is missing, the answer is `undefined`. Callers
 * supply the key, and positions are written with the latitude first, the reverse of AMap.
 */
import { config } from '@/config'
import { BmapAddress, BmapPlace, BmapRoute, BmapTransit } from '@/types/bmap'
import type { MapPoint } from '@/types/map'
import { list, optional, record, type Reader } from '@/types/reader'
import { latitudeFirst, requestMap } from './map'

/** Baidu's web service. */

const request = async <Result>(path: string, result: Reader<Result>, query: Record<string, string>) =>
  (await requestMap(config.bmapurl + path, { ...query, output: 'json' }, record({ result: optional(result) })))?.result

/**
 * Spreading `undefined` or '' adds nothing, so `region` is left out of the query unless it has a
 * value.
 */
export const suggestBmapPlaces = (ak: string, query: string, region?: string) =>
  request('/place/v2/suggestion', list(BmapPlace), { ak, query, ...(region && { region }) })

export const findBmapAddress = (ak: string, position: MapPoint) =>
  request('/reverse_geocoding/v3/', BmapAddress, { ak, location: latitudeFirst(position), extensions_poi: '1' })

const between = (from: MapPoint, to: MapPoint) => ({ origin: latitudeFirst(from), destination: latitudeFirst(to) })

/**
 * `way` becomes part of the path: "walking" requests `/directionlite/v1/walking`. Only the first
 * route is returned, or `undefined` if the list is empty.
 */
export const findBmapRoute = async (ak: string, way: 'driving' | 'walking' | 'riding', from: MapPoint, to: MapPoint) =>
  (await request(`/directionlite/v1/${way}`, record({ routes: list(BmapRoute) }), { ak, ...between(from, to) }))
    ?.routes[0]

/**
 * Returns all routes, unlike `findBmapRoute`. The policy is converted because query values must be
 * texts.
 */
export const findBmapTransit = async (ak: string, policy: number, from: MapPoint, to: MapPoint) =>
  (
    await request('/direction/v2/transit', record({ routes: list(BmapTransit) }), {
      ak,
      tactics_incity: String(policy),
      ...between(from, to),
    })
  )?.routes
