import type { AddedUse, CartChange, CartCheckout, CartItem, CartLine, CheckoutProduct } from '../../src/types/cart'
import { groupItems, isSameItem } from '../../src/models/cart'
import { Input, nextId, Refusal, refuse } from '../base/call'
import { state } from '../base/world'
import type { Account } from '../records/account'
import { defaultAddress } from '../records/address'
import { priceOrders, quoteOf, type Priced } from '../records/booking'
import { readAddress, readBooking, readCity, readMeans, readWanted } from '../records/booking-form'
import type { Call, Routes } from '../records/call'
import { payable } from '../records/cashier'
import { dayPrice, serviceGoods, sitterGoods } from '../records/catalogue'
import { addFavourite } from '../records/favourites'
import { createBooking } from '../records/order'

interface Entry {
  id: number
  user_id: number
  item: CartItem
}

const entries = state((): Entry[] => [])

const entriesOf = (user: Account) => entries().filter(({ user_id }) => user_id === user.id)
const findEntry = (user: Account, line: CartLine) => entriesOf(user).find(({ item }) => isSameItem(item, line))

function remove(gone: Entry[]) {
  const kept = entries().filter((entry) => !gone.includes(entry))
  entries().splice(0, Infinity, ...kept)
}

const readLine = (line: Input): CartLine => ({ goods_id: line.number('goods_id'), sku_id: line.number('sku_id') || '' })

/** Whole days at a price, which the cart adds up; none when they are anything else. */
function readDays(input: Input): Pick<CartItem, 'number' | 'sum'> | undefined {
  const number = input.count('number', 0)
  const sum = input.text('sum')
  return number && /^\d+(\.\d+)?$/.test(sum) ? { number, sum } : undefined
}

function readItem(input: Input): CartItem {
  const item = input.record('data') ?? new Input({})
  const line = readLine(item)
  const days = readDays(item)
  const title = item.text('title')
  const orderdata = item.record('orderdata')?.all
  if (!line.goods_id || !days || !title || !orderdata) refuse('服务信息不完整')
  return { ...(item.all as unknown as CartItem), ...line, ...days, title, orderdata, checked: false }
}

const changes: Record<CartChange['type'], (user: Account, input: Input) => unknown> = {
  add(user, input) {
    const item = readItem(input)
    const known = findEntry(user, item)
    if (known) known.item = item
    else entries().push({ id: nextId(), user_id: user.id, item })
  },
  update(user, input) {
    const item = readItem(input)
    const entry = findEntry(user, item) ?? refuse('购物车中没有该服务')
    entry.item = item
  },
  del: (user, input) => remove(selected(user, input)),
  follow(user, input) {
    const moved = selected(user, input)
    const added = moved.filter(({ item }) =>
      addFavourite({ user_id: user.id, goods_type: 'goods', goods_id: item.goods_id }),
    )
    remove(moved)
    return added.length
  },
  empty: (user) => remove(entriesOf(user)),
  bcadd: changeNumber,
  bcsub: changeNumber,
}

const isChange = (type: string): type is CartChange['type'] => Object.hasOwn(changes, type)

const selected = (user: Account, input: Input) =>
  input.records('data').flatMap((line) => findEntry(user, readLine(line)) ?? [])

function changeNumber(user: Account, input: Input) {
  const entry = findEntry(user, readLine(input)) ?? refuse('购物车中没有该服务')
  Object.assign(entry.item, readDays(input) ?? refuse('服务天数不正确'))
}

/** Whether a visit of the booking should have begun already. */
function isLate({ item }: Entry): boolean {
  const booking = new Input(item.orderdata)
  const start = /\d{1,2}:\d{2}/.exec(booking.text('doortime'))?.[0] ?? '23:59'
  return booking.list('servicedate').some((day) => new Date(`${day}T${start.padStart(5, '0')}`) < new Date())
}

/** The item with what the app's pages need to show and change its booking. */
function cartItem({ id, item }: Entry): CartItem {
  const goods = serviceGoods(item.goods_id) ?? sitterGoods(item.goods_id)
  const added = new Input(item.orderdata)
    .records('goodsaddedidjson')
    .map((use): AddedUse => ({ id: use.number('id'), num: use.number('num') }))
    .filter(({ id, num }) => id && num)
  const orderdata: CartItem['orderdata'] = {
    ...item.orderdata,
    id,
    goods: goods && { category: goods.category, doorfrequency: goods.doorfrequency },
    goodsaddedidArr: added.length ? added : '',
  }
  return { ...item, orderdata }
}

/** What a user has taken to the checkout, with what was chosen there for all of it. */
interface Checkout {
  items: CartItem[]
  choices: Input
}

const checkouts = state(() => new Map<number, Checkout>())

/** What the refusal is about: the checkout shows several services. */
function about<T>({ title }: CartItem, read: () => T): T {
  try {
    return read()
  } catch (error) {
    if (error instanceof Refusal) refuse(`${title}：${error.message}`)
    throw error
  }
}

const wantedOf = (item: CartItem, cityid: number) =>
  about(item, () => {
    const wanted = readWanted(new Input(item), new Input(item.orderdata), cityid)
    const { yearcard, additionalservices } = wanted.goods
    return yearcard || additionalservices ? refuse('不能从购物车下单，请在服务页购买') : wanted
  })

function checkoutProduct(item: CartItem, { goods, sku_id, pets, ...wanted }: Priced): CheckoutProduct {
  const sku = goods.sku.find(({ id }) => id === sku_id)
  const price = dayPrice(goods.id, { ...wanted, sku_id, pets })
  return {
    id: goods.id,
    title: goods.title,
    thumb: sku?.thumbnail ?? goods.thumb,
    spec_type: goods.spec_type,
    sku: sku && { id: sku_id, difference: sku.difference, price },
    number: item.number,
    petnum: pets,
    category: goods.category,
  }
}

/** Keeps the lines with their bookings: what the app says of them later is only which they are. */
function openCheckout({ user, input }: Call): CartCheckout {
  const items = [...new Set(selected(user, input))].map((item) => structuredClone(cartItem(item)))
  if (!items.length) refuse('所选服务已不在购物车中，请返回购物车重新选择')
  checkouts().set(user.id, { items, choices: new Input({}) })

  const priced = priceOrders(
    items.map((item) => wantedOf(item, input.number('cityid'))),
    readMeans(user, new Input({})),
  )
  const lists = groupItems(items).map(({ goods_id, products }) => {
    const own = priced.filter(({ goods }) => goods.id === goods_id)
    return {
      products: products.map((item, at) => checkoutProduct(item, own[at]!)),
      orderdata: products.map(({ goods_id, sku_id, orderdata }) => ({ ...orderdata, goods_id, sku_id })),
      number: products.length,
      sub_price: quoteOf(own).priceList.price_total,
      category: own[0]!.goods.category,
    }
  })
  return {
    orderData: {
      lists,
      spec_type: priced.some(({ goods }) => goods.spec_type) ? 1 : 0,
      statis: { allnum: items.length, allsub: quoteOf(priced).priceList.price_total },
    },
    addressData: defaultAddress(user),
  }
}

/** The lines that the call names, in its order: all of the checkout's. */
function readCheckout({ user, input }: Call) {
  const checkout = checkouts().get(user.id)
  const items = input
    .records('data')
    .flatMap((line) => checkout?.items.find((item) => isSameItem(item, readLine(line))) ?? [])
  if (!checkout || new Set(items).size !== checkout.items.length || items.length !== checkout.items.length)
    refuse('该订单已提交，或购物车已变化。请先查看我的订单，再返回购物车结算')
  const address_id = input.number('address_id')
  const cityid = readCity(user, address_id, input.number('cityid'))
  return { checkout, items, address_id, wanted: items.map((item) => wantedOf(item, cityid)) }
}

function quoteCart(call: Call) {
  const { checkout, wanted } = readCheckout(call)
  checkout.choices = call.input
  return quoteOf(priceOrders(wanted, readMeans(call.user, call.input)))
}

function orderCart(call: Call) {
  const { user, input } = call
  const { checkout, items, address_id, wanted } = readCheckout(call)
  const address = readAddress(user, address_id)
  const { priorityuserid, dispatchuserid } = input.all
  const bookings = items.map((item, at) => {
    const form = new Input({ ...item.orderdata, priorityuserid, dispatchuserid })
    return about(item, () => readBooking(user, form, wanted[at]!, address))
  })
  const priced = priceOrders(wanted, readMeans(user, checkout.choices))
  const orders = priced.map((one, at) => createBooking(user, one, bookings[at]!))
  checkouts().delete(user.id)
  return payable(user, orders)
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
