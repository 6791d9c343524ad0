import { OrderState } from '../../src/types/order'
import { VisitStatus } from '../../src/types/visit'
import { nextId } from '../base/call'
import { now } from '../base/time'
import { later } from '../base/world'
import type { transportReport } from '../seeds/report'
import type { Order } from './order'
import { awaitConfirmation } from './order-end'
import { notifyOwner } from './order-news'
import { plan, sitterMood } from './order-plan'
import { courierIdOf, holderOf } from './people'
import type { OfferChoice } from './transport'

/** Moves transports on after their payment, and simulates the carriers, who use an app of their own. */

const carrierOf = ({ peisongid }: Order) => holderOf(peisongid)?.nickname ?? '承运方'

function report(order: Order, stage: keyof typeof transportReport, title: string, status?: VisitStatus) {
  order.transport?.log.push({ time: now(), stage })
  for (const visit of order.visits) if (status) visit.status = status
  notifyOwner(order, {
    title,
    content: `${carrierOf(order)}更新了${order.title}的服务报告，快去看看吧。`,
    url: `/pages/petservices/servicereport/transport_servicereport?id=${order.id}`,
    modules: 'orderreport',
  })
}

/** Gives a paid transport to the carrier of the chosen offer, who accepts it or has to give it back. */
export function assignCarrier(order: Order, choice: OfferChoice) {
  const offer = order.offers.find(({ id }) => id === choice.orderofferid)
  Object.assign(order, { choice, peisongid: courierIdOf(offer?.carrier ?? 0), state: OrderState.Paid })
  plan(order, 8, () => (sitterMood().now === 'cancel' && !order.cancellations.length ? giveBack : accept)(order))
}

/**
 * Lets the carrier give the order back. The user can then choose another offer, and pays or gets back the difference.
 */
function giveBack(order: Order) {
  const { title, peisongid } = order
  const carrier = holderOf(peisongid)
  const reason = '车辆临时故障，无法按时出发，非常抱歉'
  const content = `${carrierOf(order)}无法承运您的${title}：${reason}。请选择其他报价，差价多退少补，也可以申请退款。`
  order.cancellations.push({ id: nextId(), courier_user_id: carrier?.id ?? 0, reason, status: 1 })
  order.offers = order.offers.filter((offer) => offer.carrier !== carrier?.id)
  Object.assign(order, { peisongid: 0, choice: undefined })
  notifyOwner(order, { title: '承运方已取消接单', content, modules: 'orderdispatch' })
}

function accept(order: Order) {
  // The carrier has given the order back, and the user hasn't chosen another one.
  if (!order.peisongid) return
  order.state = OrderState.Accepted
  order.delivertime = now()
  notifyOwner(order, {
    title: '承运方已接单',
    content: `${carrierOf(order)}已确认行程，会按约定的时间来接宠物。`,
    modules: 'orderaccept',
  })
  plan(order, 12, setOut)
}

function setOut(order: Order) {
  order.state = OrderState.OnTheWay
  order.taketime = now()
  for (const visit of order.visits) visit.status = VisitStatus.OnTheWay
  notifyOwner(order, {
    title: '承运方已出发',
    content: `${carrierOf(order)}正在前往接宠地点，请留意电话。`,
    modules: 'orderstart',
  })
  plan(order, 10, collect)
}

function collect(order: Order) {
  Object.assign(order, { state: OrderState.Serving, hasPet: true })
  report(order, 'collected', '已接到宠物', VisitStatus.AtHome)
  plan(order, 12, travel)
}

function travel(order: Order) {
  report(order, 'onTheWay', '途中报平安')
  plan(order, 12, deliver)
}

function deliver(order: Order) {
  for (const visit of order.visits) visit.servedAt = now()
  report(order, 'delivered', '宠物已送达', VisitStatus.Served)
  Object.assign(order, { state: OrderState.Served, hasPet: false })
  awaitConfirmation(order)
}

/** Returns the pet to its home, if the order ends or changes hands while a carrier or sitter has the pet. */
export function bringBack(order: Order) {
  const name = carrierOf(order)
  if (order.transport) report(order, 'turned', '宠物正在送回')
  later(12, () => {
    order.hasPet = false
    if (order.transport) return report(order, 'returned', '宠物已送回')
    notifyOwner(order, { title: '宠物已送回', content: `${name}已把毛孩子送回您家。`, modules: 'orderreport' })
  })
}
