import type { AddressRecord } from '@/types/address'
import type { PlaceSuggestion, RegionGeocode } from '@/types/map'

/** Returns the address of a sitter or carrier in one line. */
export const addressLine = ({
  formatted_address,
  address,
  address_name,
}: Pick<AddressRecord, 'formatted_address' | 'address' | 'address_name'>) => formatted_address + address + address_name

type RegionNames = Pick<AddressRecord, 'province' | 'city' | 'district'>

/** Returns the names of the region. A municipality has the same name as its province, which isn't repeated. */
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

/** Returns street and place in one text, for the street field of the form. */
export const streetText = ({ address, address_name }: Pick<AddressRecord, 'address' | 'address_name'>) =>
  [address, address_name].join('')

/** Returns the address fields for a suggested place. The region at the start of its address is removed. */
export function placeFields({ title, address, adcode, location: { lng, lat } }: PlaceSuggestion, region: RegionNames) {
  const street = [region.province, region.city, region.district].reduce(
    (rest, name) => (rest.startsWith(name) ? rest.slice(name.length) : rest),
    address,
  )
  return { address: street || address, address_name: title, adcode, location: `${lng},${lat}` }
}

/**
 * Returns the address fields for a typed street. Its position is unknown, so the position of the region replaces the
 * position of a place that was chosen before.
 */
export const streetFields = (address: string, { adcode, location }: Pick<RegionGeocode, 'adcode' | 'location'>) => ({
  address,
  address_name: '',
  adcode,
  location,
})
