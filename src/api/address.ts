/*
 * Loads, saves and deletes the user's addresses, and fetches the region table that they are based
 * on. The address calls go through `$api`, where a reader checks the data. `getRegions` bypasses
 * it with a plain `http` request, so it has to check the body and throw `RequestFailure` itself.
 */
import { RequestFailure } from '@/common/request/failure'
import { $api } from '@/common/request/request'
import { config, networkTimeout } from '@/config'
import { http } from '@/platform/http'
import { RegionProvince, SavedAddress, type AddressEdit, type AddressRecord } from '@/types/address'
import { paged } from '@/types/common'
import { list, needed, optional, read, record } from '@/types/reader'

export const getAddresses = (page: number) =>
  $api.get({ url: '/v1/vururada/address/getaddress', reads: paged(SavedAddress), data: { page } })

export const getAddress = (id: number | string) =>
  $api.get({ url: '/v1/vururada/address/detail', reads: SavedAddress, data: { id } })

/**
 * Adding and editing share this URL. Only the `type` field in the body tells them apart.
 */
const SAVE = '/v1/vururada/address/address'

/**
 * Any `type` other than "edit" is sent as "add". No reader is passed, so a response with `data:
 * null` still counts as saved.
 */
export const saveAddress = (address: AddressRecord, type: AddressEdit) =>
  $api.post({ url: SAVE, data: { data: address, type: type === 'edit' ? 'edit' : 'add' } })

/** Adds an address. Returns the saved address if the response contains it. */
export const addAddress = (address: AddressRecord) =>
  $api.post({ url: SAVE, reads: optional(SavedAddress), data: { data: address, type: 'add' } })

export const deleteAddress = ({ id }: AddressRecord) =>
  $api.post({ url: '/v1/vururada/address/deladdress', data: { id } })

/** Returns the platform's regions. The request has no login token, because they are the same for all users. */
export async function getRegions(): Promise<RegionProvince[]> {
  const response = await http({
    method: 'GET',
    url: `${config.appurl}/v1/vururada/common/area`,
    headers: {},
    timeout: networkTimeout.request,
  })
  // `response.data` is the whole body, and the regions are in its own `data` field. `needed` makes
  // a body without them unreadable, so it ends as a failure instead of an empty table.
  const table = read(record({ data: needed(list(RegionProvince)) }), response.data)
  if (!table) throw new RequestFailure(response)
  return table.data
}
