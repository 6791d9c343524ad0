import { refuse } from '../base/call'
import { DAY, now } from '../base/time'
import { orders } from './order'

/** Unpaid orders reserve goods and carriers, so the number for each user is limited. */
const mostUnpaid = { 件商品: 30, 笔托运: 10 }

/**
 * Refuses an order if the user already has too many unpaid ones. The new order doesn't count: users without unpaid
 * orders may order any number.
 */
export function checkUnpaid(kind: keyof typeof mostUnpaid, unpaidCount: number) {
  const most = mostUnpaid[kind]
  if (unpaidCount >= most) refuse(`未付款的订单最多保留${most}${kind}，请先支付或取消待付款的订单`)
}

/** Limited because the server stores all visits, also those of cancelled orders. */
const MOST_VISITS = 10_000

/** Refuses further visits if the user's unpaid orders of the last 24 hours would have too many in total. */
export function checkVisits(user: { id: number }, moreVisits: number) {
  const unpaidOrders = orders().filter(
    ({ user_id, paymenttime, createtime }) => user_id === user.id && !paymenttime && createtime > now() - DAY,
  )
  if (unpaidOrders.reduce((sum, { visits }) => sum + visits.length, moreVisits) > MOST_VISITS)
    refuse('今天未付款的上门次数过多，请先支付待付款的订单，或明天再预约')
}
