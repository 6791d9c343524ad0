/** Remembers what it has made, until that is too much. Several may share `made`, each with keys of its own. */
export function kept<Key, Value>(
  limit: number,
  make: (key: Key) => Value,
  made = new Map<Key, Value>(),
): (key: Key) => Value {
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
