import type { AccountUser } from '../src/types/account'
import { state } from './world'

/** An account as the server keeps it. */
export interface Account extends Omit<AccountUser, 'token'> {
  status: string
}

export const accounts = state((): Account[] => [])

/** Login tokens with the account and the device they belong to. */
export const tokens = state(() => new Map<string, { userId: number; deviceId: string }>())

export function accountOf(token: string): Account | undefined {
  const session = tokens().get(token)
  return session && accounts().find(({ id }) => id === session.userId)
}
