/** A number, or the text of one as the server sends money. */
export type Decimal = number | string | null | undefined

/** An amount as it is shown and paid: in yuan with two decimals, halves of a cent upwards. */
export function money(value: Decimal): string {
  // Without it the half of 1.005 would be lost: times 100 that is 100.49999999999999.
  const cents = Number((Number(value ?? 0) * 100).toPrecision(15))
  return (Math.round(cents) / 100).toFixed(2)
}

/** Counts in little room: "thousand" 1.2k and 1.2w, "hundred" 99+. */
export function toFormat<Count extends number | string>(count: Count, kind?: 'thousand' | 'hundred'): Count | string {
  const value = Number(count)
  if (kind === 'thousand' && value > 9999) return `${(value / 10000).toFixed(1)}w`
  if (kind === 'thousand' && value > 999) return `${(value / 1000).toFixed(1)}k`
  if (kind === 'hundred' && value > 99) return '99+'
  return count
}

/** A count in ten thousands, cut and never rounded up: 12345 is 1.2万. */
export const inWan = (count: number): number | string =>
  count > 9999 ? `${(count - (count % 1000)) / 10000}万` : count

export const round = (value: number | string): number => Math.round(Number(value))

/** Bytes in megabytes. */
export const conver = (bytes: number | string, unit = true): string =>
  (Number(bytes) / 1048576).toFixed(1) + (unit ? 'MB' : '')

const ALPHABET = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz'
const UUID = 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'

const draw = (limit: number) => (crypto.getRandomValues(new Uint32Array(1))[0] ?? 0) % limit

/** A random identifier; length 0 gives a UUID. A "u" in front makes it fit for a name. */
export function guid(length = 32, prefixU = true, radix = ALPHABET.length): string {
  const id = length
    ? Array.from({ length }, () => ALPHABET.charAt(draw(radix))).join('')
    : UUID.replace(/[xy]/g, (kind) => ALPHABET.charAt(kind === 'x' ? draw(16) : 8 + draw(4)))
  return prefixU ? `u${id.slice(1)}` : id
}
