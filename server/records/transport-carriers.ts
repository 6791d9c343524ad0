import type { AddressRecord } from '../../src/types/address'
import type { OfferedShippingWay } from '../../src/types/transport'
import { money } from '../../src/common/number'
import { regions } from '../outside/map/regions'
import { farProvinces, shippingWays, type Business } from '../seeds/transport'

/** Calculates the prices of carriers. */

/** The prices that a carrier asks for a transport. `carrier` is the id of its account. */
export interface Offer {
  id: number
  carrier: number
  ways: OfferedShippingWay[]
}

type Place = Pick<AddressRecord, 'province' | 'city' | 'district'>

/** The facts that the price of a transport depends on. */
interface Journey {
  start: Place
  end: Place
  /** Ids of the shipping ways that the user accepts. */
  ways: readonly number[]
  pets: number
}

function regionOf({ province, city, district }: Place) {
  const inCity = regions.filter((region) => region.province === province && region.city === city)
  return inCity.find((region) => region.district === district) ?? inCity[0]
}

const KILOMETRES_PER_DEGREE = 111

/** Returns the straight distance in kilometres, or undefined if no carrier goes there. */
function distance(start: Place, end: Place): number | undefined {
  const [from, to] = [regionOf(start), regionOf(end)]
  if (!from || !to || [from, to].some(({ province }) => farProvinces.includes(province))) return undefined
  const narrowing = Math.cos((from.lat * Math.PI) / 180)
  return KILOMETRES_PER_DEGREE * Math.hypot(to.lat - from.lat, (to.lng - from.lng) * narrowing)
}

/** Returns the price factor for a number of pets. Each further pet costs less than the first one. */
const petsFactor = (count: number) => 0.4 + 0.6 * Math.max(count, 1)

/**
 * Returns the carrier's price for each way that it offers, or undefined if it doesn't go there in any of these ways.
 */
export function quote(business: Business, { start, end, ways, pets }: Journey, id: number): Offer | undefined {
  const kilometres = distance(start, end)
  if (kilometres === undefined) return undefined
  const quotedWays = shippingWays
    .filter(({ id }) => business.ways.includes(id) && ways.includes(id))
    .map(({ id, title, start, perKilometre }): OfferedShippingWay => {
      const tens = Math.round(((start + perKilometre * kilometres) * business.rate * petsFactor(pets)) / 10)
      return { id, title, price: money(tens * 10), rec: id === business.best ? 1 : 0 }
    })
  return quotedWays.length ? { id, carrier: business.id, ways: quotedWays } : undefined
}
