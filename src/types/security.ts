import { anything, flag, needed, number, optional, record, text, type Read } from './reader'

/** Whether a contact that the user wants to bind belongs to another account, and what then happens to the two. */
export const AccountCheck = record({
  isExist: flag,
  /** The other account has a checked real name. */
  isReal: flag,
  msg: text,
  /** The server's record of the WeChat account, for the binding. */
  wechatInfo: optional(anything),
})
export interface AccountCheck extends Read<typeof AccountCheck> {}

/** A device that the account was logged in on. */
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
