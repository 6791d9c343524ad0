/*
 * Builds plain response records from stored orders by reading the order and looking up its refund,
 * pets, reports, cashback and related orders; the functions here change none of the order's own
 * fields. `serviceOrder` assembles the full record from `orderLine` and the small field helpers.
 * `transportRecord` spreads that record and adds or replaces fields for transports, while
 * `listedOrder` and `orderRow` build it too and then pick a subset. A change to a field in
 * `serviceOrder` can therefore reach each of these results. `origin` is passed down because stored
 * avatar and voice paths only become URLs here.
 */
import { ServiceRemarks } from '../../src/types/booking'
import type { Negotiation } from '../../src/types/dispute'
import {
  OrderLineRefundStatus,
  OrderState,
  ServedPet,
  type ListedOrder,
  type OrderLine,
  type OrderRow,
  type ServiceOrder,
} from '../../src/types/order'
import { read } from '../../src/types/reader'
import { RefundState } from '../../src/types/refund'
import type { TransportOption, TransportRecord } from '../../src/types/transport'
import { bcadd, bcsub } from '../../src/common/decimal'
import { isOver, isServed } from '../../src/models/order'
import { withTexts } from '../base/time'
import { remarkOptions, serviceModes } from '../seeds/booking'
import { addedServices, basketSizes, shippingWays } from '../seeds/transport'
import { orderAddress, type SavedAddress } from './address'
import { cashbackState } from './cashback'
import { specificationText } from './catalogue'
import type { Dispute } from './dispute'
import { additionsTo, categoryOf, orderedGoods, stateText, thumbOf, unitPrice, type Order } from './order'
import { daysToEnd } from './order-end'
import { personOf } from './people'
import { pets } from './pet'
import { refundOf, refunds } from './refund'
import { quoteOpenVisits } from './refund-life'
import { unusedCards } from './refund-price'
import { reportsOf } from './report'
import { carrierName, supplementOf } from './transport'

/** Converts orders into the records that the app gets. */

/** The `refund_status` of an order's line, by the state of its refund. */
export const refundStatus: Record<RefundState, OrderLineRefundStatus> = {
  [RefundState.Asked]: OrderLineRefundStatus.Asked,
  [RefundState.Agreed]: OrderLineRefundStatus.Returning,
  [RefundState.Refused]: OrderLineRefundStatus.Refused,
  [RefundState.Judged]: OrderLineRefundStatus.Asked,
  [RefundState.Done]: OrderLineRefundStatus.Done,
  [RefundState.Closed]: OrderLineRefundStatus.Closed,
  [RefundState.Returned]: OrderLineRefundStatus.Asked,
  [RefundState.Paying]: OrderLineRefundStatus.Asked,
  // The money went to the balance instead.
  [RefundState.Failed]: OrderLineRefundStatus.Done,
  [RefundState.Settling]: OrderLineRefundStatus.Asked,
}

/**
 * Describes one order as a goods line. `serviceOrder` uses it for the order itself and again for
 * each order that adds services to it. An order without a refund gets the status `None` and a
 * `refund_id` of 0; with a refund in the state `Judged`, for example, `refundStatus` gives
 * `Asked`, so the app can't tell those two apart by this field.
 */
export function orderLine(order: Order): OrderLine {
  const { id, goods_id, sku_id, title, number, usedMeans } = order
  // The goods may not be found, in which case `yearcard` falls back to 0 and the line counts as no
  // card in `serviceOrder`.
  const goods = orderedGoods(order)
  const eachPrice = unitPrice(order)
  const refund = refundOf(order)
  return {
    id,
    goods_id,
    image: thumbOf(order),
    title,
    difference: specificationText(goods, sku_id),
    price: eachPrice,
    cityprice: eachPrice,
    number,
    refund_status: refund ? refundStatus[refund.state] : OrderLineRefundStatus.None,
    refund_id: refund?.id ?? 0,
    yearcard: goods?.yearcard ?? 0,
    usercardid: usedMeans?.countCard ?? 0,
    category: categoryOf(order),
  }
}

/**
 * Goes by truthiness, so a non-empty string such as '0.00' would give 1. Amounts have to be
 * converted to numbers first.
 */
const toFlag = (is: unknown): 0 | 1 => (is ? 1 : 0)

/**
 * Builds the price breakdown and the `pay` block. The ordered price comes from the chosen offer if
 * there is one, and otherwise from the order itself. With a choice of 320, an order price of 300
 * and a tip of 20, `pay.price` is 340 and the 300 isn't used.
 */
function priceFields({ order_no, price: paid, choice, detail, addtipprice }: Order) {
  // If the user has changed to another offer, the difference was paid or refunded separately.
  const orderedPrice = choice?.price ?? paid
  const zero = '0.00'
  // The zeros come first and `detail` is spread over them, so an order without a breakdown still
  // has each amount. `price` and `order_price` are taken out so that they don't appear among the
  // parts; `discount_price` is taken out because it is only returned inside `pay`, without the
  // coupon's share.
  const {
    discount_price,
    price: _p,
    order_price: _o,
    ...parts
  } = {
    price: orderedPrice,
    order_price: orderedPrice,
    serviceprice: orderedPrice,
    serviceurgentprice: zero,
    doorserviceprice: zero,
    doorserviceurgentprice: zero,
    goodsaddedprice: zero,
    holidayprice: zero,
    discount_price: zero,
    orderrefundtempprice: zero,
    couponprice: zero,
    ...detail,
  }
  // The tip is added to the ordered price here and is also returned by itself as `addtipprice`.
  const price = bcadd(orderedPrice, addtipprice)
  return {
    ...parts,
    additionandsubtraction: toFlag(Number(parts.holidayprice)),
    addtipprice,
    pay: {
      pay_no: `P${order_no}`,
      price,
      // Coupons have a line of their own.
      discount_price: bcsub(discount_price, parts.couponprice),
      actual_payment: price,
      freight_price: zero,
    },
  }
}

/**
 * An id without an option gives an empty text, which also covers a choice that the user hasn't
 * made.
 */
const nameOf = (options: { id: number; name: string }[], id: number) => options.find((one) => one.id === id)?.name ?? ''
/**
 * Splitting an empty text gives one empty entry, which the filter removes, so no images means an
 * empty list.
 */
const listOf = (text: string) => text.split(',').filter(Boolean)

/**
 * Returns the remarks of the booking with a readable text beside each chosen id. If the booking
 * can't be read as remarks, the empty set from `none` is used. `remarks` has to stay after the
 * spread so that the booking's own text wins.
 */
function noteFields({ booking }: Order) {
  const remarks = ServiceRemarks.read(booking) ?? ServiceRemarks.none()
  return {
    ...remarks,
    remarks: booking.remarks ?? '',
    keyhandovertypetxt: nameOf(remarkOptions.keyhandover, remarks.keyhandovertype),
    keyreturntypetxt: nameOf(remarkOptions.keyreturn, remarks.keyreturntype),
    pettypetxt: nameOf(remarkOptions.pettype, remarks.pettype),
    petthumbArr: listOf(remarks.petthumb),
    watertypetxt: nameOf(remarkOptions.watertype, remarks.watertype),
    waterthumbArr: listOf(remarks.waterthumb),
  }
}

const LACKS_BUILDING = '服务地址缺少楼栋房号，可能会找不到门，请补充完整'
/**
 * Without an address there is nothing to complete, so the hint appears only for an address that
 * lacks its building number.
 */
const missingBuilding = (address?: SavedAddress) => (address && !address.buildingnumber ? LACKS_BUILDING : '')

/**
 * An order without an address gets the id 0 and no `address` field at all. `isaddress` tells
 * whether the order has a new address, not whether it has one.
 */
function addressFields({ booking: { address }, hasNewAddress }: Order) {
  if (!address) return { address_id: 0, noaddressbuildingnumber: '', isaddress: 0 as const }
  return {
    address_id: address.id,
    address: orderAddress(address),
    noaddressbuildingnumber: missingBuilding(address),
    isaddress: hasNewAddress ? (1 as const) : (0 as const),
  }
}

/**
 * `withTexts` supplies the text versions of these times as well, such as the `createtime_text`
 * that `listedOrder` picks.
 */
const timeFields = ({ createtime, paymenttime, delivertime, taketime }: Order) =>
  withTexts({ createtime, paymenttime, delivertime, taketime })

/**
 * Returns the sitters who gave the order back, and whether the user still has to settle the days that they had served.
 */
const cancellations = ({ cancellations }: Order, origin: string) => ({
  OrderCourierCancelLog: cancellations.map(({ courier_user_id, reason }) => {
    const { nickname = '', avatar = '' } = personOf(courier_user_id) ?? {}
    return { id: courier_user_id, avatar: `${origin}/cdn${avatar}`, nickname, reason }
  }),
  courierCancelOrderRecord: cancellations.map(({ id, status, courier_user_id }) => ({ id, status, courier_user_id })),
})

/**
 * Copies named fields instead of passing on the dispute, so a field that is added to `Dispute`
 * doesn't reach the app until it is listed here.
 */
const negotiation = (dispute?: Dispute): Negotiation | undefined => {
  if (!dispute) return undefined
  const { id, state, reason, overduetime, interventiontime, intervention, refundid } = dispute
  return { id, state, reason, overduetime, interventiontime, intervention, refundid }
}

/** Returns the amount that is refunded if the sitter may cancel, or that has been refunded already. */
function transferRefund(order: Order) {
  const { state, ordercancel } = order
  // A refund that exists already takes precedence over the state of the order and over a new
  // quote, so the amount shown stays that of the refund.
  const paidRefund = refunds().find(({ id }) => id === ordercancel?.refundid)
  if (paidRefund) return { refundprice: paidRefund.price }
  if (state !== OrderState.SitterCancels) return undefined
  // The quote splits the amount, and both parts go back to the user: 80.00 plus 20.00 to the
  // balance is shown as 100.00.
  const { price, toBalance } = quoteOpenVisits(order)
  return { refundprice: bcadd(price, toBalance) }
}

/** Returns the pets of an order, including those that the user has deleted since. */
const petsOf = ({ pet_ids }: Order, fields: (keyof typeof ServedPet.fields)[]) =>
  pets()
    .filter(({ id }) => pet_ids.includes(id))
    .flatMap((pet) => {
      // Copies just the basic fields and the requested ones. A pet that `read` doesn't accept
      // becomes an empty list, which `flatMap` drops without failing the whole order.
      const entries = ['id', 'avatar', 'sex', 'nickname', ...fields].map((name) => [name, pet[name]])
      return read(ServedPet, Object.fromEntries(entries)) ?? []
    })

/** Returns the extra services of an order, the handover of the keys first. */
function additions({ booking, detail }: Order): ServiceOrder['goodsadded'] {
  // Without `added` in the booking the result is undefined, even if a day for the handover is set.
  // Without a day, the handover is left out and only the added services are listed.
  const { added, doordeliverytime: day = '', deliverydoortime: time = '' } = booking
  const handover = { title: `上门交接 ${day} ${time}`, price: detail?.doorserviceprice ?? '', num: 1 }
  return (
    added && [...(day ? [handover] : []), ...added.map(({ title, price, number }) => ({ title, price, num: number }))]
  )
}

/**
 * The request for a review disappears once the order has one, including the one that the platform
 * adds by itself.
 */
const finishText = ({ iscommentnum }: Order) =>
  `本次服务已结束，感谢您的信任。${iscommentnum ? '' : '请查看服务报告，并为伴宠师留下评价。'}`

/**
 * Builds the full record of an order. The goods line is made first, since its category selects the
 * texts of the service modes and its `yearcard` decides whether the order is a card. Cards get no
 * pets and no text about the end of the service. `orderid` links both ways: an extra order names
 * the order that it belongs to, any other order names its supplement, and 0 means neither.
 */
export function serviceOrder(order: Order, origin: string): ServiceOrder {
  const { booking, state, needorder } = order
  // An empty path stays empty below instead of turning into a URL that consists of the prefix
  // alone.
  const voice = needorder?.voice ?? ''
  const line = orderLine(order)
  const modes = serviceModes[line.category]
  const isCard = line.yearcard > 0
  return {
    id: order.id,
    order_no: order.order_no,
    ordertype: order.ordertype,
    state,
    state_text: stateText(order),
    dispatchstate: toFlag(order.isRedispatched),
    peisongid: order.peisongid,
    cityid: order.cityid,
    isorderaddtips: toFlag(order.lacksTip && state === OrderState.Paid),
    ...timeFields(order),
    config: daysToEnd(order),
    ...addressFields(order),
    eaddress_id: order.destination?.id ?? 0,
    endpointnoaddressbuildingnumber: isServed(order) || isOver(order) ? '' : missingBuilding(order.destination),
    servicedate: order.servicedate,
    doortime: order.doortime,
    servicechedule: order.visits.map(({ servicedate, doortime, status }) => ({ servicedate, doortime, status })),
    goods: [line],
    refundid: line.refund_id,
    goodsadded: additions(order),
    additionalservices: additionsTo(order).map((added) => ({ ordergoods: [orderLine(added)] })),
    servicemodetext: nameOf(modes?.servicemodeArr ?? [], booking.servicemode ?? 0),
    usetoolstext: nameOf(modes?.usetoolsArr ?? [], booking.usetools ?? 0),
    needorder: needorder && { voice: voice && `${origin}/cdn${voice}`, specific: needorder.specific ?? '' },
    pet: isCard ? [] : petsOf(order, ['birth', 'petprofiles']),
    ...noteFields(order),
    ...priceFields(order),
    isyearcard: toFlag(isCard),
    isRefundCard: toFlag(state === OrderState.Completed && unusedCards(order).length),
    iscomment: order.iscomment,
    iscommentnum: order.iscommentnum,
    servicereport: reportsOf(order).length ? { issend: 1 } : 0,
    serviceFinishText: { tocontent: isServed(order) && !isCard ? finishText(order) : '' },
    cashback: cashbackState(order),
    ordercancel: negotiation(order.ordercancel),
    orderrefund: order.orderrefund && { state: order.orderrefund.state, overduetime: order.orderrefund.overduetime },
    transferRefund: transferRefund(order),
    ordercancelnum: toFlag(order.ordercancel),
    orderrefundnum: toFlag(order.orderrefund),
    ...cancellations(order, origin),
    OrderOfferResNum: order.offers.length,
    orderid: order.extra?.order_id ?? supplementOf(order)?.id ?? 0,
    isaddtip: toFlag(order.extra?.kind === 'tip'),
  }
}

/**
 * The titles follow the order of `options`, not that of `ids`, and ids without an option are
 * skipped.
 */
const titlesOf = (options: readonly TransportOption[], ids: readonly number[]) =>
  options.filter(({ id }) => ids.includes(id)).map(({ title }) => ({ title }))

/** Returns an order with the fields that only transports have. */
export function transportRecord(order: Order, origin: string): TransportRecord {
  // `transport` and `choice` may both be missing. The defaults then give empty texts and lists,
  // and `selcetBusiness` is undefined because no offer matches.
  const { transport, destination, booking, offers, choice } = order
  const { departuredate = '', quarantinecertificate, images = [] } = transport ?? {}
  const { basketsize = 0, shippingway = [], addedservices = [] } = transport ?? {}
  const offer = offers.find(({ id }) => id === choice?.orderofferid)
  // The spread has to come first, since `pet` below replaces the list from `serviceOrder` with one
  // that holds the category and weight. A basket size of 0 means that none was chosen and becomes
  // an empty text, not '0'.
  return {
    ...serviceOrder(order, origin),
    startingpoint: booking.address && orderAddress(booking.address),
    endpoint: destination && orderAddress(destination),
    dealtime_text: order.state === OrderState.Served ? '请检查宠物后确认收货' : '',
    pet: petsOf(order, ['category', 'bodyweight']),
    departuredate,
    quarantinecertificatetext: quarantinecertificate ? '有检疫' : '无检疫',
    addedservices_id: addedservices.join(','),
    addedservices_idlist: titlesOf(addedServices, addedservices),
    basketsize: String(basketsize || ''),
    basketsizelist: titlesOf(basketSizes, [basketsize]),
    shippingway: shippingway.join(','),
    shippingwaylist: titlesOf(shippingWays, shippingway),
    images: images.join(','),
    imageArr: images,
    orderofferid: choice?.orderofferid ?? 0,
    shippingwayid: choice?.shippingwayid ?? 0,
    selcetBusiness: offer && {
      businessName: carrierName(offer.carrier),
      shippingwayTitle: offer.ways.find(({ id }) => id === choice?.shippingwayid)?.title ?? '',
      payprice: choice?.price ?? '',
    },
  }
}

/**
 * `Object.fromEntries` loses the names of the keys, so the cast restores them. It holds because
 * each requested name is copied.
 */
const pickFields = <Name extends keyof ServiceOrder>(order: ServiceOrder, names: readonly Name[]) =>
  Object.fromEntries(names.map((name) => [name, order[name]])) as Pick<ServiceOrder, Name>

/** Returns an order for the list of all orders, which shows coupons and other discounts as a single amount. */
export function listedOrder(order: Order, origin: string): ListedOrder {
  const record = serviceOrder(order, origin)
  // `priceFields` has taken the coupon out of the discount, and it is added again below. A
  // discount of 30 with a coupon of 20 is 10 in the full record and 30 in the list.
  const { pay, couponprice } = record
  return {
    ...pickFields(record, [
      'id',
      'ordertype',
      'state',
      'state_text',
      'createtime_text',
      'goods',
      'address_id',
      'isaddress',
    ]),
    ...pickFields(record, ['peisongid', 'servicereport', 'cashback', 'iscomment', 'iscommentnum']),
    ...pickFields(record, ['OrderOfferResNum', 'orderid', 'isaddtip']),
    pay: { ...pay, discount_price: bcadd(pay.discount_price, couponprice) },
  }
}

/** Returns an order for short lists. */
export const orderRow = (order: Order, origin: string): OrderRow =>
  pickFields(serviceOrder(order, origin), ['id', 'order_no', 'state', 'state_text', 'goods'])
