import { $api } from '@/common/request/request'
import type { AddressRecord } from '@/types/address'

/** The addresses that a sitter or transport partner works from. */

/** The one that the user has set, if any. */
export const getWorkAddresses = async () =>
  (
    await $api.get<{ data: AddressRecord[] }>({
      url: '/v1/rededa/courier/address/getaddress',
      shape: 'page',
      data: { default: 1 },
    })
  ).data

export const getWorkAddress = (id: number | string) =>
  $api.get<AddressRecord>({ url: '/v1/rededa/courier/address/detail', shape: ['id'], data: { id } })
