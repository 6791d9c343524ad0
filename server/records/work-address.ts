import { nextId, refuse } from '../base/call'
import { state } from '../base/world'
import type { Account } from './account'
import { seededAddresses, type SavedAddress } from './address'

/** Where those who work for the platform start from: an address book apart from the one for their own orders. */
const workAddresses = state((): SavedAddress[] =>
  seededAddresses().map((address) => ({ ...address, buildingnumber: '' })),
)

/** No application goes without an address: newcomers start from the middle of the platform's first city. */
function addFirst(user: Account): SavedAddress {
  const address: SavedAddress = {
    ...seededAddresses()[0]!,
    id: nextId(),
    user_id: user.id,
    name: user.nickname,
    mobile: user.mobile,
    address: '',
    address_name: '',
    buildingnumber: '',
  }
  workAddresses().push(address)
  return address
}

export function workAddressesOf(user: Account): SavedAddress[] {
  const own = workAddresses().filter(({ user_id }) => user_id === user.id)
  return own.length ? own : [addFirst(user)]
}

/** An application names an address of the user's own book. */
export const checkWorkAddress = (user: Account, id: number): number =>
  workAddressesOf(user).some((address) => address.id === id) ? id : refuse('地址不存在，请重新选择')
