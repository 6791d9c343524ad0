/** What a user asks sitters for, with a bounty for the one who takes it. What wasn't filled in is left out. */
export interface NeedOrderRequest {
  /** Id of the category, and of the service. */
  pet?: number
  service_items?: number
  specific?: string
  /** Address of the voice note. */
  voice?: string
  /** Addresses of the pictures, joined by ",". */
  need_describe?: string
  /** Days joined by ",". */
  visiting_date?: string
  time_quantum?: string
  address?: string
  addressid?: number
  /** The bounty in yuan. */
  price?: string
}
