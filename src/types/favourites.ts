import { needed, number, optional, record, text, type Read } from './reader'

/** Favourites, and recently viewed services. */

/** A service of the platform ("goods"), or a sitter's own ("courierorder"). */
export type FavouriteKind = 'goods' | 'courierorder'

/** The status of a service of the platform. Sitters' own services use `CourierServiceStatus`. */
export const ServiceStatus = { OffShelf: 0, Bookable: 1 } as const

export const GoodsSummary = record({
  thumb: text,
  title: text,
  goods_price_min: text,
  /** A `ServiceStatus`, or a `CourierServiceStatus` for a sitter's own service. */
  status: number,
})
export interface GoodsSummary extends Read<typeof GoodsSummary> {}

export const FavouriteEntry = record({
  id: needed(number),
  goods_id: number,
  /** Missing if the service no longer exists. */
  followArr: optional(GoodsSummary),
  /** The sitter, for a sitter's own service. */
  releaseuser: optional(record({ id: needed(number), avatar: text, nickname: text })),
})
export interface FavouriteEntry extends Read<typeof FavouriteEntry> {}

export const FootprintEntry = record({
  id: needed(number),
  /** When the user last viewed the service, in seconds. */
  createtime: number,
  followArr: optional(record({ ...GoodsSummary.fields, id: needed(number) })),
})
export interface FootprintEntry extends Read<typeof FootprintEntry> {}

/** A points task that the user has completed by viewing a page. */
export const CompletedTask = record({ id: needed(number), integral: number })
