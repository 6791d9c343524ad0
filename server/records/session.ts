import { randomUUID, scryptSync, timingSafeEqual } from 'node:crypto'
import type { AccountSwitches, AccountUser, LoginDevice, LoginResult } from '../../src/types/account'
import type { Input } from '../base/call'
import { nextId } from '../base/call'
import { unbindPhone } from '../outside/push'
import { seededDevices, seededLogins } from '../seeds/devices'
import { bind, release, tell } from '../base/socket'
import { countFor } from './statistics'
import { state } from '../base/world'

/** An account as the server keeps it. */
export interface Account extends Omit<AccountUser, 'token'> {
  status: string
  email: string
  idcard: string
  switches: AccountSwitches
  password?: string
  /** Ids of the providers that log this account in, by platform code. */
  providers: Record<string, string>
  /** The official WeChat account is bound; that happens outside the app. */
  officialAccount: boolean
  inviter?: number
  couponsignature?: string
}

export interface Device {
  id: number
  user_id: number
  token: string
  deviceId: string
  deviceModel: string
  updatetime: number
  /** The user has logged in elsewhere since. */
  isReplaced?: boolean
  /** Where the platform's pushes reach this device. */
  push?: { registrationId: string; alias: string }
}

export interface LoginEntry {
  id: number
  user_id: number
  deviceId: string
  region: string
  location: string
  updatetime: number
}

const hash = (password: string) => scryptSync(password, 'tovimo', 32, { N: 1024 })

export const sealPassword = (password: string) => hash(password).toString('hex')

const NO_PASSWORD = '0'.repeat(64)

/** Takes its time without an account too, or the time would tell who has one. */
export const isPassword = (account: Account | undefined, password: string): account is Account =>
  timingSafeEqual(Buffer.from(account?.password ?? NO_PASSWORD, 'hex'), hash(password))

const newAccount = (record: Partial<Account>): Account => ({
  id: 0,
  username: '',
  nickname: `宠友${String(record.mobile ?? randomUUID()).slice(-4)}`,
  mobile: '',
  avatar: '',
  level: 0,
  gender: 0,
  birthday: '',
  bio: '',
  money: '0.00',
  score: 0,
  successions: 0,
  maxsuccessions: 0,
  prevtime: '',
  logintime: '',
  loginip: '',
  jointim: '2026-12-01',
  kejcrmuser: { realname: '', realnameauthentication: 0, clearertime: '', hudong: 0 },
  isviplogo: '',
  isAppShowFirstCoupon: 0,
  status: 'normal',
  email: '',
  idcard: '',
  switches: {
    isemailsend: 0,
    issignin: 0,
    ispersonaldynamic: 1,
    isservicereport: 1,
    isfocusfan: 1,
    isshowyearcost: 0,
  },
  providers: {},
  officialAccount: false,
  ...record,
})

/** People to try the app with; their passwords stand in the README. The third is banned. */
export const accounts = state((): Account[] => [
  newAccount({
    id: 1,
    username: 'xiaoman',
    nickname: '林小满',
    mobile: '13800138000',
    password: sealPassword('maomao2026'),
    avatar: '/uploads/avatar/1.png',
    gender: 0,
    birthday: '1996-05-20',
    bio: '两只猫和一只柯基的铲屎官',
    level: 3,
    money: '268.50',
    score: 1260,
    successions: 3,
    maxsuccessions: 12,
    jointim: '2025-03-08',
    isviplogo: '/assets/img/user/vipuser.png',
    idcard: '310104199605202348',
    kejcrmuser: { realname: '林小满', realnameauthentication: 1, clearertime: '2023', hudong: 0 },
  }),
  newAccount({
    id: 2,
    username: 'chenmo',
    nickname: '陈默和豆包',
    mobile: '13900139000',
    password: sealPassword('wangwang2026'),
    avatar: '/uploads/avatar/2.png',
    gender: 1,
    birthday: '1990-11-02',
    bio: '周末带金毛去爬山',
    level: 1,
    money: '35.00',
    score: 80,
    jointim: '2026-06-18',
  }),
  newAccount({
    id: 3,
    username: 'zhouye',
    nickname: '周野的橘猫',
    mobile: '13700137000',
    password: sealPassword('miaomiao2026'),
    avatar: '/uploads/avatar/3.png',
    gender: 1,
    money: '12.00',
    jointim: '2026-09-02',
    status: 'banned',
  }),
])

export const devices = state(seededDevices)
/** Newest first. */
export const loginHistory = state(seededLogins)

/** Tokens that were ended from elsewhere, with their user: a device out of reach hears of it when it is back. */
export const endedTokens = state(() => new Map<string, number>())

export function accountOf(token: string): Account | undefined {
  const device = token && devices().find((known) => known.token === token)
  return device ? accounts().find(({ id }) => id === device.user_id) : undefined
}

/** No id is given twice: what a closed account leaves behind must not pass to a newcomer. */
const given = state(() => ({ lastId: 100 }))

export function createAccount(record: Partial<Account>): Account {
  const id = ++given().lastId
  const account = newAccount({ username: `tovimo${id}`, ...record, id })
  accounts().push(account)
  return account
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
    couponsignature,
    ...userinfo
  } = account
  return { userinfo: { ...userinfo, token }, statistics: countFor(account), couponsignature }
}

/** What users know the device by. Many models begin with their brand, and some browsers keep both to themselves. */
function nameOf({ deviceBrand = '', deviceModel = '', osName }: Partial<LoginDevice['device']> = {}): string {
  const name = deviceModel.startsWith(deviceBrand) ? deviceModel : `${deviceBrand} ${deviceModel}`
  return name || (osName === 'web' ? '网页浏览器' : '手机')
}

/** What every login does: a token, the device, a line in the history; the user's other devices are told. */
export function openSession(account: Account, input: Input): LoginResult {
  const device = input.record<LoginDevice['device']>('device')
  const deviceId = device?.deviceId ?? 'unknown'
  const now = Math.floor(Date.now() / 1000)
  const token = randomUUID()

  const known = devices().find((row) => row.user_id === account.id && row.deviceId === deviceId)
  if (known) Object.assign(known, { token, updatetime: now })
  else {
    const deviceModel = nameOf(device)
    devices().push({ id: nextId(devices()), user_id: account.id, token, deviceId, deviceModel, updatetime: now })
  }
  loginHistory().unshift({
    id: nextId(loginHistory()),
    user_id: account.id,
    deviceId,
    region: '上海市',
    location: '上海市 徐汇区',
    updatetime: now,
  })
  bind(input.text('client_id'), account.id, deviceId)
  for (const row of devices()) if (row.user_id === account.id) row.isReplaced = row.deviceId !== deviceId
  tell(account.id, { type: 'offline', to_id: account.id }, (id) => id !== deviceId)
  const result = loginResult(account, token)
  // The coupon popup is for the first login; the app keeps it until it has been seen.
  account.isAppShowFirstCoupon = 0
  return result
}

/** Logs devices out. All but the one that asks for it are told. */
export function endSessions(gone: Device[], ownToken = '') {
  const kept = devices().filter((device) => !gone.includes(device))
  devices().splice(0, Infinity, ...kept)
  for (const { user_id, deviceId, token, push } of gone) {
    if (push) unbindPhone(push.registrationId, push.alias)
    if (token && token !== ownToken) {
      endedTokens().set(token, user_id)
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
  accounts().splice(accounts().indexOf(account), 1)
}
