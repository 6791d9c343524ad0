/** The user's annual VIP card. */
export interface AnnualCard {
  id: number
  /** Fraction of the price that is still paid, for example 0.9. */
  discount: number
  endtime_text: string
  /** Label of the card's allowance. */
  total_num_name: string
  /** Free cancellations and free urgent bookings left in the card's year. */
  refundnum: number
  urgentnum: number
}

/** Visits of given services, paid in advance. */
export interface CountCard {
  id: number
  title: string
  goods_id: number
  /** Specifications that the card covers. */
  goods_sku_id: number[]
  /** Pets served on each visit. */
  petnum: number
  /** Visits left. */
  num: number
  total_num_name: string
  left_num_name: string
  starttime_text: string
  endtime_text: string
  /** Level of the cities where it can be used. */
  level: number
}

/** A booking that a count card has paid. */
export interface CountCardUse {
  id: number
  title: string
  /** Visits taken. */
  doorfrequency: number
  /** 1: some of them were given back. */
  status: number
  refunddoorfrequency: number
  createtime_text: string
}

/** A paid visit that a refund gave back as a credit. */
export interface ServiceCredit {
  id: number
  /** 0 when the service is no longer sold. */
  goods_id: number
  goods_sku_id: number | number[]
  level: number
  goods?: { title: string; difference: string }
  priceTotal: string
  order: { pet_num: number }
  createtime_text: string
  expirationtime_text: string
  /** 2 its refund is under way, 1 refunded, anything else usable. */
  successfailure: number
  /** Its swipe row is open. */
  show?: boolean
}

/** The annual card's part of the card summary. */
export interface AnnualCardSummary {
  content: Pick<AnnualCard, 'urgentnum' | 'refundnum'>[]
}
