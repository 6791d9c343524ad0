import type { FindPost, FindPostState } from '../types/post'

/** Maximum number of goods in a post. */
export const MAX_GOODS = 8

/** Returns the author of a post or comment: the shop, or else the person. */
export const authorOf = ({ user, shop }: Pick<FindPost, 'user' | 'shop'>) =>
  shop ? { avatar: shop.avatar, name: shop.shopname } : { avatar: user.avatar, name: user.nickname }

/** The states in which a post can't be opened, with their label. */
export const postObstacles: Record<Exclude<FindPostState, 'normal'>, { text: string; icon: string }> = {
  publish: { text: '发布中', icon: 'upgrade' },
  examine: { text: '待审核', icon: 'underway-o' },
  hazard: { text: '内容违规', icon: 'warning-o' },
  transcoding: { text: '转码中', icon: 'video-o' },
  screenshot: { text: '生成封面中', icon: 'photo-o' },
}
