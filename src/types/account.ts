import { boolean, flag, needed, number, optional, record, text, type Read } from './reader'

/** The user record that every login and profile refresh answers with. */
export const AccountUser = record({
  id: needed(number),
  username: text,
  nickname: text,
  mobile: text,
  avatar: text,
  level: number,
  gender: number,
  birthday: text,
  bio: text,
  /** Balance, a decimal text. */
  money: text,
  score: number,
  successions: number,
  maxsuccessions: number,
  prevtime: text,
  logintime: text,
  loginip: text,
  jointim: text,
  token: needed(text),
  /** The platform's part of the account. */
  kejcrmuser: record({
    realname: text,
    realnameauthentication: flag,
    clearertime: text,
    /** Do-not-disturb for interaction notices, 1 on. */
    hudong: flag,
  }),
  /** Picture of the member badge. */
  isviplogo: text,
  /** 1 while the app-users coupon popup is still to be shown. */
  isAppShowFirstCoupon: flag,
  /** "normal" for an account in good standing. */
  status: text,
})
export interface AccountUser extends Read<typeof AccountUser> {}

const counters = <Name extends string>(...names: Name[]) =>
  record(Object.fromEntries(names.map((name) => [name, number])) as Record<Name, typeof number>)

/** Unread messages and notices. */
const notice = counters('chat', 'order', 'notice', 'hudong')
const order = counters(
  'pay',
  'delive',
  'receiving',
  'evaluate',
  'whole',
  'customer',
  'groups',
  'dispatch',
  'inservice',
  'serviceOrderRefund',
  'courierdispatch',
  'courierinservice',
  'courierOrderRefund',
)
/** The last two are count cards and service credits still to be used. */
const dynamic = counters('collection', 'concern', 'coupon', 'footprint', 'accountbank', 'timecard', 'stayService')

export const UserStatistics = record({ notice, order, dynamic })
export interface UserStatistics extends Read<typeof UserStatistics> {}

/** What every login, registration and profile refresh answers with. */
export const LoginResult = record({
  userinfo: needed(AccountUser),
  /** The groups that it brings replace those of before. */
  statistics: record({ notice: optional(notice), order: optional(order), dynamic: optional(dynamic) }),
  couponsignature: optional(text),
})
export interface LoginResult extends Read<typeof LoginResult> {}

/** The session. */
export interface UserState extends Omit<AccountUser, 'status'> {
  isLogin: boolean
  pushs: boolean
  shock: boolean
  voice: boolean
  /** The official WeChat account is bound. */
  isbind: boolean
  /** Signature of a coupon that waits to be claimed. */
  couponsignature: string
  /** -1 until the full profile is loaded. */
  hudong: number
  userInfo: Partial<LoginResult>
}

/** The session as the phone keeps it for the next start. */
export const StoredUser = record({
  ...AccountUser.fields,
  pushs: optional(boolean),
  shock: optional(boolean),
  voice: optional(boolean),
  isbind: optional(boolean),
  couponsignature: optional(text),
  hudong: optional(number),
  userInfo: optional(LoginResult),
})

/** The account as its own settings pages see it. */
export const AccountDetails = record({
  /** Empty when none is bound. */
  mobile: text,
  username: text,
  nickname: text,
  realname: text,
  email: text,
  idcard: text,
  /** Which mails the user gets and what others may see; 1 on, 0 off. */
  isemailsend: flag,
  ispersonaldynamic: flag,
  isservicereport: flag,
  isfocusfan: flag,
  isshowyearcost: flag,
})
export interface AccountDetails extends Read<typeof AccountDetails> {}

export type AccountSwitches = Record<
  'isemailsend' | 'issignin' | 'ispersonaldynamic' | 'isservicereport' | 'isfocusfan' | 'isshowyearcost',
  0 | 1
>

/** What an SMS code is asked for. */
/** What a text message with a code is for. */
export interface SmsStep {
  event: SmsCodeEvent
  mobile: string
  /** The number has an account, which becomes one with the user's. */
  merges?: boolean
}

export type SmsCodeEvent = 'mobilelogin' | 'register' | 'resetpwd' | 'bind' | 'removedevice'

/** How the user came in last: 1 by phone number, 2 through a provider. */
export type LoginType = 1 | 2

/** The block that every login and registration carries. */
export interface LoginDevice {
  device: Record<'deviceId' | 'deviceType' | 'deviceBrand' | 'deviceModel' | 'osName', string>
  client_id: string | null
  isapp?: 1
  stype: 0
  registrationId: string
  splatform: 'android'
  alias: ''
  tags: ''
}

/** Whether a contact that the user wants to bind belongs to another account, and what then happens to the two. */
export interface AccountCheck {
  isExist: number
  /** That account has a checked real name. */
  isReal: number
  msg: string
  /** The server's record of the WeChat account, for the binding. */
  wechatInfo?: object
}

/** A device that the account was logged in on. */
export interface DeviceSession {
  id: number
  deviceId: string
  deviceModel: string
  updatetime_text: string
}

export interface LoginHistoryEntry {
  id: number
  deviceId: string
  region: string
  location: string
  updatetime_text: string
}

/** The user's application to close the account. */
export interface Cancellation {
  /** 0 waits, 1 approved, 2 rejected. */
  status: number
  rejectreason?: string
}

/** What the platform's staff are told when they are asked to decide. */
export interface ReviewRequest {
  remarks: string
  images: string[]
}

/** A banned user's request to have the ban lifted. */
export interface Appeal extends Required<Cancellation>, ReviewRequest {}

/** What users edit of themselves. */
export interface UserProfile {
  nickname: string
  username: string
  bio: string
  /** 0 女, 1 男. */
  gender: number
  birthday: string
  /** The year in which they began to keep pets, 0 when never set. */
  clearertime: number
}

export interface AppAbout {
  name: string
  logo: string
  copyright: string
}

export interface Theme {
  id: number
  name: string
  image: string
  color: string
}

/** The backgrounds for a community profile, and the present one. */
export interface ThemeCatalogue extends Pick<Theme, 'image' | 'color'> {
  user_no: string
  user: Pick<AccountUser, 'avatar' | 'nickname'>
  list: Theme[]
}
