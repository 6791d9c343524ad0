import { randomUUID } from 'node:crypto'
import type { LoginResult } from '../../src/types/account'
import { Input, nextId } from '../base/call'
import { expiringMap } from '../base/expiring-map'
import { keep } from '../base/rows'
import { bind, release, tell } from '../base/socket'
import { now } from '../base/time'
import { state } from '../base/world'
import { unbindPhone } from '../outside/push'
import { seededDevices, seededLogins } from '../seeds/login'
import { accountById, removeAccount, type Account } from './account'
import type { Call } from './call'
import { dropHelper } from './promote'
import { countFor } from './statistics'

/** A login of a user on one device. */

interface Device {
  id: number
  user_id: number
  token: string
  deviceId: string
  deviceModel: string
  updatetime: number
  /** The user has logged in elsewhere since. */
  isReplaced?: boolean
  /** The ids by which the push company knows this device. */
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

/** Tokens that were ended from elsewhere, with their user: a device out of reach hears of it when it is back. */
export const endedTokens = expiringMap<number>()

export const deviceOf = (token: string) => devices().find((device) => token && device.token === token)

export function accountOf(token: string): Account | undefined {
  const device = deviceOf(token)
  return device && accountById(device.user_id)
}

/** Stands for all devices that send no id. */
const NO_DEVICE = 'unknown'

/**
 * The id of the phone that makes the call, if the account's user has logged in there before; "" for all others. Wrong
 * tries of each known phone are counted apart, so that strangers can't use them up. All others share one count, since
 * anybody can pretend to have many phones.
 */
export function ownPhone(account: Account | undefined, { input, token }: Call): string {
  const deviceId = input.record('device')?.text('deviceId') || deviceOf(token)?.deviceId || NO_DEVICE
  const isOwn = loginHistory().some((entry) => entry.user_id === account?.id && entry.deviceId === deviceId)
  return isOwn && deviceId !== NO_DEVICE ? deviceId : ''
}

/** What the app is told of an account. Nothing that only the server may know leaves here. */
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
  // The app tells of the first coupon once.
  account.isAppShowFirstCoupon = 0
  return { userinfo: { ...userinfo, token }, statistics: countFor(account), couponsignature }
}

/** What users know the device by. Many models begin with their brand, and some browsers keep both to themselves. */
function nameOf(device: Input): string {
  const brand = device.text('deviceBrand')
  const model = device.text('deviceModel')
  const name = model.startsWith(brand) ? model : `${brand} ${model}`
  return name || (device.text('osName') === 'web' ? '网页浏览器' : '手机')
}

/** So many phones and logins of a user are remembered: more than anybody has, or looks through. */
const MOST_KEPT = 100

function forgetOldest({ id }: Account) {
  const isOwn = ({ user_id }: { user_id: number }) => user_id === id
  const phones = devices().filter(isOwn)
  endSessions(phones.sort((one, other) => one.updatetime - other.updatetime).slice(0, -MOST_KEPT))
  const [oldestLogin] = loginHistory().filter(isOwn).slice(MOST_KEPT)
  if (oldestLogin) loginHistory().splice(loginHistory().indexOf(oldestLogin), 1)
}

/** What every login does: a token, the device, a line in the history; the user's other devices are told. */
export function openSession(account: Account, input: Input): LoginResult {
  const device = input.record('device') ?? new Input({})
  const deviceId = device.text('deviceId') || NO_DEVICE
  const token = randomUUID()

  const knownDevice = devices().find((row) => row.user_id === account.id && row.deviceId === deviceId)
  const session = { token, deviceModel: nameOf(device), updatetime: now() }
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
  bind(input.text('client_id'), account.id, deviceId)
  for (const row of devices()) if (row.user_id === account.id) row.isReplaced = row.deviceId !== deviceId
  tell(account.id, { type: 'offline', to_id: account.id }, (id) => id !== deviceId)
  return loginResult(account, token)
}

/** Logs devices out. All but the one that asks for it are told. */
export function endSessions(endedDevices: Device[], ownToken = '') {
  keep(devices(), (device) => !endedDevices.includes(device))
  for (const { user_id, deviceId, token, push } of endedDevices) {
    if (push) unbindPhone(push.registrationId, push.alias)
    if (token && token !== ownToken) {
      endedTokens.set(token, user_id, Infinity)
      tell(user_id, { type: 'offline', to_id: user_id }, (id) => id === deviceId)
    }
    release(user_id, deviceId)
  }
}

/** Takes an account off the platform. */
export function closeAccount(account: Account, ownToken?: string) {
  endSessions(
    devices().filter(({ user_id }) => user_id === account.id),
    ownToken,
  )
  dropHelper(account)
  removeAccount(account)
}
