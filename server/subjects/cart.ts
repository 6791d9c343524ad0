import { isSameItem } from '../../src/models/cart'
import type { AddedUse, CartChange, CartItem, CartLine } from '../../src/types/cart'
import { Input, nextId, refuse } from '../base/call'
import { state } from '../base/world'
import type { Account } from '../records/account'
import type { Routes } from '../records/call'
import { serviceGoods } from '../records/catalogue'
import { addFavourite } from '../records/favourites'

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
  const goods = serviceGoods(item.goods_id)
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

export const routes: Routes = {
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
