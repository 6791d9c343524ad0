import { paged } from './common'
import { flag, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** Who sees a post on its writer's home page: everybody, who follows the writer, the writer alone. */
export const DynamicVisibility = { Public: 0, Fans: 1, Own: 2 } as const
export type DynamicVisibility = (typeof DynamicVisibility)[keyof typeof DynamicVisibility]

const Likeable = record({ id: needed(number), up: number, isUp: flag })

/** What a post says, and who may read it. */
const DynamicContent = record({ content: text, images: list(text), visible: number as Reader<DynamicVisibility> })
export interface DynamicContent extends Read<typeof DynamicContent> {}

/** A post on a user's home page. */
export const Dynamic = record({
  ...Likeable.fields,
  ...DynamicContent.fields,
  /** 0 unless the platform holds it back; `status_text` says why. */
  status: number,
  status_text: text,
  /** The time, in lists. */
  createtime: optional(number),
  /** The time as a text, where a single post is read. */
  newcreatetime: optional(text),
})
export interface Dynamic extends Read<typeof Dynamic> {}

/** The user's own home page offers this to the pages that publish and delete posts. */
export interface DynamicList {
  addDynamic: () => unknown
  delInfo: (id: number) => unknown
}

/** The post that a user hasn't published yet. Its pictures are joined by ",". */
export const StoredDraft = record({ ...DynamicContent.fields, id: needed(number), images: text })
export interface DynamicDraft extends DynamicContent {
  id: number
}

const Reply = record({
  ...Likeable.fields,
  content: text,
  updatetime: number,
  user: record({ avatar: text, nickname: text }),
  /** Whom the reply answers, as a text to show before `content`. */
  cname: text,
})

/** A comment on a post, or a reply to one. */
export const DynamicComment = record({
  ...Reply.fields,
  /** The replies to a comment, as far as they were asked for. */
  lower: optional(paged(Reply)),
})
export interface DynamicComment extends Read<typeof DynamicComment> {}
