import { shallowReactive } from 'vue'
import { getServicePrice } from '@/api/catalogue-goods'
import { showFailure } from '@/common/request/failure'
import {
  completeChoice,
  findSku,
  isComplete,
  isOffered,
  noChoice,
  visitsPerDay,
  withItem,
} from '@/models/specification'
import type { Choice } from '@/models/specification'
import { useGetlocation } from '@/store/modules/getlocation'
import { CardKind } from '@/types/cards'
import type { ServiceGoods, ServiceSku } from '@/types/catalogue-goods'

export interface Specification {
  /** The chosen item of each group, or ''. */
  choice: Choice
  /** The variant to book. It stays while a new choice is incomplete. */
  sku: ServiceSku | undefined
  /** The number of days, or of cards. */
  days: number
  pets: number
  /** The price per day. Missing while it loads, and before a choice. */
  price: string | undefined
  readonly isComplete: boolean
  /** Visits per day. */
  readonly visits: number
  choose: (group: number, name: string) => void
  chooseSku: (sku: ServiceSku) => void
  setDays: (days: number) => void
  setPets: (pets: number) => void
  /** Restores an earlier choice if it is still offered. */
  restore: (earlier: Pick<Specification, 'choice' | 'days' | 'pets'>) => void
}

/**
 * The user's choice of variant, days and pets, with the server's price for it. Services of the platform start with
 * their first variant. For sitters' own services nothing is preselected, and a second tap removes a choice.
 */
export function useSpecification(goods: ServiceGoods, { isSitters = false } = {}): Specification {
  // Transports and annual cards have no price before the choice.
  const firstSku = isSitters || goods.istow === 1 || goods.yearcard === CardKind.Annual ? undefined : goods.sku[0]
  let newestRequest: symbol | undefined

  /** Requests the price. Only the newest request counts. */
  async function requestPrice() {
    const { sku, days, pets } = specification
    if (!sku || !days || !pets) return
    const request = (newestRequest = Symbol())
    specification.price = undefined
    const cityid = useGetlocation().sitecity.cid ?? ''
    try {
      const price = await getServicePrice({ goods_id: goods.id, sku_id: sku.id, cityid, number: days, petnum: pets })
      if (newestRequest === request) specification.price = price
    } catch (error) {
      if (newestRequest === request) void showFailure(error)
    }
  }

  function select(sku: ServiceSku | undefined, days = specification.days) {
    if (!sku) return
    specification.sku = sku
    specification.days = days
    void requestPrice()
  }

  const specification: Specification = shallowReactive({
    choice: noChoice(goods),
    sku: firstSku,
    days: 1,
    pets: 1,
    price: firstSku?.price,
    get isComplete(): boolean {
      return isComplete(specification.choice)
    },
    get visits(): number {
      return visitsPerDay(goods, specification.sku?.id)
    },
    choose(group, name) {
      if (!isOffered(goods, specification.choice, group, name)) return
      const isDeselected = isSitters && specification.choice[group] === name
      specification.choice = withItem(specification.choice, group, isDeselected ? '' : name)
      select(findSku(goods, specification.choice), 1)
    },
    chooseSku(sku) {
      specification.choice = sku.difference
      select(sku)
    },
    /** For a variant that is out of stock the days can't be changed. */
    setDays(days) {
      if (specification.sku?.stock) select(specification.sku, days)
    },
    setPets(pets) {
      specification.pets = pets
      if (!isSitters) specification.choice = completeChoice(goods, specification.choice)
      select(findSku(goods, specification.choice) ?? specification.sku)
    },
    restore({ choice, days, pets }) {
      const isKnown = choice.length === specification.choice.length
      if (!isKnown || choice.some((name, group) => name && !isOffered(goods, choice, group, name))) return
      Object.assign(specification, { choice, days, pets })
      select(findSku(goods, choice))
    },
  })
  return specification
}
