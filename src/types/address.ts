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
