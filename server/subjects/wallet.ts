import type { BillDetail, BillOrder, WithdrawalRecord, WithdrawInit } from '../../src/types/wallet'
import { bcdiv, bcsub, money } from '../../src/common/number'
import { timeFormat } from '../../src/common/time'
import { amountOf, amountRefusal, withdrawalFee } from '../../src/models/wallet'
import { nextId, ownRecord, paged, refuse } from '../base/call'
import { later, state } from '../base/world'
import type { Account } from '../records/account'
import { accountsOf, payoutAccounts } from '../records/bank'
import type { Call, Routes } from '../records/call'
import { keptGoods } from '../records/catalogue'
import { notify } from '../records/notice'
import { orders } from '../records/order'
import { billsOf, changeBalance } from '../records/wallet'

/** The user's balance: what has changed it, and how it is paid out. */

const PAYOUT_SECONDS = 20
/** In per mille. */
const FEE = 6
const DAY = 86_400

const now = () => Math.floor(Date.now() / 1000)
const momentText = (seconds: number) => timeFormat(seconds, 'yyyy-mm-dd hh:MM:ss')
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
function settle(user: Account, withdrawal: Withdrawal, amount: string, holder: string) {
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
  const { bankCode, bankName, cardCode, username } = ownRecord(payoutAccounts(), input.number('account_id'), user)
  const amount = money(amountOf(input.text('money')))
  const refusal = amountRefusal(Number(amount), Number(user.money))
  if (refusal) refuse(refusal)

  const created = withdrawal(nextId(), user.id, bankCode, cardCode, amount)
  changeBalance(user, `-${amount}`, { type: 'withdraw', memo: `提现到${bankName}`, service_ids: String(created.id) })
  withdrawals().unshift(created)
  later(PAYOUT_SECONDS, () => settle(user, created, amount, username))
  return { msg: '提现申请已提交' }
}

/* ---- what is behind a bill ---- */

/** Top-ups that are paid. */
const topUps = state(() =>
  [
    { id: 1, paytype: 'alipay', days: 40 },
    { id: 2, paytype: 'wechat', days: 14 },
    { id: 3, paytype: 'wechat', days: 110 },
    { id: 4, paytype: 'wechat', days: 35 },
  ].map(({ id, paytype, days }) => {
    const number = tradeNumber(id, now() - days * DAY)
    return { id, paytype, orderid: `C${number}`, memo: `42000${number}` }
  }),
)

function orderDetail(id: string, paymenttime: number): BillOrder {
  const order = orders().find((order) => String(order.id) === id) ?? refuse('订单不存在')
  const { goods_id, title, number, price, order_no, createtime } = order
  const image = keptGoods(goods_id)?.thumb ?? ''
  return {
    id: order.id,
    goods: [{ image, title, difference: '', number, price: money(bcdiv(price, number)) }],
    pay: {
      order_no,
      pay_no: `P${order_no}`,
      actual_payment: price,
      discount_price: '0.00',
      total_amount: price,
    },
    paymenttime_text: momentText(paymenttime),
    createtime_text: momentText(createtime),
  }
}

function billDetail({ input, user }: Call): BillDetail | undefined {
  const [type, ids] = [input.text('type'), input.text('id')]
  const bill = billsOf(user).find((known) => known.type === type && known.service_ids === ids) ?? refuse('账单不存在')
  switch (bill.type) {
    case 'pay':
    case 'groups':
      return ids.split(',').map((id) => orderDetail(id, bill.createtime))
    case 'recharge':
      return topUps().find(({ id }) => String(id) === ids)
    case 'withdraw':
      return withdrawalRecord(user, ownRecord(withdrawals(), Number(ids), user))
  }
}

export const routes: Routes = {
  'POST /v1/vururada/pay/getBalance': ({ user }) => user.money,
  'POST /v1/vururada/pay/moneyLog': ({ user, input }) => paged(billsOf(user), input),
  'GET /v1/rededa.store.order.pay/details': billDetail,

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
