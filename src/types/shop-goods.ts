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

/** "groups" for goods that are bought in a group. */
export type GoodsKind = 'goods' | 'groups'

/** Which goods of the shops are listed. `op` names the comparison for each field of `filter`. */
export interface ShopGoodsQuery {
  search: string
  sort: 'weigh' | 'sales' | 'createtime' | 'price'
  order: 'asc' | 'desc'
  page: number
  filter: Record<string, string | number>
  op: Record<string, string>
  type?: GoodsKind
}

/** The same, however it is sorted. */
export type GoodsConditions = Pick<ShopGoodsQuery, 'search' | 'filter' | 'op' | 'type'>

/** What a list of goods can be narrowed down by. */
export interface GoodsFilters {
  brand: { id: number; name: string }[]
  attribute: { name: string; value: { name: string }[] }[]
}

/** A category of the pages on which goods are discovered. */
export interface ShopGoodsCategory {
  id: number
  name: string
  icon: string
}
