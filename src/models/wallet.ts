import { bcdiv, bcmul } from '@/common/decimal'
import { money, type Decimal } from '@/common/number'

/** Adds a plus sign to positive amounts. */
export const withSign = (amount: string) => (Number(amount) > 0 ? `+${amount}` : amount)

/** Cuts a typed amount to 8 digits and two decimal places. */
export const cleanAmount = (text: string) => /^\d{0,8}(\.\d{0,2})?/.exec(text)?.[0] ?? ''

/** Parses a typed amount. Returns 0 for invalid texts. */
export const parseAmount = (text: Decimal) => (cleanAmount(String(text ?? '')) === String(text) ? Number(text) || 0 : 0)

/** Returns the available balance. It is 0 if the user owes money, so that free orders can still be paid. */
export const availableBalance = (balance: Decimal) => Math.max(0, Number(balance ?? 0))

/** The maximum for one withdrawal in yuan, even if the platform's own limit is higher. */
const MAX_WITHDRAWAL = 500

/** Returns the fee for a withdrawal. `rate` is in per mille. */
export const withdrawalFee = (amount: Decimal, rate: number) => money(bcdiv(bcmul(amount, rate), 1000))

/** Returns a warning while the user types an amount; empty for none. `max` is 0 for no maximum. */
export function amountWarning(amount: number, balance: number, max: number): string {
  if (max > 0 && amount > max && (amount <= balance || balance >= max)) return `单次提现不可超过${max}元`
  return amount > balance ? '输入金额超过可用余额' : ''
}

/** Returns why the amount can't be withdrawn; empty if it can. The server checks the same rules. */
export function amountRefusal(amount: number, balance: number): string {
  if (!amount) return '请填写正确金额'
  if (amount > MAX_WITHDRAWAL) return `单笔提现金额不能超过 ${MAX_WITHDRAWAL} 元`
  return amount > balance ? `提现金额不能超过 ${balance} 元` : ''
}

export const withdrawalStates: Record<string, string> = {
  created: '申请中',
  successed: '成功',
  rejected: '已拒绝',
}
