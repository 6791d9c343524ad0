import { FormFields } from './common'
import { flag, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** The community: what its accounts publish, and who they are. Accounts go by their `user_no`. */

/** What a post is. Users publish "want" and "video"; "new" and "activity" are of shops. */
export type FindPostType = 'new' | 'want' | 'show' | 'activity' | 'video' | 'live'

/** Only what is "normal" can be opened, and only its author sees anything else. */
export type FindPostState = 'normal' | 'publish' | 'examine' | 'hazard' | 'transcoding' | 'screenshot'

export const ShopFace = record({ id: needed(number), avatar: text, shopname: text })
export interface ShopFace extends Read<typeof ShopFace> {}

/** Who has written something. Lists don't always tell the person's own id. */
const Author = record({
  user_no: needed(text),
  user: record({ id: optional(number), avatar: text, nickname: text }),
  /** The author is this shop. */
  shop: optional(ShopFace),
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
  /** The first one is the cover, of videos too. */
  images: list(text),
  /** `url` is the film's path on the CDN, once it can be played. */
  video: optional(record({ cover_url: text, url: optional(text) })),
  goods: list(PostGoods),
  likes: number,
  isLike: flag,
  comments: number,
  views: number,
  /** In seconds. */
  createtime: number,
  /** The day as the calendar sheet of a "new" post shows it. */
  createtime_date: text,
  /** The broadcast of a "live" post. */
  live_id: number,
  /** Whether the user follows the author. Only a post that is opened says so. */
  isFollow: optional(flag),
})
export interface FindPost extends Read<typeof FindPost> {}

/** The account of a comment's author may be missing. */
export const FindComment = record({
  ...Author.fields,
  user_no: text,
  id: number,
  /** Plain text. */
  content: text,
  createtime: number,
})
export interface FindComment extends Read<typeof FindComment> {}

/** An account of the community in a list. */
export const FindUserRow = record({
  id: optional(number),
  user_no: needed(text),
  user: record({ ...Author.fields.user.fields, bio: text }),
  shop: optional(record({ ...ShopFace.fields, bio: text, isself: number, state: optional(number) })),
  fans: number,
  /** Likes that its posts have received. */
  praised: number,
  /** 0: the user doesn't follow it. */
  isFollow: optional(flag),
})
export interface FindUserRow extends Read<typeof FindUserRow> {}

export const FindUser = record({
  ...FindUserRow.fields,
  isFollow: flag,
  user_id: needed(number),
  /** Accounts that it follows. */
  follow: number,
  /** Posts that it likes. */
  likes: number,
  /** The colour and the picture behind the profile. */
  color: text,
  image: text,
  /** 1: it may publish videos, or broadcast. */
  isVideo: flag,
  isLive: flag,
})
export interface FindUser extends Read<typeof FindUser> {}

/** A post as its author sends it. */
export interface FindPublishRequest {
  /** "want" for pictures with a text, "video" for a film with its title. */
  type: string
  /** HTML. */
  content: string
  /** Goods that the author has bought. */
  goods_ids: number[]
  video_id: string | null
  images: string[]
}

/** Lets the phone send one film to the video storage. */
export const VideoUploadProof = record({
  ossUrl: needed(text),
  /** The field of the form that holds the film. */
  file: needed(text),
  formData: FormFields,
  /** The id by which the post names the film. */
  videoId: needed(text),
})
export interface VideoUploadProof extends Read<typeof VideoUploadProof> {}
