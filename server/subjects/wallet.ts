/*
 * Takes top-ups and withdrawals, lists bills, and gathers the details behind a single bill. Bills
 * tie these parts together: the `type` of a bill tells what kind of record caused it, and
 * `service_ids` holds the key of that record as text. `recharge` writes such a key once the
 * payment has arrived, and `billDetail` follows a key back to orders, top-ups, refunds or a
 * withdrawal. Nothing here sets `user.money` directly; changes go through `changeBalance` and
 * `addWithdrawal`.
 */
import { OrderType } from '../../src/types/order'
import { RefundState } from '../../src/types/refund'
import type { BillOrder, BillRefund, BillTopUp, Payout, WithdrawalRecord, WithdrawInit } from '../../src/types/wallet'
import { bcadd, bcsub } from '../../src/common/decimal'
import { money } from '../../src/common/number'
import { amountRefusal, availableBalance, parseAmount } from '../../src/models/wallet'
import { nextId, ownRecord, paged, refuse } from '../base/call'
import { DAY, momentText, now } from '../base/time'
import { state } from '../base/world'
import type { Account } from '../records/account'
import { payoutAccountsOf } from '../records/bank'
import type { Call, Routes } from '../records/call'
import { charge, ordersOfBill, payNumber } from '../records/cashier'
import { listedGoods, serviceGoods, specificationText } from '../records/catalogue'
import { goodsRefunds } from '../records/goods-refund'
import { groupOrders } from '../records/groups'
import { unitPrice } from '../records/order'
import { refunds } from '../records/refund'
import { billsOf, changeBalance, tradeNumber } from '../records/wallet'
import { addWithdrawal, PAYOUT_FEE, withdrawals } from '../records/wallet-withdrawal'

/** The user's balance, with its history, top-ups and withdrawals. */

/* ---- withdrawals ---- */

type Withdrawal = ReturnType<typeof withdrawals>[number]

/** Returns a withdrawal with the balance before and after it, which are taken from its bill. */
function withdrawalRecord(user: Account, { user_id: _, ...record }: Withdrawal): WithdrawalRecord {
  // The bill is found by the withdrawal's id as text. Without a bill, both balances are empty
  // texts.
  const bill = billsOf(user).find(({ type, service_ids }) => type === 'withdraw' && service_ids === String(record.id))
  return { ...record, before: bill?.before ?? '', after: bill?.after ?? '' }
}

function withdraw({ input, user }: Call) {
  if (user.status !== 'normal') refuse('账号封禁期间不能提现')
  if (user.kejcrmuser.realnameauthentication !== 1) refuse('请先完成实名认证')
  // Searches the user's own accounts only, so the id of another user's account is answered like a
  // deleted one.
  const account = payoutAccountsOf(user).find(({ id }) => id === input.number('account_id'))
  if (!account) refuse('收款账户已删除，请重新选择')
  // The amount gets its final form first, and the limits are checked on that form, so the amount
  // checked is the amount booked.
  const amount = money(parseAmount(input.text('money')))
  const refusal = amountRefusal(Number(amount), availableBalance(user.money))
  if (refusal) refuse(refusal)
  addWithdrawal(user, account, amount)
  return { msg: '提现申请已提交' }
}

/* ---- top-ups ---- */

interface TopUp extends BillTopUp {
  /**
   * Equals the `service_ids` of the top-up's bill, by which `topUpDetail` finds it.
   */
  id: number
}

/**
 * `createtime` only goes into the number and isn't stored. Both `orderid` and `memo` contain this
 * same number.
 */
function topUp(id: number, paytype: string, createtime = now()): TopUp {
  const number = tradeNumber(id, createtime)
  return { id, paytype, orderid: `C${number}`, memo: `42000${number}` }
}

/** Top-ups that are paid. */
const topUps = state(() => [
  topUp(1, 'alipay', now() - 40 * DAY),
  topUp(2, 'wechat', now() - 14 * DAY),
  topUp(3, 'wechat', now() - 110 * DAY),
  topUp(4, 'wechat', now() - 35 * DAY),
])

function recharge(call: Call) {
  const { input, user } = call
  const amount = parseAmount(input.text('money'))
  if (!amount) refuse('请输入充值金额')
  // One id serves the top-up, its bill and the scanned payment, so it is taken before any of them
  // exists.
  const id = nextId()
  const paytype = input.text('type')
  return charge(call, {
    amount: money(amount),
    subject: 'Tovimo充值',
    // Runs when the payment is reported as paid. Until then there is neither a top-up nor a bill,
    // so an abandoned payment leaves nothing in the wallet.
    paid: () => {
      topUps().push(topUp(id, paytype))
      const memo = `${paytype === 'alipay' ? '支付宝' : '微信支付'}充值`
      changeBalance(user, amount, { type: 'recharge', memo, service_ids: String(id) })
    },
    scanned: { modules: 'rechargepaytouser', modules_id: id, url: '/pages/user/money/money' },
  })
}

/* ---- details of a bill ---- */

type PaidOrder = ReturnType<typeof ordersOfBill>[number]

function orderDetail(order: PaidOrder): BillOrder {
  const { id, order_no, title, price, number = 1, detail, goods_id, sku_id, ordertype } = order
  const { paymenttime, createtime = paymenttime } = order
  // Without an order price in the detail, the paid price counts as the total and the discount is
  // zero. A total of 120 and a price of 100 give a discount of 20.
  const total = detail?.order_price ?? price
  // `goods` may be missing, a single item or a list. Wrapping and flattening gives a list in all
  // three cases, of which the first item is taken, or `undefined` if it is empty.
  const [sentGoods] = [order.goods ?? []].flat()
  const service = listedGoods(goods_id ?? 0, ordertype === OrderType.Sitter ? 'courierorder' : 'goods')
  const goods = {
    image: sentGoods?.image ?? service?.thumb ?? '',
    title,
    difference: sentGoods?.difference ?? specificationText(serviceGoods(goods_id ?? 0), sku_id ?? 0),
    number,
    price: unitPrice(order),
  }
  return {
    id,
    goods: [goods],
    pay: {
      order_no,
      pay_no: payNumber(order),
      actual_payment: price,
      discount_price: bcsub(total, price),
      total_amount: total,
    },
    paymenttime_text: momentText(paymenttime),
    createtime_text: momentText(createtime),
  }
}

/**
 * Takes only the ids from the bill's orders, and reads the rest from the group orders, which also
 * have freight and a list of goods. The total is goods plus freight, so 50 and 8 give 58; the
 * discount is listed beside it, not subtracted.
 */
function groupOrderDetail(key: string): BillOrder[] {
  const paidOrderIds = ordersOfBill(key).map(({ id }) => id)
  return groupOrders()
    .filter(({ id }) => paidOrderIds.includes(id))
    .map((order) => ({
      id: order.id,
      goods: order.goods.map(({ image, title, difference, number, price }) => ({
        image,
        title,
        difference,
        number,
        price,
      })),
      pay: {
        order_no: order.order_no,
        pay_no: payNumber(order),
        trade_no: `42000${order.order_no}`,
        actual_payment: order.price,
        order_price: order.order_price,
        freight_price: order.freight_price,
        discount_price: order.discount_price,
        total_amount: bcadd(order.order_price, order.freight_price),
      },
      paymenttime_text: momentText(order.paymenttime),
      createtime_text: momentText(order.createtime),
    }))
}

function findServiceRefund(key: string) {
  const refund = refunds().find(({ id }) => String(id) === key)
  if (!refund) return undefined
  const { id, order_id, price, type, reasonId: reason, createtime, completetime } = refund
  return { order: String(order_id), refund: { id, price, type, reason, createtime, completetime } }
}

/** Finds the refund of a bill. For goods, the key has their kind before the id, as for payments. */
function findRefund(key: string) {
  // A key like `kind:12` splits into `kind` and `12`. A plain `12` leaves `id` undefined, which
  // equals no text, so the search goes on among the service refunds.
  const [kind, id] = key.split(':')
  const goodsRefund = goodsRefunds().find((refund) => refund.kind === kind && String(refund.id) === id)
  if (!goodsRefund) return findServiceRefund(key)
  const { type, reason, price, times } = goodsRefund
  // A step that has no time yet is reported as 0.
  const [createtime = 0, completetime = 0] = [times[RefundState.Asked], times[RefundState.Done]]
  return {
    order: `${kind}:${goodsRefund.order_id}`,
    refund: { id: goodsRefund.id, price, type, reason, createtime, completetime },
  }
}

/**
 * Gives `undefined` if the refund or its order can't be found. If the key leads to several orders,
 * the first one is used.
 */
function refundDetail(key: string): BillRefund | undefined {
  const foundRefund = findRefund(key)
  const [order] = foundRefund ? ordersOfBill(foundRefund.order).map(orderDetail) : []
  if (!foundRefund || !order) return undefined
  const { pay, createtime_text, paymenttime_text } = order
  return { order_no: pay.order_no, createtime_text, paymenttime_text, refund: foundRefund.refund }
}

/**
 * All but the three named fields are returned, so a field added to withdrawals goes out too unless
 * it is named here.
 */
const payout = ({ user_id: _, id: _id, createtime: _time, ...outcome }: Withdrawal): Payout => outcome

function topUpDetail(key: string): BillTopUp | undefined {
  const foundTopUp = topUps().find(({ id }) => String(id) === key)
  return foundTopUp && { orderid: foundTopUp.orderid, paytype: foundTopUp.paytype, memo: foundTopUp.memo }
}

function billDetail({ input, user }: Call) {
  const [type, key] = [input.text('type'), input.text('id')]
  // This search ties the key to the user. The lookups of orders, top-ups and refunds below aren't
  // passed the user, so it has to stay in front of them.
  const bill = billsOf(user).find((row) => row.type === type && row.service_ids === key) ?? refuse('账单不存在')
  switch (bill.type) {
    case 'pay':
      return ordersOfBill(key).map(orderDetail)
    case 'groups':
      return groupOrderDetail(key)
    case 'recharge':
      return topUpDetail(key)
    case 'refund':
      return refundDetail(key)
    case 'withdraw':
      return payout(ownRecord(withdrawals(), Number(key), user))
  }
}

export const routes: Routes = {
  'POST /v1/vururada/pay/getBalance': ({ user }) => user.money,
  'POST /v1/vururada/pay/moneyLog': ({ user, input }) => paged(billsOf(user), input),
  'GET /v1/rededa.store.order.pay/details': billDetail,

  'POST /v1/rededa.store.order.pay/userRecharge': recharge,

  'POST /v1/vururada/pay/initialWithdraw': ({ user, input }): WithdrawInit => {
    // Without a bank code the first account is returned, otherwise the first one with this code.
    // `bank` is undefined if there is none.
    const code = input.text('bankCode')
    const bank = payoutAccountsOf(user).find(({ bankCode }) => !code || bankCode === code)
    return { money: user.money, bank, servicefee: PAYOUT_FEE }
  },
  'POST /v1/rededa.store.order.pay/withdrawal': withdraw,
  'POST /v1/vururada/pay/withdraw': withdraw,
  'POST /v1/vururada/pay/withdrawLog': ({ user, input }) =>
    paged(
      withdrawals()
        .filter(({ user_id }) => user_id === user.id)
        .map((record) => withdrawalRecord(user, record)),
      input,
    ),
  'GET /v1/rededa.user.withdraw/detail': ({ user, input }) =>
    withdrawalRecord(user, ownRecord(withdrawals(), input.number('id'), user)),
}
