import type { AccountUser } from './account'

/** App-wide events and what they carry. */
export type AppEvents = {
  /** The service city may have changed. */
  getcityinfo: undefined
  userlogin: AccountUser
}
