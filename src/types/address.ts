import { RegionCode } from './map'
import { flag, list, needed, number, openRecord, optional, record, text, type Read } from './reader'

/** An address as it is filled in. The server gets it back as it came. */
export const AddressRecord = openRecord({
  /** Absent until it is saved. */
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

/** What the address editor was opened for; "newadd" is the user's first address, for a booking. */
export type AddressEdit = 'add' | 'newadd' | 'edit'

/**
 * What pages offer with `defineExpose` to the address pages that they open. The address book calls `changeaddress` or
 * `getaddress` with what the user has chosen, for `source` 1 or 3. The ends of a transport have their own calls.
 */
export interface AddressOpener {
  changeaddress: (chosen: AddressRecord) => void
  changeStartaddress: (chosen: AddressRecord) => void
  changeEndaddress: (chosen: AddressRecord) => void
  getaddress: (chosen: AddressRecord) => void
  /** Saves the address. The editor stays open until that is done. */
  refreshList: (address: AddressRecord, type: AddressEdit) => Promise<unknown>
}

/** Pages of orders offer this instead. It moves the order to the given address. */
export interface OrderAddressOpener {
  refreshList: (addressId: number | string, orderId: number | string) => Promise<unknown>
}
