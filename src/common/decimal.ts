import Big from 'big.js'
import type { Decimal } from './number'

// The server sends an empty text where there is no amount.
const decimal = (value: Decimal) => new Big(value === null || value === undefined || value === '' ? 0 : value)

/**
 * Formats a result with at least two decimals and without rounding, so that a sum of prices can be shown and calculated
 * with. A product or quotient may have more decimals: `money` rounds it to cents.
 */
const text = (value: Big) => {
  const exact = value.toFixed()
  const decimals = exact.split('.')[1]?.length ?? 0
  return decimals < 2 ? value.toFixed(2) : exact
}

export const bcadd = (one: Decimal, other: Decimal): string => text(decimal(one).plus(decimal(other)))
export const bcsub = (one: Decimal, other: Decimal): string => text(decimal(one).minus(decimal(other)))
export const bcmul = (one: Decimal, other: Decimal): string => text(decimal(one).times(decimal(other)))
export const bcdiv = (one: Decimal, other: Decimal): string => text(decimal(one).div(decimal(other)))
export const bcmin = (one: string, other: string): string => (decimal(one).lte(decimal(other)) ? one : other)
export const bcsum = (amounts: readonly Decimal[]): string => amounts.reduce<string>(bcadd, '0.00')
