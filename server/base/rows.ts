/** For lists of any length: anybody can register any number of users, and each of them adds rows. */

/** Finds the rows of each key, having gone through all of them once, not once for each key. */
export function grouped<Row, Key>(rows: readonly Row[], keyOf: (row: Row) => Key): (key: Key) => Row[] {
  const groups = new Map<Key, Row[]>()
  for (const row of rows) {
    const group = groups.get(keyOf(row))
    if (group) group.push(row)
    else groups.set(keyOf(row), [row])
  }
  return (key) => groups.get(key) ?? []
}

/** Takes all others out of the list. One by one, since no function takes a hundred thousand arguments. */
export function keep<Row>(rows: Row[], isKept: (row: Row) => boolean) {
  const keptRows = rows.filter(isKept)
  rows.length = 0
  for (const row of keptRows) rows.push(row)
}
