import { list, needed, number, optional, record, text, type Read } from './reader'

/** A notice that the platform keeps for the user. */
export const NoticeItem = record({
  title: text,
  content: text,
  image: optional(text),
  /** The sender's name. */
  come: text,
  /** In seconds. */
  createtime: number,
  /** The page that it opens. */
  url: optional(text),
  /** The kind of event, and the record that it concerns. */
  modules: text,
  modules_id: number,
  /** The user who has acted, in notices of interaction. */
  fuser: optional(record({ id: needed(number), avatar: text })),
})
export interface NoticeItem extends Read<typeof NoticeItem> {}

/** The order assistant, the platform itself, and other users. */
export type NoticeType = 'order' | 'notice' | 'hudong'

/** The newest text of each list of notices; empty for none. */
export const NewestNotices = record({ order: text, notice: text, hudong: text })

/** A maker of phones that have settings of their own; "other" is for all the rest. */
export const PhoneBrand = record({ id: needed(number), brand: text })

/** A phone setting that notices need, with the steps to turn it on. */
export const PermissionGuide = record({
  id: needed(number),
  name: text,
  /** The setting's name in Android. */
  perm: text,
  brand: record({ brand: text }),
  image_desc: list(record({ desc: text, image: list(text) })),
})
export interface PermissionGuide extends Read<typeof PermissionGuide> {}

export interface PermissionItem extends PermissionGuide {
  isopen: boolean
  /** The phone doesn't say whether it is on. */
  isunknow: boolean
}
