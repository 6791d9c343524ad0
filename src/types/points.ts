/** A points task that the user has received. */
export interface PointsTaskRecord {
  id: number
  /** The task that it belongs to. */
  task_id: number
}

/** What was ordered in the points shop. */
export interface PointsOrderGoods {
  id: number
  image: string
  title: string
  /** The chosen specification in words. */
  difference: string
  integral: number
  actual_payment: string
}

export interface PointsOrder {
  id: number
  /** 1 and 2 until it is sent. */
  state: number
  goods: PointsOrderGoods
  refund: { id: number } | null
}
