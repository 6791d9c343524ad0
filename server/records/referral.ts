import { bcmul, bcsub, bcsum } from '../../src/common/decimal'
import { money } from '../../src/common/number'
import { OrderState } from '../../src/types/order'
import { nextId } from '../base/call'
import { DAY, now } from '../base/time'
import { state } from '../base/world'
import { seededReferrals } from '../seeds/referral'
import { accountById } from './account'
import { notify } from './notice'
import type { Order } from './order'
import { members } from './people'
import { paidParts } from './refund-price'
import { changeBalance } from './wallet'

/** Users earn a share of the orders of friends whom they have invited. */

const FIRST_SHARE = 0.1
const SHARE = 0.05

export interface Earning {
  id: number
  user_id: number
  friend_user_id: number
  /** 0 if the platform no longer has the order. */
  order_id: number
  title: string
  ordertime: number
  isFirst: boolean
  /** The user's share of the order's price after refunds. */
  price: string
  /** Whether the earning has been paid to the balance. */
  isPaid: boolean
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
      isPaid: !isRefunded,
    }
  }),
)

const shareOf = (price: string, isFirst: boolean) => money(bcmul(price, isFirst ? FIRST_SHARE : SHARE))

/** Returns the `service_ids` of the bill that pays an earning. */
export const billKey = ({ id }: Earning) => `referral:${id}`

/** Returns the earning from a completed order, for the user who has invited its buyer. */
function earningOf({ id, user_id: friend_user_id, title, createtime, state, extra }: Order): Earning | undefined {
  const knownEarning = earnings().find(({ order_id }) => order_id === id)
  const user_id = accountById(friend_user_id)?.inviter
  if (knownEarning || !user_id || extra || state !== OrderState.Completed) return knownEarning
  const isFirst = !earnings().some((earning) => earning.friend_user_id === friend_user_id)
  const row = { user_id, friend_user_id, order_id: id, title, ordertime: createtime, isFirst }
  return { id: nextId(), ...row, price: '0.00', isPaid: false }
}

/** Lists the earning from a completed order, and pays it once the order can't be refunded any more. */
export function payReferral(order: Order, isFinal: boolean) {
  const earning = earningOf(order)
  if (!earning || earning.isPaid) return
  const moneyLeft = bcsum(paidParts(order).map(({ price, repaid }) => bcsub(price, repaid)))
  earning.price = shareOf(moneyLeft, earning.isFirst)
  const isWorth = Number(earning.price) > 0
  // Orders that were paid with cards alone earn nothing, and aren't listed.
  if (isWorth && !earnings().includes(earning)) earnings().push(earning)
  const user = accountById(earning.user_id)
  if (!user || !isFinal || !isWorth) return
  earning.isPaid = true
  changeBalance(user, earning.price, { type: 'sys', memo: '推广收益', service_ids: billKey(earning) })
  notify(user.id, 'notice', {
    title: '推广收益到账',
    content: `您邀请的好友完成了订单，${earning.price} 元收益已存入余额。`,
    modules: 'promote',
    modules_id: 0,
  })
}
