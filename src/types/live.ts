import { FindPost, ShopFace } from './post'
import { flag, list, needed, number, record, text, variants, type Read } from './reader'
import { ShopGoodsRow } from './shop-goods'

/** A broadcast as its owner prepares it. */
export interface LiveReady {
  /** The title. */
  content: string
  /** Address of the cover picture. */
  image: string
  goods_ids: number[]
}

/** A broadcast that has begun. */
export const LiveData = record({
  id: needed(number),
  /** Id of the stream, which frames name as their `group`. */
  liveid: needed(text),
  /** The address that picture and sound are sent to. */
  pushurl: needed(text),
})
export interface LiveData extends Read<typeof LiveData> {}

export const LiveComment = record({ id: needed(number), nickname: text, content: text })
export interface LiveComment extends Read<typeof LiveComment> {}

/** A broadcast as its viewers see it. */
export const LiveRoom = record({
  id: needed(number),
  liveid: needed(text),
  content: text,
  image: text,
  /** 1 while picture and sound arrive. */
  state: number,
  /** The address that picture and sound are played from. */
  playurl: needed(text),
  like: number,
  online: number,
  user_no: FindPost.fields.user_no,
  user: FindPost.fields.user,
  shop: needed(ShopFace),
  isFollow: flag,
  goods: list(ShopGoodsRow),
  /** The latest ones, newest last. */
  comments: list(LiveComment),
})
export interface LiveRoom extends Read<typeof LiveRoom> {}

/** What happens in a broadcast: the stream is up, or has broken off; counts or goods have changed; it is over. */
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
