import { list, needed, number, optional, record, text, type Read } from './reader'

/** A notice for the user. */
export const NoticeItem = record({
  title: text,
  content: text,
  image: optional(text),
  /** The sender's name. */
  come: text,
  /** In seconds. */
  createtime: number,
  /** Address of the page that the notice opens. */
  url: optional(text),
  /** The kind of event, and the id of its record. */
  modules: text,
  modules_id: number,
  /** The other user, in notices about interactions. */
  fuser: optional(record({ id: needed(number), avatar: text })),
})
export interface NoticeItem extends Read<typeof NoticeItem> {}

/** Notices about orders, from the platform, and about interactions with other users. */
export type NoticeType = 'order' | 'notice' | 'hudong'

/** The text of the newest notice of each type; empty if there is none. */
export const NewestNotices = record({ order: text, notice: text, hudong: text })

/** A phone brand with its own settings. "other" stands for all other brands. */
export const PhoneBrand = record({ id: needed(number), brand: text })

/** A phone setting that notifications require, with instructions to enable it. */
export const PermissionGuide = record({
  id: needed(number),
  name: text,
  /** Android's name of the permission. */
  perm: text,
  brand: record({ brand: text }),
  image_desc: list(record({ desc: text, image: list(text) })),
})
export interface PermissionGuide extends Read<typeof PermissionGuide> {}

export interface PermissionItem extends PermissionGuide {
  isopen: boolean
  /** Whether the phone doesn't report the state of this setting. */
  isunknow: boolean
}
