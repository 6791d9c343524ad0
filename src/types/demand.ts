/** A demand: a service that the user describes, with a bounty for the sitter. Empty fields are left out. */
export interface NeedOrderRequest {
  /** Id of the category, and id of the service. */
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
