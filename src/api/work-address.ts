import { $api } from '@/common/request/request'
import { SavedAddress, type AddressEdit, type AddressRecord } from '@/types/address'
import { paged } from '@/types/common'

/** The work addresses of sitters and carriers. */

const getPage = (data: { page?: number; default?: 1 }) =>
  $api.get({ url: '/v1/rededa/courier/address/getaddress', reads: paged(SavedAddress), data })

export const getWorkAddressPage = (page: number) => getPage({ page })

/** Returns the user's default work address in a list, which may be empty. */
export const getWorkAddresses = async () => (await getPage({ default: 1 })).data

export const getWorkAddress = (id: number | string) =>
  $api.get({ url: '/v1/rededa/courier/address/detail', reads: SavedAddress, data: { id } })

export const saveWorkAddress = (address: AddressRecord, type: AddressEdit) =>
  $api.post({
    url: '/v1/rededa/courier/address/address',
    data: { data: address, type: type === 'edit' ? 'edit' : 'add' },
  })

export const deleteWorkAddress = ({ id }: AddressRecord) =>
  $api.post({ url: '/v1/rededa/courier/address/deladdress', data: { id } })
