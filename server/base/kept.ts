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
