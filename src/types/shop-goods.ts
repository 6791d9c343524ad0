/** Goods of a shop, as lists show them. */
export interface ShopGoodsRow {
  id: number
  title: string
  image: string
  price: string
  /** The price before the reduction. */
  market_price?: string
  sales: number
}
