import type { AddressRecord } from '@/types/address'
import type { PlaceSuggestion, RegionGeocode } from '@/types/map'

/** An address in one line, as a sitter or transport partner gives it. */
export const addressLine = ({
  formatted_address,
  address,
  address_name,
}: Pick<AddressRecord, 'formatted_address' | 'address' | 'address_name'>) => formatted_address + address + address_name

type RegionNames = Pick<AddressRecord, 'province' | 'city' | 'district'>

/** The region as people say it: a municipality is its own province. */
export const regionText = ({ province, city, district }: RegionNames) =>
  [...new Set([province, city, district])].join(' ')

export const newAddress = (isDefault = false): AddressRecord => ({
  name: '',
  mobile: '',
  default: isDefault ? 1 : 0,
  country: '',
  province: '',
  city: '',
  district: '',
  citycode: 0,
  adcode: 0,
  formatted_address: '',
  address: '',
  address_name: '',
  location: '',
  buildingnumber: '',
  platform: 1,
})

/** Street and place in one text, as users type them. */
export const streetText = ({ address, address_name }: Pick<AddressRecord, 'address' | 'address_name'>) =>
  [address, address_name].join('')

/** A place that the map has suggested. Its address begins with the region, which has fields of its own. */
export function atPlace({ title, address, adcode, location: { lng, lat } }: PlaceSuggestion, region: RegionNames) {
  const street = [region.province, region.city, region.district].reduce(
    (rest, name) => (rest.startsWith(name) ? rest.slice(name.length) : rest),
    address,
  )
  return { address: street || address, address_name: title, adcode, location: `${lng},${lat}` }
}

/**
 * A street of the user's own words, whose position nobody knows: it lies where its region does, and no longer at the
 * place that was chosen before.
 */
export const atStreet = (address: string, { adcode, location }: Pick<RegionGeocode, 'adcode' | 'location'>) => ({
  address,
  address_name: '',
  adcode,
  location,
})
