/** For lists of any length, because any number of users can register and add rows. */

/** Groups the rows by key in one pass. Returns a function that finds the rows of a key. */
export function grouped<Row, Key>(rows: readonly Row[], keyOf: (row: Row) => Key): (key: Key) => Row[] {
  const groups = new Map<Key, Row[]>()
  for (const row of rows) {
    const group = groups.get(keyOf(row))
    if (group) group.push(row)
    else groups.set(keyOf(row), [row])
  }
  return (key) => groups.get(key) ?? []
}

/**
 * Removes all other rows from the list. Pushes the remaining ones one by one, because a function can't take a hundred
 * thousand arguments.
 */
export function retainOnly<Row>(rows: Row[], isKept: (row: Row) => boolean) {
  const keptRows = rows.filter(isKept)
  rows.length = 0
  for (const row of keptRows) rows.push(row)
}
