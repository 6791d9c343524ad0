/*
 * Shows and changes the background of a user's profile. An edit works out an image and a colour,
 * either from the fixed list or from an uploaded picture, and stores them as the user's single
 * entry in profileThemes.
 */
import type { Theme, ThemeCatalogue } from '../../src/types/profile'
import { refuse } from '../base/call'
import { retainOnly } from '../base/rows'
import { ownPicture } from '../base/uploads'
import type { Routes } from '../records/call'
import { profileThemes, themeOf, userNoOf } from '../records/post-author'

/** Backgrounds for the users' profiles in the community. */

const themes: Theme[] = [
  { id: 1, name: '暖阳米', image: '/uploads/scene/5.png', color: '#e9dacd' },
  { id: 2, name: '草地绿', image: '/uploads/scene/9.png', color: '#cfe3c4' },
  { id: 3, name: '窗边蓝', image: '/uploads/scene/8.png', color: '#cddff0' },
  { id: 4, name: '拥抱粉', image: '/uploads/scene/17.png', color: '#f6d5d3' },
  { id: 5, name: '夜空紫', image: '/uploads/scene/16.png', color: '#cfcbe8' },
  { id: 6, name: '午后橙', image: '/uploads/scene/24.png', color: '#f8dcb8' },
  { id: 7, name: '雪地白', image: '/uploads/scene/28.png', color: '#dfe8ee' },
  { id: 8, name: '生日黄', image: '/uploads/scene/15.png', color: '#f9e6a8' },
]

export const routes: Routes = {
  'POST /v1/vururada/find/user/getTheme': ({ user }): ThemeCatalogue => {
    const { avatar, nickname } = user
    return { user_no: userNoOf(user.id), user: { avatar, nickname }, ...themeOf(user.id), list: themes }
  },

  /** Sets a theme from the list, or the user's own picture with the previous colour. */
  'POST /v1/vururada/find/user/editTheme': ({ input, user }) => {
    const url = input.text('url')
    // The end of the address is compared, so it matches with or without an origin in front:
    // anything that ends in /uploads/scene/5.png selects the first theme.
    const { image, color } =
      input.text('type') === 'upload'
        ? { image: ownPicture(user, url), color: themeOf(user.id).color }
        : (themes.find((theme) => url.endsWith(theme.image)) ?? refuse('该主题不存在，请重新选择'))
    // Removes the old entry before adding the new one, so a user has at most one. A refusal above
    // happens before this step and keeps the previous theme.
    retainOnly(profileThemes(), ({ user_id }) => user_id !== user.id)
    profileThemes().push({ user_id: user.id, image, color })
    return { image, color }
  },
}
