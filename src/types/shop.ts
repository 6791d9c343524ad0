import type { GoodsCategory, PageBlock } from './config'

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
  category: GoodsCategory[]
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

/** Whose shop it will be: a person's, a company's, or a brand's own. */
export enum ShopKind {
  Person,
  Company,
  Flagship,
}

/** How far an application has come. The app itself sets `Changed`, once a change has been sent. */
export enum ShopReview {
  None,
  Sent,
  InReview,
  Approved,
  Refused,
  Changed,
}

/** A user's wish to open a shop. */
export interface ShopApplication {
  /** None before it is sent for the first time. */
  id?: number
  state: ShopKind
  verify: ShopReview
  /** Of the person or company. */
  name: string
  /** Of the identity card, or the company's unified credit code. */
  number: string
  /** The picture of the identity card in its owner's hand, or of the business licence. */
  image: string
  /** The picture of the trademark certificate. */
  trademark: string
  wechat: string
  mobile: string
}
