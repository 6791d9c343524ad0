import { boolean, date, flag, needed, number, optional, record, text, type Read } from './reader'

/** The user record that every login and profile refresh answers with. */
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

/** The `type` of a login by another company, such as WeChat. */
export const PROVIDER_LOGIN = 6

/** What every login, registration and profile refresh answers with. */
export const LoginResult = record({
  userinfo: needed(AccountUser),
  /** A group of counters that is missing here keeps its last values. */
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
  /** The official WeChat account is bound; nothing until the server has said so. */
  isbind: boolean | undefined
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

/** A step that the user confirms with the code from a text message. */
export interface SmsStep {
  event: SmsCodeEvent
  mobile: string
  /** The number belongs to another account, which is merged with the user's. */
  merges?: boolean
}

export type SmsCodeEvent = 'mobilelogin' | 'register' | 'resetpwd' | 'bind' | 'removedevice'

/** The code page offers this to the page for a new password. */
export interface CodeSource {
  readonly captcha: string
}

/** The list of devices offers this to the code page: it logs out the devices chosen in the list. */
export interface CodeReceiver {
  logout: (record: { captcha: string }) => Promise<unknown>
}

/** How the user came in last: 1 by phone number, 2 through a provider. */
export type LoginType = 1 | 2

/** The block that every login and registration carries. */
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
