/** A number, or a number in a text, as the server sends amounts of money. */
export type Decimal = number | string | null | undefined

/** Formats an amount in yuan with two decimals. Half a cent is rounded up. */
export function money(value: Decimal): string {
  // Without `toPrecision`, 1.005 would be rounded down: times 100 it is 100.49999999999999.
  const cents = Number((Number(value ?? 0) * 100).toPrecision(15))
  return (Math.round(cents) / 100).toFixed(2)
}

/** Shortens a count: 1.2k and 1.2w for "thousand", 99+ for "hundred". */
export function toFormat<Count extends number | string>(count: Count, kind?: 'thousand' | 'hundred'): Count | string {
  const value = Number(count)
  if (kind === 'thousand' && value > 9999) return `${(value / 10000).toFixed(1)}w`
  if (kind === 'thousand' && value > 999) return `${(value / 1000).toFixed(1)}k`
  if (kind === 'hundred' && value > 99) return '99+'
  return count
}

/** Shortens a count to ten thousands, rounded down: 12345 becomes 1.2万. */
export const inWan = (count: number): number | string =>
  count > 9999 ? `${(count - (count % 1000)) / 10000}万` : count

export const round = (value: number | string): number => Math.round(Number(value))

/** Converts bytes to megabytes. */
export const conver = (bytes: number | string, unit = true): string =>
  (Number(bytes) / 1048576).toFixed(1) + (unit ? 'MB' : '')

const ALPHABET = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz'
const UUID = 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'

const randomBelow = (limit: number) => (crypto.getRandomValues(new Uint32Array(1))[0] ?? 0) % limit

/** Returns a random identifier; length 0 makes a UUID. The "u" in front makes it a valid name in HTML and CSS. */
export function guid(length = 32, prefixU = true, radix = ALPHABET.length): string {
  const id = length
    ? Array.from({ length }, () => ALPHABET.charAt(randomBelow(radix))).join('')
    : UUID.replace(/[xy]/g, (kind) => ALPHABET.charAt(kind === 'x' ? randomBelow(16) : 8 + randomBelow(4)))
  return prefixU ? `u${id.slice(1)}` : id
}
