import { LikeKind } from '../../src/types/common'
import { diaries } from './diary'
import { likesOf } from './like'
import { reviews } from './review'

/** What there is to be liked, by its kind. */

interface Liked {
  id: number
  /** Whose it is. */
  owner: number
  /** Likes of people whom the platform doesn't show. */
  up: number
  content: string
  image?: string
  /** Where its owner finds it; sitters have an app of their own. */
  url?: string
}

const kinds = {
  [LikeKind.Diary]: (): Liked[] =>
    diaries().map(({ id, courier_id, up, content }) => ({ id, owner: courier_id, up, content })),
  [LikeKind.Review]: (): Liked[] =>
    reviews().map(({ id, user_id, up, content, images }) => ({
      id,
      owner: user_id,
      up,
      content,
      image: images[0],
      url: `/pages/petservices/product/comment_detail?id=${id}`,
    })),
}

type Kind = keyof typeof kinds

export const isLikeKind = (type: number): type is Kind => Object.hasOwn(kinds, type)

export const findLiked = (type: Kind, target: number) => kinds[type]().find(({ id }) => id === target)

/** How many likes somebody has received in all. */
export const likesFor = (userId: number) =>
  Object.entries(kinds)
    .flatMap(([type, rows]) =>
      rows()
        .filter(({ owner }) => owner === userId)
        .map(({ id, up }) => likesOf(Number(type) as Kind, id, up).up),
    )
    .reduce((sum, up) => sum + up, 0)
