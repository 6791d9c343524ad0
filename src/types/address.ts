import { RegionCode } from './map'
import { flag, list, needed, number, openRecord, optional, record, text, type Read } from './reader'

/** An address in a form. Fields that aren't declared here go back to the server unchanged. */
export const AddressRecord = openRecord({
  /** Missing until the address is saved. */
  id: optional(number),
  name: text,
  mobile: text,
  /** 1 for the user's default address. */
  default: flag,
  country: text,
  province: text,
  city: text,
  district: text,
  citycode: RegionCode,
  adcode: RegionCode,
  /** The region as one text. */
  formatted_address: text,
  /** Street address. */
  address: text,
  /** Name of the place. */
  address_name: text,
  /** Longitude and latitude joined by a comma. */
  location: text,
  /** Building and room: a sitter sees it only on arrival. */
  buildingnumber: text,
  platform: optional(number),
})
export interface AddressRecord extends Read<typeof AddressRecord> {}

export const SavedAddress = openRecord({ ...AddressRecord.fields, id: needed(number) })
export interface SavedAddress extends Read<typeof SavedAddress> {}

const RegionName = record({ name: needed(text) })

/** A city of the region table. Some have no districts. */
const RegionCity = record({ ...RegionName.fields, area: optional(list(RegionName)) })
export interface RegionCity extends Read<typeof RegionCity> {}

export const RegionProvince = record({ ...RegionName.fields, city: list(RegionCity) })
export interface RegionProvince extends Read<typeof RegionProvince> {}

/** Why the address editor was opened. "newadd" adds the user's first address during a booking. */
export type AddressEdit = 'add' | 'newadd' | 'edit'

/**
 * What pages expose to the address pages that they open. The address book passes the chosen address to `changeaddress`
 * for `source` 1, and to `getaddress` for `source` 3. Both ends of a transport have their own functions.
 */
export interface AddressOpener {
  changeaddress: (chosen: AddressRecord) => void
  changeStartaddress: (chosen: AddressRecord) => void
  changeEndaddress: (chosen: AddressRecord) => void
  getaddress: (chosen: AddressRecord) => void
  /** Saves the address. The editor stays open until the returned promise resolves. */
  refreshList: (address: AddressRecord, type: AddressEdit) => Promise<unknown>
}

/** What pages of orders expose instead. `refreshList` changes the address of the order. */
export interface OrderAddressOpener {
  refreshList: (addressId: number | string, orderId: number | string) => Promise<unknown>
}
