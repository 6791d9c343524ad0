import { config } from '@/config'
import type { MapPoint } from '@/types/map'
import { askMap, latitudeFirst } from './map'

/** Baidu's web service. */

const ask = async <Result>(path: string, query: Record<string, string>) =>
  (await askMap<{ result?: Result }>(config.bmapurl + path, { ...query, output: 'json' }))?.result

interface BmapPlace {
  name: string
  district: string
  address: string
  /** Some places have none. */
  location?: MapPoint
}

export const suggestBmapPlaces = (ak: string, query: string, region?: string) =>
  ask<BmapPlace[]>('/place/v2/suggestion', { ak, query, ...(region && { region }) })

interface BmapAddress {
  formatted_address: string
  /** With the place that stands there. */
  formatted_address_poi?: string
  addressComponent: { city?: string }
}

export const findBmapAddress = (ak: string, position: MapPoint) =>
  ask<BmapAddress>('/reverse_geocoding/v3/', { ak, location: latitudeFirst(position), extensions_poi: '1' })

/** Points of longitude and latitude, joined by ";". */
interface Path {
  path: string
}

const between = (from: MapPoint, to: MapPoint) => ({ origin: latitudeFirst(from), destination: latitudeFirst(to) })

export const findBmapRoute = async (ak: string, way: 'driving' | 'walking' | 'riding', from: MapPoint, to: MapPoint) =>
  (await ask<{ routes?: { steps: Path[] }[] }>(`/directionlite/v1/${way}`, { ak, ...between(from, to) }))?.routes?.[0]

export interface TransitPlan {
  /** Seconds. */
  duration: number
  /** Each step in its variants, of which the first counts. */
  steps: (Path & { instructions: string })[][]
}

export const findBmapTransit = async (ak: string, policy: number, from: MapPoint, to: MapPoint) =>
  (
    await ask<{ routes?: TransitPlan[] }>('/direction/v2/transit', {
      ak,
      tactics_incity: String(policy),
      ...between(from, to),
    })
  )?.routes
