import { shallowReactive } from 'vue'
import { getServicePrice } from '@/api/catalogue-goods'
import { tell } from '@/common/request/failure'
import { completed, findSku, isComplete, isOffered, noChoice, visitsPerDay, withItem } from '@/models/specification'
import type { Choice } from '@/models/specification'
import { useGetlocation } from '@/store/modules/getlocation'
import type { ServiceGoods, ServiceSku } from '@/types/catalogue-goods'

export interface Specification {
  /** The chosen item of each group; '' where none is chosen. */
  choice: Choice
  /** The specification that would be booked. It stays while a new choice is incomplete. */
  sku: ServiceSku | undefined
  /** Days, or pieces of a card. */
  days: number
  pets: number
  /** The price of one day; none while the server is asked, and before anything is chosen. */
  price: string | undefined
  readonly isComplete: boolean
  /** Visits a day. */
  readonly visits: number
  choose: (group: number, name: string) => void
  chooseSku: (sku: ServiceSku) => void
  setDays: (days: number) => void
  setPets: (pets: number) => void
  /** Goes on with what was chosen before, as far as that is still offered. */
  resume: (earlier: Pick<Specification, 'choice' | 'days' | 'pets'>) => void
}

/**
 * What the user chooses of a service, and the server's price of it. A service of the platform starts with its
 * first specification; on a sitter's own nothing is chosen for the user, and a second tap takes a choice back.
 */
export function useSpecification(goods: ServiceGoods, { isSitters = false } = {}): Specification {
  // A transport and an annual card have no price before the choice.
  const first = isSitters || goods.istow === 1 || goods.yearcard === 1 ? undefined : goods.sku[0]
  let newest: symbol | undefined

  /** Asks for the price. The newest question wins, whatever arrives last. */
  async function ask() {
    const { sku, days, pets } = own
    if (!sku || !days || !pets) return
    const question = (newest = Symbol())
    own.price = undefined
    const cityid = useGetlocation().sitecity.cid ?? ''
    try {
      const price = await getServicePrice({ goods_id: goods.id, sku_id: sku.id, cityid, number: days, petnum: pets })
      if (newest === question) own.price = price
    } catch (error) {
      if (newest === question) void tell(error)
    }
  }

  function take(sku: ServiceSku | undefined, days = own.days) {
    if (!sku) return
    own.sku = sku
    own.days = days
    void ask()
  }

  const own: Specification = shallowReactive({
    choice: noChoice(goods),
    sku: first,
    days: 1,
    pets: 1,
    price: first?.price,
    get isComplete(): boolean {
      return isComplete(own.choice)
    },
    get visits(): number {
      return visitsPerDay(goods, own.sku)
    },
    choose(group, name) {
      if (!isOffered(goods, own.choice, group, name)) return
      const isTakenBack = isSitters && own.choice[group] === name
      own.choice = withItem(own.choice, group, isTakenBack ? '' : name)
      take(findSku(goods, own.choice), 1)
    },
    chooseSku(sku) {
      own.choice = sku.difference
      take(sku)
    },
    /** Where nothing is left in stock, the days can't be changed. */
    setDays(days) {
      if (own.sku?.stock) take(own.sku, days)
    },
    setPets(pets) {
      own.pets = pets
      if (!isSitters) own.choice = completed(goods, own.choice)
      take(findSku(goods, own.choice) ?? own.sku)
    },
    resume({ choice, days, pets }) {
      const isKnown = choice.length === own.choice.length
      if (!isKnown || choice.some((name, group) => name && !isOffered(goods, choice, group, name))) return
      Object.assign(own, { choice, days, pets })
      take(findSku(goods, choice))
    },
  })
  return own
}
