import type { Input } from '../base/call'
import type { Account } from './account'

/** A call with the account that makes it. */
export interface Call {
  input: Input
  /** The logged-in user; without one the call ends with code 401. */
  readonly user: Account
  /** The logged-in user, if any. */
  visitor?: Account
  token: string
  /** The network address of the caller, if the call comes over a network. */
  address?: string
  /** An upload, for `readForm`. */
  form?: Request
  /** Address of the server as the caller sees it. */
  origin: string
  /** Shows a message on the phone that made this call, as an SMS or another app ("邮件") would. */
  notify(text: string, from?: string): void
}

/** "METHOD /path": what it answers. A file of subjects/ exports one such record. */
export type Routes = Record<`${'GET' | 'POST'} /${string}`, (call: Call) => unknown>

/** The fields that a call can't leave out, by its route. Such a record may stand beside the routes. */
export type Needs = Partial<Record<keyof Routes, string>>
