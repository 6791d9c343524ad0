import { findAmapAddress, suggestAmapPlaces } from '@/api/amap'
import { findBmapAddress, suggestBmapPlaces } from '@/api/bmap'
import { findAddress, suggestPlaces } from '@/api/map'
import { readPosition } from '@/models/map'
import type { MapApi } from '@/types/location'
import type { MapPickResult, MapPoint } from '@/types/map'

/** Adapters for the web services of the map companies, whose responses differ. */

interface PlaceAddress {
  address: string
  /** Shown below the map instead of the address. */
  caption?: string
  /** The company's response, in the form that the app's pages expect. */
  pickResult: Partial<MapPickResult>
}

/** A place that a company suggests for a typed text. Its address is used until that of its point has loaded. */
export interface Suggestion extends PlaceAddress {
  title: string
  detail: string
  /** Missing if the suggestion isn't a place. */
  point?: MapPoint
}

/** The address that a company has found for a point. */
export interface FoundAddress extends PlaceAddress {
  city?: string
  /** The company's response, in the form that packaged pages pass on. */
  response: object
}

export interface MapProvider {
  zoom: number
  /** The map's share of the height while the user searches. */
  searchHeight: string
  suggest: (text: string, near: MapPoint, city?: string) => Promise<Suggestion[] | undefined>
  find: (point: MapPoint) => Promise<FoundAddress | undefined>
}

/** Returns the platform's API key for a kind of request. */
export type KeyOf = (api: MapApi) => Promise<string>

export const tencent = (keyOf: KeyOf): MapProvider => ({
  zoom: 16,
  searchHeight: '50%',
  async suggest(keyword, near, region) {
    const response = await suggestPlaces(await keyOf('suggestion'), { keyword, region, near })
    return response?.data.map((entry) => ({
      title: entry.title,
      detail: entry.address,
      address: entry.address + entry.title,
      caption: `${entry.address} ${entry.title}`,
      point: entry.location,
      pickResult: { chooseobj: { suggestionitem: entry } },
    }))
  },
  async find(point) {
    const result = await findAddress(await keyOf('location'), point)
    if (!result) return undefined
    return {
      address: result.address,
      caption: result.formatted_addresses?.standard_address,
      city: result.address_component.city,
      pickResult: { originalData: result },
      response: { result },
    }
  },
})

export const amap = (keyOf: KeyOf): MapProvider => ({
  zoom: 14,
  searchHeight: '30%',
  async suggest(text, near) {
    const tips = await suggestAmapPlaces(await keyOf('suggestion'), text, near)
    return tips?.map((entry) => ({
      title: entry.name,
      detail: `${entry.district} ${entry.address}`,
      address: entry.district + entry.name + entry.address,
      point: readPosition(entry.location),
      pickResult: { chooseobj: entry },
    }))
  },
  async find(point) {
    const response = await findAmapAddress(point)
    return (
      response && { address: response.regeocode.formatted_address, pickResult: { originalData: response }, response }
    )
  },
})

export const bmap = (keyOf: KeyOf): MapProvider => ({
  zoom: 14,
  searchHeight: '30%',
  async suggest(text, _near, city) {
    const places = await suggestBmapPlaces(await keyOf('suggestion'), text, city)
    return places?.map((entry) => ({
      title: entry.name,
      detail: entry.address,
      address: entry.district + entry.name + entry.address,
      point: entry.location,
      pickResult: { chooseobj: entry },
    }))
  },
  async find(point) {
    const result = await findBmapAddress(await keyOf('location'), point)
    if (!result) return undefined
    return {
      address: result.formatted_address_poi || result.formatted_address,
      city: result.addressComponent.city,
      pickResult: { originalData: { originalData: { status: 0, result } }, chooseobj: result },
      response: result,
    }
  },
})
