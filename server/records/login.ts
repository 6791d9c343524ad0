import { randomUUID } from 'node:crypto'
import type { LoginResult } from '../../src/types/account'
import { Input, nextId } from '../base/call'
import { expiringMap } from '../base/expiring-map'
import { retainOnly } from '../base/rows'
import { assignDevice, releaseDevice, sendToUser } from '../base/socket'
import { now } from '../base/time'
import { state } from '../base/world'
import { unbindPhone } from '../outside/push'
import { seededDevices, seededLogins } from '../seeds/login'
import { accountById, removeAccount, type Account } from './account'
import type { Call } from './call'
import { removeHelper } from './promote'
import { countFor } from './statistics'

/** The devices on which users are logged in, and the history of their logins. */

interface Device {
  id: number
  user_id: number
  token: string
  deviceId: string
  deviceModel: string
  updatetime: number
  /** Whether the user has logged in on another device since. */
  isReplaced?: boolean
  /** The ids of this device at the push provider. */
  push?: { registrationId: string; alias: string }
}

interface LoginEntry {
  id: number
  user_id: number
  deviceId: string
  region: string
  location: string
  updatetime: number
}

export const devices = state((): Device[] => seededDevices())
/** Newest first. */
export const loginHistory = state((): LoginEntry[] => seededLogins())

/**
 * Tokens of sessions that were ended by another device, with the ids of their users. A device that was offline is
 * informed when it connects again.
 */
export const endedTokens = expiringMap<number>()

export const deviceOf = (token: string) => devices().find((device) => token && device.token === token)

export function accountOf(token: string): Account | undefined {
  const device = deviceOf(token)
  return device && accountById(device.user_id)
}

/** Stands for all devices that send no id. */
const NO_DEVICE = 'unknown'

/**
 * Returns the id of the phone that sent the request, if the account's user has logged in there before; otherwise "".
 * Wrong attempts are counted separately for each known phone, so that strangers can't use them up. All other phones
 * share one count, because anybody can pretend to have many phones.
 */
export function knownPhoneId(account: Account | undefined, { input, token }: Call): string {
  const deviceId = input.record('device')?.text('deviceId') || deviceOf(token)?.deviceId || NO_DEVICE
  const isOwn = loginHistory().some((entry) => entry.user_id === account?.id && entry.deviceId === deviceId)
  return isOwn && deviceId !== NO_DEVICE ? deviceId : ''
}

/** Returns the response to a login, without the fields of the account that only the server may know. */
export function loginResult(account: Account, token: string): LoginResult {
  const {
    email: _,
    idcard: _i,
    switches: _s,
    password: _p,
    providers: _o,
    officialAccount: _w,
    inviter: _v,
    isReturning: _r,
    couponsignature,
    ...userinfo
  } = account
  // The app announces the first coupon only once.
  account.isAppShowFirstCoupon = 0
  return { userinfo: { ...userinfo, token }, statistics: countFor(account), couponsignature }
}

/** Returns the name of a device for its user. Many models begin with their brand, and some browsers reveal neither. */
function deviceName(device: Input): string {
  const brand = device.text('deviceBrand')
  const model = device.text('deviceModel')
  const name = model.startsWith(brand) ? model : `${brand} ${model}`
  return name || (device.text('osName') === 'web' ? '网页浏览器' : '手机')
}

/** How many devices and logins are stored for each user. */
const MOST_STORED = 100

function forgetOldest({ id }: Account) {
  const isOwn = ({ user_id }: { user_id: number }) => user_id === id
  const phones = devices().filter(isOwn)
  endSessions(phones.sort((one, other) => one.updatetime - other.updatetime).slice(0, -MOST_STORED))
  const [oldestLogin] = loginHistory().filter(isOwn).slice(MOST_STORED)
  if (oldestLogin) loginHistory().splice(loginHistory().indexOf(oldestLogin), 1)
}

/** Logs a user in: creates a token, stores the device and the login, and informs the user's other devices. */
export function openSession(account: Account, input: Input): LoginResult {
  const device = input.record('device') ?? new Input({})
  const deviceId = device.text('deviceId') || NO_DEVICE
  const token = randomUUID()

  const knownDevice = devices().find((row) => row.user_id === account.id && row.deviceId === deviceId)
  const session = { token, deviceModel: deviceName(device), updatetime: now() }
  if (knownDevice) Object.assign(knownDevice, session)
  else devices().push({ id: nextId(), user_id: account.id, deviceId, ...session })
  loginHistory().unshift({
    id: nextId(),
    user_id: account.id,
    deviceId,
    region: '上海市',
    location: '上海市 徐汇区',
    updatetime: now(),
  })
  forgetOldest(account)
  assignDevice(input.text('client_id'), account.id, deviceId)
  for (const row of devices()) if (row.user_id === account.id) row.isReplaced = row.deviceId !== deviceId
  sendToUser(account.id, { type: 'offline', to_id: account.id }, (id) => id !== deviceId)
  return loginResult(account, token)
}

/** Logs devices out, and informs them all except the one that has requested it. */
export function endSessions(endedDevices: Device[], ownToken = '') {
  retainOnly(devices(), (device) => !endedDevices.includes(device))
  for (const { user_id, deviceId, token, push } of endedDevices) {
    if (push) unbindPhone(push.registrationId, push.alias)
    if (token && token !== ownToken) {
      endedTokens.set(token, user_id, Infinity)
      sendToUser(user_id, { type: 'offline', to_id: user_id }, (id) => id === deviceId)
    }
    releaseDevice(user_id, deviceId)
  }
}

/** Ends the sessions of an account and removes it. */
export function closeAccount(account: Account, ownToken?: string) {
  endSessions(
    devices().filter(({ user_id }) => user_id === account.id),
    ownToken,
  )
  removeHelper(account)
  removeAccount(account)
}
