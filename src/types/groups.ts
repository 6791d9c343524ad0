/** A line of an order that was made in a group. */
export interface GroupOrderGoods {
  id: number
  goods_id: number
  image: string
  title: string
  /** The chosen specification in words. */
  difference: string
  number: number
}
