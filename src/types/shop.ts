import type { PageBlock } from './config'

export interface ShopCategory {
  id: number
  name: string
  image: string
  childlist?: ShopCategory[]
}

/** A merchant's shop. */
export interface ShopRecord {
  id: number
  /** The user who owns it. */
  user_id: number
  avatar: string
  shopname: string
  state: number
  islive: number
  isself: number
  /** Layout of the category tree; 0 for the first one. */
  categoryStyle: number
  category: ShopCategory[]
  /** The blocks of its front page. */
  page: PageBlock[]
  /** Its account in the community. */
  find_user: { user_no: string; fans: number }
  /** 1 when the user follows it. */
  isFollow: number
  /** HTML. */
  bio: string
  city: string
}
