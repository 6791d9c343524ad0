import { anything, flag, needed, number, optional, record, text, type Read } from './reader'

/** Whether the phone number or WeChat account to bind belongs to another account, and what happens to both accounts. */
export const AccountCheck = record({
  isExist: flag,
  /** Whether the other account has a verified real name. */
  isReal: flag,
  msg: text,
  /** The server's record of the WeChat account. The request to bind it needs this. */
  wechatInfo: optional(anything),
})
export interface AccountCheck extends Read<typeof AccountCheck> {}

/** A device on which the account was logged in. */
export const DeviceSession = record({
  id: needed(number),
  deviceId: text,
  deviceModel: text,
  updatetime_text: text,
})
export interface DeviceSession extends Read<typeof DeviceSession> {}

export const LoginHistoryEntry = record({
  id: needed(number),
  deviceId: text,
  region: text,
  location: text,
  updatetime_text: text,
})
export interface LoginHistoryEntry extends Read<typeof LoginHistoryEntry> {}
