/*
 * Answers the read-only queries of the hall from two sources, published orders and seeded samples,
 * which requestOf and requestOfSample turn into the same Request shape. The city list and the
 * route search start from requests(), filter on the fields beside row, and then send row. Details
 * are looked up per source, because an order and a sample keep their pets and offers in different
 * forms. The average price and the number of offers are computed from published orders alone, so
 * samples don't change these figures.
 */
import type { TransportHallOrder } from '../../src/types/transport'
import type { HallOffer, TransportPriceResult, TransportRouteOrders } from '../../src/types/transport-hall'
import { money } from '../../src/common/number'
import { canChoose } from '../../src/models/transport'
import { OrderState } from '../../src/types/order'
import { ownRecord, paged, refuse, type Input } from '../base/call'
import { MINUTE, momentText, now } from '../base/time'
import { state } from '../base/world'
import { regions } from '../outside/map/regions'
import { addresses, type SavedAddress } from '../records/address'
import type { Call, Routes } from '../records/call'
import { orders, type Order } from '../records/order'
import { pets } from '../records/pet'
import { addedServices, basketSizes, shippingWays } from '../seeds/transport'
import { seededSamples, type SampleRequest } from '../seeds/transport-samples'

/** The transport hall, which lists the requests of all users, the carriers who have made offers, and average prices. */

const WITHDRAWN = '这条托运信息已撤回'

/**
 * The parts of an address that the hall may show. placeOf joins them and drops a repeated name, so
 * 北京市, 北京市, 朝阳区 becomes 北京市朝阳区.
 */
type Place = Pick<SavedAddress, 'province' | 'city' | 'district'>

/** Returns the place of an address, without street and house, which are private. */
const placeOf = ({ province, city, district }: Place) => ({
  fulladdress: [...new Set([province, city, district])].join(''),
})

/** A published request, or a sample of one. */
interface Request {
  /**
   * The fields beside row serve sorting and filtering. Handlers pass on row, so a field that
   * clients need must be put there.
   */
  createtime: number
  cityid: number
  start: Place
  end: Place
  row: TransportHallOrder
}

/**
 * Any state but cancelled counts as published, so a paid or completed transport stays in the list
 * and its offers still count towards the average price.
 */
const publishedOrders = () => orders().filter(({ transport, state }) => transport && state !== OrderState.Cancelled)

function requestOf(order: Order): Request {
  const { id, createtime, cityid, pet_ids, offers, booking, destination } = order
  // Requires a transport order with both addresses. For an order without one of them, placeOf
  // would throw while destructuring, so filter with publishedOrders first.
  const [start, end] = [booking.address!, destination!]
  return {
    ...{ createtime, cityid, start, end },
    row: {
      id,
      fake: 0,
      state: canChoose(order) ? 1 : 2,
      startpoint: placeOf(start),
      endpoint: placeOf(end),
      petnum: pet_ids.length,
      orderOfferNum: offers.length,
      createtime_text: momentText(createtime),
    },
  }
}

/**
 * Compares as text because adcode is a string. Each code in the samples must exist in regions,
 * since placeOf can't destructure undefined.
 */
const districtOf = (code: number): Place => regions.find(({ adcode }) => adcode === String(code))!

function requestOfSample({ id, minutes, cityid, from, to, pets, offers }: SampleRequest): Request {
  const [start, end] = [districtOf(from), districtOf(to)]
  // Samples store their age instead of a date: with minutes at 90, the request was created one and
  // a half hours before the moment of this conversion.
  const createtime = now() - minutes * MINUTE
  return {
    ...{ createtime, cityid, start, end },
    row: {
      id,
      fake: 1,
      state: 1,
      startpoint: placeOf(start),
      endpoint: placeOf(end),
      petnum: pets.length,
      orderOfferNum: offers.length,
      releasetime: createtime,
    },
  }
}

/**
 * Keeps the fields of the sample next to those of the Request, because the detail handlers need
 * its pets and offers, which row only counts.
 */
const sampleRequests = state(() => seededSamples.map((sample) => ({ ...sample, ...requestOfSample(sample) })))

/**
 * An id without a sample ends in refuse, so callers can use the result without checking for
 * undefined.
 */
const findSample = (input: Input, field: string) =>
  sampleRequests().find(({ id }) => id === input.number(field)) ?? refuse(WITHDRAWN)

/** Returns all requests, newest first. */
const requests = (): Request[] =>
  [...publishedOrders().map(requestOf), ...sampleRequests()].sort((one, other) => other.createtime - one.createtime)

/* ---- prices ---- */

/** Reads the start and the end of a search, which are addresses of the user. */
const readRoute = ({ input, user }: Call) =>
  ['spoint', 'epoint'].map((field) => ownRecord(addresses(), input.number(field), user, '地址不存在，请重新选择')) as [
    SavedAddress,
    SavedAddress,
  ]

/**
 * Compares provinces only, and in one direction: a search from 北京市 to 上海市 doesn't find the way
 * back. A missing start or end never matches.
 */
const isBetween = ([from, to]: [Place, Place], start?: Place, end?: Place) =>
  start?.province === from.province && end?.province === to.province

const MOST_RECENT = 20

/**
 * Returns the average price of offers between the two provinces. Of each offer, only the cheapest shipping way counts.
 */
function averagePrice(call: Call): TransportPriceResult {
  const route = readRoute(call)
  // An offer with ways at 300 and 450 counts as 300. With a second offer at 500, the prices are
  // 300 and 500, and the average is 400. Each offer needs at least one way, as Math.min() of
  // nothing is Infinity.
  const prices = publishedOrders()
    .filter(({ booking, destination }) => isBetween(route, booking.address, destination))
    .flatMap(({ offers }) => offers.map(({ ways }) => Math.min(...ways.map(({ price }) => Number(price)))))
  const sum = prices.reduce((total, price) => total + price, 0)
  // Without offers the division would be 0 / 0, which is NaN, so that case has its own text.
  return { offerNum: prices.length, freight: prices.length ? money(sum / prices.length) : '0.00' }
}

export const routes: Routes = {
  'GET /v1/rededa/pet/basketsize/index': () => basketSizes,
  'GET /v1/rededa/pet/shippingway/index': () => shippingWays.map(({ id, title }) => ({ id, title })),
  'GET /v1/rededa/pet/addedservices/index': () => ({ data: addedServices }),

  'GET /v2/rededa.tow.toworder/getAllOrderList': ({ input }) => {
    // A cityid of 0 turns the filter off and lists the requests of all cities.
    const cityid = input.number('cityid')
    const cityRequests = requests().filter((request) => !cityid || request.cityid === cityid)
    return paged(
      cityRequests.map(({ row }) => row),
      input,
    )
  },
  'GET /v1/rededa/pet/toworder/getOrderInfo': ({ input }): TransportHallOrder => {
    const order = publishedOrders().find(({ id }) => id === input.number('id')) ?? refuse(WITHDRAWN)
    // The pets come in the order of pets(), and an id that isn't found there is left out, while
    // petnum still counts it.
    const travellers = pets().filter(({ id }) => order.pet_ids.includes(id))
    return {
      ...requestOf(order).row,
      pet: travellers.map(({ category = '', bodyweight = '' }) => ({
        category: String(category),
        bodyweight: String(bodyweight),
      })),
    }
  },
  'GET /v1/rededa.fakeorder.fakeorder/detail': ({ input }): TransportHallOrder => {
    const { row, pets: pet } = findSample(input, 'id')
    return { ...row, pet }
  },

  'GET /v1/rededa.fakeorder.fakeorderoffer/index': ({ input }) => {
    // Offers of samples are numbered by position, starting at 1, so their ids are unique only
    // within one sample.
    const rows = findSample(input, 'order_id').offers.map(({ ways, ...offer }, at): HallOffer => ({
      id: at + 1,
      ...offer,
      shippingwayArr: ways.map((title) => ({ title })),
    }))
    return paged(rows, input)
  },

  'GET /v1/rededa/pet/orderoffer/offerNum': ({ input }) => {
    // Counts offers, not orders: three orders with 2, 0 and 3 offers give 5.
    const cityid = input.number('cityid')
    return publishedOrders()
      .filter((order) => !cityid || order.cityid === cityid)
      .reduce((count, { offers }) => count + offers.length, 0)
  },
  'POST /v2/rededa.tow.toworder/getOrdersByAddress': (call): TransportRouteOrders => {
    const route = readRoute(call)
    const [saddress, eaddress] = route.map(({ province }) => ({ province }))
    // Filtering keeps the order of requests(), so the slice below takes the newest matches.
    // Cutting before the filter could lose matches behind newer requests on other routes.
    const requestsBetween = requests().filter(({ start, end }) => isBetween(route, start, end))
    return { saddress, eaddress, orders: requestsBetween.slice(0, MOST_RECENT).map(({ row }) => row) }
  },
  'POST /v1/rededa/pet/orderoffer/calculateFreightCost': averagePrice,
}
