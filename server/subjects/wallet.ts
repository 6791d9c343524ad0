import { OrderType } from '../../src/types/order'
import { RefundState } from '../../src/types/refund'
import type {
  BillDetail,
  BillOrder,
  BillRefund,
  BillTopUp,
  WithdrawalRecord,
  WithdrawInit,
} from '../../src/types/wallet'
import { bcsub, money } from '../../src/common/number'
import { timeFormat } from '../../src/common/time'
import { amountOf, amountRefusal, withdrawalFee } from '../../src/models/wallet'
import { nextId, ownRecord, paged, refuse } from '../base/call'
import { DAY, momentText, now } from '../base/time'
import { later, state } from '../base/world'
import { accounts, type Account } from '../records/account'
import { accountsOf } from '../records/bank'
import type { Call, Routes } from '../records/call'
import { charge, ordersOfBill } from '../records/cashier'
import { keptGoods, serviceGoods, specificationText } from '../records/catalogue'
import { goodsRefunds } from '../records/goods-refund'
import { notify } from '../records/notice'
import { unitPrice } from '../records/order'
import { refunds, refundTexts } from '../records/refund'
import { billsOf, changeBalance } from '../records/wallet'

/** The user's balance: what has changed it, how it is filled, and how it is paid out. */

const PAYOUT_SECONDS = 20
/** In per mille. */
const FEE = 6

const tradeNumber = (id: number, createtime: number) =>
  timeFormat(createtime, 'yyyymmddhhMMss') + String(id).padStart(8, '0')

/* ---- withdrawals ---- */

type Withdrawal = Omit<WithdrawalRecord, 'before' | 'after'> & { user_id: number }

function withdrawal(id: number, user_id: number, type: string, account: string, amount: string, createtime = now()) {
  const handingfee = withdrawalFee(amount, FEE)
  const record: Withdrawal = {
    id,
    user_id,
    type,
    account,
    money: bcsub(amount, handingfee),
    handingfee,
    status: 'created',
    memo: '',
    transfertime: 0,
    orderid: tradeNumber(id, createtime),
    createtime,
  }
  return record
}

const NO_ACCOUNT = '收款账户不存在，请核对后重新提现'
const OTHER_NAME = '收款账户姓名与实名信息不一致'

/** Newest first. Their bills stand with the others. */
const withdrawals = state((): Withdrawal[] => {
  const [today, lately, before] = [0, 12, 30].map((days) => now() - days * DAY) as [number, number, number]
  return [
    withdrawal(3, 1, 'ALIPAY', '13800138000', '50.00', today),
    { ...withdrawal(2, 1, 'WECHAT', 'xiaoman', '80.00', lately), status: 'rejected', memo: NO_ACCOUNT },
    {
      ...withdrawal(1, 1, 'CMB', '6225 8800 2026 0520', '100.00', before),
      status: 'successed',
      transfertime: before + 5400,
    },
  ]
})

/** With the balance before and after it, which its bill knows. */
function withdrawalRecord(user: Account, { user_id: _, ...record }: Withdrawal): WithdrawalRecord {
  const bill = billsOf(user).find(({ type, service_ids }) => type === 'withdraw' && service_ids === String(record.id))
  return { ...record, before: bill?.before ?? '', after: bill?.after ?? '' }
}

/** Staff pay nobody else, and refuse what contains 驳回, so that this answer can be seen too. */
function settle(withdrawal: Withdrawal, amount: string, holder: string) {
  // Two accounts may have become one since.
  const user = accounts().find(({ id }) => id === withdrawal.user_id)
  if (!user) return
  const memo =
    holder !== user.kejcrmuser.realname ? OTHER_NAME : withdrawal.account.includes('驳回') ? NO_ACCOUNT : undefined
  if (memo) {
    Object.assign(withdrawal, { status: 'rejected', memo })
    changeBalance(user, amount, { type: 'sys', memo: '提现未通过，金额已退回', service_ids: '' })
  } else {
    Object.assign(withdrawal, { status: 'successed', transfertime: now() })
  }
  notify(user.id, 'notice', {
    title: memo ? '提现未通过' : '提现已到账',
    content: memo ? `${memo}，${amount} 元已退回您的余额。` : `${withdrawal.money} 元已转入您的收款账户。`,
    url: '/pages/user/money/witlist',
    modules: 'withdraw',
    modules_id: withdrawal.id,
  })
}

function withdraw({ input, user }: Call) {
  if (user.status !== 'normal') refuse('账号封禁期间不能提现')
  if (user.kejcrmuser.realnameauthentication !== 1) refuse('请先完成实名认证')
  const account = accountsOf(user).find(({ id }) => id === input.number('account_id'))
  const { bankCode, bankName, cardCode, username } = account ?? refuse('收款账户已删除，请重新选择')
  const amount = money(amountOf(input.text('money')))
  const refusal = amountRefusal(Number(amount), Number(user.money))
  if (refusal) refuse(refusal)

  const created = withdrawal(nextId(), user.id, bankCode, cardCode, amount)
  changeBalance(user, `-${amount}`, { type: 'withdraw', memo: `提现到${bankName}`, service_ids: String(created.id) })
  withdrawals().unshift(created)
  later(PAYOUT_SECONDS, () => settle(created, amount, username))
  return { msg: '提现申请已提交' }
}

/* ---- top-ups ---- */

interface TopUp extends BillTopUp {
  id: number
}

function topUp(id: number, paytype: string, createtime = now()): TopUp {
  const number = tradeNumber(id, createtime)
  return { id, paytype, orderid: `C${number}`, memo: `42000${number}` }
}

/** Those that are paid. */
const topUps = state(() => [
  topUp(1, 'alipay', now() - 40 * DAY),
  topUp(2, 'wechat', now() - 14 * DAY),
  topUp(3, 'wechat', now() - 110 * DAY),
  topUp(4, 'wechat', now() - 35 * DAY),
])

function recharge(call: Call) {
  const { input, user } = call
  const amount = amountOf(input.text('money'))
  if (!amount) refuse('请输入充值金额')
  const id = nextId()
  const paytype = input.text('type')
  return charge(call, {
    amount: money(amount),
    subject: 'Tovimo充值',
    paid: () => {
      topUps().push(topUp(id, paytype))
      const memo = `${paytype === 'alipay' ? '支付宝' : '微信支付'}充值`
      changeBalance(user, amount, { type: 'recharge', memo, service_ids: String(id) })
    },
    scanned: { modules: 'rechargepaytouser', modules_id: id, url: '/pages/user/money/money' },
  })
}

/* ---- what is behind a bill ---- */

type PaidOrder = ReturnType<typeof ordersOfBill>[number]

function orderDetail(order: PaidOrder): BillOrder {
  const { id, order_no, title, price, number = 1, detail, goods_id, sku_id, ordertype } = order
  const { paymenttime, createtime = paymenttime } = order
  const total = detail?.order_price ?? price
  const goods = {
    image: keptGoods(goods_id ?? 0, ordertype === OrderType.Sitter ? 'courierorder' : 'goods')?.thumb ?? '',
    title,
    difference: specificationText(serviceGoods(goods_id ?? 0), sku_id ?? 0),
    number,
    price: unitPrice(order),
  }
  return {
    id,
    goods: [goods],
    pay: {
      order_no,
      pay_no: `P${order_no}`,
      actual_payment: price,
      discount_price: bcsub(total, price),
      total_amount: total,
      order_price: total,
      trade_no: `42000${order_no}`,
      freight_price: '0.00',
    },
    paymenttime_text: momentText(paymenttime),
    createtime_text: momentText(createtime),
  }
}

function findServiceRefund(key: string) {
  const refund = refunds().find(({ id }) => String(id) === key)
  if (!refund) return undefined
  const { id, order_id, price, type, reasonId, createtime, completetime } = refund
  return { id, order_id, price, type, reason: reasonId, createtime, completetime, ...refundTexts(refund) }
}

/** A refund of goods names its kind before its number, as payments do. */
function findRefund(key: string) {
  const [id, kind] = key.split(':').reverse()
  const goods = goodsRefunds().find((refund) => refund.kind === kind && String(refund.id) === id)
  if (!goods) return findServiceRefund(key)
  const { price, type, reason, integral, times } = goods
  const [createtime = 0, completetime = 0] = [times[RefundState.Asked], times[RefundState.Done]]
  return {
    id: goods.id,
    order_id: `${kind}:${goods.order_id}`,
    price,
    type,
    reason,
    integral,
    createtime,
    completetime,
  }
}

function refundDetail(key: string): BillRefund | undefined {
  const refund = findRefund(key)
  const [order] = refund ? ordersOfBill(String(refund.order_id)).map(orderDetail) : []
  if (!refund || !order) return undefined
  const { pay, createtime_text, paymenttime_text } = order
  return { order_no: pay.order_no, createtime_text, paymenttime_text, refund }
}

function billDetail({ input, user }: Call): BillDetail | undefined {
  const [type, key] = [input.text('type'), input.text('id')]
  const bill = billsOf(user).find((known) => known.type === type && known.service_ids === key) ?? refuse('账单不存在')
  switch (bill.type) {
    case 'pay':
    case 'groups':
      return ordersOfBill(key).map(orderDetail)
    case 'recharge':
      return topUps().find(({ id }) => String(id) === key)
    case 'refund':
      return refundDetail(key)
    case 'withdraw':
      return withdrawalRecord(user, ownRecord(withdrawals(), Number(key), user))
  }
}

export const routes: Routes = {
  'POST /v1/vururada/pay/getBalance': ({ user }) => user.money,
  'POST /v1/vururada/pay/moneyLog': ({ user, input }) => paged(billsOf(user), input),
  'GET /v1/rededa.store.order.pay/details': billDetail,

  'POST /v1/rededa.store.order.pay/userRecharge': recharge,

  'POST /v1/vururada/pay/initialWithdraw': ({ user, input }): WithdrawInit => {
    const code = input.text('bankCode')
    const bank = accountsOf(user).find(({ bankCode }) => !code || bankCode === code) ?? null
    return { money: user.money, bank, servicefee: FEE }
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
