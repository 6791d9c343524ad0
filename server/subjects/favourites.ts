import { nextId } from '../call'
import type { Count } from '../statistics'
import { state } from '../world'

export interface Favourite {
  id: number
  user_id: number
  /** A service of the platform, or a sitter's own. */
  goods_type: 'goods' | 'courierorder'
  goods_id: number
}

export const favourites = state((): Favourite[] => [])

/** Answers whether it is a new one. */
export function addFavourite(favourite: Omit<Favourite, 'id'>): boolean {
  const { user_id, goods_type, goods_id } = favourite
  const isKnown = favourites().some(
    (known) => known.user_id === user_id && known.goods_type === goods_type && known.goods_id === goods_id,
  )
  if (!isKnown) favourites().push({ id: nextId(favourites()), ...favourite })
  return !isKnown
}

export const counters: Count = ({ id }) => ({
  dynamic: { collection: favourites().filter(({ user_id }) => user_id === id).length },
})
