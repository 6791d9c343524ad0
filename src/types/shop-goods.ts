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

/** Goods that are cheaper when several people buy them together. */
export interface GroupGoodsRow extends ShopGoodsRow {
  /** How many people make a team. */
  people_num: number
  /** How many pieces teams have bought. */
  groups_num: number
}
