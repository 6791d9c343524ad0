import { $api } from '@/common/request/request'
import type { AddressRecord } from '@/types/address'

/** The addresses that a sitter or transport partner works from. */

/** None when the user has not set one. */
export const getDefaultWorkAddress = async () =>
  (
    await $api.get<{ data: AddressRecord[] }>({
      url: '/v1/rededa/courier/address/getaddress',
      shape: 'page',
      data: { default: 1 },
    })
  ).data[0]

export const getWorkAddress = (id: number | string) =>
  $api.get<AddressRecord>({ url: '/v1/rededa/courier/address/detail', shape: ['id'], data: { id } })
