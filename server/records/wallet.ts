/*
 * Keeps the balances of users and the bills that explain them. A balance exists twice, as `money`
 * of the account and as the sum of the user's bills, and `changeBalance` updates both in one step.
 * Bills are stored without the balances before and after them; `billsOf` works these out by adding
 * up from zero. This relies on the order of the list, so new bills go to its end.
 */
import type { MoneyLogEntry } from '../../src/types/wallet'
import { bcadd } from '../../src/common/decimal'
import { money, type Decimal } from '../../src/common/number'
import { timeFormat } from '../../src/common/time'
import { nextId, refuse } from '../base/call'
import { DAY, now } from '../base/time'
import { state } from '../base/world'
import { accounts, type Account } from './account'

type Bill = Omit<MoneyLogEntry, 'before' | 'after'> & { user_id: number }

/** All changes of balances, oldest first. Their sum is the current balance of each user. */
const bills = state(() => {
  let id = 0
  const bill = (
    user_id: number,
    daysAgo: number,
    type: Bill['type'],
    money: string,
    memo: string,
    service_ids = '',
  ): Bill => ({
    id: ++id,
    user_id,
    type,
    memo,
    money,
    createtime: now() - daysAgo * DAY,
    service_ids,
  })
  // `billsOf` doesn't sort by time, so a new row belongs at the place that fits its age. The rows
  // of a user also have to add up to the `money` of the account: for user 2, 90.00 - 55.00 + 20.00
  // - 20.00 = 35.00.
  return [
    bill(3, 110, 'recharge', '12.00', '微信支付充值', '3'),
    bill(1, 40, 'recharge', '500.00', '支付宝充值', '1'),
    bill(1, 35, 'recharge', '120.00', '微信支付充值', '4'),
    bill(1, 30, 'withdraw', '-100.00', '提现到招商银行', '1'),
    bill(1, 28, 'sys', '5.80', '推广收益', 'referral:1'),
    bill(1, 24, 'sys', '12.80', '推广收益', 'referral:2'),
    bill(1, 21, 'pay', '-58.00', '余额支付', '5'),
    bill(1, 20, 'pay', '-18.00', '余额支付', 'integral:10'),
    bill(1, 18, 'sys', '2.90', '推广收益', 'referral:3'),
    bill(1, 18, 'groups', '-12.90', '余额支付', 'groups:9'),
    bill(1, 16, 'friendpay', '-55.00', '余额支付'),
    bill(1, 15, 'friendrefund', '55.00', '好友订单退款'),
    bill(2, 14, 'recharge', '90.00', '微信支付充值', '2'),
    bill(2, 13, 'pay', '-55.00', '余额支付', '9'),
    bill(1, 12, 'withdraw', '-80.00', '提现到微信账户', '2'),
    bill(1, 11, 'sys', '80.00', '提现未通过，金额已退回'),
    bill(1, 11, 'refund', '12.90', '退款到余额', 'groups:12'),
    bill(1, 9, 'refund', '18.00', '退款到余额', 'integral:6'),
    bill(1, 9, 'sys', '8.50', '推广收益', 'referral:5'),
    bill(1, 7, 'pay', '-128.00', '余额支付', '4'),
    bill(1, 6, 'sys', '-20.00', '转账给陈默和豆包'),
    bill(2, 6, 'sys', '20.00', '收到林小满的转账'),
    bill(2, 6, 'sys', '-20.00', '转账给林小满'),
    bill(1, 6, 'sys', '20.00', '收到陈默和豆包的转账'),
    bill(1, 5, 'refund', '28.00', '退款到余额', '1'),
    bill(1, 5, 'sys', '9.50', '订单返现', 'cashback:27'),
    bill(1, 1, 'pay', '-55.00', '余额支付', '2'),
    bill(1, 0, 'groups', '-28.00', '余额支付', 'groups:3'),
    bill(1, 0, 'withdraw', '-50.00', '提现到支付宝账户', '3'),
  ]
})

/**
 * Pads the id to eight digits, so 3 ends in 00000003. A longer id isn't cut.
 */
export const tradeNumber = (id: number, createtime: number) =>
  timeFormat(createtime, 'yyyymmddhhMMss') + String(id).padStart(8, '0')

/** Changes a balance, and refuses to spend more than there is. Nothing else may change it. */
export function changeBalance(user: Account, amount: Decimal, bill: Pick<Bill, 'type' | 'memo' | 'service_ids'>) {
  // A payment app may confirm a payment long after it was requested.
  if (!accounts().includes(user)) refuse('账号已注销')
  const balance = bcadd(user.money, money(amount))
  // Both refusals come before the first write, so a refused change leaves balance and bills as
  // they were. A balance of exactly zero passes.
  if (Number(balance) < 0) refuse('余额不足')
  user.money = balance
  const createtime = now()
  bills().push({ id: nextId(), user_id: user.id, money: money(amount), createtime, ...bill })
}

/** Returns the user's bills, newest first. */
export function billsOf(user: Account): MoneyLogEntry[] {
  let after = '0.00'
  return bills()
    .filter(({ user_id }) => user_id === user.id)
    .map(({ user_id: _, ...bill }) => {
      // For user 2 the first bill runs from 0.00 to 90.00, and the next one, -55.00, from 90.00 to
      // 35.00. The list is reversed only after this, since the sums need the oldest bill first.
      const before = after
      after = bcadd(before, bill.money)
      return { ...bill, before, after }
    })
    .reverse()
}
