import type { FavouriteEntry } from '../../src/types/favourites'
import { paged } from '../base/call'
import type { Routes } from '../records/call'
import { keptGoods } from '../records/catalogue'
import { favourites, type Favourite } from '../records/favourites'
import { personOf } from '../records/people'
import { sitterServices } from '../records/sitter-services'
import type { Count } from '../records/statistics'

const sitterService = (id: number) => sitterServices().find((service) => service.id === id)

function entry({ id, goods_type, goods_id }: Favourite): FavouriteEntry {
  if (goods_type === 'goods') return { id, goods_id, followArr: keptGoods(goods_id), releaseuser: null }
  const service = sitterService(goods_id)
  return { id, goods_id, followArr: service ?? null, releaseuser: (service && personOf(service.user_id)) ?? null }
}

function isOffShelf({ goods_type, goods_id }: Favourite): boolean {
  return goods_type === 'goods' ? keptGoods(goods_id)?.status === 0 : sitterService(goods_id)?.status === 3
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
