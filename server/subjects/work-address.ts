/*
 * Lists the user's work addresses in pages and returns single ones; the list is narrowed to
 * default addresses only if `default` is sent as 1.
 */
import { ownRecord, paged } from '../base/call'
import type { Routes } from '../records/call'
import { workAddressesOf } from '../records/work-address'

export const routes: Routes = {
  'GET /v1/rededa/courier/address/getaddress': ({ input, user }) => {
    const rows = workAddressesOf(user)
    return paged(input.number('default') === 1 ? rows.filter((row) => row.default === 1) : rows, input)
  },

  'GET /v1/rededa/courier/address/detail': ({ input, user }) =>
    ownRecord(workAddressesOf(user), input.number('id'), user),
}
