import type { FindPost } from '../types/post'

/** Whom a post or a comment is shown as: the author's shop, or the person. */
export const authorOf = ({ user, shop }: Pick<FindPost, 'user' | 'shop'>) =>
  shop ? { avatar: shop.avatar, name: shop.shopname } : { avatar: user.avatar, name: user.nickname }
