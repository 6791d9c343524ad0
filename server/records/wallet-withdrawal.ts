import type { PayoutAccount } from '../../src/types/bank'
import type { WithdrawalRecord } from '../../src/types/wallet'
import { bcadd, bcsub } from '../../src/common/decimal'
import { withdrawalFee } from '../../src/models/wallet'
import { nextId } from '../base/call'
import { DAY, now } from '../base/time'
import { later, state } from '../base/world'
import { accountById, type Account } from './account'
import { notify } from './notice'
import { changeBalance, tradeNumber } from './wallet'

/** Withdrawals from the balance to the user's bank account or payment service. */

const PAYOUT_SECONDS = 20
/** The fee in per mille. */
export const PAYOUT_FEE = 6

type Withdrawal = Omit<WithdrawalRecord, 'before' | 'after'> & { user_id: number }

function withdrawal(id: number, user_id: number, type: string, account: string, amount: string, createtime = now()) {
  const handingfee = withdrawalFee(amount, PAYOUT_FEE)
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

/** Newest first. The bills of withdrawals are among those of the wallet. */
export const withdrawals = state((): Withdrawal[] => {
  const [today, lately, before] = [0, 12, 30].map((days) => now() - days * DAY) as [number, number, number]
  return [
    payOut(withdrawal(3, 1, 'ALIPAY', '13800138000', '50.00', today), '林小满'),
    { ...withdrawal(2, 1, 'WECHAT', 'xiaoman', '80.00', lately), status: 'rejected', memo: NO_ACCOUNT },
    {
      ...withdrawal(1, 1, 'CMB', '6225 8800 2026 0520', '100.00', before),
      status: 'successed',
      transfertime: before + 5400,
    },
  ]
})

/**
 * Decides a withdrawal as the staff. They refuse accounts of other people, and accounts that contain 驳回, so that
 * refusals can be tried out.
 */
function decide(withdrawal: Withdrawal, holder: string) {
  // The user is looked up now, because two accounts may have been merged since.
  const user = accountById(withdrawal.user_id)!
  const amount = bcadd(withdrawal.money, withdrawal.handingfee)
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

function payOut(withdrawal: Withdrawal, holder: string): Withdrawal {
  later(PAYOUT_SECONDS, () => decide(withdrawal, holder))
  return withdrawal
}

/** Takes the money from the balance. The staff decide later whether it is paid out. */
export function addWithdrawal(
  user: Account,
  { bankCode, bankName, cardCode, username }: PayoutAccount,
  amount: string,
) {
  const created = withdrawal(nextId(), user.id, bankCode, cardCode, amount)
  changeBalance(user, `-${amount}`, { type: 'withdraw', memo: `提现到${bankName}`, service_ids: String(created.id) })
  withdrawals().unshift(payOut(created, username))
}

export const hasOpenWithdrawal = (user: { id: number }) =>
  withdrawals().some(({ user_id, status }) => user_id === user.id && status === 'created')
