/*
 * Follows a withdrawal amount from the typed text through parsing and the limits to the fee.
 */
import { expect, it } from 'vitest'
import { amountRefusal, amountWarning, cleanAmount, parseAmount, withdrawalFee } from './wallet'

it('cuts a typed text to a valid amount', () => {
  // At most eight digits stay before the point and two after it, while an unfinished '12.' is
  // kept.
  expect(['123456789', '12.345', '12.', '.5', '1.2.3'].map(cleanAmount)).toEqual([
    '12345678',
    '12.34',
    '12.',
    '.5',
    '1.2',
  ])
  // '1.005' has too many decimals and gives 0 instead of being rounded.
  expect(['12.5', '12.', '.', '', '-3', '1.005', 'NaN'].map(parseAmount)).toEqual([12.5, 12, 0, 0, 0, 0, 0])
})

// If an amount exceeds both limits, the lower one decides the warning. A `most` of 0 sets no
// maximum.
it.each([
  { amount: 250, balance: 300, most: 200, warning: '单次提现不可超过200元' },
  { amount: 350, balance: 300, most: 200, warning: '单次提现不可超过200元' },
  { amount: 150, balance: 100, most: 200, warning: '输入金额超过可用余额' },
  { amount: 300, balance: 100, most: 200, warning: '输入金额超过可用余额' },
  { amount: 300, balance: 300, most: 0, warning: '' },
])(
  'returns the warning for $amount with a balance of $balance and a maximum of $most',
  ({ amount, balance, most, warning }) => expect(amountWarning(amount, balance, most)).toBe(warning),
)

it('refuses amounts of zero, above the limit and above the balance, and calculates the fee', () => {
  expect([0, 500, 500.01, 700.5].map((amount) => amountRefusal(amount, 700))).toEqual([
    '请填写正确金额',
    '',
    '单笔提现金额不能超过 500 元',
    '单笔提现金额不能超过 500 元',
  ])
  expect([35, 35.01].map((amount) => amountRefusal(amount, 35))).toEqual(['', '提现金额不能超过 35 元'])
  // The rate is per thousand: 100 * 6 / 1000 is 0.60, and 0.83 gives 0.00498, shown as 0.00.
  expect([withdrawalFee(100, 6), withdrawalFee(0.83, 6)]).toEqual(['0.60', '0.00'])
})
