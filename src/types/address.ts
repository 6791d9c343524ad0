/** A saved address. */
export interface AddressRecord {
  /** Absent until it is saved. */
  id?: number
  name: string
  mobile: string
  /** 1 for the user's default address. */
  default: 0 | 1
  country: string
  province: string
  city: string
  district: string
  citycode: number
  adcode: string | number
  /** The region as one text. */
  formatted_address: string
  /** Street address. */
  address: string
  /** Name of the place. */
  address_name: string
  /** Longitude and latitude joined by a comma. */
  location: string
  /** Building and room: a sitter sees it only on arrival. */
  buildingnumber: string
  platform?: number
}

/** A city of the region table. Some have no districts. */
export interface RegionCity {
  name: string
  area?: { name: string }[]
}

export interface RegionProvince {
  name: string
  city: RegionCity[]
}

/** What the address editor was opened for; "newadd" is the user's first address, for a booking. */
export type AddressEdit = 'add' | 'newadd' | 'edit'

/**
 * What pages offer with `defineExpose` to the address pages that they open. The address book calls `changeaddress`
 * or `getaddress` with what the user has chosen, for `source` 1 or 3; where a transport starts and ends has its own.
 */
export interface AddressOpener {
  changeaddress: (chosen: AddressRecord) => void
  changeStartaddress: (chosen: AddressRecord) => void
  changeEndaddress: (chosen: AddressRecord) => void
  getaddress: (chosen: AddressRecord) => void
  /** Saves what the editor hands over, which stays open until then. */
  refreshList: (address: AddressRecord, type: AddressEdit) => Promise<unknown>
}

/** What the pages of orders offer instead: the order moves to that address. */
export interface OrderAddressOpener {
  refreshList: (addressId: number | string, orderId: number | string) => Promise<unknown>
}
