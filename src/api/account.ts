import { $api } from '@/common/request/request'
import type { AccountDetails, LoginResult } from '@/types/account'

/** The session on the server. */

interface PushBinding {
  registrationId: string
  alias: string
}

const pushBody = (binding: PushBinding) => ({ type: 0, platform: 'android', tags: '', ...binding })

export const getUserInfo = () =>
  $api.post<LoginResult>({ url: '/v1/rededa/kejcrmuser/getUserInfo', shape: ['userinfo', 'statistics'] })

export const getAccount = () => $api.get<AccountDetails>({ url: '/v1/rededa/kejcrmuser/index', shape: [] })

/** Whether this is the number that the user logs in with. */
export const isLoginNumber = async (mobile: string) =>
  (await $api.get<{ code: number }>({ url: '/v1/rededa/kejcrmuser/checkUserMobile', data: { mobile } })).code === 1

export const bindPush = (binding: PushBinding) =>
  $api.get<unknown>({ url: '/v1/push.jpush/userBinding', data: pushBody(binding) })

/** Ends the session of `token`, which is no longer stored by then. */
export const logout = (token: string, deviceIds: string, binding: PushBinding) =>
  $api.post<unknown>({
    url: '/v1/rededa/login/logout',
    data: { ...pushBody(binding), deviceIds },
    header: { token },
  })

export const getBalance = () => $api.post<string>({ url: '/v1/vururada/pay/getBalance' })

/** 1 when the official WeChat account is bound. */
export const getOfficialAccountBinding = async () =>
  Number(await $api.get<number>({ url: '/v1/rededa/kejcrmuser/getwechath5' }))

/** WeChat's notice templates by their key. */
export const getSubscriptionTemplates = () =>
  $api.get<Record<string, string>>({ url: '/v1/rededa/kejcrmuser/getminiprogramstemplateid', shape: [] })
