import { events } from '@/common/events'
import { isRefused, RequestFailure, unseen } from '@/common/request/failure'
import { registerUserData, withinSession } from '@/common/session'
import { platformTime, timeFormat } from '@/common/time'
import { address, finishPages, open, stack, topPage, type OpenPage, type QueryValue } from '@/platform/pages'
import { storage, tabStorage } from '@/platform/storage'
import { modal, toast } from '@/platform/ui'
import { useCartTvm } from '@/store/modules/cart_tvm'
import { useUser } from '@/store/modules/user'
import type { CartLine } from '@/types/cart'
import type { Payable, PayableOrder } from '@/types/cashier'
import { list, needed, read, record, text } from '@/types/reader'

/**
 * The storage key of the payment tokens of the latest orders. Tokens aren't in any address, and several orders can only
 * be paid together with their common token, also after a reload.
 */
const TOKENS = 'paytokens'
const MAX_TOKENS = 10
const SavedToken = record({ orders: needed(text), token: text })
const savedTokens = () => read(list(SavedToken), storage.get(TOKENS)) ?? []

const keyOf = (orders: PayableOrder[]) => orders.map(({ order_id }) => order_id).join()

const saveToken = ({ list: rows, token }: Payable) =>
  storage.setOfUser(TOKENS, [...savedTokens(), { orders: keyOf(rows), token }].slice(-MAX_TOKENS))

export const payTokenOf = (orders: PayableOrder[]) =>
  savedTokens().findLast((entry) => entry.orders === keyOf(orders))?.token ?? ''

let newestKey = ''
/** Returns whether these orders were created a moment ago, so that the cashier doesn't have to load their state. */
export const areNewOrders = (orders: PayableOrder[]) => keyOf(orders) === newestKey

const ORDERS = '/pages/petservices/servicesorder/order'

interface Ordering<Request> {
  /** Returns the request, or `undefined` if the form is incomplete. */
  prepare: () => Promise<Request | undefined>
  send: (request: Request) => Promise<Payable>
  /** The cashier's page, and its query. */
  cashier?: string
  query?: Record<string, QueryValue>
  /** The page that lists the user's orders of this kind. */
  list?: string
  /** Called once the order exists. If the response was lost, that is when the order turns up in a list. */
  ordered?: () => unknown
}

/**
 * Sends the order of the top page's form, and replaces the form with the cashier, so that the user can't order the same
 * again by going back. Returns whether there is an order.
 */
export async function placeOrder<Request>(ordering: Ordering<Request>): Promise<boolean> {
  const { prepare, send, cashier = '/pages/petservices/money/pay', query, list: ownOrders = ORDERS, ordered } = ordering
  const form = topPage.value!
  const request = await prepare()
  // If the user has left the form meanwhile, nothing is ordered.
  if (!request || !stack.value.includes(form)) return false

  const orders = await sendOrder(form, () => send(request).catch(acceptWithoutData), ownOrders, ordered)
  if (!orders) return false
  const isStillHere = form === topPage.value
  finishPages([form])
  const { list } = orders
  const isPayable = list.length > 0
  toast(isStillHere && isPayable ? '操作成功' : '订单已提交，请到我的订单中支付')
  if (!isStillHere) return true
  saveToken(orders)
  newestKey = keyOf(list)
  if (isPayable) open(address(cashier, query), { orders: list })
  else open(address(ownOrders, { state: 1 }))
  return true
}

/** Treats a successful response without order data as an order. */
function acceptWithoutData(failure: unknown): Payable {
  if (failure instanceof RequestFailure && failure.data?.code === 1) return { token: '', list: [] }
  throw failure
}

/** A form whose order got no response, the time from which the order may exist, and its cart items. */
interface UnansweredOrder {
  form: string
  since: string
  cart?: CartLine[]
}
/** Each user has a key, so that the form isn't compared with the orders of another user. */
const unansweredKey = () => `unanswered-${useUser().id}`
const unansweredOrder = () => tabStorage.get<UnansweredOrder>(unansweredKey())
/** Called when the order of that form turns up. Lost after a reload. */
let onOrderFound: Ordering<never>['ordered']
registerUserData({ end: () => (onOrderFound = undefined) })

/**
 * Sends the order of a form. Without a response the order may exist, so the user is asked to check the order list
 * before trying again, and `findOrders` closes the form. Other failures are thrown; after a refusal, the form reloads
 * what may have changed.
 */
export async function sendOrder<Answer>(
  form: OpenPage,
  send: () => Promise<Answer>,
  orders = ORDERS,
  onOrdered?: () => unknown,
): Promise<Answer | undefined> {
  // Only an order from after this time can be the missing one.
  const since = platformTime()
  try {
    const response = await withinSession(send())
    tabStorage.remove(unansweredKey())
    onOrdered?.()
    return response
  } catch (failure) {
    if (isRefused(failure)) events.emit('orderrefused')
    if (!(failure instanceof RequestFailure) || !failure.isCurrent() || failure.data) throw failure
  }
  // Any of several attempts may have created the order, so the time of the first one counts.
  if (unansweredOrder()?.form !== form.id)
    tabStorage.set(unansweredKey(), { form: form.id, since, cart: form.given.cartLines } satisfies UnansweredOrder)
  onOrderFound = onOrdered
  const isLooking = await modal({
    title: '网络异常',
    content: '没有收到回复，订单可能已经提交。请先到我的订单中查看，以免重复下单。',
    cancelText: '留在此页',
    confirmText: '查看订单',
  })
  if (isLooking) open(orders)
  return undefined
}

async function removeFromCart(lines: CartLine[]) {
  const cart = useCartTvm()
  await cart.del(await cart.find(lines))
}

/** Closes a form without a response as soon as its order appears. Every list of the user's orders calls this. */
export function findOrders(orders: readonly { id: number; createtime_text: string }[]) {
  const sentOrder = unansweredOrder()
  // Another window may have ordered something else meanwhile.
  const knownIds = savedTokens().flatMap((entry) => entry.orders.split(','))
  const newOrders = orders.filter(({ id }) => !knownIds.includes(String(id)))
  const times = newOrders.map(({ createtime_text }) => timeFormat(createtime_text, 'yyyy-mm-dd hh:MM:ss'))
  if (!sentOrder || !times.some((time) => time >= sentOrder.since)) return
  tabStorage.remove(unansweredKey())
  if (onOrderFound) onOrderFound()
  else if (sentOrder.cart) void unseen(removeFromCart(sentOrder.cart))
  finishPages(stack.value.filter(({ id }) => id === sentOrder.form))
}
