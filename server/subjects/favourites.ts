import type { FavouriteEntry } from '../../src/types/favourites'
import { nextId, paged, type Routes } from '../base/call'
import { keptGoods } from '../records/catalogue'
import { personOf } from '../records/people'
import { sitterServices } from '../records/sitter-services'
import type { Count } from '../records/statistics'
import { state } from '../base/world'

export interface Favourite {
  id: number
  user_id: number
  /** A service of the platform, or a sitter's own. */
  goods_type: 'goods' | 'courierorder'
  goods_id: number
}

const seeds: Record<Favourite['goods_type'], number[]> = {
  goods: [22, 34, 19, 38, 31, 12, 24, 17, 39, 26, 3, 15, 11, 1],
  courierorder: [6, 5, 4, 3, 2, 1],
}

/** Oldest first. */
export const favourites = state((): Favourite[] =>
  (['courierorder', 'goods'] as const)
    .flatMap((goods_type) => seeds[goods_type].map((goods_id) => ({ user_id: 1, goods_type, goods_id })))
    .map((favourite, at) => ({ id: at + 1, ...favourite })),
)

const sitterService = (id: number) => sitterServices().find((service) => service.id === id)

function entry({ id, goods_type, goods_id }: Favourite): FavouriteEntry {
  if (goods_type === 'goods') return { id, goods_id, followArr: keptGoods(goods_id), releaseuser: null }
  const service = sitterService(goods_id)
  return { id, goods_id, followArr: service ?? null, releaseuser: (service && personOf(service.user_id)) ?? null }
}

function isOffShelf({ goods_type, goods_id }: Favourite): boolean {
  return goods_type === 'goods' ? keptGoods(goods_id)?.status === 0 : sitterService(goods_id)?.status === 3
}

/** Answers whether it is a new one. */
export function addFavourite(favourite: Omit<Favourite, 'id'>): boolean {
  const { user_id, goods_type, goods_id } = favourite
  const isKnown = favourites().some(
    (known) => known.user_id === user_id && known.goods_type === goods_type && known.goods_id === goods_id,
  )
  if (!isKnown) favourites().push({ id: nextId(favourites()), ...favourite })
  return !isKnown
}

function remove(userId: number, isGone: (favourite: Favourite) => boolean) {
  const kept = favourites().filter((favourite) => favourite.user_id !== userId || !isGone(favourite))
  favourites().splice(0, Infinity, ...kept)
}

export const counters: Count = ({ id }) => ({
  dynamic: { collection: favourites().filter(({ user_id }) => user_id === id).length },
})

export const routes: Routes = {
  'GET /v1/rededa/kejcrmuser/getfollow': ({ user, input }) => {
    const own = favourites().filter(
      ({ user_id, goods_type }) => user_id === user.id && goods_type === input.text('goods_type'),
    )
    return paged(own.reverse().map(entry), input)
  },
  'POST /v1/rededa/user/follow/del': ({ user, input }) => {
    const ids = input.list('ids')
    remove(user.id, ({ id }) => ids.includes(String(id)))
  },
  'POST /v1/rededa/user/follow/clear': ({ user }) => remove(user.id, isOffShelf),
}
