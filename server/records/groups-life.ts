import { GroupOrderState } from '../../src/types/groups'
import { nextId } from '../base/call'
import { DAY, now } from '../base/time'
import { later } from '../base/world'
import { goodsRefundOf, isOpenGoodsRefund } from './goods-refund'
import { repayOrder } from './goods-refund-life'
import { parcelOf, soldGoods } from './groups-goods'
import { isMember, isOpenTeam, strangersTeam, TEAM_SECONDS, type Team } from './groups-team'
import { closeGroupOrder, groupOrders, closeTeam, teamOf, teamOrders, teams, type GroupOrder } from './groups'
import { firmName, type Parcel } from './logistics'
import { notify } from './notice'
import { members } from './people'

/** Simulates the course of orders from shops: teams fill up or fail, and parcels are sent and delivered. */

const { Unpaid, Gathering, Preparing, Sent, Received, Completed } = GroupOrderState

const STRANGERS_SECONDS = 30
const PACKING_SECONDS = 15
const DELIVERY_SECONDS = 40

/** Days until an unpaid order closes, a parcel counts as received, and an order as completed. */
export const groupDays = { cancel: 1, receiving: 10, comment: 7 }

/** Notifies the buyer. Open pages of the order reload on this notification. */
const notifyBuyer = ({ id, user_id, title: goods, goods: [line] }: GroupOrder, title: string, content: string) =>
  notify(user_id, 'order', {
    title,
    image: line?.image,
    content: `${goods}：${content}`,
    url: `/pages/apps/groups/order/details?id=${id}`,
    modules: 'groupsorder',
    modules_id: id,
  })

/** Notifies a buyer why the order was closed before it was paid. */
const notifyClosed = (order: GroupOrder) => notifyBuyer(order, '订单已关闭', order.refusal ?? '')

/** Orders whose next step is planned. Seeded orders stand still until something depends on them. */
const movingOrders = new WeakSet<GroupOrder>()

/** Plans the next step, which is dropped if the order has changed by then. */
function planStep(order: GroupOrder, seconds: number, step: () => void) {
  const { state } = order
  movingOrders.add(order)
  later(seconds, () => order.state === state && step())
}

/* ---- parcels ---- */

/**
 * Returns whether the buyer has requested a refund for everything in the parcel. The order waits until that is decided.
 */
const isWaitingForRefund = ({ goods }: GroupOrder) =>
  goods.every(({ id, isDropped }) => {
    const refund = goodsRefundOf('groups', id)
    return isDropped || (refund && isOpenGoodsRefund(refund))
  })

function prepare(order: GroupOrder) {
  order.state = Preparing
  awaitParcel(order)
}

const awaitParcel = (order: GroupOrder) =>
  planStep(order, PACKING_SECONDS, () => {
    if (isWaitingForRefund(order)) return awaitParcel(order)
    order.state = Sent
    order.delivertime = now()
    const parcel = (order.parcel = parcelOf(order.id, order.delivertime))
    notifyBuyer(order, '卖家已发货', `${firmName(parcel)} ${parcel.number}`)
    deliverParcel(order, parcel)
  })

/** Delivers the parcel after some seconds. It waits on its way while a refund may send it back. */
const deliverParcel = (order: GroupOrder, parcel: Parcel) =>
  planStep(order, DELIVERY_SECONDS, () => {
    if (isWaitingForRefund(order)) return deliverParcel(order, parcel)
    parcel.arrivedtime = now()
    notifyBuyer(order, '包裹已送达', '请检查商品是否完好，并确认收货。')
    awaitReceipt(order)
  })

const awaitReceipt = (order: GroupOrder) =>
  planStep(order, groupDays.receiving * DAY, () =>
    isWaitingForRefund(order) ? awaitReceipt(order) : receiveGoods(order),
  )

export function receiveGoods(order: GroupOrder) {
  order.state = Received
  order.taketime = now()
  if (order.parcel) order.parcel.arrivedtime ||= order.taketime
  planStep(order, groupDays.comment * DAY, () => completeGroupOrder(order))
}

export function completeGroupOrder(order: GroupOrder) {
  order.state = Completed
  order.dealtime = now()
}

/* ---- teams ---- */

/**
 * Plans the next step of a team. Teams that a stranger leads get further members by themselves. Any other team fails
 * when its time is up.
 */
export function watchTeam(team: Team) {
  if (team.isPlanned || team.state !== 'start' || !team.members.length) return
  team.isPlanned = true
  const isStrangers = members.some(({ id }) => id === team.members[0]!.user_id)
  const secondsLeft = Math.max(0, team.validitytime - now())
  later(isStrangers ? Math.min(STRANGERS_SECONDS, secondsLeft) : secondsLeft, () => {
    team.isPlanned = false
    if (team.state !== 'start') return
    if (isStrangers && isOpenTeam(team)) addStranger(team)
    else failTeam(team)
  })
}

function addStranger(team: Team) {
  const freeMembers = members.filter((one) => !isMember(team, one))
  addMember(team, freeMembers[team.id % freeMembers.length]!.id)
  // Opens a new team, so that there is always one to join while the goods are sold.
  const goods = soldGoods(team.goods_id)
  if (team.state !== 'start' && !goods.isGone) teams().push(strangersTeam(nextId(), goods, 1, team.tier))
}

function addMember(team: Team, user_id: number) {
  team.members.push({ user_id })
  if (team.members.length < team.people_num) return watchTeam(team)
  closeTeam(team, 'success', '该团已满，没有扣款。您可以参加其他团，或重新开团').forEach(notifyClosed)
  for (const order of teamOrders(team).filter(({ state }) => state === Gathering)) {
    prepare(order)
    notifyBuyer(order, '拼团成功', '人已到齐，等待卖家发货。')
  }
}

function failTeam(team: Team) {
  closeTeam(team, 'fail', '该团已结束，没有扣款。您可以参加其他团，或重新开团').forEach(notifyClosed)
  for (const order of teamOrders(team).filter(({ state }) => state === Gathering)) {
    const paidBack = repayOrder(order, '未能按时凑齐人数，拼团失败')
    const refundText = Number(paidBack) ? `${paidBack}元已退回余额` : '款项正在退回原支付方式'
    notifyBuyer(order, '拼团失败', `未能按时凑齐人数，${refundText}。`)
  }
}

/* ---- orders ---- */

function watchOrder(order: GroupOrder) {
  const team = teamOf(order.goods[0]!)
  if (order.state === Gathering) return team && watchTeam(team)
  if (movingOrders.has(order)) return
  if (order.state === Preparing) awaitParcel(order)
  else awaitReceipt(order)
}

/** Returns whether any of these orders is paid but not received yet, and resumes the simulation of such orders. */
function hasOpenOrder(isSelected: (order: GroupOrder) => boolean): boolean {
  const awaited = groupOrders().filter((order) => order.state > Unpaid && order.state < Received && isSelected(order))
  awaited.forEach(watchOrder)
  return awaited.length > 0
}

export const hasOpenGroupOrder = (user: { id: number }) => hasOpenOrder(({ user_id }) => user_id === user.id)
export const hasOpenSale = (shop: { id: number }) => hasOpenOrder(({ shop_id }) => shop_id === shop.id)

/** Closes the unpaid orders of a shop that has closed. */
export function closeSales(shop: { id: number }) {
  for (const order of groupOrders().filter(({ shop_id, state }) => shop_id === shop.id && state === Unpaid)) {
    closeGroupOrder(order, '店铺已关闭，没有扣款')
    notifyClosed(order)
  }
}

/** Continues a paid order: its buyer joins the team, or the goods are sent at once. */
export function startPaidOrder(order: GroupOrder) {
  const team = teamOf(order.goods[0]!)
  if (!team) return prepare(order)
  order.state = Gathering
  if (!team.members.length) team.validitytime = now() + TEAM_SECONDS
  addMember(team, order.user_id)
}

export function addGroupOrder(order: GroupOrder) {
  groupOrders().unshift(order)
  planStep(order, groupDays.cancel * DAY, () => {
    closeGroupOrder(order)
    notifyBuyer(order, '订单已关闭', `超过${groupDays.cancel * 24}小时未支付，已自动关闭。`)
  })
}
