import { MapPoint } from './map'
import { list, number, openRecord, optional, record, text } from './reader'

/** What Baidu's web service answers. */

export const BmapPlace = openRecord({
  name: text,
  district: text,
  address: text,
  /** Some suggestions have no position. */
  location: optional(MapPoint),
})

export const BmapAddress = openRecord({
  formatted_address: text,
  /** The address with the name of the place that stands there. */
  formatted_address_poi: text,
  addressComponent: openRecord({ city: text }),
})

/** Points of longitude and latitude, joined by ";". */
const Path = record({ path: text })

export const BmapRoute = record({ steps: list(Path) })

export const BmapTransit = record({
  /** Seconds. */
  duration: number,
  /** Each step is a list of variants. The first one counts. */
  steps: list(list(record({ ...Path.fields, instructions: text }))),
})
