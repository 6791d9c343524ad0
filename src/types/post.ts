import { FormFields } from './common'
import { flag, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** Posts and accounts of the community. Accounts are identified by `user_no`. */

/** The type of a post. Users publish "want" and "video", shops also "new" and "activity". */
export type FindPostType = 'new' | 'want' | 'show' | 'activity' | 'video' | 'live'

/** Only "normal" posts can be opened. Posts in other states are only visible to their author. */
export type FindPostState = 'normal' | 'publish' | 'examine' | 'hazard' | 'transcoding' | 'screenshot'

export const ShopSummary = record({ id: needed(number), avatar: text, shopname: text })
export interface ShopSummary extends Read<typeof ShopSummary> {}

/** The author of a post or comment. Some lists lack the id of the user. */
const Author = record({
  user_no: needed(text),
  user: record({ id: optional(number), avatar: text, nickname: text }),
  /** Set if the author is a shop. */
  shop: optional(ShopSummary),
})
export interface Author extends Read<typeof Author> {}

export const PostGoods = record({ id: needed(number), image: text, title: text, price: text })
export interface PostGoods extends Read<typeof PostGoods> {}

export const FindPost = record({
  ...Author.fields,
  id: needed(number),
  type: text as Reader<FindPostType>,
  type_text: text,
  state: text as Reader<FindPostState>,
  /** HTML, or the title of a video. */
  content: text,
  /** The first picture is the cover, for videos as well. */
  images: list(text),
  /** `url` is the video's path on the CDN. It is missing until the video can be played. */
  video: optional(record({ cover_url: text, url: optional(text) })),
  goods: list(PostGoods),
  likes: number,
  isLike: flag,
  comments: number,
  views: number,
  /** In seconds. */
  createtime: number,
  /** The day on the calendar page of a "new" post. */
  createtime_date: text,
  /** Id of the live stream of a "live" post. */
  live_id: number,
  /** Whether the user follows the author. Only sent for a single post. */
  isFollow: optional(flag),
})
export interface FindPost extends Read<typeof FindPost> {}

/** A comment on a post. `user_no` can be empty. */
export const FindComment = record({
  ...Author.fields,
  user_no: text,
  id: number,
  /** Plain text. */
  content: text,
  createtime: number,
})
export interface FindComment extends Read<typeof FindComment> {}

/** A community account in a list. */
export const FindUserRow = record({
  id: optional(number),
  user_no: needed(text),
  user: record({ ...Author.fields.user.fields, bio: text }),
  shop: optional(record({ ...ShopSummary.fields, bio: text, isself: number, state: optional(number) })),
  fans: number,
  /** Number of likes for the account's posts. */
  praised: number,
  /** 0 if the user doesn't follow the account. */
  isFollow: optional(flag),
})
export interface FindUserRow extends Read<typeof FindUserRow> {}

export const FindUser = record({
  ...FindUserRow.fields,
  isFollow: flag,
  user_id: needed(number),
  /** Number of followed accounts. */
  follow: number,
  /** Number of liked posts. */
  likes: number,
  /** The background colour and picture of the profile. */
  color: text,
  image: text,
  /** 1 if the account may publish videos, or start live streams. */
  isVideo: flag,
  isLive: flag,
})
export interface FindUser extends Read<typeof FindUser> {}

/** The request to publish a post. */
export interface FindPublishRequest {
  /** "want" for pictures with a text, "video" for a video with a title. */
  type: string
  /** HTML. */
  content: string
  /** Ids of goods that the author has bought. */
  goods_ids: number[]
  video_id: string | null
  images: string[]
}

/** Permission to upload one video to the video storage. */
export const VideoUploadProof = record({
  ossUrl: needed(text),
  /** Name of the form field for the video. */
  file: needed(text),
  formData: FormFields,
  /** The `video_id` for the post. */
  videoId: needed(text),
})
export interface VideoUploadProof extends Read<typeof VideoUploadProof> {}
