import { GoodsCategory, PageBlock } from './config'
import { flag, list, needed, number, openRecord, optional, record, text, type Read, type Reader } from './reader'

/** Whose shop it is: a person's, a company's, or a brand's own. */
export enum ShopKind {
  Person,
  Company,
  Flagship,
}

/** A merchant's shop. */
export const ShopRecord = record({
  id: needed(number),
  /** The user who owns it. */
  user_id: number,
  avatar: text,
  shopname: text,
  state: number as Reader<ShopKind>,
  islive: number,
  isself: number,
  /** Layout of the category tree; 0 for the first one. */
  categoryStyle: number,
  category: list(GoodsCategory),
  /** The blocks of its front page. */
  page: list(PageBlock),
  /** The shop's account in the community. */
  find_user: record({ user_no: text, fans: number }),
  /** 1 when the user follows it. */
  isFollow: flag,
  /** HTML. */
  bio: text,
  city: text,
})
export interface ShopRecord extends Read<typeof ShopRecord> {}

/** How far an application has come. The app itself sets `Changed`, once a change has been sent. */
export enum ShopReview {
  None,
  Sent,
  InReview,
  Approved,
  Refused,
  Changed,
}

/** A user's wish to open a shop. It goes back to the server with all that has come with it. */
export const ShopApplication = openRecord({
  /** Missing until the application is sent for the first time. */
  id: optional(number),
  state: number as Reader<ShopKind>,
  verify: number as Reader<ShopReview>,
  /** The name of the person or company. */
  name: text,
  /** The number of the identity card, or the company's unified credit code. */
  number: text,
  /** The picture of the identity card in its owner's hand, or of the business licence. */
  image: text,
  /** The picture of the trademark certificate. */
  trademark: text,
  wechat: text,
  mobile: text,
})
export interface ShopApplication extends Read<typeof ShopApplication> {}
