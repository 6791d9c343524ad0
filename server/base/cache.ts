/**
 * Returns a cached version of `make`. The cache is emptied when it reaches the limit. Several caches can share `values`
 * if their keys differ.
 */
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
