import { list, needed, number, record, text, type Read } from './reader'

/** Goods of a shop, as lists show them. */
export const ShopGoodsRow = record({
  id: needed(number),
  title: text,
  image: text,
  price: text,
  /** The price before the reduction; may be empty. */
  market_price: text,
  sales: number,
})
export interface ShopGoodsRow extends Read<typeof ShopGoodsRow> {}

/** Goods that are cheaper when several people buy them together. */
export const GroupGoodsRow = record({
  ...ShopGoodsRow.fields,
  /** How many people make a team; 0 where that is chosen. */
  people_num: number,
  /** How many pieces teams have bought. */
  groups_num: number,
})
export interface GroupGoodsRow extends Read<typeof GroupGoodsRow> {}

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

/** What the listed goods must match. */
export type GoodsConditions = Pick<ShopGoodsQuery, 'search' | 'filter' | 'op' | 'type'>

/** What a list of goods can be narrowed down by. */
export const GoodsFilters = record({
  brand: list(record({ id: needed(number), name: text })),
  attribute: list(record({ name: needed(text), value: list(record({ name: needed(text) })) })),
})
export interface GoodsFilters extends Read<typeof GoodsFilters> {}

/** A category of the pages on which goods are discovered. */
export const ShopGoodsCategory = record({ id: needed(number), name: text, icon: text })
export interface ShopGoodsCategory extends Read<typeof ShopGoodsCategory> {}
