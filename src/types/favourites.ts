/** What the user keeps: favourites, and the services that were looked at. */

/** A service of the platform, or a sitter's own. */
export type FavouriteKind = 'goods' | 'courierorder'

export interface KeptGoods {
  id: number
  thumb: string
  title: string
  goods_price_min: string
  /** Of a service of the platform: 0 off the shelf. Of a sitter's own: 0 refused, 1 bookable, 2 in review, 3 off the shelf. */
  status: number
}

export interface FavouriteEntry {
  id: number
  goods_id: number
  followArr: KeptGoods | null
  /** The sitter whose own service it is. */
  releaseuser: { id: number; avatar: string; nickname: string } | null
}

/** What the server says to a visit of a service's page: words, or the points task that it completed. */
export type VisitAnswer = string | { id?: number; integral?: number }

export interface FootprintEntry {
  id: number
  /** When it was looked at last, in seconds. */
  createtime: number
  followArr: KeptGoods | null
}
