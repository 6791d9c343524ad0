import type { FindPost, ShopFace } from './post'
import { needed, number, record, text, variants, type Read } from './reader'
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

export const LiveComment = record({ id: needed(number), nickname: text, content: text })
export interface LiveComment extends Read<typeof LiveComment> {}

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
const LiveMessage = variants({
  publish: record({}),
  publish_done: record({}),
  count: record({}),
  goods: record({}),
  end: record({}),
  comment: record({ comment: needed(LiveComment) }),
})

export const LiveFrame = record({ group: text, message: needed(LiveMessage), like: number, online: number })
export interface LiveFrame extends Read<typeof LiveFrame> {
  type: 'live'
}
