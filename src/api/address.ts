import { RequestFailure } from '@/common/request/failure'
import { $api } from '@/common/request/request'
import { config, networkTimeout } from '@/config'
import { http } from '@/platform/http'
import type { AddressEdit, AddressRecord, RegionProvince } from '@/types/address'
import type { PagedResult } from '@/types/common'

export const getAddresses = (page: number) =>
  $api.get<PagedResult<AddressRecord>>({ url: '/v1/vururada/address/getaddress', shape: 'page', data: { page } })

export const getAddress = (id: number | string) =>
  $api.get<AddressRecord>({ url: '/v1/vururada/address/detail', shape: ['id'], data: { id } })

/** Answers the record as it was saved. */
export const saveAddress = (address: AddressRecord, type: AddressEdit) =>
  $api.post<AddressRecord>({
    url: '/v1/vururada/address/address',
    shape: ['id'],
    data: { data: address, type: type === 'edit' ? 'edit' : 'add' },
  })

export const deleteAddress = ({ id }: AddressRecord) =>
  $api.post<unknown>({ url: '/v1/vururada/address/deladdress', data: { id } })

/** The regions that the platform knows. They are the same for everyone, so the session stays out of it. */
export async function getRegions(): Promise<RegionProvince[]> {
  const answer = await http({
    method: 'GET',
    url: `${config.appurl}/v1/vururada/common/area`,
    headers: {},
    timeout: networkTimeout.request,
  })
  const rows = (answer.data as { data?: RegionProvince[] } | undefined)?.data
  if (!Array.isArray(rows)) throw new RequestFailure(answer)
  return rows
}
