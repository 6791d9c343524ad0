/*
 * Turns short seeds into the fields of full orders, which the orders list then completes with its
 * defaults. A seed mostly gives a state and a day counted from today, and seededServiceOrder
 * derives the holder, the dates, the visits, the timestamps and the price from these, so that they
 * fit together on whatever day the program starts. Transports take a detour through transportOf,
 * which gets quotes for the route and adds the offers, the choice and the carrier's log. The
 * published requests of other users are first turned into the same kind of seed and then take the
 * same path. Nothing is stored here.
 */
import { CancelStep } from '../../src/types/dispute'
import { OrderState, OrderType } from '../../src/types/order'
import { VisitStatus } from '../../src/types/visit'
import { bcmul } from '../../src/common/decimal'
import { timeFormat, toTimestamp } from '../../src/common/time'
import { isPaidOrder } from '../../src/models/order'
import { DAY, dayFromNow, MINUTE, now } from '../base/time'
import { regions } from '../outside/map/regions'
import type { SeededOrder } from '../seeds/order'
import { businesses, publishedRequests } from '../seeds/transport'
import { seededAddresses, type SavedAddress } from './address'
import { quote } from './transport-carriers'
import { dayPrice, listedGoods, serviceGoods, sitterGoods } from './catalogue'
import { disputeStep, newDispute } from './dispute'
import { courierIdOf, members, personOf } from './people'
import { travellerId } from './pet'
import type { Transport } from './transport'
import { plannedVisits, proposalFor, type Visit } from './visit'

/** Builds the seeded orders, with everything that has happened to them until today. */

const { Unpaid, Paid, Accepted, OnTheWay, Serving, Served, Cancelled, Completed } = OrderState
const { Refunded, Refunding, Dispatching, Assigned, WaitingForSitter, SitterCancels } = OrderState
/**
 * In these states the holder is 0, even if the seed names a sitter, so delivertime and taketime
 * stay 0 too. A transport still gets its peisongid from its carrier.
 */
const withoutSitter: OrderState[] = [Unpaid, Cancelled, Paid, Dispatching, Assigned]

/** The states of an order in which all its visits have the same status. */
const statusOfAll: Partial<Record<OrderState, VisitStatus>> = {
  [Served]: VisitStatus.Served,
  [Completed]: VisitStatus.Served,
  [Refunded]: VisitStatus.Refunded,
  [Refunding]: VisitStatus.RefundAsked,
}
/** The status of the next visit, by the state of the order. */
const statusOfNext: Partial<Record<OrderState, VisitStatus>> = {
  [Accepted]: VisitStatus.Planned,
  [OnTheWay]: VisitStatus.OnTheWay,
  [Serving]: VisitStatus.AtHome,
}

/**
 * Relies on the visits being in date order. For a Serving order with visits yesterday, today and
 * tomorrow, the result is Served, AtHome, Planned.
 */
function withStatus(visits: Visit[], state: OrderState, servedBy: number): Visit[] {
  // This is the first visit from today on, which may also lie in the future. It is -1 if all
  // visits are past; without an entry in statusOfAll, they then all stay Planned.
  const today = visits.findIndex(({ servicedate }) => servicedate >= timeFormat())
  return visits.map((visit, at) => {
    const currentStatus = statusOfNext[state]
    const isPast = currentStatus !== undefined && at < today
    const status = statusOfAll[state] ?? (isPast ? VisitStatus.Served : at === today ? currentStatus : undefined)
    if (status !== VisitStatus.Served) return { ...visit, status: status ?? VisitStatus.Planned }
    // Takes the end of the visit's time range, so "10:00-12:00" counts as served at 12:00. The
    // division turns milliseconds into seconds.
    const servedAt = toTimestamp(`${visit.servicedate} ${visit.doortime.slice(-5)}`) / 1000
    return { ...visit, status, servedBy, servedAt }
  })
}

/** Returns the address with this id, or an invented address in the district with this code. */
function addressOf(idOrAdcode = 0, user_id: number): SavedAddress | undefined {
  // District codes are tried first, so a saved address is only found if its id is not also the
  // code of a region.
  const region = regions.find(({ adcode }) => adcode === String(idOrAdcode))
  if (!region) return seededAddresses().find(({ id }) => id === idOrAdcode)
  const { province, city, district, lng, lat } = region
  // The first seeded address supplies the fields that are not replaced here. The Set below keeps a
  // name from appearing twice in the full address when province and city are called the same.
  return {
    ...seededAddresses()[0]!,
    ...{
      id: idOrAdcode,
      user_id,
      name: personOf(user_id)?.nickname ?? '',
      default: 0,
      province,
      city,
      district,
      adcode: idOrAdcode,
    },
    formatted_address: [...new Set([province, city, district])].join(''),
    address: '人民路18号',
    address_name: '和平家园',
    location: `${lng},${lat}`,
    buildingnumber: '2号楼301室',
  }
}

/** Returns the entries that the carrier has written until the order reached this state. */
function logOf(state: OrderState, day: string): Transport['log'] {
  const stages = state === Serving ? (['collected'] as const) : (['collected', 'onTheWay', 'delivered'] as const)
  // Starts at 10:20 on the departure day, but at the latest 15 minutes ago, so that the first
  // entry is never in the future. The entries are 4.5 hours apart: 10:20, 14:50 and 19:20.
  const start = Math.min(toTimestamp(`${day} 10:20`) / 1000, now() - 900)
  if (state !== Serving && state !== Served && state !== Completed) return []
  return stages.map((stage, at) => ({ stage, time: start + at * 16_200 }))
}

/**
 * Returns the fields of a seeded transport. Its price is that of the carrier who has the order, or who gave it back.
 */
function transportOf(
  { state, carrier, former, pet_ids = [] }: SeededOrder,
  id: number,
  day: string,
  route: SavedAddress[],
) {
  const transport = {
    departuredate: day,
    quarantinecertificate: 1 as const,
    basketsize: 2,
    shippingway: [1, 2, 3],
    addedservices: [9, 7],
    images: ['/uploads/scene/13.png', '/uploads/scene/25.png'],
    log: logOf(state, day),
  }
  const [start, end] = route as [SavedAddress, SavedAddress]
  const journey = { start, end, ways: transport.shippingway, pets: pet_ids.length }
  // Businesses that return no quote drop out through the empty array. Order 12 and the business at
  // index 3 give the number 123; these numbers stay distinct between orders only with at most ten
  // businesses.
  const offers = businesses.flatMap((business, at) => quote(business, journey, id * 10 + at) ?? [])
  // Searches all offers, including that of the former carrier, because the price is still needed
  // after the order was given back. That offer is removed only from the returned list.
  const chosenOffer = offers.find((offer) => offer.carrier === (carrier ?? former))
  const chosenWay = chosenOffer?.ways.find(({ rec }) => rec)
  // After a carrier gave the order back, there is a price but no choice, and peisongid is derived
  // from 0. Without a matching offer or recommended way, the price is "0.00".
  return {
    transport,
    destination: end,
    offers: offers.filter((offer) => offer.carrier !== former),
    choice:
      carrier && chosenOffer && chosenWay
        ? { orderofferid: chosenOffer.id, shippingwayid: chosenWay.id, price: chosenWay.price }
        : undefined,
    price: chosenWay?.price ?? '0.00',
    peisongid: courierIdOf(carrier ?? 0),
  }
}

/** Transports that other users have published. */
export const requestsOfOthers = (): SeededOrder[] =>
  publishedRequests.map(({ member, minutes, cityid, from, to, pets }, at) => {
    // Each 12 hours since publication move the departure one day back: 1440 minutes give day 3,
    // and from 4320 minutes on the day is negative and the request is Completed. Requests younger
    // than a day are Unpaid and have no carrier.
    const day = 5 - Math.floor(minutes / 720)
    return {
      id: 301 + at,
      user_id: members[member]!.id,
      ordertype: OrderType.Transport,
      state: minutes * MINUTE < DAY ? Unpaid : day < 0 ? Completed : Paid,
      carrier: minutes * MINUTE < DAY ? undefined : 3001 + (at % 4),
      goods_id: 31,
      day,
      ago: minutes * MINUTE,
      cityid,
      address: from,
      destination: to,
      pet_ids: pets.map((_, which) => travellerId(at, which)),
    }
  })

/**
 * Returns the fields of a seeded order. `time` has to be the same for all orders, otherwise their sequence could differ
 * after each start.
 */
export function seededServiceOrder(seed: SeededOrder, id: number, time: number) {
  // Takes out the values that need converting or belong elsewhere in the order, such as the
  // booking, so that spreading the rest at the end doesn't copy them into it.
  const {
    day,
    days = 1,
    times = ['10:00-12:00'],
    sitter,
    carrier,
    former,
    address,
    destination,
    ago,
    remarks = '',
    keydetails = '',
    options,
    ...record
  } = seed
  const { hasProposals, ...fields } = record
  const { state, goods_id, sku_id = 0, cityid = 1, pet_ids = [1] } = fields
  const sitters = sitterGoods(goods_id)
  // Year cards and extra payments have no visits, and therefore no dates and no holder either.
  const hasVisits = !serviceGoods(goods_id)?.yearcard && !fields.extra
  // The seed's own carrier or sitter comes first, then the owner of the sitter's service, and 1001
  // as the last resort.
  const holder = withoutSitter.includes(state) || !hasVisits ? 0 : (carrier ?? sitter ?? sitters?.user_id ?? 1001)
  const isAccepted = holder && state !== WaitingForSitter
  // Without `ago`, an order is created a day before its first visit or before today, whichever is
  // earlier: day -3 gives four days ago, day 2 gives one day ago. This keeps taketime, 80,000
  // seconds later, in the past. Unpaid orders are ten minutes old, as closeIfUnpaid counts its
  // time limit from createtime.
  const createtime = time - (ago ?? (state === Unpaid ? 600 : (1 - Math.min(day, 0)) * DAY))
  const dates = Array.from({ length: days }, (_, at) => dayFromNow(day + at))
  const bookedTimes = { servicedate: hasVisits ? dates.join(',') : '', doortime: hasVisits ? times.join(',') : '' }
  // Visits already served are credited to the sitter who gave the order back, if there is one, and
  // not to the current holder.
  const visits = withStatus(plannedVisits(bookedTimes), state, former ?? holder)
  const reason = '临时有急事，无法按时上门，非常抱歉'
  const start = addressOf(address, fields.user_id)
  const isTransport = fields.ordertype === OrderType.Transport
  // A transport has no served days to settle with a former carrier, so its cancellation starts as
  // settled.
  const status: 0 | 1 = isTransport ? 1 : 0
  // The order of the spreads matters: transportOf replaces the peisongid set above it, and
  // `fields` comes last so that values given in the seed win over the derived ones.
  return {
    ordertype: OrderType.Platform,
    title: (sitters ?? listedGoods(goods_id))?.title ?? '',
    peisongid: courierIdOf(holder),
    number: days,
    ...(isTransport
      ? transportOf(seed, id, dates[0]!, [start!, addressOf(destination, fields.user_id)!])
      : { price: seed.price ?? bcmul(dayPrice(goods_id, { sku_id, cityid, days, pets: pet_ids.length || 1 }), days) }),
    pet_ids,
    cityid,
    ...bookedTimes,
    visits,
    createtime,
    paymenttime: isPaidOrder(fields) ? createtime + 90 : 0,
    delivertime: isAccepted ? createtime + 2400 : 0,
    taketime: isAccepted && state !== Accepted ? createtime + 80_000 : 0,
    iscommentnum: fields.iscomment ? 1 : 0,
    booking: {
      remarks,
      keydetails,
      keyhandovertype: keydetails ? 1 : -1,
      address: start,
      ...options,
    },
    cancellations: former ? [{ id: 1, courier_user_id: former, reason, status }] : [],
    proposals: hasProposals ? visits.map((visit) => proposalFor(visit, visits)) : [],
    ...(state === SitterCancels && {
      ordercancel: newDispute({ reason }),
      disputeSteps: [disputeStep('cancelorder', holder, CancelStep.Asked, reason)],
    }),
    stateBeforeRefund: state === Refunding ? Accepted : undefined,
    orderrefund: state === Refunding && sitters ? newDispute({ reason: '' }) : undefined,
    ...fields,
  }
}
