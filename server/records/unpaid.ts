import { refuse } from '../base/call'

/** What waits to be paid is kept from all others, so one customer can have only so much of it. */
const mostUnpaid = { 件商品: 30, 笔托运: 10 }

/** `held` waits already, and `more` of it is wanted now. */
export function checkUnpaid(what: keyof typeof mostUnpaid, held: number, more: number) {
  const most = mostUnpaid[what]
  if (held + more <= most) return
  refuse(`未付款的订单最多保留${most}${what}，${held ? '请先支付或取消待付款的订单' : '请分次购买'}`)
}
