import { flag, list, needed, number, optional, record, text, type Read } from './reader'

/** What friends help to: 0 a coupon, 1 the cashback of an order. */
export type AssistanceType = 0 | 1

/** An activity that the user spreads by a link: its reward can be taken once enough friends have helped. */
export const AssistanceActivity = record({
  /** Both are part of the link. */
  share_user_id: text,
  share_couponid: text,
  /** 1 once enough friends have helped. */
  status: optional(flag),
  /** 1 once the reward is taken. */
  receive: flag,
  /** In seconds. */
  expiretime: number,
  /** How many friends it takes. */
  limit: number,
  /** The friends who have helped. */
  userlist: list(record({ avatar: text })),
  /** The link. */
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
      /** How long it will be good for, in words. */
      expiretime: text,
      receive: flag,
    }),
  ),
})
export interface CouponActivity extends Read<typeof CouponActivity> {}

/** A row in the list of activities, the present one and former ones. */
export const ListedActivity = record({
  ...AssistanceActivity.fields,
  aid: optional(number),
  type_text: text,
  expiretime_text: text,
})
export interface ListedActivity extends Read<typeof ListedActivity> {}
