/** A notice that the platform keeps for the user. */
export interface NoticeItem {
  id: number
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

/** The order assistant, the platform itself, and other users. */
export type NoticeType = 'order' | 'notice' | 'hudong'
