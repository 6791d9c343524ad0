import type { AddedUse, CartChange, CartItem, CartLine } from '../../src/types/cart'
import { Input, nextId, refuse, type Routes } from '../base/call'
import { serviceGoods } from '../records/catalogue'
import type { Account } from '../records/session'
import { state } from '../base/world'
import { addFavourite } from './favourites'

interface Entry {
  id: number
  user_id: number
  item: CartItem
}

const entries = state((): Entry[] => [])

const isSame = (one: CartLine, other: Partial<CartLine>) =>
  one.goods_id === Number(other.goods_id) && String(one.sku_id) === String(other.sku_id ?? '')

const entriesOf = (user: Account) => entries().filter(({ user_id }) => user_id === user.id)
const findEntry = (user: Account, line: Partial<CartLine>) => entriesOf(user).find(({ item }) => isSame(item, line))

function remove(gone: Entry[]) {
  const kept = entries().filter((entry) => !gone.includes(entry))
  entries().splice(0, Infinity, ...kept)
}

/** Whole days at a price: the cart adds both up. */
const isBooking = (number: number, sum = '') => Number.isInteger(number) && number > 0 && /^\d+(\.\d+)?$/.test(sum)

const readItem = (input: Input): CartItem => {
  const item = input.record<CartItem>('data')
  if (!item?.goods_id || !item.title || !item.orderdata || !isBooking(Number(item.number), item.sum))
    refuse('服务信息不完整')
  return { ...(item as CartItem), sku_id: item.sku_id ?? '', checked: false }
}

const changes: Record<CartChange['type'], (user: Account, input: Input) => unknown> = {
  add(user, input) {
    const item = readItem(input)
    const known = findEntry(user, item)
    if (known) known.item = item
    else entries().push({ id: nextId(entries()), user_id: user.id, item })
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
  input.records<CartLine>('data').flatMap((line) => findEntry(user, line) ?? [])

function changeNumber(user: Account, input: Input) {
  const entry = findEntry(user, { goods_id: input.number('goods_id'), sku_id: input.number('sku_id') || '' })
  if (!entry) refuse('购物车中没有该服务')
  const number = input.number('number')
  const sum = input.text('sum')
  if (!isBooking(number, sum)) refuse('服务天数不正确')
  Object.assign(entry.item, { number, sum })
}

/** Whether a visit of the booking should have begun already. */
function isLate({ item }: Entry): boolean {
  const { servicedate = '', doortime = '' } = item.orderdata
  const start = /\d{1,2}:\d{2}/.exec(doortime)?.[0] ?? '23:59'
  return servicedate.split(',').some((day) => day !== '' && new Date(`${day}T${start.padStart(5, '0')}`) < new Date())
}

/** The item with what the app's pages need to show and change its booking. */
function cartItem({ id, item }: Entry): CartItem {
  const goods = serviceGoods(item.goods_id)
  const added = new Input(item.orderdata)
    .records<AddedUse>('goodsaddedidjson')
    .flatMap(({ id, num }) => (id && num ? { id, num } : []))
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
