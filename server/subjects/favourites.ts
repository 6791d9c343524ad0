/*
 * Keeps the favourites of users, which are either the platform's goods or services of sitters
 * (`courierorder`). An id is looked up together with its kind, because the two kinds come from
 * different catalogues. Entries store only this pair, and the list adds title, price and status
 * from the catalogue when it is read. Removals pass through one helper that touches only the rows
 * of the given user.
 */
import { CourierServiceStatus } from '../../src/types/catalogue-goods'
import { ServiceStatus, type FavouriteEntry } from '../../src/types/favourites'
import { paged, refuse } from '../base/call'
import { retainOnly } from '../base/rows'
import type { Call, Routes } from '../records/call'
import { listedGoods } from '../records/catalogue'
import { addFavourite, favourites, findFavourite, type Favourite } from '../records/favourites'
import { personOf } from '../records/people'
import { sitterServices } from '../records/sitter-services'
import type { Counter } from '../records/statistics'

/**
 * Goes from the service to its sitter and passes on three fields. The result is undefined if no
 * service has this id.
 */
function sitterOf(goodsId: number): FavouriteEntry['releaseuser'] {
  const service = sitterServices().find(({ id }) => id === goodsId)
  const sitter = service && personOf(service.user_id)
  return sitter && { id: sitter.id, avatar: sitter.avatar, nickname: sitter.nickname }
}

function favouriteEntry({ id, goods_type, goods_id }: Favourite): FavouriteEntry {
  // If the catalogue no longer finds the service, the entry is still sent with its id but without
  // `followArr`, so it can be deleted.
  const goods = listedGoods(goods_id, goods_type)
  const { thumb = '', title = '', goods_price_min = '', status = 0 } = goods ?? {}
  return {
    id,
    goods_id,
    followArr: goods && { thumb, title, goods_price_min, status },
    releaseuser: goods_type === 'courierorder' ? sitterOf(goods_id) : undefined,
  }
}

/**
 * Each kind has its own status enum, so the value to compare with depends on the kind. A service
 * that is not found has no status and does not count as off the shelf.
 */
const isOffShelf = ({ goods_type, goods_id }: Favourite) =>
  listedGoods(goods_id, goods_type)?.status ===
  (goods_type === 'goods' ? ServiceStatus.OffShelf : CourierServiceStatus.OffShelf)

/** Reads the service in the request, which is either the platform's or a sitter's. */
function readService({ input }: Call): Omit<Favourite, 'id' | 'user_id'> {
  const goods_type = input.text('goods_type')
  const goods_id = input.number('goods_id')
  // The kind is checked before the lookup, since it is free text from the request.
  const isKind = goods_type === 'goods' || goods_type === 'courierorder'
  return isKind && listedGoods(goods_id, goods_type) ? { goods_type, goods_id } : refuse('该服务不存在')
}

const remove = (userId: number, isGone: (favourite: Favourite) => boolean) =>
  retainOnly(favourites(), (favourite) => favourite.user_id !== userId || !isGone(favourite))

export const counters: Counter = ({ id }) => ({
  dynamic: { collection: favourites().filter(({ user_id }) => user_id === id).length },
})

export const routes: Routes = {
  'GET /v1/rededa/kejcrmuser/getfollow': ({ user, input }) => {
    const ownFavourites = favourites().filter(
      ({ user_id, goods_type }) => user_id === user.id && goods_type === input.text('goods_type'),
    )
    // `reverse` works in place, but on the filtered copy, so the stored order stays.
    return paged(ownFavourites.reverse().map(favouriteEntry), input)
  },
  'GET /v1/rededa/kejcrmuser/isfollow': (call) =>
    Boolean(findFavourite({ user_id: call.user.id, ...readService(call) })),
  'POST /v1/rededa/kejcrmuser/follow': (call) => {
    // `readService` refuses a service that is not found, even if the call would only remove it.
    // Such a favourite can still go by its own id through the `del` route.
    const favourite = { user_id: call.user.id, ...readService(call) }
    const knownFavourite = findFavourite(favourite)
    if (knownFavourite) remove(call.user.id, ({ id }) => id === knownFavourite.id)
    else addFavourite(favourite)
  },
  'POST /v1/rededa/user/follow/del': ({ user, input }) => {
    const ids = input.list('ids')
    remove(user.id, ({ id }) => ids.includes(String(id)))
  },
  'POST /v1/rededa/user/follow/clear': ({ user }) => remove(user.id, isOffShelf),
}
