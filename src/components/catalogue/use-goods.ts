/*
 * Builds what the page of a service needs: the goods, the user's choice and the booking that
 * depends on both. A cached service gives an offer at once, and `load` then fetches the goods and
 * replaces the offer only if they differ. The choice passes from saved state to the first offer,
 * and from each offer to its successor.
 */
import { getServiceGoods, getSitterGoods } from '@/api/catalogue-goods'
import { addFootprint } from '@/api/favourites'
import { unseen } from '@/common/request/failure'
import { hasToken, withinSession } from '@/common/session'
import { useDelay } from '@/composables/use-delay'
import { useLoad, type Load } from '@/composables/use-load'
import { usePage, useSavedState } from '@/platform/pages'
import { toast } from '@/platform/ui'
import { useGetlocation } from '@/store/modules/getlocation'
import { useStatistics } from '@/store/modules/statistics'
import type { ServiceGoods } from '@/types/catalogue-goods'
import { useBooking, type Booking } from './use-booking'
import { useSpecification, type Specification } from './use-specification'

type Chosen = Pick<Specification, 'choice' | 'days' | 'pets'> & Pick<Booking, 'isChoosing'>

/**
 * The three belong together, as `booking` and `specification` hold on to the same `goods`, so an
 * offer is only replaced as a whole.
 */
interface Offer {
  goods: ServiceGoods
  specification: Specification
  booking: Booking
}

/** Cache of the opened services, to show their pages without waiting. */
const goodsCache = new Map<string, ServiceGoods>()

/** Loads the service with the page's `id`, with the user's choice and the ways to book it. */
export function useGoods(options: { isSitters?: boolean } = {}): Load<Offer> {
  const { isSitters = false } = options
  const { query, setTitle } = usePage<{ id: string }>()
  const later = useDelay()

  /** Records that the user has viewed the service, which may complete one of the user's tasks. */
  async function leaveFootprint(goods_id: number) {
    const visit = await unseen(withinSession(addFootprint(goods_id)))
    if (!visit || visit.isKnown) return
    const { task } = visit
    if (isSitters || !task) useStatistics().add('dynamic', { footprint: 1 })
    else later(() => toast(`任务完成 积分+${task.integral}`), 2000)
  }

  const id = query.id ?? ''
  // Read once, so the cache key and the request in `load` stay with the same city.
  const cityid = useGetlocation().sitecity.cid ?? ''
  // Sitters' goods are requested by id alone, others by id and city: service 7 in city 3 has the
  // key "3 7".
  const key = isSitters ? `sitter ${id}` : `${cityid} ${id}`

  const knownGoods = goodsCache.get(key)
  let offer: Offer | undefined
  let earlierChoice: Chosen | undefined
  const choice = {
    get value() {
      if (!offer) return earlierChoice
      const { specification, booking } = offer
      return {
        choice: specification.choice,
        days: specification.days,
        pets: specification.pets,
        isChoosing: booking.isChoosing,
      }
    },
    // Doesn't touch an existing offer; the value only counts for the first one created.
    set value(last) {
      earlierChoice = last
    },
  }
  useSavedState('choice', choice)

  /** Returns the goods with the user's earlier choice. */
  function createOffer(goods: ServiceGoods): Offer {
    setTitle(goods.title)
    const specification = useSpecification(goods, options)
    const booking = useBooking(goods, specification, options)
    // While a new offer is being built, `offer` is still the old one, so this reads the user's
    // current choice.
    const last = choice.value
    if (last) {
      specification.restore(last)
      booking.isChoosing = last.isChoosing
    }
    return { goods, specification, booking }
  }
  if (knownGoods) offer = createOffer(knownGoods)

  async function load() {
    const goods = await (isSitters ? getSitterGoods(id) : getServiceGoods(id, cityid))
    // Not awaited, so the page doesn't wait for the footprint.
    if (hasToken()) void leaveFootprint(goods.id)
    // Each response is a new object, so the contents are compared. If they are equal, the offer
    // stays and the user's choice with it.
    if (!offer || JSON.stringify(offer.goods) !== JSON.stringify(goods)) offer = createOffer(goods)
    goodsCache.set(key, offer.goods)
    return offer
  }
  return useLoad(load, { initial: offer })
}
