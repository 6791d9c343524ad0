/** What is ordered: one group with one line for a booking, several for the cart. */
export interface OrderLines {
  lists: { products: { goods_id: number; number: number; sku_id: number | ''; petnum: number | '' }[] }[]
  address_id: number
}

/** The submission of a booking. Lists travel as texts joined by ",". */
export interface ServiceOrderRequest {
  cityid: number | ''
  token: string
  order: OrderLines
  servicedate: string
  doortime: string
  doordeliverytime: string
  deliverydoortime: string
  pet_id: string
  remarks: string
  goodsaddedidjson: string
  yearcard: number | ''
  numcard: number | ''
  orderrefundtempid: string
  couponid: string
  /** Door codes and where the key lies: only for the server, never for storage or an address. */
  keydetails: string
  priorityuserid: string | number[]
  dispatchuserid: string | number[]
  servicemode: number | ''
  usetools: number | ''
  isyearcard: 0 | 1
  /** The remarks bring keys of their own. */
  [remark: string]: unknown
}
