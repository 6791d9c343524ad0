/** What friends help to: 0 a coupon, 1 the cashback of an order. */
export type AssistanceType = 0 | 1

/** An activity that the user spreads by a link: its reward can be taken once enough friends have helped. */
export interface AssistanceActivity {
  aid: number
  /** Both stand in the link. */
  share_user_id: number
  share_couponid: number
  /** 1 once enough friends have helped. */
  status?: 0 | 1
  /** 1 once the reward is taken. */
  receive?: 0 | 1
  /** In seconds. */
  expiretime: number
  /** How many friends it takes. */
  limit: number | string
  /** Those who have helped. */
  userlist: { avatar: string }[]
  /** The link. */
  url: string
  /** What it brings. */
  price: string
}

export interface CouponActivity extends AssistanceActivity {
  coupon?: {
    id: number
    title: string
    /** How long it will be good for, in words. */
    expiretime: string
    receive: 0 | 1
  }
}

/** A former activity, or the present one, in the list of them. */
export interface ListedActivity extends AssistanceActivity {
  type_text: string
  expiretime_text: string
}
