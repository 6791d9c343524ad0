import { refuse } from '../base/call'
import { state } from '../base/world'
import type { Account } from './account'
import { seededAddresses, type SavedAddress } from './address'

/** Addresses from which people work for the platform. Those for their own orders are in another book. */
export const workAddresses = state((): SavedAddress[] =>
  seededAddresses().map((address) => ({ ...address, buildingnumber: '' })),
)

/** An application names an address of the user's own book. */
export const checkWorkAddress = (user: Account, id: number): number =>
  workAddresses().some((address) => address.id === id && address.user_id === user.id)
    ? id
    : refuse('地址不存在，请重新选择')
