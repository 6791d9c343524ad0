import { list, needed, number, record, text, type Read } from './reader'

export const CategoryName = record({ id: needed(number), name: text })
export interface CategoryName extends Read<typeof CategoryName> {}

/** A category of services with its subcategories. */
export const ServiceCategory = record({ ...CategoryName.fields, childlist: list(CategoryName) })
export interface ServiceCategory extends Read<typeof ServiceCategory> {}

/** A service in a list. Prices are decimal texts, pictures are paths on the CDN. */
export const ServiceGoodsRow = record({
  id: needed(number),
  title: text,
  desc: text,
  icon: text,
  thumb: text,
  /** Id of its subcategory. */
  category: number,
  goods_price_min: text,
  /** The lowest market price. */
  line_price_min: text,
  /** The lowest bounty for a demand of this service; 0 if no demand is possible. */
  needlimitprice: text,
  /** Number of all reviews, and of positive ones. */
  comment: number,
  praise: number,
})
export interface ServiceGoodsRow extends Read<typeof ServiceGoodsRow> {}

/** A link in the icon row of the home page. */
const Shortcut = record({
  title: text,
  /** Address of a page. */
  url: text,
  icon: text,
})
export interface Shortcut extends Read<typeof Shortcut> {}

/** What the home page shows above the services. */
export const HomeIndexData = record({
  /** Recent orders. */
  IndexOrderInfo: list(record({ user: record({ nickname: text }), goods: list(record({ title: text })) })),
  notice: list(record({ desc: text })),
  nav: list(Shortcut),
})
export interface HomeIndexData extends Read<typeof HomeIndexData> {}
