/** A notice that the platform keeps for the user. */
export interface NoticeItem {
  title: string
  content: string
  image?: string
  /** The sender's name. */
  come: string
  /** In seconds. */
  createtime: number
  /** The page that it opens. */
  url?: string
  /** The kind of event, and the record that it concerns. */
  modules: string
  modules_id: number
  /** Who has acted, for notices of interaction. */
  fuser?: { id: number; avatar: string }
}

/** A phone setting that notices need, with the steps to turn it on. */
export interface PermissionGuide {
  id: number
  name: string
  /** Its Android name. */
  perm: string
  brand: { brand: string }
  image_desc: { desc: string; image: string[] }[]
}

export interface PermissionItem extends PermissionGuide {
  isopen: boolean
  /** The phone doesn't say whether it is on. */
  isunknow: boolean
}

/** The order assistant, the platform itself, and other users. */
export type NoticeType = 'order' | 'notice' | 'hudong'
