import { $api } from '@/common/request/request'
import type { AccountSwitches } from '@/types/account'
import { AppAbout, ThemeCatalogue, type UserProfile } from '@/types/profile'
import { needed, optional, orEmpty, record, text } from '@/types/reader'

/** The user's profile and privacy settings. */

/** Throws if another user has this nickname. */
export const checkNickname = (nickname: string) =>
  $api.post({ url: '/v1/rededa/user/uservalidate/checkUserNickname', data: { nickname } })

export const saveProfile = (profile: UserProfile) =>
  $api.post({ url: '/v1/rededa/kejcrmuser/profile', data: { ...profile } })

/** Saves the address of an uploaded picture. Returns the address to use from then on. */
export const saveAvatar = async (avatar: string) => {
  const reads = optional(record({ avatar: needed(text) }))
  return (await $api.post({ url: '/v1/rededa/kejcrmuser/profile', reads, data: { avatar } })) ?? { avatar }
}

/** Changes the given settings only. */
export const updateUserData = (
  data: Partial<AccountSwitches & Pick<UserProfile, 'bio' | 'clearertime'> & { hudong: number }>,
) => $api.post({ url: '/v1/rededa/kejcrmuser/updateUserData', data })

export const getAbout = () => $api.get({ url: '/v1/vururada/common/about', reads: AppAbout })

export const getThemes = () => $api.post({ url: '/v1/vururada/find/user/getTheme', reads: orEmpty(ThemeCatalogue) })
