import { bcmul, bcsub, bcsum, money } from '../../src/common/number'
import { nextId } from '../base/call'
import { DAY, now } from '../base/time'
import { state } from '../base/world'
import { seededReferrals } from '../seeds/referral'
import { accounts } from './account'
import { notify } from './notice'
import type { Order } from './order'
import { members } from './people'
import { paidParts } from './refund-price'
import { changeBalance } from './wallet'

/** Users earn a share of what the friends whom they have brought pay for their orders. */

const FIRST_SHARE = 0.1
const SHARE = 0.05

export interface Earning {
  id: number
  user_id: number
  friend_user_id: number
  /** 0 where the platform no longer has the order. */
  order_id: number
  title: string
  ordertime: number
  isFirst: boolean
  /** What is left of it after refunds. */
  price: string
}

/** Newest last. */
export const earnings = state((): Earning[] =>
  seededReferrals.map(([friend, daysAgo, title, price, isRefunded], at) => {
    const isFirst = seededReferrals.findIndex((one) => one[0] === friend) === at
    return {
      id: at + 1,
      user_id: 1,
      friend_user_id: members[friend]!.id,
      order_id: 0,
      title,
      ordertime: now() - (daysAgo + 1) * DAY,
      isFirst,
      price: isRefunded ? '0.00' : shareOf(price, isFirst),
    }
  }),
)

const shareOf = (price: string, isFirst: boolean) => money(bcmul(price, isFirst ? FIRST_SHARE : SHARE))

/** By what the bills of an earning are found. */
export const billKey = ({ id }: Earning) => `referral:${id}`

/** Brings the earning, and the balance with it, to what the order has left. */
function settle(earning: Earning, order: Order) {
  const left = bcsum(paidParts(order).map(({ price, repaid }) => bcsub(price, repaid)))
  const price = shareOf(left, earning.isFirst)
  const change = bcsub(price, earning.price)
  earning.price = price
  const user = accounts().find(({ id }) => id === earning.user_id)
  if (!user || !Number(change)) return
  const isEarned = Number(change) > 0
  const memo = isEarned ? '推广收益' : '好友退款，收回推广收益'
  changeBalance(user, change, { type: 'sys', memo, service_ids: billKey(earning) }, { mayOwe: true })
  notify(user.id, 'notice', {
    title: isEarned ? '推广收益到账' : '推广收益已收回',
    content: isEarned
      ? `您邀请的好友完成了订单，${change} 元收益已存入余额。`
      : `您邀请的好友退了款，${change.slice(1)} 元收益已从余额中收回。`,
    modules: 'promote',
    modules_id: 0,
  })
}

/** The order is completed: whoever has brought its user earns by it, once. */
export function payReferral(order: Order) {
  const { id: order_id, user_id: friend_user_id, title, createtime: ordertime } = order
  const user_id = accounts().find(({ id }) => id === friend_user_id)?.inviter
  if (!user_id || earnings().some((earning) => earning.order_id === order_id)) return
  const isFirst = !earnings().some((earning) => earning.friend_user_id === friend_user_id)
  const earning = { id: nextId(), user_id, friend_user_id, order_id, title, ordertime, isFirst, price: '0.00' }
  settle(earning, order)
  // What cards have paid brings nothing.
  if (Number(earning.price)) earnings().push(earning)
}

/** Some of the order was refunded. */
export function takeBackReferral(order: Order) {
  const earning = earnings().find(({ order_id }) => order_id === order.id)
  if (earning) settle(earning, order)
}
