import { RequestFailure } from '@/common/request/failure'
import { $api } from '@/common/request/request'
import { flag, orDefault, record } from '@/types/reader'
import { LoginResult, PROVIDER_LOGIN, type LoginDevice, type SmsCodeEvent } from '@/types/account'

/** All calls that log in or register users, and the text message codes for them. */

/** The user who shared the link that opened the app, and the coupon or page of the link. */
export interface ReceivedInvitation {
  invite: string
  couponid: string
  module: string
}

export interface PhoneCode {
  mobile: string
  /** The code of six digits. */
  captcha: string
}

const loginBy = (method: string, data: Record<string, unknown>) =>
  $api.post({ url: `/v1/rededa/login/${method}`, reads: LoginResult, data })

/** Logs in with the phone's own number. The server verifies it with the mobile operator. */
export const loginByOperator = (mobile: string, device: LoginDevice) =>
  loginBy('mobileQuickLogin', { mobile, ...device })

export const loginByCode = (code: PhoneCode, device: LoginDevice, invitation: ReceivedInvitation) =>
  loginBy('mobilelogin', { ...code, ...device, ...invitation, source: 0 })

export const registerByCode = (code: PhoneCode, device: LoginDevice, invitation: ReceivedInvitation) =>
  loginBy('register', { ...code, ...device, ...invitation, source: 0 })

export const loginByPassword = (account: string, password: string, device: LoginDevice) =>
  loginBy('login', { account, password, ...device })

/** Logs in through a provider such as WeChat. `loginData` is the provider's complete response. */
export const loginByProvider = (
  platform: string,
  loginData: object,
  device: LoginDevice,
  { module: newmodule, ...invitation }: ReceivedInvitation,
) => loginBy('third', { platform, type: PROVIDER_LOGIN, loginData, thirdInfo: '', ...device, ...invitation, newmodule })

/** Returns whether the number has an account. Throws if the server doesn't respond. */
export async function hasAccount(mobile: string): Promise<boolean> {
  try {
    await $api.get({ url: '/v1/vururada/validate/check_mobile_exist', data: { mobile } })
    return true
  } catch (failure) {
    if (failure instanceof RequestFailure && failure.statusCode === 200 && failure.data) return false
    throw failure
  }
}

export const sendSmsCode = (event: SmsCodeEvent, mobile: string) =>
  $api.get({
    url: '/v1/vururada/sms/send',
    data: { event, mobile },
    loadingTip: '验证码发送中...',
  })

/** Binds a phone number. `isLogin` is 1 if the current account was closed by a merge. */
export const bindMobile = (code: PhoneCode) =>
  $api.post({ url: '/v1/rededa/login/bindMobile', reads: orDefault(record({ isLogin: flag })), data: { ...code } })
