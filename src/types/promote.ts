import { flag, list, needed, number, optional, record, text, type Read } from './reader'

/** The reward that friends help to get: 0 a coupon, 1 the cashback of an order. */
export type AssistanceType = 0 | 1

/** An activity that the user shares by a link. The reward can be claimed once enough friends have helped. */
export const AssistanceActivity = record({
  /** Both ids are part of the link. */
  share_user_id: text,
  share_couponid: text,
  /** 1 once enough friends have helped. */
  status: optional(flag),
  /** 1 once the reward is claimed. */
  receive: flag,
  /** In seconds. */
  expiretime: number,
  /** Number of friends that have to help. */
  limit: number,
  /** The friends who have helped. */
  userlist: list(record({ avatar: text })),
  /** The link to share. */
  url: text,
  /** The reward in yuan. */
  price: text,
})
export interface AssistanceActivity extends Read<typeof AssistanceActivity> {}

export const CouponActivity = record({
  ...AssistanceActivity.fields,
  aid: number,
  coupon: optional(
    record({
      id: needed(number),
      title: text,
      /** The coupon's period of validity, as a text. */
      expiretime: text,
      receive: flag,
    }),
  ),
})
export interface CouponActivity extends Read<typeof CouponActivity> {}

/** A current or former activity in the list. */
export const ListedActivity = record({
  ...AssistanceActivity.fields,
  aid: optional(number),
  type_text: text,
  expiretime_text: text,
})
export interface ListedActivity extends Read<typeof ListedActivity> {}
