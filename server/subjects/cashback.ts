/*
 * Runs the cashback activity for paid orders, from its start to the claim and the lists of what
 * was earned. startCashback creates the activity, and the other handlers find it again through
 * cashbackActivity, so an order without one is refused or left out. A claim sets isTaken and
 * passes the order to payRewards. The bill from cashbackBill decides whether a cashback still
 * counts as waiting.
 */
import type { CashbackOrderRow, OrderCashback } from '../../src/types/cashback'
import { bcadd } from '../../src/common/decimal'
import { pageOf, refuse } from '../base/call'
import type { Call, Routes } from '../records/call'
import { cashbackActivity, cashbackBill, cashbackOf } from '../records/cashback'
import { isCancelledOrRefunded, isPaid, isSitterOrder, orders, ownOrder, type Order } from '../records/order'
import { orderLine } from '../records/order-info'
import { activityRecord, hasEnoughFriends, isTimeUp, startActivity } from '../records/promote'
import { payRewards } from '../records/rewards'

/** Returns the user's orders that take part in the cashback activity. */
const sharedOrders = (user: { id: number }) =>
  orders().filter((order) => order.user_id === user.id && cashbackActivity(order) && !isCancelledOrRefunded(order))

/**
 * The checks run from general to specific, and nothing is stored until all of them have passed.
 */
function startCashback(call: Call) {
  const order = ownOrder(call, 'order_id')
  if (!isPaid(order)) refuse('订单支付后才能参加返现')
  if (isSitterOrder(order)) refuse('自由交易订单不参加返现')
  // A repeated request ends here without an error, so the order gets no second activity.
  if (cashbackActivity(order)) return
  // Number is needed because the amount is a decimal string, and '0.00' as a string would count as
  // true.
  if (!Number(cashbackOf(order))) refuse('该订单没有实际支付金额，不能参加返现')
  startActivity(order.user_id, 1, order.id)
}

/**
 * Shared by the detail and the list. An order without an activity is refused, which can't happen
 * in the list, as sharedOrders has already dropped such orders.
 */
function cashbackRecord(order: Order, origin: string): OrderCashback {
  const activity = cashbackActivity(order) ?? refuse('该订单还没有参加返现活动')
  const moneylog = cashbackBill(order)
  return {
    ...activityRecord(activity, origin),
    id: activity.id,
    price: cashbackOf(order),
    isturnrider: moneylog ? 1 : 0,
    moneylog,
  }
}

function showCashback(call: Call): OrderCashback {
  const order = ownOrder(call, 'order_id')
  if (isCancelledOrRefunded(order)) refuse('订单已退款，不再返现')
  return cashbackRecord(order, call.origin)
}

function claimCashback({ input, user }: Call) {
  // The id is that of the activity, not of the order. Searching only the user's own shared orders
  // makes somebody else's id, or that of a refunded order, look like one that doesn't exist.
  const order = sharedOrders(user).find((shared) => cashbackActivity(shared)?.id === input.number('id'))
  const activity = order && cashbackActivity(order)
  if (!activity) refuse('返现活动不存在')
  if (activity.isTaken) refuse('返现已经领取过了')
  if (!hasEnoughFriends(activity)) refuse('助力的好友还不够，暂时不能领取')
  if (isTimeUp(activity)) refuse('返现活动已结束')
  // Set before the payout, so that the check of isTaken above stops a second claim.
  activity.isTaken = true
  payRewards(order)
}

/** Newest first. */
function listCashback({ input, user, origin }: Call) {
  // The filter in sharedOrders returns a new array, so reversing it in place leaves the stored
  // orders as they are.
  return pageOf(sharedOrders(user).reverse(), input, (order): CashbackOrderRow => {
    const { price, status, receive, isturnrider } = cashbackRecord(order, origin)
    const { image, title, difference, price: eachPrice, number } = orderLine(order)
    return {
      price,
      status,
      receive,
      isturnrider,
      good: { order_id: order.id, image, title, difference, price: eachPrice, number },
    }
  })
}

/** Returns the total cashback that the user has claimed, and that is paid once its orders end. */
const waitingCashback = ({ user }: Call) =>
  sharedOrders(user)
    .filter((order) => cashbackActivity(order)?.isTaken && !cashbackBill(order))
    .reduce((sum, order) => bcadd(sum, cashbackOf(order)), '0.00')

export const routes: Routes = {
  'POST /v1.rededa.operationaltools.sharecoupon/orderReturn': startCashback,
  'GET /v1.rededa.operationaltools.sharecoupon/detail': showCashback,
  'POST /v1.rededa.operationaltools.sharecoupon/orderReturnReceive': claimCashback,
  'POST /v1.rededa.operationaltools.sharecoupon/getOrderCashback': listCashback,
  'POST /v1.rededa.operationaltools.sharecoupon/cashbackstay': waitingCashback,
}
