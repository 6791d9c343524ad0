import { LikeKind } from '../../src/types/common'
import { comments, dynamicPage, dynamics, isShownTo, type StoredDynamic } from './dynamic'
import { diaries } from './diary'
import { likesOf } from './like'
import { reviews } from './review'

/** Everything that users can like: diaries of sitters, reviews, posts and comments. */

interface LikedRecord {
  id: number
  /** The writer's account. */
  owner: number
  /** The number of likes without a record in `likes`. */
  up: number
  /** The notice that informs the writer about a like. Sitters get none, because they use an app of their own. */
  news?: { action: string; content: string; image?: string; url: string; modules: string }
  /** The post itself, or the post that the comment belongs to. */
  dynamic?: StoredDynamic
}

const likedComment = ({ id, user_id, dynamic_id, up, content }: ReturnType<typeof comments>[number]): LikedRecord[] => {
  const dynamic = dynamics().find(({ id }) => id === dynamic_id)
  if (!dynamic) return []
  const url = dynamicPage(dynamic, user_id, id)
  const news = { action: '赞了你的评论', content, image: dynamic.images[0], url, modules: 'dynamiccommentlike' }
  return [{ id, owner: user_id, up, news, dynamic }]
}

const kinds = {
  [LikeKind.Diary]: (): LikedRecord[] => diaries().map(({ id, courier_id, up }) => ({ id, owner: courier_id, up })),
  [LikeKind.Review]: (): LikedRecord[] =>
    reviews().map(({ id, user_id, up, content, images }) => {
      const url = `/pages/petservices/product/comment_detail?id=${id}`
      const news = { action: '赞了你的评价', content, image: images[0], url, modules: 'updynamicuser' }
      return { id, owner: user_id, up, news }
    }),
  [LikeKind.Dynamic]: (): LikedRecord[] =>
    dynamics().map((dynamic) => {
      const { id, user_id, up, content, images } = dynamic
      const url = dynamicPage(dynamic, user_id)
      const news = { action: '赞了你的动态', content, image: images[0], url, modules: 'updynamicuser' }
      return { id, owner: user_id, up, news, dynamic }
    }),
  [LikeKind.DynamicComment]: (): LikedRecord[] => comments().flatMap(likedComment),
}

type Kind = keyof typeof kinds

const isLikeKind = (type: number): type is Kind => Object.hasOwn(kinds, type)

/** Returns the record with this id, unless it belongs to a post that the user may not see. */
export function findLiked(type: number, target: number, user: { id: number }) {
  const foundRecord = isLikeKind(type) ? kinds[type]().find(({ id }) => id === target) : undefined
  return foundRecord?.dynamic && !isShownTo(foundRecord.dynamic, user) ? undefined : foundRecord
}

/** Returns how many likes a user has received in total. */
export const likesFor = (userId: number) =>
  Object.entries(kinds)
    .flatMap(([type, rows]) =>
      rows()
        .filter(({ owner }) => owner === userId)
        .map(({ id, up }) => likesOf(Number(type) as Kind, id, up).up),
    )
    .reduce((sum, up) => sum + up, 0)
