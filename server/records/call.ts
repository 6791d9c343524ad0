import type { Input } from '../base/call'
import type { Account } from './account'

/** A request, with the account of its sender. */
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

/** Request handlers by "METHOD /path". Each file of subjects/ exports one such record. */
export type Routes = Record<`${'GET' | 'POST'} /${string}`, (call: Call) => unknown>

/** The required fields of requests, by route. Files of subjects/ may export such a record beside their routes. */
export type Needs = Partial<Record<keyof Routes, string>>
