import { list, needed, number, record, text, type Read } from './reader'

export const CategoryName = record({ id: needed(number), name: text })
export interface CategoryName extends Read<typeof CategoryName> {}

/** A category of services with its subcategories. */
export const ServiceCategory = record({ ...CategoryName.fields, childlist: list(CategoryName) })
export interface ServiceCategory extends Read<typeof ServiceCategory> {}

/** A service as lists show it. Money is a decimal text, pictures are paths on the CDN. */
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
  /** The least bounty of a demand for it; 0 when it can't be demanded. */
  needlimitprice: text,
  /** Number of reviews, and of favourable ones. */
  comment: number,
  praise: number,
})
export interface ServiceGoodsRow extends Read<typeof ServiceGoodsRow> {}

/** A choice that the user makes before booking, for example how many visits a day. */
interface ServiceSpecGroup {
  id: number
  name: string
  item: { name: string }[]
}

/** One bookable combination of choices. */
export interface ServiceSku {
  id: number
  /** One item name for each group, in the order of the groups. */
  difference: string[]
  price: string
  thumbnail: string
  stock: number
}

/** A service with everything that its own page and a booking need. */
export interface ServiceGoods extends ServiceGoodsRow {
  /** Text of the share card. */
  description: string
  album: string[]
  /** Pictures of the share card; without any the album serves. */
  sharethumb: string[]
  /** HTML. */
  servicecontent: string
  /** HTML for a first order; may be empty. */
  firstorderinfo: string
  /** 1: priced by specification; 0: one price. */
  spec_type: number
  price: string
  spu: ServiceSpecGroup[]
  sku: ServiceSku[]
  goods_price_max: string
  line_price_max: string
  /** 0 a service that is booked, 1 an annual card, 2 a count card. */
  yearcard: number
  /** 1: booked onto an order that the user already has. */
  additionalservices: number
  additionalservicesid: number
  /** 1: pet transport. */
  istow: number
  /** 1: a visit to hand over the key can be booked, at `doorprice`. */
  handover: number
  doorprice: string
  /** 0: one pet only. */
  morepet: number
  /** 1: the price depends on the number of pets, up to `petpopulationlimit` (0 for no limit). */
  petpopulation: number
  petpopulationlimit: number
  /** 1: several visits a day. */
  doorfrequency: number
  cleaningcare: number
  discount: number
  /** 1 when the user has it among the favourites. */
  follow: number
  similargoods: Pick<ServiceGoodsRow, 'id' | 'icon' | 'title' | 'goods_price_min'>[]
}

/** A service that a sitter offers in his or her own name. */
export interface SitterGoods extends ServiceGoods {
  user_id: number
  user: { avatar: string; nickname: string }
  /** The area served, in words. */
  address: string
  /** 0 refused, 1 bookable, 2 in review, 3 off the shelf. */
  status: number
}

/** The same as lists show it. */
export type SitterGoodsRow = Pick<SitterGoods, 'id' | 'thumb' | 'title' | 'goods_price_min' | 'status'>

/** An entry of the home page's icon row. */
const Shortcut = record({
  title: text,
  /** A page's address. */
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
