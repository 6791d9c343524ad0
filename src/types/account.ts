import { boolean, date, flag, needed, number, optional, record, text, type Read } from './reader'

/** The user record in the response of every login and profile refresh. */
export const AccountUser = record({
  id: needed(number),
  username: text,
  nickname: text,
  mobile: text,
  avatar: text,
  level: number,
  gender: number,
  birthday: date,
  bio: text,
  /** The balance as a decimal text. */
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
  /** 1 until the popup with the coupon for app users was shown. */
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
/** The last two count unused count cards and service credits. */
const dynamic = counters('collection', 'concern', 'coupon', 'footprint', 'accountbank', 'timecard', 'stayService')

export const UserStatistics = record({ notice, order, dynamic })
export interface UserStatistics extends Read<typeof UserStatistics> {}

/** The `type` of a login by another company, such as WeChat. */
export const PROVIDER_LOGIN = 6

/** The response of every login, registration and profile refresh. */
export const LoginResult = record({
  userinfo: needed(AccountUser),
  /** The app keeps the last values of counter groups that are missing here. */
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
  /** Whether the user has bound the official WeChat account; `undefined` until the server has responded. */
  isbind: boolean | undefined
  /** Signature of a coupon that the user can claim. */
  couponsignature: string
  /** -1 until the full profile is loaded. */
  hudong: number
  userInfo: Partial<LoginResult>
}

/** The session as it is stored on the phone for the next start. */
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

/** The account as the settings pages show it. */
export const AccountDetails = record({
  /** Empty if no phone number is bound. */
  mobile: text,
  username: text,
  nickname: text,
  realname: text,
  email: text,
  idcard: text,
  /** Whether the user gets e-mails, and what other users can see; 1 on, 0 off. */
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

/** An action that the user confirms with a code from a text message. */
export interface SmsStep {
  event: SmsCodeEvent
  mobile: string
  /** Whether the number belongs to another account, which is then merged into the user's. */
  merges?: boolean
}

export type SmsCodeEvent = 'mobilelogin' | 'register' | 'resetpwd' | 'bind' | 'removedevice'

/** The code page exposes this to the page that sets a new password. */
export interface CodeSource {
  readonly captcha: string
}

/** The list of devices exposes this to the code page. `logout` logs out the selected devices. */
export interface CodeReceiver {
  logout: (record: { captcha: string }) => Promise<unknown>
}

/** How the user logged in last: 1 by phone number, 2 through a provider such as WeChat. */
export type LoginType = 1 | 2

/** Information about the device, sent with every login and registration. */
export interface LoginDevice {
  device: Record<'deviceId' | 'deviceType' | 'deviceBrand' | 'deviceModel' | 'osName', string>
  client_id: unknown
  isapp?: 1
  stype: 0
  registrationId: string
  splatform: 'android'
  alias: ''
  tags: ''
}
