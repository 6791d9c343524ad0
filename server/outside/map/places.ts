import type { MapPoint } from '../../../src/types/map'
import type { Block } from './blocks'
import { groundAt } from './ground'
import { chance } from './made-up'
import { middleOf } from './plan'
import { citiesByCode, nearestOf, regions, type Region } from './regions'

/** Searches places, for the APIs of all map services. */

interface Place {
  title: string
  region: Region
  /** The street and the house number; "" outside of towns. */
  house: string
  location: MapPoint
}

/** A municipality such as 上海市 is city and province at the same time, and named once. */
export const regionName = ({ province, city, district }: Region) =>
  `${province === city ? '' : province}${city}${district}`

/** Parses a position from a text. Most APIs write the latitude first. */
export function readPoint(text = '', longitudeFirst = false): MapPoint | undefined {
  const [first, second] = text.split(',').map(Number)
  if (first === undefined || second === undefined || !Number.isFinite(first + second)) return undefined
  return longitudeFirst ? { lng: first, lat: second } : { lat: first, lng: second }
}

/** The search distance in metres in each direction. */
const NEAR = 3500

const kinds = ['', '小区', '花园', '广场', '大厦', '公寓', '公园', '地铁站']

interface Search {
  near?: MapPoint
  /** The name of a city or a district, or the code of a region. */
  region?: string
  /** Finds nothing outside the region. */
  isFixed?: boolean
}

/** Finds places by a part of their name. For names that the map doesn't have, it returns some of the unnamed blocks. */
export function findPlaces(keyword: string, { near, region = '', isFixed }: Search): Place[] {
  const isInRegion = ({ adcode, city, district }: Region) => !region || [adcode, city, district].includes(region)
  const inRegion = regions.filter(isInRegion)
  const searchedRegion = near ? nearestOf(inRegion, near) : inRegion[0]
  if (!keyword || !searchedRegion) return []
  const isNear = near && groundAt(near)?.region === searchedRegion
  const { plan, spot } = groundAt(isNear ? near : searchedRegion)!
  const distanceTo = (block: Block) => {
    const [blockU, blockV] = middleOf(block)
    return Math.hypot(blockU - spot[0], blockV - spot[1])
  }

  const towns = [...citiesByCode.values()]
    .filter(({ name }) => !isFixed && keyword.length > 1 && name.startsWith(keyword))
    .map(({ name, lng, lat }) => ({ title: name, location: { lng, lat } }))

  const [u, v] = spot
  const cells = plan.cellsBetween([
    [u - NEAR, v - NEAR],
    [u + NEAR, v + NEAR],
  ])
  const blocks = cells.flatMap(({ inside }) => inside.blocks)
  const namedPlaces = blocks
    .filter(({ name }) => name.includes(keyword))
    .sort((one, other) => distanceTo(one) - distanceTo(other))
    .map((block) => ({ title: block.name, location: plan.pointAt(middleOf(block)) }))

  const nameless = blocks.filter(({ name }) => !name)
  const madeUpPlaces = kinds.flatMap((kind) => {
    const title = keyword.endsWith(kind) ? keyword : keyword + kind
    const draw = chance(...Array.from(title, (letter) => letter.codePointAt(0)!))
    const block = nameless[Math.floor(draw * nameless.length)]
    return block ? [{ title, location: plan.pointAt(middleOf(block)) }] : []
  })

  const titles = new Set<string>()
  return [...towns, ...namedPlaces, ...madeUpPlaces]
    .filter(({ title }) => !titles.has(title) && titles.add(title))
    .flatMap((place) => {
      const { region, house } = groundAt(place.location)!
      return !isFixed || isInRegion(region) ? [{ ...place, region, house }] : []
    })
    .slice(0, 10)
}

/** Returns the region in an address. The longest name counts, because 临澧县 contains 澧县. */
export function regionNamed(address: string): Region | undefined {
  const inCity = regions.filter(({ city }) => address.includes(city))
  const named = inCity.filter(({ city, district }) => address.replace(city, '').includes(district))
  return named.sort((one, other) => other.district.length - one.district.length)[0] ?? inCity[0]
}
