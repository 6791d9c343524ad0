/** What is made up is the same each time, and kept for the next. */

/** A number from 0 to 1, always the same for the same numbers. */
export function chance(...numbers: number[]): number {
  let mixed = 0x9e3779b9
  for (const number of numbers) {
    mixed = Math.imul(mixed ^ number, 0x85ebca6b)
    mixed = Math.imul(mixed ^ (mixed >>> 13), 0xc2b2ae35)
    mixed ^= mixed >>> 16
  }
  return (mixed >>> 0) / 2 ** 32
}

/** Remembers what it has made, until that is too much. */
export function kept<Key, Value>(limit: number, make: (key: Key) => Value): (key: Key) => Value {
  const made = new Map<Key, Value>()
  return (key) => {
    let value = made.get(key)
    if (value === undefined) {
      if (made.size === limit) made.clear()
      value = make(key)
      made.set(key, value)
    }
    return value
  }
}
