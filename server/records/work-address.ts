import { refuse } from '../base/call'
import { state } from '../base/world'
import type { Account } from './account'
import { seededAddresses, type SavedAddress } from './address'

/** The addresses where users work for the platform. Those for their own orders are in `addresses`. */
export const workAddresses = state((): SavedAddress[] =>
  seededAddresses().map((address) => ({ ...address, buildingnumber: '' })),
)

/** Returns the id of a work address, and refuses it if it isn't the user's own. */
export const checkWorkAddress = (user: Account, id: number): number =>
  workAddresses().some((address) => address.id === id && address.user_id === user.id)
    ? id
    : refuse('地址不存在，请重新选择')
