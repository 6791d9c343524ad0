import { MapPoint } from './map'
import { list, number, openRecord, optional, record, text } from './reader'

/** Responses of Baidu's web service. */

export const BmapPlace = openRecord({
  name: text,
  district: text,
  address: text,
  /** Some suggestions have no position. */
  location: optional(MapPoint),
})

export const BmapAddress = openRecord({
  formatted_address: text,
  /** The address with the name of the place at this position. */
  formatted_address_poi: text,
  addressComponent: openRecord({ city: text }),
})

/** Points of longitude and latitude, joined by ";". */
const Path = record({ path: text })

export const BmapRoute = record({ steps: list(Path) })

export const BmapTransit = record({
  /** Seconds. */
  duration: number,
  /** Each step is a list of variants. The app uses the first one. */
  steps: list(list(record({ ...Path.fields, instructions: text }))),
})
