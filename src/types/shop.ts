import { GoodsCategory, PageBlock } from './config'
import { flag, list, needed, number, openRecord, optional, record, text, type Read, type Reader } from './reader'

/** The owner of a shop: a person, a company, or a brand. */
export enum ShopKind {
  Person,
  Company,
  Flagship,
}

/** A merchant's shop. */
export const ShopRecord = record({
  id: needed(number),
  /** Id of the owner. */
  user_id: number,
  avatar: text,
  shopname: text,
  state: number as Reader<ShopKind>,
  islive: number,
  isself: number,
  /** Layout of the category tree; 0 for the default layout. */
  categoryStyle: number,
  category: list(GoodsCategory),
  /** The blocks of the shop's front page. */
  page: list(PageBlock),
  /** The shop's account in the community. */
  find_user: record({ user_no: text, fans: number }),
  /** 1 if the user follows the shop. */
  isFollow: flag,
  /** HTML. */
  bio: text,
  city: text,
})
export interface ShopRecord extends Read<typeof ShopRecord> {}

/** The state of an application. The app sets `Changed` itself after it has sent a change. */
export enum ShopReview {
  None,
  Sent,
  InReview,
  Approved,
  Refused,
  Changed,
}

/** A user's application to open a shop. It is sent back to the server with all received fields. */
export const ShopApplication = openRecord({
  /** Missing until the application was submitted. */
  id: optional(number),
  state: number as Reader<ShopKind>,
  verify: number as Reader<ShopReview>,
  /** The name of the person or company. */
  name: text,
  /** The number of the identity card, or the company's unified credit code. */
  number: text,
  /** Picture of the owner with the identity card in hand, or of the business licence. */
  image: text,
  /** Picture of the trademark certificate. */
  trademark: text,
  wechat: text,
  mobile: text,
})
export interface ShopApplication extends Read<typeof ShopApplication> {}
