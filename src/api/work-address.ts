import { $api } from '@/common/request/request'
import type { AddressEdit, AddressRecord } from '@/types/address'
import type { PagedResult } from '@/types/common'

/** The addresses that a sitter or transport partner works from. */

const getPage = (data: { page?: number; default?: 1 }) =>
  $api.get<PagedResult<AddressRecord>>({ url: '/v1/rededa/courier/address/getaddress', shape: 'page', data })

export const getWorkAddressPage = (page: number) => getPage({ page })

/** The one that the user has set, if any. */
export const getWorkAddresses = async () => (await getPage({ default: 1 })).data

export const getWorkAddress = (id: number | string) =>
  $api.get<AddressRecord>({ url: '/v1/rededa/courier/address/detail', shape: ['id'], data: { id } })

export const saveWorkAddress = (address: AddressRecord, type: AddressEdit) =>
  $api.post<unknown>({
    url: '/v1/rededa/courier/address/address',
    data: { data: address, type: type === 'edit' ? 'edit' : 'add' },
  })

export const deleteWorkAddress = ({ id }: AddressRecord) =>
  $api.post<unknown>({ url: '/v1/rededa/courier/address/deladdress', data: { id } })
