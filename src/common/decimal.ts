import Big from 'big.js'
import type { Decimal } from './number'

// The server sends an empty text where there is no amount.
const toBig = (value: Decimal) => new Big(value === null || value === undefined || value === '' ? 0 : value)

/**
 * Formats a result with at least two decimals and without rounding, so that a sum of prices can be shown and calculated
 * with. A product or quotient may have more decimals: `money` rounds it to cents.
 */
const format = (value: Big) => {
  const exact = value.toFixed()
  const decimals = exact.split('.')[1]?.length ?? 0
  return decimals < 2 ? value.toFixed(2) : exact
}

export const bcadd = (one: Decimal, other: Decimal): string => format(toBig(one).plus(toBig(other)))
export const bcsub = (one: Decimal, other: Decimal): string => format(toBig(one).minus(toBig(other)))
export const bcmul = (one: Decimal, other: Decimal): string => format(toBig(one).times(toBig(other)))
export const bcdiv = (one: Decimal, other: Decimal): string => format(toBig(one).div(toBig(other)))
export const bcmin = (one: string, other: string): string => (toBig(one).lte(toBig(other)) ? one : other)
export const bcsum = (amounts: readonly Decimal[]): string => amounts.reduce<string>(bcadd, '0.00')
