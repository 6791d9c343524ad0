import { list, needed, number, record, text, type Read } from './reader'

/** A shop's goods in a list. */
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

/** Goods that are cheaper if a team buys them. */
export const GroupGoodsRow = record({
  ...ShopGoodsRow.fields,
  /** Size of a team; 0 if users can choose it. */
  people_num: number,
  /** Number of pieces bought by teams. */
  groups_num: number,
})
export interface GroupGoodsRow extends Read<typeof GroupGoodsRow> {}

/** "groups" for goods that teams buy. */
export type GoodsKind = 'goods' | 'groups'

/** The query for a list of goods. `op` has the comparison operator for each field of `filter`. */
export interface ShopGoodsQuery {
  search: string
  sort: 'weigh' | 'sales' | 'createtime' | 'price'
  order: 'asc' | 'desc'
  page: number
  filter: Record<string, string | number>
  op: Record<string, string>
  type?: GoodsKind
}

/** The conditions for the listed goods. */
export type GoodsConditions = Pick<ShopGoodsQuery, 'search' | 'filter' | 'op' | 'type'>

/** The available filters for a list of goods. */
export const GoodsFilters = record({
  brand: list(record({ id: needed(number), name: text })),
  attribute: list(record({ name: needed(text), value: list(record({ name: needed(text) })) })),
})
export interface GoodsFilters extends Read<typeof GoodsFilters> {}

/** A category on the pages for discovering goods. */
export const ShopGoodsCategory = record({ id: needed(number), name: text, icon: text })
export interface ShopGoodsCategory extends Read<typeof ShopGoodsCategory> {}
