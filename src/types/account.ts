/** The platform's part of an account. */
interface PlatformUser {
  realname?: string
  realnameauthentication?: number
  clearertime?: string
  /** Do-not-disturb for interaction notices, 1 on. */
  hudong?: number
}

/** The user record that every login and profile refresh answers with. */
export interface AccountUser {
  id: number
  username: string
  nickname: string
  mobile: string
  avatar: string
  level: number
  gender: number
  birthday: string
  bio: string
  /** Balance, a decimal text. */
  money: string
  score: number
  successions: string | number
  maxsuccessions: string | number
  prevtime: string
  logintime: string
  loginip: string
  jointim: string
  token: string
  kejcrmuser: PlatformUser
  /** Picture of the member badge. */
  isviplogo: string
  /** 1 while the app-users coupon popup is still to be shown. */
  isAppShowFirstCoupon: number
  /** "normal" for an account in good standing. */
  status?: string
}

/** Which mails the user gets and what others may see; 1 on, 0 off. */
export type AccountSwitches = Record<
  'isemailsend' | 'issignin' | 'ispersonaldynamic' | 'isservicereport' | 'isfocusfan' | 'isshowyearcost',
  number
>

/** The account as its own settings pages see it. */
export interface AccountDetails extends Omit<AccountSwitches, 'issignin'> {
  /** Empty or missing when none is bound. */
  mobile?: string
  username: string
  nickname: string
  realname: string
  email: string
  idcard: string
}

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

export interface UserStatistics {
  /** Unread messages and notices. */
  notice: Record<'chat' | 'order' | 'notice' | 'hudong', number>
  order: Record<
    | 'pay'
    | 'delive'
    | 'receiving'
    | 'evaluate'
    | 'whole'
    | 'customer'
    | 'groups'
    | 'dispatch'
    | 'inservice'
    | 'serviceOrderRefund'
    | 'courierdispatch'
    | 'courierinservice'
    | 'courierOrderRefund',
    number
  >
  dynamic: Record<'collection' | 'concern' | 'coupon' | 'footprint' | 'accountbank', number> & {
    /** Count cards and service credits still to be used. */
    timecard?: number
    stayService?: number
  }
}

/** What every login, registration and profile refresh answers with. */
export interface LoginResult {
  userinfo: AccountUser
  statistics: Partial<UserStatistics>
  couponsignature?: string
}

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
