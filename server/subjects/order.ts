/*
 * Answers a user's requests about their own orders: it lists and counts them, edits them and moves
 * them on or ends them. The route table at the end maps each method and path to a handler. A
 * handler that changes an order fetches it with `ownOrder`, tests its state against the shared
 * lists of states, and writes only after those tests. `refuse` has to end the call, since the code
 * below it runs without an `else`. The counters and both order lists start from the same filtered
 * rows, so an order that is marked as deleted leaves all of them together.
 */
import { mostLetters, mostPictures } from '../../src/common/limits'
import type { PagedResult } from '../../src/types/common'
import { OrderState, OrderType, type FormerSitter, type ListedOrder, type OrderRow } from '../../src/types/order'
import { lettersLeft } from '../../src/common/letters'
import { money } from '../../src/common/number'
import { isDue, isOver, isServed } from '../../src/models/order'
import { VisitStatus } from '../../src/types/visit'
import { pageOf, refuse } from '../base/call'
import { ownPictures } from '../base/uploads'
import type { SavedAddress } from '../records/address'
import { readAddress, readNote, readRemarks, readSitterWishes } from '../records/booking-form'
import type { Call, Routes } from '../records/call'
import { payableOrders } from '../records/cashier'
import {
  cancel,
  categoryOf,
  createOrder,
  isOpenOrder,
  isSitterOrder,
  isTransport,
  countOpenOrders,
  orders,
  ordersOf,
  ownOrder,
  searchingStates,
  servingStates,
  type Order,
} from '../records/order'
import { listedOrder, orderRow, serviceOrder, transportRecord } from '../records/order-info'
import { completeOrder } from '../records/order-end'
import { redispatch } from '../records/order-life'
import { faceOf, holderOf, sitterOf } from '../records/people'
import type { Counter } from '../records/statistics'
import { visitTimesText } from '../records/visit'

/** The states in which an order waits for the sitter whom the user has chosen. */
const expectedStates: OrderState[] = [OrderState.WaitingForSitter, OrderState.Accepted]

/**
 * Returns whether an order has a row of its own in lists. A service that was added to another order only has one until
 * it is paid.
 */
const isListed = ({ isDeleted, extra, state }: Order) =>
  !isDeleted && (!extra || (extra.kind === 'service' && state === OrderState.Unpaid))

/**
 * `filter` makes a new array, so the sorting that follows doesn't reorder the stored orders. The
 * newest order comes first. An unpaid added service has a row and loses it with its next state,
 * whereas a tip never gets one, because its `extra.kind` isn't 'service'.
 */
const listedOrders = (user: Call['user']) =>
  orders()
    .filter((order) => order.user_id === user.id && isListed(order))
    .sort((one, other) => other.createtime - one.createtime)

/**
 * The counts overlap and don't add up to `whole`. A sitter order in the state Accepted, for
 * example, counts in `whole`, in `receiving` and in `courierdispatch`.
 */
export const counters: Counter = (user) => {
  const ownOrders = listedOrders(user)
  const count = (states: OrderState[], suits: (order: Order) => boolean = () => true) =>
    ownOrders.filter((order) => states.includes(order.state) && suits(order)).length
  // Being the exact opposite of `isSitterOrder`, this puts every order on one side, so that no
  // order is counted both in `inservice` and in `courierinservice`.
  const isServices = (order: Order) => !isSitterOrder(order)
  return {
    order: {
      whole: ownOrders.length,
      pay: count([OrderState.Unpaid]),
      delive: count([...searchingStates, OrderState.WaitingForSitter]),
      receiving: count([OrderState.Accepted, ...servingStates, OrderState.Served]),
      evaluate: count([OrderState.Completed], ({ iscomment, visits }) => !iscomment && visits.length > 0),
      dispatch: count(searchingStates, isServices),
      inservice: count(servingStates, isServices),
      serviceOrderRefund: count([OrderState.Refunding], isServices),
      courierdispatch: count(expectedStates, isSitterOrder),
      courierinservice: count(servingStates, isSitterOrder),
      courierOrderRefund: count([OrderState.Refunding], isSitterOrder),
    },
  }
}

/* ---- reading ---- */

/** Lists the user's orders, optionally only those of one service or in one state. */
function listOfGoods(call: Call): PagedResult<OrderRow> {
  // A value of 0 switches its filter off, so a request with neither value gets every listed order.
  const [goods_id, state] = [call.input.number('goods_id'), call.input.number('state')]
  const isSelected = (order: Order) => (!goods_id || order.goods_id === goods_id) && (!state || order.state === state)
  return pageOf(listedOrders(call.user).filter(isSelected), call.input, (order) => orderRow(order, call.origin))
}

/** Tabs of the order list that show several states. */
const tabs = new Map([
  ['service dispatch', searchingStates],
  ['service inservice', servingStates],
  ['courier dispatch', expectedStates],
  ['courier inservice', servingStates],
])

/**
 * The `state` of a request may be a number or the word of a tab, which is why it is read in both
 * ways. The word 'dispatch' with the order type 'courier' makes the key 'courier dispatch' and
 * selects `expectedStates`; a number matches no key and is compared with the state itself.
 */
function listOrders(call: Call): PagedResult<ListedOrder> {
  const kind = call.input.text('ordertype') === 'courier' ? 'courier' : 'service'
  const state = call.input.number('state')
  const states = tabs.get(`${kind} ${call.input.text('state')}`)
  // `??` falls back to the number only when no tab was found. With `||`, an order outside the
  // tab's states would get a second chance there and could slip into the tab.
  const isSelected = (order: Order) =>
    isSitterOrder(order) === (kind === 'courier') &&
    (states?.includes(order.state) ?? (!state || order.state === state))
  return pageOf(listedOrders(call.user).filter(isSelected), call.input, (order) => listedOrder(order, call.origin))
}

/** Returns the sitters who have served the user, the latest first. */
function formerSitters({ user, input }: Call): FormerSitter[] {
  // Ids that are 0 or not numeric drop out. If none is left, the sitters of all categories are
  // returned.
  const categories = input.list('categoryid').map(Number).filter(Boolean)
  const servedOrders = ordersOf(user)
    .filter(isServed)
    .filter((order) => !categories.length || categories.includes(categoryOf(order)))
    .filter(({ peisongid }) => peisongid !== input.number('no_courier_id'))
    .sort((one, other) => other.createtime - one.createtime)
  // A Set keeps the first place of each id, so a sitter's most recently created order decides the
  // position: orders by 7, 3, 7 give 7, 3. Ids without a sitter vanish in the `flatMap`.
  return [...new Set(servedOrders.map(({ peisongid }) => peisongid))]
    .flatMap((id) => sitterOf(id) ?? [])
    .map(({ bio = '', ...sitter }) => ({ ...sitter, bio }))
}

/* ---- changing ---- */

function cancelOrder(call: Call) {
  const order = ownOrder(call)
  if (!isDue(order)) refuse('订单已支付或已关闭，不能取消。已支付的订单请申请退款')
  cancel(order)
}

function deleteOrder(call: Call) {
  // Deleting only sets a flag. The record stays in the store, and `isListed` is what hides it from
  // the lists and counters.
  const order = ownOrder(call)
  if (isOpenOrder(order)) refuse('订单还未结束，暂时不能删除')
  order.isDeleted = true
}

/** The states in which the carrier doesn't have the pet yet. */
const beforeCollection: OrderState[] = [...searchingStates, OrderState.Accepted, OrderState.OnTheWay]
/**
 * Whatever state is missing here can't be confirmed, so a new state stays blocked until it is
 * added to this list or to `servingStates`.
 */
const confirmableStates: OrderState[] = [...servingStates, OrderState.Served, OrderState.Dispatching]

/** The states of visits that are still to come, or may still come if their refund is refused. */
const expectedVisits: VisitStatus[] = [VisitStatus.Planned, VisitStatus.OnTheWay, VisitStatus.RefundAsked]

function confirmOrder(call: Call) {
  const order = ownOrder(call)
  // This has to come before the general test for Accepted below. That state is also in
  // `beforeCollection`, and a transport should get the message about the carrier.
  if (isTransport(order) && beforeCollection.includes(order.state))
    refuse('承运方还没有接到宠物，送达后才能确认服务完成')
  if (isTransport(order) && order.hasPet) refuse('宠物还在路上，送达后才能确认服务完成')
  if (order.state === OrderState.Accepted) refuse('服务尚未开始')
  if (!confirmableStates.includes(order.state)) refuse('订单状态已变更，请刷新后查看')
  // One open visit is enough to block the whole order. If two of three visits are over and the
  // third waits for its refund, `toCome` holds that one, and the message names its time. An order
  // without visits passes.
  const toCome = order.visits.filter(({ status }) => expectedVisits.includes(status))
  if (toCome.length) refuse(`${visitTimesText(toCome)}的服务还没有完成，也没有退款，现在不能确认服务完成`)
  completeOrder(order)
}

/** Creates a tip, which is an order of its own until it is paid. */
function addTip(call: Call) {
  const { input, user } = call
  // The id comes from `order_id` here, and the order it names is the one that the tip belongs to.
  // The tip copies its type, goods and city.
  const { id, ordertype, goods_id, title, cityid, state } = ownOrder(call, 'order_id')
  if (ordertype === OrderType.Transport) refuse('宠物托运不能加小费')
  if (!searchingStates.includes(state)) refuse('已有伴宠师接单，无需再加小费')
  const price = input.text('price')
  // The pattern allows up to five digits and at most two decimals, so 99999.99 is the highest tip,
  // and '5.' or '-1' fail. '0.00' fits the pattern, which is why the number itself is tested too.
  if (!/^\d{1,5}(\.\d{1,2})?$/.test(price) || !Number(price)) refuse('请输入正确的小费金额')
  // `extra` ties the tip to its order. Its kind also keeps the tip out of the lists, so the client
  // knows it only by the answer below.
  const tip = createOrder({
    user_id: user.id,
    ordertype,
    goods_id,
    title: `加小费：${title}`,
    number: 1,
    price: money(price),
    cityid,
    servicedate: '',
    doortime: '',
    extra: { order_id: id, kind: 'tip' },
  })
  return { token: payableOrders(user, [tip]).token, order_id: tip.id }
}

/** Requests another sitter in place of the one who has accepted. */
function requestOtherSitter(call: Call) {
  const { input, user } = call
  const order = ownOrder(call, 'order_id')
  if (isSitterOrder(order) || isTransport(order) || order.state !== OrderState.Accepted)
    refuse('当前订单不能申请重新派单')
  if (order.isRedispatched) refuse('正在重新派单，请耐心等待')
  const reason = input.number('applyType')
  // The test for an integer also catches NaN, which would pass both comparisons, as NaN is neither
  // below 1 nor above 5.
  if (!Number.isInteger(reason) || reason < 1 || reason > 5) refuse('请选择申请更换伴宠师原因')
  // A text of exactly the permitted length leaves 0 letters and is accepted.
  if (lettersLeft(mostLetters.reason, input.text('content')) < 0) refuse(`申请原因不能超过${mostLetters.reason}字`)
  ownPictures(user, input.list('images'), { most: mostPictures.reason })
  // The wishes are merged into the booking before `redispatch` runs, so that it finds the new ones
  // there. Fields that `readSitterWishes` doesn't return keep their values.
  Object.assign(order.booking, readSitterWishes(input))
  redispatch(order)
}

/**
 * A served order counts as settled although the user can still confirm it. Notes and addresses are
 * both locked from then on.
 */
const isSettled = (order: Order) => isOver(order) || order.state === OrderState.Served

/** Changes the notes in the request, and leaves all others as they are. */
function editNotes(call: Call) {
  const { input, user } = call
  const order = ownOrder(call, 'order_id')
  if (isSettled(order)) refuse('服务已结束，不能再修改备注')
  // Both fields hold picture paths separated by commas. Joining and splitting them makes one list,
  // and the filter removes the gaps: 'a,b' and '' become 'a,b,' and then ['a', 'b'].
  const { petthumb = '', waterthumb = '' } = order.booking
  const notes = {
    remarks: readNote(input),
    ...readRemarks(user, input, [petthumb, waterthumb].join(',').split(',').filter(Boolean)),
  }
  // Only names that the request contains are written. Otherwise a request with nothing but
  // `remarks` would also overwrite the pictures and the other notes.
  Object.assign(order.booking, Object.fromEntries(Object.entries(notes).filter(([name]) => input.has(name))))
}

/** Returns the order's new address, and refuses one that the order can't change to any more. */
function readNewAddress(
  { user }: Call,
  order: Order,
  currentAddress: SavedAddress | undefined,
  id: number,
): SavedAddress {
  if (isSettled(order)) refuse('服务已结束，不能再修改地址')
  const address = readAddress(user, id)
  // An order that has no address yet may take one in any city.
  if (currentAddress && address.city !== currentAddress.city) refuse('只能更换为同一城市的地址')
  // Once the service is under way, the new address must have the same `location`, so that only
  // details such as the room number differ. Without a current address there is nothing to match,
  // and an address that has a location is refused.
  if (servingStates.includes(order.state) && address.location !== currentAddress?.location)
    refuse('伴宠师已经出发，只可修改房号')
  return address
}

function editAddress(call: Call, field = 'address_id') {
  const order = ownOrder(call)
  // `readNewAddress` refuses before anything is assigned, so a failed request leaves both the
  // address and `hasNewAddress` untouched. The address is replaced as a whole, not merged.
  order.booking.address = readNewAddress(call, order, order.booking.address, call.input.number(field))
  order.hasNewAddress = true
}

/** Changes one of the two addresses of a transport. */
function editTransportAddress(call: Call) {
  // One request changes one address. If it names both points, only the starting point changes, and
  // `endpoint` is ignored.
  if (call.input.number('startingpoint')) return editAddress(call, 'startingpoint')
  const order = ownOrder(call)
  order.destination = readNewAddress(call, order, order.destination, call.input.number('endpoint'))
}

/**
 * The first version of the order list answers GET and POST alike, while the second one has its own
 * filters and its own form of rows. `editAddress` is wrapped so that its second parameter keeps
 * its default.
 */
export const routes: Routes = {
  'GET /v1/rededa.store.order.order/getorderinfo': (call) => {
    const order = ownOrder(call)
    return (order.transport ? transportRecord : serviceOrder)(order, call.origin)
  },
  'GET /v1/rededa.store.order.order/getorderlist': listOfGoods,
  'POST /v1/rededa.store.order.order/getorderlist': listOfGoods,
  'GET /v2/rededa.store.order.order/getorderlist': listOrders,
  'GET /v1/rededa.store.order.order/getordercourier': (call) => {
    const { peisongid } = ownOrder(call)
    // There may be no holder, for instance while no sitter is assigned. The answer then has the
    // `user_id` 0 and no `user`.
    const holder = holderOf(peisongid)
    return { id: peisongid, user_id: holder?.id ?? 0, user: holder && faceOf(holder) }
  },
  'GET /v1/rededa.store.order.orderhistorycourier/index': formerSitters,
  'GET /v1/rededa.store.order.courier/getcourierthingnum': ({ user }) => ({ OrderServiceNum: countOpenOrders(user) }),

  'POST /v1/rededa.store.order.order/cancelorder': cancelOrder,
  'POST /v1/rededa.store.order.order/delorder': deleteOrder,
  'POST /v1/rededa.store.order.order/confirmorder': confirmOrder,
  'POST /v1/rededa.store.order.order/redelivery': requestOtherSitter,
  'POST /v1/rededa.store.order.order/orderAddTip': addTip,
  'POST /v1/rededa.store.order.order/editOrderServiceNote': editNotes,
  'POST /v1/rededa.store.order.order/editorderaddress': (call) => editAddress(call),
  'POST /v1/rededa/pet/toworder/editTowOrderAddress': editTransportAddress,
}
