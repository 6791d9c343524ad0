import type { Author } from '../../src/types/post'
import { refuse } from '../base/call'
import { state } from '../base/world'
import { accounts } from './account'
import { faceOf, members, merchants, sitters, type Person } from './people'
import { ownShop, type Shop } from './shop'

/** Accounts of the community. Whoever owns a shop is there as the shop. */

export const userNoOf = (userId: number) => `TVM${100_000 + userId}`

export const authors = (): Person[] => [
  ...merchants,
  ...members,
  ...sitters,
  ...accounts().filter(({ status }) => status === 'normal'),
]

export const findAuthor = (user_no: string): Person =>
  authors().find(({ id }) => userNoOf(id) === user_no) ?? refuse('该用户不存在或已注销')

const shopFace = ({ id, avatar, shopname }: Shop) => ({ id, avatar, shopname })

/** An author as every post and comment shows it. */
export function authorFace(userId: number): Author {
  const person = authors().find(({ id }) => id === userId)
  const shop = ownShop(userId)
  return {
    user_no: userNoOf(userId),
    user: { id: userId, ...faceOf(person) },
    shop: shop && shopFace(shop),
  }
}

/** What the users have laid behind their profiles. */
export const profileThemes = state((): { user_id: number; color: string; image: string }[] => [])

export function themeOf(userId: number) {
  const { color, image } = profileThemes().find(({ user_id }) => user_id === userId) ?? {
    color: '#e9dacd',
    image: '/uploads/scene/5.png',
  }
  return { color, image }
}
