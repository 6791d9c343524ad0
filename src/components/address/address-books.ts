import { deleteAddress, getAddresses, saveAddress } from '@/api/address'
import { deleteWorkAddress, getWorkAddressPage, saveWorkAddress } from '@/api/work-address'
import type { AddressEdit, AddressRecord } from '@/types/address'
import type { PagedResult } from '@/types/common'

/** The requests of an address book. */
export interface AddressBook {
  load: (page: number) => Promise<PagedResult<AddressRecord>>
  save: (address: AddressRecord, type: AddressEdit) => Promise<unknown>
  remove: (address: AddressRecord) => Promise<unknown>
}

/** The user's own addresses, for visits and parcels. */
export const ownBook: AddressBook = {
  load: getAddresses,
  save: saveAddress,
  remove: deleteAddress,
}

/** The addresses that sitters and carriers work from. */
export const workBook: AddressBook = { load: getWorkAddressPage, save: saveWorkAddress, remove: deleteWorkAddress }
