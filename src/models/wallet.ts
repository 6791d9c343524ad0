import { bcdiv, bcmul } from '@/common/decimal'
import { money, type Decimal } from '@/common/number'

/** What has come in has a plus. */
export const signed = (amount: string) => (Number(amount) > 0 ? `+${amount}` : amount)

/** What stays of an amount while it is typed: 8 digits, and two after the point. */
export const typedAmount = (text: string) => /^\d{0,8}(\.\d{0,2})?/.exec(text)?.[0] ?? ''

/** An amount that can be paid; 0 for anything else. */
export const amountOf = (text: Decimal) => (typedAmount(String(text ?? '')) === String(text) ? Number(text) || 0 : 0)

/** What a balance can pay. Below 0 the user owes the platform money, and still gets what costs nothing. */
export const available = (balance: Decimal) => Math.max(0, Number(balance ?? 0))

/** What one withdrawal takes at most, whatever the platform allows beside that. */
const MOST = 500

/** What a withdrawal costs; `rate` is in per mille. */
export const withdrawalFee = (amount: Decimal, rate: number) => money(bcdiv(bcmul(amount, rate), 1000))

/** What is wrong with an amount while it is typed. `most` is 0 for no maximum. */
export function amountWarning(amount: number, balance: number, most: number): string {
  if (most > 0 && amount > most && (amount <= balance || balance >= most)) return `单次提现不可超过${most}元`
  return amount > balance ? '输入金额超过可用余额' : ''
}

/** Why the amount can't be withdrawn; the server thinks the same. */
export function amountRefusal(amount: number, balance: number): string {
  if (!amount) return '请填写正确金额'
  if (amount > MOST) return `单笔提现金额不能超过 ${MOST} 元`
  return amount > balance ? `提现金额不能超过 ${balance} 元` : ''
}

export const withdrawalStates: Record<string, string> = {
  created: '申请中',
  successed: '成功',
  rejected: '已拒绝',
}
