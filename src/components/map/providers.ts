import { findAmapAddress, suggestAmapPlaces } from '@/api/amap'
import { findBmapAddress, suggestBmapPlaces } from '@/api/bmap'
import { findAddress, suggestPlaces } from '@/api/map'
import { readPosition } from '@/models/map'
import type { MapApi } from '@/types/location'
import type { MapPickResult, MapPoint } from '@/types/map'

/** The map companies whose web services a picker can ask, each with its own words for the same. */

interface Answer {
  address: string
  /** Stands below the map in place of the address. */
  line?: string
  /** The company's own words, as pages of the app get them. */
  handOn: Partial<MapPickResult>
}

/** A place that a company suggests for a typed text. Its address counts until the one of its point is there. */
export interface Suggestion extends Answer {
  title: string
  detail: string
  /** Missing where the suggestion is no place. */
  point?: MapPoint
}

/** What a company knows of a point. */
export interface Found extends Answer {
  city?: string
  /** The company's own words, as packaged pages hand them on. */
  answer: object
}

export interface MapProvider {
  zoom: number
  /** The map's share of the height while the user searches. */
  searchHeight: string
  suggest: (text: string, near: MapPoint, city?: string) => Promise<Suggestion[] | undefined>
  find: (point: MapPoint) => Promise<Found | undefined>
}

/** Answers the platform's key for a kind of call. */
export type KeyOf = (api: MapApi) => Promise<string>

export const tencent = (keyOf: KeyOf): MapProvider => ({
  zoom: 16,
  searchHeight: '50%',
  async suggest(keyword, near, region) {
    const reply = await suggestPlaces(await keyOf('suggestion'), { keyword, region, near })
    return reply?.data.map((entry) => ({
      title: entry.title,
      detail: entry.address,
      address: entry.address + entry.title,
      line: `${entry.address} ${entry.title}`,
      point: entry.location,
      handOn: { chooseobj: { suggestionitem: entry } },
    }))
  },
  async find(point) {
    const result = await findAddress(await keyOf('location'), point)
    if (!result) return undefined
    return {
      address: result.address,
      line: result.formatted_addresses?.standard_address,
      city: result.address_component.city,
      handOn: { originalData: result },
      answer: { result },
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
      handOn: { chooseobj: entry },
    }))
  },
  async find(point) {
    const answer = await findAmapAddress(point)
    return answer && { address: answer.regeocode.formatted_address, handOn: { originalData: answer }, answer }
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
      handOn: { chooseobj: entry },
    }))
  },
  async find(point) {
    const result = await findBmapAddress(await keyOf('location'), point)
    if (!result) return undefined
    return {
      address: result.formatted_address_poi || result.formatted_address,
      city: result.addressComponent.city,
      handOn: { originalData: { originalData: { status: 0, result } }, chooseobj: result },
      answer: result,
    }
  },
})
