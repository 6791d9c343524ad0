import {
  CartBooking,
  CartItem,
  type AddedServiceCount,
  type CartChange,
  type CartCheckout,
  type CartLine,
  type CheckoutProduct,
} from '../../src/types/cart'
import { isSameItem } from '../../src/models/cart'
import { Input, nextId, Refusal, refuse } from '../base/call'
import { expiringMap } from '../base/expiring-map'
import { retainOnly } from '../base/rows'
import { state } from '../base/world'
import type { Account } from '../records/account'
import { defaultAddress, ownAddress, addressRecord } from '../records/address'
import { priceOrders, quoteOf, type PricedService } from '../records/booking'
import { likelyCity, readAddress, readBooking, readCity, readMeans, readWantedService } from '../records/booking-form'
import type { Call, Routes } from '../records/call'
import { payableOrders } from '../records/cashier'
import { findListedGoods, dayPrice, serviceGoods, sitterGoods, specificationTexts } from '../records/catalogue'
import { addFavourite } from '../records/favourites'
import { createBooking } from '../records/order'

interface CartEntry {
  id: number
  user_id: number
  item: CartItem
}

const MOST_ENTRIES = 100
/** In characters of JSON. Even the fullest cart stays below. */
const LARGEST_CHECKOUT = 200_000

const entries = state((): CartEntry[] => [])
/** Entries that have been ordered. The user may try to order them again after a lost response, or in another window. */
const orderedEntries = state(() => new Set<string>())
/** Returns the key of an entry. It contains the user's id, so that nobody can refer to the entries of others. */
const keyOf = (user: Account, id: number) => `${user.id}:${id}`

const entriesOf = (user: Account) => entries().filter(({ user_id }) => user_id === user.id)
const findEntry = (user: Account, line: CartLine) => entriesOf(user).find(({ item }) => isSameItem(item, line))

const remove = (removedEntries: CartEntry[]) => retainOnly(entries(), (entry) => !removedEntries.includes(entry))

const readLine = (line: Input): CartLine => ({ goods_id: line.number('goods_id'), sku_id: line.number('sku_id') || '' })

/** Reads the number of days and their price, which the cart adds up. Returns undefined if they aren't valid. */
function readDays(input: Input): Pick<CartItem, 'number' | 'sum'> | undefined {
  const number = input.count('number', 0)
  const sum = input.text('sum')
  return number && /^\d+(\.\d+)?$/.test(sum) ? { number, sum } : undefined
}

function readItem(item = new Input({})): CartItem {
  const line = readLine(item)
  const days = readDays(item)
  const title = item.text('title')
  const orderdata = item.record('orderdata')?.whole()
  if (!line.goods_id || !days || !title || !orderdata) refuse('服务信息不完整')
  return CartItem.read({ ...item.whole(), ...line, ...days, title, orderdata, checked: false })!
}

const changes: Record<CartChange['type'], (user: Account, input: Input) => unknown> = {
  add(user, input) {
    const item = readItem(input.record('data'))
    remove(entriesOf(user).filter((entry) => isSameItem(entry.item, item)))
    if (entriesOf(user).length >= MOST_ENTRIES) refuse('购物车已满，请先结算或删除部分服务')
    entries().push({ id: nextId(), user_id: user.id, item })
  },
  update(user, input) {
    const item = readItem(input.record('data'))
    const entry = findEntry(user, item) ?? refuse('购物车中没有该服务')
    entry.item = item
    orderedEntries().delete(keyOf(user, entry.id))
  },
  del: (user, input) => remove(selectedEntries(user, input)),
  follow(user, input) {
    const movedEntries = selectedEntries(user, input)
    const newFavourites = movedEntries.filter(({ item }) =>
      addFavourite({ user_id: user.id, goods_type: 'goods', goods_id: item.goods_id }),
    )
    remove(movedEntries)
    return newFavourites.length
  },
  empty: (user) => remove(entriesOf(user)),
  bcadd: changeNumber,
  bcsub: changeNumber,
}

const isChange = (type: string): type is CartChange['type'] => Object.hasOwn(changes, type)

/** Finds the entries for the items in the request. An item that was just added may lack its id. */
const selectedEntries = (user: Account, input: Input) =>
  input
    .records('data')
    .map(readItem)
    .flatMap((item) => {
      const id = new Input(item.orderdata).number('id')
      return (id ? entriesOf(user).find((entry) => entry.id === id) : findEntry(user, item)) ?? []
    })

function changeNumber(user: Account, input: Input) {
  const entry = findEntry(user, readLine(input)) ?? refuse('购物车中没有该服务')
  Object.assign(entry.item, readDays(input) ?? refuse('服务天数不正确'))
}

/** Returns whether any visit of the booking should have begun already. */
function isLate({ item }: CartEntry): boolean {
  const booking = new Input(item.orderdata)
  const start = /\d{1,2}:\d{2}/.exec(booking.text('doortime'))?.[0] ?? '23:59'
  return booking.list('servicedate').some((day) => new Date(`${day}T${start.padStart(5, '0')}`) < new Date())
}

const bookedAddress = (user: { id: number }, booking: Input) =>
  ownAddress(user, booking.record('order')?.number('address_id') ?? 0)

/** Returns an item with everything that the app needs to show and change its booking. */
function cartItem({ id, user_id, item }: CartEntry) {
  const goods = serviceGoods(item.goods_id) ?? sitterGoods(item.goods_id)
  const booking = new Input(item.orderdata)
  const addedServices = booking
    .records('goodsaddedidjson')
    .map((use): AddedServiceCount => ({ id: use.number('id'), num: use.number('num') }))
    .filter(({ id, num }) => id && num)
  const orderdata = {
    ...item.orderdata,
    // The app loads the service for this city. The user's current city may not offer it.
    cityid: likelyCity(item.goods_id, bookedAddress({ id: user_id }, booking), booking.number('cityid')),
    id,
    goods: goods && { category: goods.category, doorfrequency: goods.doorfrequency },
    goodsaddedidArr: addedServices.length ? addedServices : '',
  }
  // The app sends plain names, which may be mere numbers, such as the number of visits.
  const difference = specificationTexts(goods, item.sku_id || 0)
  return { ...item, ...(item.sku && difference.length && { sku: { ...item.sku, difference } }), orderdata }
}

/** A booking in the checkout, as the app has sent it. */
interface CheckoutLine extends CartLine {
  product: Input
  form: Input
}

/** The bookings in a user's checkout, with the cards and coupons that were chosen for all of them. */
interface Checkout {
  lines: CheckoutLine[]
  choices: Input
}

/** The last checkout of each user, by user id. */
const checkouts = expiringMap<Checkout>(1000)

/** Adds the name of the service to a refusal, since a checkout shows several. */
function withTitle<T>({ goods_id }: CheckoutLine, read: () => T): T {
  try {
    return read()
  } catch (error) {
    const { title } = findListedGoods(goods_id) ?? { title: '服务' }
    if (error instanceof Refusal) refuse(`${title}：${error.message}`)
    throw error
  }
}

const wantedServiceOf = (line: CheckoutLine, cityid: number) =>
  withTitle(line, () => {
    const wantedService = readWantedService(line.product, line.form, cityid)
    const { yearcard, additionalservices, istow } = wantedService.goods
    return yearcard || additionalservices || istow ? refuse('不能从购物车下单，请在服务页购买') : wantedService
  })

function checkoutProduct({ goods, sku_id, days, pets, cityid }: PricedService): CheckoutProduct {
  const sku = goods.sku.find(({ id }) => id === sku_id)
  return {
    id: goods.id,
    title: goods.title,
    thumb: sku?.thumbnail ?? goods.thumb,
    spec_type: goods.spec_type,
    sku: sku && {
      id: sku_id,
      difference: specificationTexts(goods, sku_id),
      price: dayPrice(goods.id, { sku_id, cityid, days, pets }),
    },
    number: days,
    petnum: pets,
    category: goods.category,
  }
}

const IS_GONE = '该订单已提交，或购物车已变化。请先查看我的订单，再返回购物车结算'

function readLines(user: Account, input: Input): CheckoutLine[] {
  const products = input.records('data')
  if (products.length > MOST_ENTRIES) refuse(`一次最多结算${MOST_ENTRIES}项服务`)
  const lines = products.map((product) => ({
    ...readLine(product),
    product,
    form: product.record('orderdata') ?? refuse('服务信息不完整'),
  }))
  if (!lines.length) refuse('所选服务已不在购物车中，请返回购物车重新选择')
  return lines.some(({ form }) => orderedEntries().has(keyOf(user, form.number('id')))) ? refuse(IS_GONE) : lines
}

const bookedCity = (user: Account, line: CheckoutLine, cityid: number) =>
  likelyCity(line.goods_id, bookedAddress(user, line.form), cityid)

/** Returns the address that all items were booked for, or the default address if they differ. */
function proposedAddress(user: Account, lines: CheckoutLine[]) {
  const [address, ...otherAddresses] = new Set(lines.map(({ form }) => bookedAddress(user, form)))
  return address && !otherAddresses.length ? addressRecord(address) : defaultAddress(user)
}

/** Opens a checkout. It stores the bookings, because later requests only name the services. */
function openCheckout({ user, input }: Call): CartCheckout {
  const lines = readLines(user, new Input(input.whole(LARGEST_CHECKOUT)))
  const pricedOrders = priceOrders(
    lines.map((line) => wantedServiceOf(line, bookedCity(user, line, input.number('cityid')))),
    readMeans(user, new Input({})),
  )
  checkouts.set(String(user.id), { lines, choices: new Input({}) }, 24 * 60)
  const lists = [...new Set(lines.map(({ goods_id }) => goods_id))].map((id) => {
    const ordersOfGoods = pricedOrders.filter(({ goods }) => goods.id === id)
    return {
      products: ordersOfGoods.map(checkoutProduct),
      orderdata: lines
        .filter(({ goods_id }) => goods_id === id)
        .map(({ goods_id, sku_id, form }) => ({
          ...(CartBooking.read(form.all) ?? CartBooking.none()),
          goods_id,
          sku_id,
        })),
      number: ordersOfGoods.length,
      sub_price: quoteOf(ordersOfGoods).priceList.price_total,
      category: ordersOfGoods[0]!.goods.category,
    }
  })
  return {
    orderData: {
      lists,
      spec_type: pricedOrders.some(({ goods }) => goods.spec_type) ? 1 : 0,
      statis: { allnum: lines.length, allsub: quoteOf(pricedOrders).priceList.price_total },
    },
    addressData: proposedAddress(user, lines),
  }
}

/** Returns the lines of the checkout, in the order of the request, which has to name them all. */
function readCheckout({ user, input }: Call) {
  const checkout = checkouts.get(String(user.id))
  const lines = input
    .records('data')
    .flatMap((named) => checkout?.lines.find((line) => isSameItem(line, readLine(named))) ?? [])
  if (!checkout || new Set(lines).size !== checkout.lines.length || lines.length !== checkout.lines.length)
    refuse(IS_GONE)
  const address_id = input.number('address_id')
  const cityid = readCity(user, address_id, input.number('cityid'))
  const cityOf = (line: CheckoutLine) => (address_id ? cityid : bookedCity(user, line, cityid))
  return { checkout, lines, address_id, wantedServices: lines.map((line) => wantedServiceOf(line, cityOf(line))) }
}

function quoteCart(call: Call) {
  const { checkout, wantedServices } = readCheckout(call)
  const choices = new Input(call.input.whole())
  const quote = quoteOf(priceOrders(wantedServices, readMeans(call.user, choices)))
  checkout.choices = choices
  return quote
}

function orderCart(call: Call) {
  const { user, input } = call
  const { checkout, lines, address_id, wantedServices } = readCheckout(call)
  const address = readAddress(user, address_id)
  const { priorityuserid, dispatchuserid } = input.all
  const bookings = lines.map((line, at) => {
    const form = new Input({ ...line.form.all, priorityuserid, dispatchuserid })
    return withTitle(line, () => readBooking(user, form, wantedServices[at]!, address))
  })
  const pricedOrders = priceOrders(wantedServices, readMeans(user, checkout.choices))
  const orders = pricedOrders.map((one, at) => createBooking(user, one, bookings[at]!))
  for (const id of lines.map(({ form }) => form.number('id'))) if (id) orderedEntries().add(keyOf(user, id))
  checkouts.delete(String(user.id))
  return payableOrders(user, orders)
}

export const routes: Routes = {
  'POST /v1/rededa.store.order.order/getordergoodslist': openCheckout,
  'POST /v1/rededa.store.order.order/calculateCartPrice': quoteCart,
  'POST /v1/rededa.store.order.order/addCartOrder': orderCart,
  'POST /v1/rededa.store.order.cart/synchro': ({ user }) => entriesOf(user).map(cartItem),
  'POST /v1/rededa.store.order.cart/storage': ({ user, input }) => {
    const type = input.text('type')
    return isChange(type) ? changes[type](user, input) : refuse('无法识别的操作')
  },
  'GET /v1/rededa.store.order.cart/getCarServicedateIsLate': ({ user }) =>
    entriesOf(user)
      .filter(isLate)
      .map(({ id }) => ({ id })),
}
