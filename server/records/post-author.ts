import type { Author } from '../../src/types/post'
import { refuse } from '../base/call'
import { state } from '../base/world'
import { accountById, accounts, type Account } from './account'
import { faceOf, members, merchants, sitters, type Person } from './people'
import { ownShop, type Shop } from './shop'

/** The authors of the community. Owners of a shop appear as their shop. */

export const userNoOf = (userId: number) => `TVM${100_000 + userId}`

/** Seeded authors, who have no accounts. */
const authorsById = new Map([...merchants, ...members, ...sitters].map((person) => [person.id, person]))

/** The user who looks at the community; undefined for a guest. */
type Visitor = { id: number } | undefined

/** Banned users are hidden from everybody but themselves. */
const isShown = ({ status, id }: Account, visitor: Visitor) => status === 'normal' || id === visitor?.id

export const authors = (visitor: Visitor): Person[] => [
  ...authorsById.values(),
  ...accounts().filter((account) => isShown(account, visitor)),
]

export function authorOf(userId: number, visitor: Visitor): Person | undefined {
  const account = accountById(userId)
  return account && isShown(account, visitor) ? account : authorsById.get(userId)
}

export const findAuthor = (user_no: string, visitor: Visitor): Person =>
  authors(visitor).find(({ id }) => userNoOf(id) === user_no) ?? refuse('该用户不存在或已注销')

const shopFace = ({ id, avatar, shopname }: Shop) => ({ id, avatar, shopname })

/** Returns an author for posts and comments. */
export function authorFace(userId: number, visitor: Visitor): Author {
  const shop = ownShop(userId)
  return {
    user_no: userNoOf(userId),
    user: { id: userId, ...faceOf(authorOf(userId, visitor)) },
    shop: shop && shopFace(shop),
  }
}

/** The backgrounds that users have chosen for their profiles. */
export const profileThemes = state((): { user_id: number; color: string; image: string }[] => [])

export function themeOf(userId: number) {
  const { color, image } = profileThemes().find(({ user_id }) => user_id === userId) ?? {
    color: '#e9dacd',
    image: '/uploads/scene/5.png',
  }
  return { color, image }
}
