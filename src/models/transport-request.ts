import { bookingDraft } from './booking'
import type { BookingDraft } from '@/types/booking'
import type { ServiceGoods } from '@/types/catalogue-goods'
import type { TransportOrder } from '@/types/transport'
import type { TransportFormField } from '@/types/transport-hall'

/** The form for a transport request, without its addresses. */
interface TransportRequest {
  petnum: number
  pets: number[]
  quarantinecertificate: '' | 0 | 1
  departuredate: string
  /** Day and time of the pick-up at the door; empty if it isn't booked. */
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

/** The required fields with their names. */
export const requiredFields = [
  ['quarantinecertificate', '检疫证明'],
  ['departuredate', '出发日期'],
  ['shippingway', '托运方式'],
  ['basketsize', '笼具大小'],
] as const

/** Returns the request to publish the transport. */
export const transportOrder = (
  { petnum: _, pets, images, ...form }: TransportRequest,
  place: Pick<TransportOrder, 'goods_id' | 'startingpoint' | 'endpoint' | 'cityid'>,
): TransportOrder => ({ ...form, ...place, pet_id: pets.join(','), images: images.join(',') })

/** Returns the draft for a transport without a chosen variant. Its price comes from the carriers' offers. */
export const defaultTransport = (goods: ServiceGoods): BookingDraft =>
  bookingDraft(goods, { sku: undefined, price: undefined, days: 1, visits: 1 })

/** Parses chosen ids, which are joined by ",". "-1" means none. */
export const readIds = (text = '') =>
  text
    .split(',')
    .map(Number)
    .filter((id) => id > 0)

/** Returns the value chosen for a field of the form; empty for none. */
export function chosenValue(name: string, fields: readonly TransportFormField[] = []) {
  const value = fields.find((field) => field.name === name)?.currentValue ?? -1
  return value === -1 ? '' : value
}
