import { bookingDraft } from './booking'
import type { BookingDraft } from '@/types/booking'
import type { ServiceGoods } from '@/types/catalogue-goods'
import type { TransportOrder } from '@/types/transport'
import type { TransportFormField } from '@/types/transport-hall'

/** The form for a pet's transport, without its addresses. */
interface TransportRequest {
  petnum: number
  pets: number[]
  quarantinecertificate: '' | 0 | 1
  departuredate: string
  /** When the pet is picked up at the door; empty without that service. */
  servicedate: string
  doortime: string
  /** Ids joined by ",". */
  shippingway: string
  basketsize: '' | number
  addedservices_id: string
  images: string[]
  remarks: string
}

export const emptyRequest = (petnum: number): TransportRequest => ({
  petnum,
  pets: [],
  quarantinecertificate: '',
  departuredate: '',
  servicedate: '',
  doortime: '',
  shippingway: '',
  basketsize: '',
  addedservices_id: '',
  images: [],
  remarks: '',
})

/** The fields that every carrier needs, with their names. */
export const neededFields = [
  ['quarantinecertificate', '检疫证明'],
  ['departuredate', '出发日期'],
  ['shippingway', '托运方式'],
  ['basketsize', '笼具大小'],
] as const

/** The request as the server takes it. */
export const transportOrder = (
  { petnum: _, pets, images, ...form }: TransportRequest,
  place: Pick<TransportOrder, 'goods_id' | 'startingpoint' | 'endpoint' | 'cityid'>,
): TransportOrder => ({ ...form, ...place, pet_id: pets.join(','), images: images.join(',') })

/** A transport for whoever has chosen none of its variants: carriers name the price. */
export const anyTransport = (goods: ServiceGoods): BookingDraft =>
  bookingDraft(goods, { sku: undefined, price: undefined, days: 1, visits: 1 })

/** Reads the chosen ids that a page was given: joined by ",", or -1 for none. */
export const readIds = (text = '') =>
  text
    .split(',')
    .map(Number)
    .filter((id) => id > 0)

/** The ids that were chosen for a field of the form; empty for none. */
export function chosenFor(name: string, fields: readonly TransportFormField[] = []) {
  const value = fields.find((field) => field.name === name)?.currentValue ?? -1
  return value === -1 ? '' : value
}
