import { needed, number, optional, record, text, type Read } from './reader'

/** What the user keeps: favourites, and the services that were looked at. */

/** A service of the platform, or a sitter's own. */
export type FavouriteKind = 'goods' | 'courierorder'

/** How a service of the platform stands. Those of sitters have `CourierServiceStatus`. */
export const ServiceStatus = { OffShelf: 0, Bookable: 1 } as const

export const KeptGoods = record({
  thumb: text,
  title: text,
  goods_price_min: text,
  /** `ServiceStatus`, or `CourierServiceStatus` when it is a sitter's own. */
  status: number,
})
export interface KeptGoods extends Read<typeof KeptGoods> {}

export const FavouriteEntry = record({
  id: needed(number),
  goods_id: number,
  /** Missing when the service is gone. */
  followArr: optional(KeptGoods),
  /** The sitter whose own service it is. */
  releaseuser: optional(record({ id: needed(number), avatar: text, nickname: text })),
})
export interface FavouriteEntry extends Read<typeof FavouriteEntry> {}

export const FootprintEntry = record({
  id: needed(number),
  /** When it was looked at last, in seconds. */
  createtime: number,
  followArr: optional(record({ ...KeptGoods.fields, id: needed(number) })),
})
export interface FootprintEntry extends Read<typeof FootprintEntry> {}

/** A points task that a visit has completed. */
export const CompletedTask = record({ id: needed(number), integral: number })
