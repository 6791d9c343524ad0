import type { AddressRecord } from '../../../src/types/address'
import type { MapPoint } from '../../../src/types/map'
import { Plan, toWorldMap, type Home } from './plan'
import { citiesByCode, regionAt, type City } from './regions'

/** Finds the address of each point on the map. */

const homes: Home[] = []

/** Names the streets and houses at these positions after the given addresses. */
export function putOnMap(addresses: Pick<AddressRecord, 'city' | 'address' | 'address_name' | 'location'>[]) {
  for (const { city, address, address_name: name, location } of addresses) {
    const [, street, number] = /^(.+?)(\d+)号/.exec(address) ?? []
    const [lng, lat] = location.split(',').map(Number)
    if (street && lng && lat) homes.push({ city, name, street, number: Number(number), lng, lat })
  }
}

const plans = new Map<City, Plan>()

export function planOf(city: City): Plan {
  let plan = plans.get(city)
  if (!plan) plans.set(city, (plan = new Plan(city, homes)))
  return plan
}

/** Returns the parts of a point's address; nothing abroad and at sea. */
export function groundAt(point: MapPoint) {
  const region = regionAt(point)
  if (!region) return undefined
  const plan = planOf(citiesByCode.get(region.adcode.slice(0, 4))!)
  const spot = plan.unproject(toWorldMap(point))
  const street = plan.streetAt(spot)
  return {
    region,
    plan,
    spot,
    street,
    /** The street with the house number; "" outside of towns. */
    house: street ? `${street.name}${plan.houseNumber(street, spot)}号` : '',
    place: plan.blockAt(spot)?.name ?? '',
  }
}
