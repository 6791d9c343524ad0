/*
 * Takes a booking from an opened form to an order that awaits payment. Opening the form issues a
 * token and a first price, quoting prices the form again as it changes, and ordering checks the
 * token, reads the same fields once more and creates the order. Quotes and orders share one
 * reading step, so both apply the same rules about transports and added services. Sitters' own
 * services take a separate path without a token and are priced from the sitter's listing.
 */
import type { Appointment, PriceQuote } from '../../src/types/booking'
import { bcmul } from '../../src/common/decimal'
import { sitterServiceSettings } from '../../src/models/booking'
import { canAddServices } from '../../src/models/order'
import { OrderType } from '../../src/types/order'
import { Input, ownRecord, refuse } from '../base/call'
import { signedProofs } from '../base/signed-proofs'
import { defaultAddress } from '../records/address'
import { priceOrders, quoteOf, type WantedService } from '../records/booking'
import {
  addedOffersFor,
  likelyCity,
  MOST_DAYS,
  readAddress,
  readBooking,
  readCity,
  readMeans,
  readProduct,
  readWantedService,
} from '../records/booking-form'
import type { Call, Routes } from '../records/call'
import { payableOrders } from '../records/cashier'
import { dayPrice, sitterGoods, specificationTexts } from '../records/catalogue'
import { createBooking, createOrder, ordersOf, type Order } from '../records/order'
import { courierIdOf } from '../records/people'
import { remarkOptions, serviceModes } from '../seeds/booking'

/** Tokens that allow one order each. A booking form stays valid for a day, however many others are opened. */
const appointments = signedProofs<number>(24 * 60)

function makeAppointment({ input, user }: Call): Appointment {
  const addressData = defaultAddress(user)
  const cityid = likelyCity(input.number('goods_id'), addressData, input.number('cityid'))
  // The spread comes after the default, so a number in the request replaces the 1. The form is
  // empty because the user hasn't filled in anything yet.
  const wantedService = readWantedService(new Input({ number: 1, ...input.all }), new Input({}), cityid)
  const { goods, sku_id, days } = wantedService
  // Goods without variants have no match here. The response then shows the picture of the goods
  // and leaves out the specification.
  const sku = goods.sku.find(({ id }) => id === sku_id)
  return {
    token: appointments.issue(user.id),
    orderData: {
      products: {
        thumb: sku?.thumbnail ?? goods.thumb,
        title: goods.title,
        sku: sku && { difference: specificationTexts(goods, sku_id) },
      },
      // Carriers name the price of a transport.
      sub_price: goods.istow ? '0.00' : bcmul(dayPrice(goods.id, wantedService), days),
    },
    addressData,
  }
}

/** Returns the order that a service is added to, or undefined if the user hasn't chosen one yet. */
function readHostOrder({ input, user }: Call): Order | undefined {
  const id = input.number('orderid')
  // The caller has to tell "none chosen" from "not allowed", so a missing choice returns undefined
  // while an unsuitable order is refused.
  if (!id) return undefined
  const order = ownRecord(ordersOf(user), id, user)
  return canAddServices(order) ? order : refuse('该订单已不能附加服务，请选择其他订单')
}

const addressOf = (input: Input) => input.record('order')?.number('address_id') ?? 0

function readOrder(call: Call): { wantedService: WantedService; hostOrder?: Order } {
  const { input, user } = call
  const hostOrder = readHostOrder(call)
  // An added service is carried out where its host order is, so that order's city takes precedence
  // over the address and city in the request.
  const cityid = hostOrder?.cityid ?? readCity(user, addressOf(input), input.number('cityid'))
  const wantedService = readWantedService(readProduct(input), input, cityid)
  const { additionalservices, additionalservicesid, istow } = wantedService.goods
  if (istow) refuse('宠物托运请在托运页面下单')
  // Added goods name the goods they belong to. If `additionalservicesid` is 1, a host order for
  // goods 1 passes and one for goods 2 is refused. Goods that aren't added services can't slip in
  // with a host order this way either, unless the ids match.
  if (hostOrder && hostOrder.goods_id !== additionalservicesid) refuse('所选订单不能附加该服务，请选择其他订单')
  // This tests whether the field was sent, not its value. An `orderid` of 0 passes, so that a
  // price can be quoted before an order is chosen; addOrder refuses that case itself.
  if (additionalservices && !input.has('orderid')) refuse('该服务只能附加到已有订单')
  return { wantedService, hostOrder }
}

/** Prices an order. Cards, credits and coupons don't apply to services that are added to another order. */
const priceOrder = ({ input, user }: Call, wantedService: WantedService) =>
  priceOrders([wantedService], readMeans(user, wantedService.goods.additionalservices ? new Input({}) : input))

function addOrder(call: Call) {
  const { input, user } = call
  const token = input.text('token')
  // Reading the token doesn't use it up, so a user whose form is refused further down can correct
  // it and send the same token again. Comparing ids also rejects a token that was issued to
  // someone else.
  if (appointments.read(token) !== user.id) refuse('该订单已提交，或页面已过期。请先查看我的订单，再重新下单')
  const { wantedService, hostOrder } = readOrder(call)
  const [pricedOrder] = priceOrder(call, wantedService)
  if (wantedService.goods.additionalservices && !hostOrder) refuse('请选择订单')
  // An added service takes its booking from the host order. Otherwise the booking and address are
  // read from the form, and since arguments are evaluated first, a refusal there happens before an
  // order exists.
  const order = hostOrder
    ? createBooking(user, pricedOrder!, hostOrder, { order_id: hostOrder.id, kind: 'service' })
    : createBooking(user, pricedOrder!, readBooking(user, input, wantedService, readAddress(user, addressOf(input))))
  // The token is spent once the order exists. Nothing is awaited between the check and this line,
  // so two requests with one token can't both get through.
  appointments.take(token)
  return payableOrders(user, [order])
}

/**
 * Returns the price of a booking. Its days are the entries of `servicedate`, including empty ones. A service that is
 * added to an order has no dates of its own.
 */
function quoteOrder(call: Call): PriceQuote {
  const { input } = call
  if (!addressOf(input)) refuse('请填写地址')
  const { wantedService } = readOrder(call)
  // Each date takes 11 characters with its comma, which sets the length limit. For example,
  // "2027-09-20,," splits into three entries and is priced as three days, although two dates are
  // still open.
  const days = input.has('servicedate')
    ? input.text('servicedate', MOST_DAYS * '2027-09-20,'.length).split(',').length
    : wantedService.days
  return quoteOf(priceOrder(call, { ...wantedService, days }))
}

/** Creates an order for a sitter's own service, without variants and extra services, at its price per day. */
function addSitterOrder({ input, user }: Call) {
  const offeredGoods = sitterGoods(input.number('goods_id')) ?? refuse('当前服务不存在')
  if (offeredGoods.status !== 1) refuse('该服务已下架，暂时不能预约')
  const { petpopulationlimit: mostPets, user_id: sitter, title, goods_price_min } = offeredGoods
  const address_id = input.number('address_id')
  const wantedService = readWantedService(input, input, readCity(user, address_id, input.number('cityid')))
  // A limit of 0 means that there is none. With a limit of 3, three pets pass and four are
  // refused.
  if (mostPets > 0 && wantedService.pets > mostPets) refuse(`该服务最多可预约${mostPets}只宠物`)
  // The settings are spread last, so they override the same fields of the goods before readBooking
  // applies its rules.
  const goods = { ...wantedService.goods, ...sitterServiceSettings }
  // The total is the listed minimum price times the days: 80 per day for 3 days makes 240. The
  // order goes straight to the courier record of the sitter who offers the service.
  const order = createOrder({
    user_id: user.id,
    ordertype: OrderType.Sitter,
    peisongid: courierIdOf(sitter),
    goods_id: offeredGoods.id,
    title,
    number: wantedService.days,
    price: bcmul(goods_price_min, wantedService.days),
    cityid: wantedService.cityid,
    ...readBooking(user, input, { ...wantedService, goods, sku_id: 0, added: [] }, readAddress(user, address_id)),
  })
  return payableOrders(user, [order])
}

export const routes: Routes = {
  'POST /v1/rededa.store.order.order/addCourierOrder': addSitterOrder,
  'POST /v1/rededa.store.order.order/makeappointment': makeAppointment,
  'POST /v1/rededa.store.order.order/calculateprice': quoteOrder,
  'POST /v1/rededa.store.order.order/addorder': addOrder,

  'GET /v1/rededa.store.goods.servicemode/index': ({ input }) => {
    // An unknown category has no entry, and the app then gets an empty list instead of a list that
    // holds undefined.
    const modes = serviceModes[input.number('categoryid')]
    return { data: modes ? [modes] : [] }
  },
  'GET /v1/rededa.store.order.service/getservicealllist': () => remarkOptions,
  'GET /v1/rededa.store.goods.goodsadded/index': ({ input }) => ({
    data: addedOffersFor(input.number('categoryid')),
  }),
}
