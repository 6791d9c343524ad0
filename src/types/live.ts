import { FindPost, ShopSummary } from './post'
import { flag, list, needed, number, record, text, variants, type Read } from './reader'
import { ShopGoodsRow } from './shop-goods'

/** The settings of a live stream before it starts. */
export interface LiveReady {
  /** The title. */
  content: string
  /** Address of the cover picture. */
  image: string
  goods_ids: number[]
}

/** A live stream that has started. */
export const LiveData = record({
  id: needed(number),
  /** Id of the stream. Socket frames have it in `group`. */
  liveid: needed(text),
  /** The upload address for video and audio. */
  pushurl: needed(text),
})
export interface LiveData extends Read<typeof LiveData> {}

export const LiveComment = record({ id: needed(number), nickname: text, content: text })
export interface LiveComment extends Read<typeof LiveComment> {}

/** A live stream on the viewer's page. */
export const LiveRoom = record({
  id: needed(number),
  liveid: needed(text),
  content: text,
  image: text,
  /** 1 while the stream has video and audio. */
  state: number,
  /** The address of the video and audio. */
  playurl: needed(text),
  like: number,
  online: number,
  user_no: FindPost.fields.user_no,
  user: FindPost.fields.user,
  shop: needed(ShopSummary),
  isFollow: flag,
  goods: list(ShopGoodsRow),
  /** The latest comments, newest last. */
  comments: list(LiveComment),
})
export interface LiveRoom extends Read<typeof LiveRoom> {}

/** Events of a live stream. `publish_done` means that the connection broke off, `end` that the stream is over. */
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
