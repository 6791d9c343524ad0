/*
 * Lets a user publish a transport, look through its offers and choose a carrier. addOrder checks
 * the form and hands the result to publishTransport. After payment, describeDifference and
 * chooseOffer both go through readChange, so the preview and the choice work with the same
 * difference. A dearer offer leads to a supplement that has to be paid first, while an equal or
 * cheaper one is assigned at once. Prices leave through quotation, which is used for the user's
 * own orders, whereas listOffers serves any request and leaves them out.
 */
import type { PagedResult } from '../../src/types/common'
import { OrderState } from '../../src/types/order'
import {
  DOOR_PICKUP,
  type RecentTransport,
  type TransportQuotation,
  type TransportRecord,
} from '../../src/types/transport'
import { bcsub } from '../../src/common/decimal'
import { firstLetters } from '../../src/common/letters'
import { timeFormat } from '../../src/common/time'
import { canChoose } from '../../src/models/transport'
import { paged, pageOf, refuse, type Input } from '../base/call'
import { DAY, isDay, now } from '../base/time'
import { ownPictures } from '../base/uploads'
import { checkTimes, readAddress, readNote, readPets } from '../records/booking-form'
import type { Call, Needs, Routes } from '../records/call'
import type { Offer } from '../records/transport-carriers'
import { bookableGoods } from '../records/catalogue'
import { cityNamed } from '../records/location'
import { cancel, orders, ordersOf, ownOrder } from '../records/order'
import { transportRecord } from '../records/order-info'
import { courierIdOf, faceOf, personOf } from '../records/people'
import { quoteOpenVisits, refundDifference } from '../records/refund-life'
import { addSupplement, carrierName, publishTransport, readChoice, supplementOf } from '../records/transport'
import { assignCarrier } from '../records/transport-life'
import { checkUnpaid } from '../records/unpaid'
import { addedServices, basketSizes, businesses, shippingWays } from '../seeds/transport'

/**
 * Returns the users who have published a transport within the last 24 hours, newest first. Their names are masked after
 * the first letter.
 */
const recentTransports = ({ input }: Call): RecentTransport[] =>
  orders()
    .filter((order) => order.transport && order.createtime > now() - DAY)
    .filter(({ cityid }) => !input.number('cityid') || cityid === input.number('cityid'))
    .sort((one, other) => other.createtime - one.createtime)
    .slice(0, input.count('orderInfoLimit', 20))
    .flatMap(({ user_id, createtime }) => {
      // Orders whose user isn't found are dropped after the limit was applied, so the list can be
      // shorter than orderInfoLimit. The masked nickname must follow the spread of faceOf to take
      // effect.
      const user = personOf(user_id)
      return user ? { user: { ...faceOf(user), nickname: `${firstLetters(1, user.nickname)}**` }, createtime } : []
    })

/* ---- publishing ---- */

/** Reads ids of the offered options, without duplicates. */
function readOptions(input: Input, name: string, offeredOptions: readonly { id: number }[]): number[] {
  // Converts before removing duplicates, so '1,2,2' gives [1, 2]. An empty list passes the check
  // below and is returned as it is, so callers that need a choice must test for that.
  const ids = [...new Set(input.list(name).map(Number))]
  // A single unknown id refuses the whole request, instead of being dropped without the user
  // noticing.
  return ids.every((id) => offeredOptions.some((option) => option.id === id))
    ? ids
    : refuse('所选项目已停用，请重新选择')
}

/**
 * Called only if the pick-up at the door is among the added services, and after departuredate was
 * checked.
 */
function readPickup(input: Input, departuredate: string) {
  const [servicedate, doortime] = [input.text('servicedate'), input.text('doortime')]
  if (!isDay(servicedate) || !doortime) refuse('请选择上门接宠日期和时间')
  // Compares days as text, which works because isDay was checked first. Both limits are included:
  // for a departure in three days, the pick-up can be today, on the third day or in between.
  if (servicedate < timeFormat() || servicedate > departuredate) refuse('上门接宠日期应在今天和出发日期之间')
  checkTimes([doortime], [servicedate])
  return { servicedate, doortime }
}

/**
 * The order of the checks decides which message the user sees if several fields are wrong.
 * Pictures, note and pick-up are read while the argument of publishTransport is built, so a
 * refusal there also comes before anything is published.
 */
function addOrder({ input, user }: Call) {
  const goods = bookableGoods(input.number('goods_id'), input.number('cityid'))
  if (!goods?.istow) refuse('该托运服务已下架')
  const pet_ids = readPets(user, input, { goods, pets: input.list('pet_id').length })
  // Compares as text because Number('') is 0, which would turn an empty field into the valid
  // answer 0.
  const quarantinecertificate = ([0, 1] as const).find((is) => input.text('quarantinecertificate') === String(is))
  // Compares with undefined, as 0 is a valid answer and would fail a test for truthiness.
  if (quarantinecertificate === undefined) refuse('请填写检疫证明')
  const departuredate = input.text('departuredate')
  if (!isDay(departuredate) || departuredate < timeFormat()) refuse('请选择今天或以后的出发日期')
  const shippingway = readOptions(input, 'shippingway', shippingWays)
  if (!shippingway.length) refuse('请选择托运方式')
  // One basket size is used for the whole transport. Only the first id is taken, though all of
  // them must exist.
  const [basketsize] = readOptions(input, 'basketsize', basketSizes)
  if (!basketsize) refuse('请选择笼具大小')
  const addedservices = readOptions(input, 'addedservices_id', addedServices)
  const start = readAddress(user, input.number('startingpoint'))
  const end = readAddress(user, input.number('endpoint'))
  if (start.id === end.id) refuse('起点和终点不能是同一个地址')
  // Counts only the user's own unpaid transports, before the new one is added.
  const unpaidOrders = ordersOf(user).filter((order) => order.transport && order.state === OrderState.Unpaid)
  checkUnpaid('笔托运', unpaidOrders.length)

  // Without the pick-up at the door, day and time are stored as empty text, even if the form has
  // sent some.
  publishTransport(user, {
    ...{ start, end, pet_ids, quarantinecertificate, departuredate, shippingway, basketsize, addedservices },
    ...(addedservices.includes(DOOR_PICKUP) ? readPickup(input, departuredate) : { servicedate: '', doortime: '' }),
    images: ownPictures(user, input.list('images')),
    goods_id: goods.id,
    title: goods.title,
    remarks: readNote(input),
    cityid: input.number('cityid') || (cityNamed(start.city)?.cityid ?? 0),
  })
}

/* ---- offers ---- */

/**
 * Lists the offers for any request. Everybody may see which carriers they are from, but only the user who has published
 * the request may see their prices.
 */
function listOffers({ input, user }: Call) {
  // Searches the orders of all users, unlike readOffer, so the rows below must not contain prices.
  const order = orders().find(({ id, transport }) => transport && id === input.number('order_id'))
  if (!order) refuse('该托运信息已删除')
  const visible = order.user_id === user.id ? '' : '报价宠主可见'
  // Picks the fields one by one. Passing on `ways` as it is would include the price of each way.
  const rows = order.offers.map(({ id, carrier, ways }) => {
    // A carrier without an entry in businesses still gets a row, with a score of 0 and no tags.
    const { score = 0, tags = '' } = businesses.find((business) => business.id === carrier) ?? {}
    return {
      id,
      visible,
      business: { id: courierIdOf(carrier), name: carrierName(carrier), score, tags },
      shippingwayArr: ways.map(({ title }) => ({ title })),
    }
  })
  return paged(rows, input, 20)
}

/**
 * Passes on the ways with their prices, so use it only for offers on orders of the user who asks.
 */
const quotation = ({ id, carrier, ways }: Offer): TransportQuotation => ({
  id,
  business_id: courierIdOf(carrier),
  business_user_id: carrier,
  businessname: carrierName(carrier),
  business: { name: carrierName(carrier) },
  shippingwayArr: ways,
})

function readOffer({ input, user }: Call): TransportQuotation {
  const id = input.number('id')
  // Looks only through the user's own orders, so an offer on somebody else's request gets the same
  // answer as one that no longer exists.
  const order = ordersOf(user).find(({ offers }) => offers.some((offer) => offer.id === id))
  const offer = order?.offers.find((offer) => offer.id === id)
  if (!order || !offer) refuse('该报价已失效')
  const { state, peisongid, choice } = order
  // A shippingwayid of 0 means that no way has been chosen yet.
  return { ...quotation(offer), shippingwayid: choice?.shippingwayid ?? 0, order: { state, peisongid } }
}

/**
 * Reads the offer that the user wants for a paid order. `difference` is what it costs more than was paid, or less if
 * negative.
 */
function readChange(call: Call) {
  const order = ownOrder(call)
  // Before payment there is no amount to compare with. The offer is then chosen at the checkout,
  // so this check comes first and says so.
  if (!order.paymenttime) refuse('订单还未支付，请选择报价后在收银台支付')
  if (!canChoose(order)) refuse('已选择报价，不能再更换')
  const choice = readChoice(order, call.input)
  // Subtracts decimal text to avoid rounding errors: an offer of 1000 for an order worth 800 gives
  // 200.00, and one of 650 gives -150.00.
  return { order, choice, difference: bcsub(choice.price, quoteOpenVisits(order).worth) }
}

/**
 * Only describes what chooseOffer would do, without changing the order. Subtracting from 0 removes
 * the sign, so -150.00 is shown as 150.00.
 */
function describeDifference(call: Call): string {
  const { choice, difference } = readChange(call)
  const price = `所选报价为 ${choice.price} 元`
  if (Number(difference) > 0) return `${price}，比已付金额多 ${difference} 元，需要补差价。`
  if (Number(difference) < 0) return `${price}，比已付金额少 ${bcsub(0, difference)} 元，差价将原路退回。`
  return `${price}，与已付金额相同，无需补差价。`
}

function chooseOffer(call: Call): { msg: string } | number {
  const { order, choice, difference } = readChange(call)
  // Ends here for a dearer offer, without assigning the carrier, which has to wait until the
  // supplement is paid. The result is then a number, by which the client can tell it from a
  // finished choice.
  if (Number(difference) > 0) return addSupplement(order, choice, difference).id
  const former = supplementOf(order)
  // A supplement of an earlier, dearer choice is no longer due. If it stayed open, the user could
  // still pay for an offer that wasn't taken.
  if (former) cancel(former)
  const paidBack = bcsub(0, difference)
  // The difference is zero or negative here, so paidBack is never below zero. It is text, and
  // '0.00' would be truthy, hence the conversion.
  if (Number(paidBack)) refundDifference(order, paidBack, '更换承运方，退回差价')
  assignCarrier(order, choice)
  return { msg: Number(paidBack) ? `已选择报价，差价 ${paidBack} 元将原路退回` : '已选择报价' }
}

/* ---- orders ---- */

function listOrders({ input, user, origin }: Call): PagedResult<TransportRecord> {
  const state = input.number('state')
  // A state of 0 lists the orders in all states. Sorting works on the array that filter() has
  // made, so the stored order isn't changed.
  const ownOrders = ordersOf(user)
    .filter((order) => order.transport && !order.isDeleted && (!state || order.state === state))
    .sort((one, other) => other.createtime - one.createtime)
  return pageOf(ownOrders, input, (order) => transportRecord(order, origin))
}

/**
 * Names the fields of a route, separated by spaces. The keys repeat those of routes and must be
 * changed together with them. The space at the end of each joined line keeps two names from
 * running together.
 */
export const needs: Needs = {
  'POST /v1/rededa/pet/toworder/addOrder':
    'quarantinecertificate departuredate servicedate doortime shippingway basketsize addedservices_id images ' +
    'startingpoint endpoint goods_id pet_id remarks cityid',
  'GET /v1/rededa/pet/orderoffer/index': 'order_id page sort order',
  'GET /v1/rededa/pet/toworder/storesOfferList': 'sort order_id',
  'POST /v1/rededa/pet/toworder/calculatePrice': 'id order_offer_id shippingway_id',
  'POST /v1/rededa/pet/toworder/chooseOrderOffer': 'id order_offer_id shippingway_id',
  'GET /v1/rededa/pet/order/getOrderList': 'state page',
}

export const routes: Routes = {
  'POST /v2/rededa.tow.toworder/towTodayOrder': recentTransports,

  'POST /v1/rededa/pet/toworder/addOrder': addOrder,
  'GET /v1/rededa/pet/order/getOrderList': listOrders,

  'GET /v1/rededa/pet/orderoffer/index': listOffers,
  'GET /v1/rededa/pet/toworder/storesOfferList': (call) => ({ data: ownOrder(call, 'order_id').offers.map(quotation) }),
  'GET /v1/rededa/pet/orderoffer/detail': readOffer,
  'POST /v1/rededa/pet/toworder/calculatePrice': describeDifference,
  'POST /v1/rededa/pet/toworder/chooseOrderOffer': chooseOffer,
}
