import type { FindPost, ShopFace } from './post'
import type { ShopGoodsRow } from './shop-goods'

/** What its owner has prepared. */
export interface LiveReady {
  /** Its title. */
  content: string
  /** Address of its cover. */
  image: string
  goods_ids: number[]
}

/** A broadcast that has begun. */
export interface LiveData {
  id: number
  /** Its stream, which frames name as their `group`. */
  liveid: string
  /** Where sound and picture go to. */
  pushurl: string
}

export interface LiveComment {
  id: number
  nickname: string
  content: string
}

/** A broadcast as those see it who watch. */
export interface LiveRoom extends Pick<LiveReady, 'content' | 'image'> {
  id: number
  liveid: string
  /** 1 while picture and sound arrive. */
  state: number
  /** Where they come from. */
  playurl: string
  like: number
  online: number
  user_no: string
  user: FindPost['user']
  shop: ShopFace
  isFollow: 0 | 1
  goods: ShopGoodsRow[]
  /** The latest ones, newest last. */
  comments: LiveComment[]
}

/** What happens in a broadcast: the stream is up, or has broken off; the counts or the goods are others; it is over. */
type LiveMessage =
  { type: 'publish' | 'publish_done' | 'count' | 'goods' | 'end' } | { type: 'comment'; comment: LiveComment }

export interface LiveFrame {
  type: 'live'
  group: string
  message: LiveMessage
  like: number
  online: number
}
