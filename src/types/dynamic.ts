import { paged } from './common'
import { flag, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** Who can see a post on a home page: everybody, the followers of its author, or only the author. */
export const DynamicVisibility = { Public: 0, Fans: 1, Own: 2 } as const
export type DynamicVisibility = (typeof DynamicVisibility)[keyof typeof DynamicVisibility]

const Likeable = record({ id: needed(number), up: number, isUp: flag })

/** The content of a post, and who can see it. */
const DynamicContent = record({ content: text, images: list(text), visible: number as Reader<DynamicVisibility> })
export interface DynamicContent extends Read<typeof DynamicContent> {}

/** A post on a user's home page. */
export const Dynamic = record({
  ...Likeable.fields,
  ...DynamicContent.fields,
  /** Not 0 if the platform has blocked the post. `status_text` is the reason. */
  status: number,
  status_text: text,
  /** The time of the post in lists. */
  createtime: optional(number),
  /** The time as a text on the page of a single post. */
  newcreatetime: optional(text),
})
export interface Dynamic extends Read<typeof Dynamic> {}

/** The user's own home page exposes this to the pages that publish and delete posts. */
export interface DynamicList {
  addDynamic: () => unknown
  delInfo: (id: number) => unknown
}

/** An unpublished draft. Its pictures are joined by ",". */
export const StoredDraft = record({ ...DynamicContent.fields, id: needed(number), images: text })
export interface DynamicDraft extends DynamicContent {
  id: number
}

const Reply = record({
  ...Likeable.fields,
  content: text,
  updatetime: number,
  user: record({ avatar: text, nickname: text }),
  /** The text before `content` that names the recipient of the reply. */
  cname: text,
})

/** A comment on a post, or a reply to one. */
export const DynamicComment = record({
  ...Reply.fields,
  /** The replies to the comment, if they were requested. */
  lower: optional(paged(Reply)),
})
export interface DynamicComment extends Read<typeof DynamicComment> {}
