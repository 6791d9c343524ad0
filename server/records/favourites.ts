/*
 * Stores which goods and courier orders a user has saved. Adding looks for the same user, kind and
 * id first, so a repeated request creates no second row.
 */
import type { FavouriteKind } from '../../src/types/favourites'
import { nextId } from '../base/call'
import { state } from '../base/world'

export interface Favourite {
  id: number
  user_id: number
  goods_type: FavouriteKind
  goods_id: number
}

/**
 * The order matters, because ids are given by position: courier order 10006 gets id 1, and goods
 * 22 follows the six orders with id 7.
 */
const seededIds: Record<Favourite['goods_type'], number[]> = {
  goods: [22, 34, 19, 38, 31, 12, 24, 17, 39, 26, 3, 15, 11, 1],
  courierorder: [10006, 10005, 10004, 10003, 10002, 10001],
}

/** Oldest first. */
export const favourites = state((): Favourite[] =>
  (['courierorder', 'goods'] as const)
    .flatMap((goods_type) => seededIds[goods_type].map((goods_id) => ({ user_id: 1, goods_type, goods_id })))
    .map((favourite, at) => ({ id: at + 1, ...favourite })),
)

/**
 * The kind must match too, since goods and orders have separate ids that may coincide.
 */
export const findFavourite = ({ user_id, goods_type, goods_id }: Omit<Favourite, 'id'>) =>
  favourites().find((row) => row.user_id === user_id && row.goods_type === goods_type && row.goods_id === goods_id)

/** Returns whether the favourite is new. */
export function addFavourite(favourite: Omit<Favourite, 'id'>): boolean {
  if (findFavourite(favourite)) return false
  favourites().push({ id: nextId(), ...favourite })
  return true
}
