import { $api } from '@/common/request/request'
import type { AccountSwitches, AppAbout, ThemeCatalogue, UserProfile } from '@/types/account'

/** What users tell about themselves, and what others may see of it. */

/** Refused when somebody else has that name. */
export const checkNickname = (nickname: string) =>
  $api.post<unknown>({ url: '/v1/rededa/user/uservalidate/checkUserNickname', data: { nickname } })

export const saveProfile = (profile: UserProfile) =>
  $api.post<unknown>({ url: '/v1/rededa/kejcrmuser/profile', data: { ...profile } })

/** `avatar` is the address of an upload; the answer is the one to keep. */
export const saveAvatar = (avatar: string) =>
  $api.post<{ avatar: string }>({ url: '/v1/rededa/kejcrmuser/profile', data: { avatar } })

/** Sets only the fields that it is given. */
export const updateUserData = (
  data: Partial<AccountSwitches & Pick<UserProfile, 'bio' | 'clearertime'> & { hudong: number }>,
) => $api.post<unknown>({ url: '/v1/rededa/kejcrmuser/updateUserData', data })

export const getAbout = () => $api.get<AppAbout>({ url: '/v1/vururada/common/about', shape: [] })

export const getThemes = () => $api.post<ThemeCatalogue>({ url: '/v1/vururada/find/user/getTheme', shape: ['list'] })
