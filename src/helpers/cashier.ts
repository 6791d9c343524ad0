import { events } from '@/common/events'
import { isRefused, RequestFailure, unseen } from '@/common/request/failure'
import { belongsToUser, ofSession } from '@/common/session'
import { platformTime, timeFormat } from '@/common/time'
import { address, finishPages, open, stack, topPage, type OpenPage, type QueryValue } from '@/platform/pages'
import { runStorage, storage } from '@/platform/storage'
import { modal, toast } from '@/platform/ui'
import { useCartTvm } from '@/store/modules/cart_tvm'
import { useUser } from '@/store/modules/user'
import type { CartLine } from '@/types/cart'
import type { Payable, PayableOrder } from '@/types/cashier'
import { list, needed, read, record, text } from '@/types/reader'

/**
 * Payment tokens of the newest orders. No address holds them, and several orders can only be paid together with
 * the one that came with them, also after a reload.
 */
const TOKENS = 'paytokens'
const MOST_TOKENS = 10
const KeptToken = record({ orders: needed(text), token: text })
const keptTokens = () => read(list(KeptToken), storage.get(TOKENS)) ?? []

const keyOf = (orders: PayableOrder[]) => orders.map(({ order_id }) => order_id).join()

const keepToken = ({ list: rows, token }: Payable) =>
  storage.setOfUser(TOKENS, [...keptTokens(), { orders: keyOf(rows), token }].slice(-MOST_TOKENS))

export const payTokenOf = (orders: PayableOrder[]) =>
  keptTokens().findLast((kept) => kept.orders === keyOf(orders))?.token ?? ''

let newestKey = ''
/** The cashier needn't ask what has become of orders that were made a moment ago. */
export const areJustMade = (orders: PayableOrder[]) => keyOf(orders) === newestKey

const ORDERS = '/pages/petservices/servicesorder/order'

interface Ordering<Request> {
  /** Makes the request once the form is complete; answers nothing when it lacks something. */
  prepare: () => Promise<Request | undefined>
  send: (request: Request) => Promise<Payable>
  /** The page that takes the payment, and its query. */
  cashier?: string
  query?: Record<string, QueryValue>
  /** The page with the user's orders of that kind. */
  list?: string
  /** Runs once there is an order, also where that is only found later because its answer was lost. */
  ordered?: () => unknown
}

/**
 * Orders what the form on top holds, and puts the cashier in its place: who comes back must not order the same again.
 * Answers whether there is an order.
 */
export async function placeOrder<Request>(ordering: Ordering<Request>): Promise<boolean> {
  const { prepare, send, cashier = '/pages/petservices/money/pay', query, list: ownOrders = ORDERS, ordered } = ordering
  const form = topPage.value!
  const request = await prepare()
  // The user has left the form meanwhile, and orders nothing.
  if (!request || !stack.value.includes(form)) return false

  const orders = await sendOrder(form, () => send(request).catch(unlessOrdered), ownOrders, ordered)
  if (!orders) return false
  const isStillHere = form === topPage.value
  finishPages([form])
  const { list } = orders
  const isPayable = list.length > 0
  toast(isStillHere && isPayable ? '操作成功' : '订单已提交，请到我的订单中支付')
  if (!isStillHere) return true
  keepToken(orders)
  newestKey = keyOf(list)
  if (isPayable) open(address(cashier, query), { orders: list })
  else open(address(ownOrders, { state: 1 }))
  return true
}

/** An answer that agrees but names no order still means that there is one. */
function unlessOrdered(failure: unknown): Payable {
  if (failure instanceof RequestFailure && failure.data?.code === 1) return { token: '', list: [] }
  throw failure
}

/** The form whose order nobody has answered, since when the order may be there, and the cart items that it orders. */
interface Unanswered {
  form: string
  since: string
  cart?: CartLine[]
}
/** Each user has a key, since orders of the next one say nothing about this form. */
const unansweredKey = () => `unanswered-${useUser().id}`
const unansweredOrder = () => runStorage.get<Unanswered>(unansweredKey())
/** Runs once the order of that form turns up. After a reload it is gone. */
let whenFound: Ordering<never>['ordered']
belongsToUser({ end: () => (whenFound = undefined) })

/**
 * Sends the order of a form. Without any answer it may have been made: the user looks before making it again, and
 * `findOrders` ends the form. A refusal goes its usual way; the form finds out what has changed.
 */
export async function sendOrder<Answer>(
  form: OpenPage,
  send: () => Promise<Answer>,
  orders = ORDERS,
  onOrdered?: () => unknown,
): Promise<Answer | undefined> {
  // An order that was made earlier is not the missing one.
  const since = platformTime()
  try {
    const answer = await ofSession(send())
    runStorage.remove(unansweredKey())
    onOrdered?.()
    return answer
  } catch (failure) {
    if (isRefused(failure)) events.emit('orderrefused')
    if (!(failure instanceof RequestFailure) || !failure.isCurrent() || failure.data) throw failure
  }
  // The first of several tries may have made the order, so its time counts.
  if (unansweredOrder()?.form !== form.id)
    runStorage.set(unansweredKey(), { form: form.id, since, cart: form.given.cartLines } satisfies Unanswered)
  whenFound = onOrdered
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

/** Lists of the user's orders call this: a form closes once the order that it has sent turns up in one of them. */
export function findOrders(orders: readonly { createtime_text: string }[]) {
  const sentOrder = unansweredOrder()
  const times = orders.map(({ createtime_text }) => timeFormat(createtime_text, 'yyyy-mm-dd hh:MM:ss'))
  if (!sentOrder || !times.some((time) => time >= sentOrder.since)) return
  runStorage.remove(unansweredKey())
  if (whenFound) whenFound()
  else if (sentOrder.cart) void unseen(removeFromCart(sentOrder.cart))
  finishPages(stack.value.filter(({ id }) => id === sentOrder.form))
}
