import { $api } from '@/common/request/request'
import type { AccountSwitches } from '@/types/account'
import { AppAbout, ThemeCatalogue, type UserProfile } from '@/types/profile'
import { needed, optional, orEmpty, record, text } from '@/types/reader'

/** What users tell about themselves, and what others may see of it. */

/** Refused when somebody else has that name. */
export const checkNickname = (nickname: string) =>
  $api.post({ url: '/v1/rededa/user/uservalidate/checkUserNickname', data: { nickname } })

export const saveProfile = (profile: UserProfile) =>
  $api.post({ url: '/v1/rededa/kejcrmuser/profile', data: { ...profile } })

/** `avatar` is the address of an upload; the answer is the one to keep. */
export const saveAvatar = async (avatar: string) => {
  const reads = optional(record({ avatar: needed(text) }))
  return (await $api.post({ url: '/v1/rededa/kejcrmuser/profile', reads, data: { avatar } })) ?? { avatar }
}

/** Sets only the fields that it is given. */
export const updateUserData = (
  data: Partial<AccountSwitches & Pick<UserProfile, 'bio' | 'clearertime'> & { hudong: number }>,
) => $api.post({ url: '/v1/rededa/kejcrmuser/updateUserData', data })

export const getAbout = () => $api.get({ url: '/v1/vururada/common/about', reads: AppAbout })

export const getThemes = () => $api.post({ url: '/v1/vururada/find/user/getTheme', reads: orEmpty(ThemeCatalogue) })
