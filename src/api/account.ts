import { $api } from '@/common/request/request'
import { AccountDetails, LoginResult } from '@/types/account'
import { amount, byName, needed, number, optional, orDefault, record, text } from '@/types/reader'

/** Calls about the current session and its user. */

interface PushBinding {
  registrationId: string
  alias: string
}

const pushBody = (binding: PushBinding) => ({ type: 0, platform: 'android', tags: '', ...binding })

export const getUserInfo = () => $api.post({ url: '/v1/rededa/kejcrmuser/getUserInfo', reads: LoginResult })

export const getAccount = () => $api.get({ url: '/v1/rededa/kejcrmuser/index', reads: AccountDetails })

/** Returns whether the account has this phone number. */
export const isOwnNumber = async (mobile: string) =>
  (
    await $api.get({
      url: '/v1/rededa/kejcrmuser/checkUserMobile',
      reads: orDefault(record({ code: number })),
      data: { mobile },
    })
  ).code === 1

export const bindPush = (binding: PushBinding) =>
  $api.get({ url: '/v1/push.jpush/userBinding', data: pushBody(binding) })

/** Ends the session of `token`. The caller has already removed the token from the storage. */
export const logout = (token: string, deviceIds: string, binding: PushBinding) =>
  $api.post({
    url: '/v1/rededa/login/logout',
    data: { ...pushBody(binding), deviceIds },
    header: { token },
  })

export const getBalance = () => $api.post({ url: '/v1/vururada/pay/getBalance', reads: needed(amount) })

/** Returns 1 if the user has bound the official WeChat account. Any other number means no. */
export const getOfficialAccountBinding = async () =>
  (await $api.get({ url: '/v1/rededa/kejcrmuser/getwechath5', reads: optional(number) })) ?? 0

/** Returns the ids of WeChat's notification templates by key. */
export const getSubscriptionTemplates = () =>
  $api.get({ url: '/v1/rededa/kejcrmuser/getminiprogramstemplateid', reads: byName(text) })
