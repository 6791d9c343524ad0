import { bcmul } from '@/common/number'
import type { AdditionalDraft, BookingDraft } from '@/types/booking'
import type { ServiceGoods, ServiceSku } from '@/types/catalogue'

/** What the user has chosen of a service. */
interface Chosen {
  sku: ServiceSku | undefined
  /** Of one day; none when the server has not told it yet. */
  price: string | undefined
  days: number
  visits: number
}

/** Hands a chosen service to the booking pages. */
export function bookingDraft(goods: ServiceGoods, { sku, price = '0', days, visits }: Chosen): BookingDraft {
  const isSpecified = goods.spec_type === 1
  return {
    spec_type: goods.spec_type,
    goods_id: goods.id,
    price: isSpecified ? sku && price : goods.goods_price_min,
    sku_id: isSpecified ? sku?.id : 0,
    handover: goods.handover,
    doorprice: goods.doorprice,
    morepet: goods.morepet,
    number: days,
    yearcard: goods.yearcard,
    discount: goods.discount,
    category: goods.category,
    sku: sku ? { ...sku, price } : {},
    title: goods.title,
    image: goods.thumb,
    sum: isSpecified ? bcmul(sku && price, days) : goods.goods_price_min,
    doorfrequency: goods.doorfrequency,
    doorfrequencyNum: visits,
    petpopulation: goods.petpopulation,
    petpopulationlimit: goods.petpopulationlimit,
    cleaningcare: goods.cleaningcare,
    orderdata: {},
  }
}

/** Hands it to the page that adds it to one of the user's orders. */
export function additionalDraft(goods: ServiceGoods, chosen: Chosen): AdditionalDraft {
  const {
    doorfrequency: _d,
    doorfrequencyNum: _n,
    petpopulation: _p,
    petpopulationlimit: _l,
    ...draft
  } = bookingDraft(goods, chosen)
  return { ...draft, additionalservicesid: goods.additionalservicesid }
}
