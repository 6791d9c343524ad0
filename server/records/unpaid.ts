import { refuse } from '../base/call'
import { DAY, now } from '../base/time'
import { orders } from './order'

/** Goods and carriers of unpaid orders are kept from all others, so one customer can have only so many. */
const mostUnpaid = { 件商品: 30, 笔托运: 10 }

/** `unpaidCount` wait already. The new order doesn't count: users who owe nothing may order as much as there is. */
export function checkUnpaid(kind: keyof typeof mostUnpaid, unpaidCount: number) {
  const most = mostUnpaid[kind]
  if (unpaidCount >= most) refuse(`未付款的订单最多保留${most}${kind}，请先支付或取消待付款的订单`)
}

/** The server keeps every visit, also those of cancelled orders. */
const MOST_VISITS = 10_000

/** So many visits of today's orders may be without payment, with those that are wanted now. */
export function checkVisits(user: { id: number }, moreVisits: number) {
  const unpaidOrders = orders().filter(
    ({ user_id, paymenttime, createtime }) => user_id === user.id && !paymenttime && createtime > now() - DAY,
  )
  if (unpaidOrders.reduce((sum, { visits }) => sum + visits.length, moreVisits) > MOST_VISITS)
    refuse('今天未付款的上门次数过多，请先支付待付款的订单，或明天再预约')
}
