import { OrderState } from '../../src/types/order'
import { VisitStatus } from '../../src/types/visit'
import { bcadd, bcdiv } from '../../src/common/decimal'
import { money } from '../../src/common/number'
import { isServed } from '../../src/models/order'
import { nextId } from '../base/call'
import { HOUR, now } from '../base/time'
import { issueCard } from './cards'
import { serviceGoods } from './catalogue'
import { vuruRadaConfig } from './config'
import { returnedCouponsText } from './coupon'
import { askToCancel } from './dispute-life'
import { spendMeans } from './payment-means'
import { levelOf } from './location'
import { isSitterOrder, orders, ordersOf, takesPet, type Order } from './order'
import { awaitConfirmation } from './order-end'
import { sitterName, notifyOwner, notifyServiceEnd } from './order-news'
import { plan, sitterMood } from './order-plan'
import { courierIdOf, sitterOf, sitters } from './people'
import { closeProposals, proposeTimes, sendAnswer } from './visit-proposal'
import { awaitRefunds, refundOpenVisits } from './refund-life'
import { payRewards } from './rewards'
import { bringBack, assignCarrier } from './transport-life'

/** Moves orders on after their payment, and simulates the sitters, who use an app of their own. */

const nextVisit = ({ visits }: Order) => visits.find(({ status }) => status < VisitStatus.Served)

/** Marks an order as paid. Every payment method calls this function once the money has arrived. */
export function markPaid(order: Order, payer: { id: number } = { id: order.user_id }, payway: Order['payway'] = 0) {
  const { user_id, goods_id, sku_id, extra } = order
  const isCard = Boolean(serviceGoods(goods_id)?.yearcard)
  const price = money(bcdiv(order.price, order.number))
  const bought = { goods_id, sku_id, level: levelOf(order.cityid), price, order_id: order.id }
  if (isCard) for (let piece = 0; piece < order.number; piece++) issueCard({ id: user_id }, bought)
  order.paymenttime = now()
  order.payer_id = payer.id
  order.payway = payway
  spendMeans(order)
  if (isCard || extra) order.state = OrderState.Completed
  else dispatch(order)
  if (isCard) payRewards(order)

  const host = extra && orders().find(({ id }) => id === extra.order_id)
  if (host && extra.kind === 'tip') addTip(host, order.price)
  if (host && extra.kind === 'supplement') assignCarrier(host, extra.choice)
}

/* ---- looking for a sitter ---- */

/** Offers a paid order to the sitters. A transport goes to the carrier that the user has chosen. */
function dispatch(order: Order) {
  if (order.choice) return assignCarrier(order, order.choice)
  order.state = isSitterOrder(order) ? OrderState.WaitingForSitter : OrderState.Paid
  if (sitterMood().now === 'ignore') waitWithoutSitter(order)
  else plan(order, 8, isSitterOrder(order) ? accept : assign)
}

function waitWithoutSitter(order: Order) {
  const { kejcrmorderrefund, order_courier_staydetermine, orderaddtiptime } = vuruRadaConfig().order
  if (isSitterOrder(order)) return plan(order, order_courier_staydetermine * HOUR, refundUnaccepted)
  plan(order, orderaddtiptime * HOUR, () => {
    order.lacksTip = true
    notifyOwner(order, {
      title: '暂时无人接单',
      content: `已有伴宠师看过您的${order.title}订单，还没有人接单。加一点小费，可能会更快。`,
      modules: 'orderaddtip',
    })
    plan(order, (kejcrmorderrefund - orderaddtiptime) * HOUR, refundUnaccepted)
  })
}

function refundUnaccepted(order: Order) {
  const returnedText = returnedCouponsText(order.id)
  refundOpenVisits(order, '暂时没有伴宠师接单，自动全额退款')
  notifyOwner(order, {
    title: '订单已自动退款',
    content: `很抱歉，没有伴宠师接下您的${order.title}订单，款项和${returnedText}。`,
    modules: 'orderrefund',
  })
}

/** Adds a tip. If nobody wanted the order, a sitter takes it now. */
function addTip(order: Order, price: string) {
  order.addtipprice = bcadd(order.addtipprice, price)
  if (!order.lacksTip) return
  order.lacksTip = false
  plan(order, 8, assign)
}

function assign(order: Order) {
  order.state = OrderState.Assigned
  notifyOwner(order, {
    title: '订单已派出',
    content: `您的${order.title}订单已派给附近的伴宠师，正在等待确认。`,
    modules: 'orderdispatch',
  })
  plan(order, 8, accept)
}

/**
 * Returns the sitter for an order. Sitters who have given the order back are left out, and so are those whom the user
 * doesn't want. Preferred sitters only come first in a city where they have served the user before.
 */
function findSitter({ id, user_id, cityid, booking, peisongid, cancellations }: Order) {
  const { priorityuserid = [], dispatchuserid = [] } = booking
  const unwantedSitters = [...dispatchuserid, ...cancellations.map(({ courier_user_id }) => courier_user_id)]
  const freeSitters = sitters.filter(
    (sitter) => !unwantedSitters.includes(sitter.id) && courierIdOf(sitter.id) !== peisongid,
  )
  const servedHere = ordersOf({ id: user_id }).filter((order) => order.cityid === cityid && isServed(order))
  const preferredSitter = freeSitters.find(
    (sitter) =>
      priorityuserid.includes(sitter.id) && servedHere.some((order) => order.peisongid === courierIdOf(sitter.id)),
  )
  return preferredSitter ?? freeSitters[id % 2] ?? freeSitters[0]
}

function accept(order: Order) {
  closeProposals(order)
  if (!isSitterOrder(order)) order.peisongid = courierIdOf(findSitter(order)?.id ?? 0)
  order.state = OrderState.Accepted
  order.delivertime = now()
  order.isRedispatched = false
  notifyOwner(order, {
    title: '伴宠师已接单',
    content: `${sitterName(order)}已接下您的${order.title}订单，会按约定的时间上门。`,
    modules: 'orderaccept',
  })
  const { now: mood } = sitterMood()
  const isFirst = !order.cancellations.length
  if (mood === 'cancel' && isFirst && order.visits.length < 2) return plan(order, 8, giveBack)
  if (mood !== 'reschedule' || !isFirst) return plan(order, 12, setOut)
  plan(order, 8, () => {
    proposeTimes(order)
    // Without an answer, the booked times stay.
    plan(order, 6 * HOUR, setOut)
  })
}

/**
 * Looks for another sitter, as the user has requested. The present sitter keeps the order until another one has
 * accepted.
 */
export function redispatch(order: Order) {
  order.isRedispatched = true
  if (sitterMood().now !== 'ignore') return plan(order, 15, accept)
  plan(order, vuruRadaConfig().order.kejcrmorderrefund * HOUR, () => {
    order.isRedispatched = false
    notifyOwner(order, {
      title: '未能更换伴宠师',
      content: `暂时没有其他伴宠师接单，${order.title}仍由${sitterName(order)}为您服务。`,
      modules: 'orderdispatch',
    })
    plan(order, 12, setOut)
  })
}

/**
 * Lets the sitter give the order back. A sitter whom the user has booked directly has to ask the user; any other sitter
 * is replaced.
 */
function giveBack(order: Order) {
  if (isSitterOrder(order)) {
    // This plan is resumed if the sitter's request is rejected.
    plan(order, 12, order.state === OrderState.Accepted ? setOut : serve)
    return askToCancel(order)
  }
  const reason = '临时有急事，无法按时上门，非常抱歉'
  const name = sitterName(order)
  const courier_user_id = sitterOf(order.peisongid)?.id ?? 0
  const hasServed = order.visits.some(({ servedBy }) => servedBy === courier_user_id)
  order.cancellations.push({ id: nextId(), courier_user_id, reason, status: hasServed ? 0 : 1 })
  if (order.hasPet) bringBack(order)
  order.peisongid = 0
  for (const visit of order.visits) if (visit.status < VisitStatus.Served) visit.status = VisitStatus.Planned
  notifyOwner(order, {
    title: '伴宠师已取消接单',
    content: `${name}无法继续为您服务：${reason}。正在为您重新派单。`,
    modules: 'orderdispatch',
  })
  dispatch(order)
}

/* ---- serving ---- */

/** Tells the sitter whether the user accepts the proposed times. Otherwise the sitter gives the order back. */
export function answerProposals(order: Order, isAccepted: boolean) {
  sendAnswer(order, isAccepted)
  if (order.state === OrderState.Accepted) plan(order, 12, isAccepted ? setOut : giveBack)
}

function setOut(order: Order) {
  closeProposals(order)
  order.state = OrderState.OnTheWay
  order.isRedispatched = false
  order.taketime ||= now()
  const visit = nextVisit(order)
  if (visit) visit.status = VisitStatus.OnTheWay
  notifyOwner(order, {
    title: '伴宠师已出发',
    content: `${sitterName(order)}正在前往您家${takesPet(order) ? '接毛孩子' : ''}，请留意电话。`,
    modules: 'orderstart',
  })
  plan(order, 10, arrive)
}

/** Returns the seconds for one visit. All visits together take less than a minute, however many there are. */
const secondsPerVisit = ({ visits }: Order) => Math.max(1, Math.min(12, 40 / visits.length))

function arrive(order: Order) {
  const hasPet = takesPet(order)
  Object.assign(order, { state: OrderState.Serving, hasPet })
  const visit = nextVisit(order)
  if (visit) visit.status = VisitStatus.AtHome
  notifyOwner(order, {
    title: hasPet ? '伴宠师已接到宠物' : '伴宠师已到家',
    content: `${sitterName(order)}${hasPet ? '已接到毛孩子，开始照看' : '已到家，开始为毛孩子服务'}。`,
    modules: 'orderarrive',
  })
  plan(order, secondsPerVisit(order), serve)
}

/** Ends and reports the current visit, and begins the next one. */
function serve(order: Order) {
  const visit = order.visits.find(({ status }) => status === VisitStatus.AtHome)
  if (visit) {
    Object.assign(visit, { status: VisitStatus.Served, servedBy: sitterOf(order.peisongid)?.id, servedAt: now() })
    notifyOwner(order, {
      title: '服务报告已送达',
      content: `${sitterName(order)}提交了${visit.servicedate}的服务报告，快去看看吧。`,
      modules: 'orderreport',
    })
  }
  const upcomingVisit = nextVisit(order)
  if (!upcomingVisit) return plan(order, 3, finish)
  if (sitterMood().now === 'cancel' && !order.cancellations.length && !order.ordercancel) return giveBack(order)
  upcomingVisit.status = VisitStatus.AtHome
  plan(order, secondsPerVisit(order), serve)
}

/** Ends the service once no visit is left. Open refunds are awaited first, since their visits may still take place. */
function finish(order: Order) {
  if (nextVisit(order)) return serve(order)
  awaitRefunds(order)
  if (order.state === OrderState.Refunding) return
  Object.assign(order, { state: OrderState.Served, hasPet: false })
  notifyServiceEnd(order)
  awaitConfirmation(order)
}
