/** Remembers what it has made, until that is too much. Several may share `values`, each with keys of its own. */
export function cache<Key, Value>(
  limit: number,
  make: (key: Key) => Value,
  values = new Map<Key, Value>(),
): (key: Key) => Value {
  return (key) => {
    let value = values.get(key)
    if (value === undefined) {
      if (values.size === limit) values.clear()
      value = make(key)
      values.set(key, value)
    }
    return value
  }
}
