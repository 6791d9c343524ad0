/**
 * Walks a response alongside its declaration, collects the paths of fields found only in the
 * response, and logs them as one console error.
 */
const isObject = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null

const isEmpty = (value: unknown) => !value || (isObject(value) && !Object.keys(value).length)

/** Returns the names of non-empty fields that a response contains but its declaration doesn't. */
export function undeclared(response: unknown, declared: unknown, name = ''): string[] {
  // Where the declaration holds null or a primitive, the walk stops and reports nothing deeper.
  if (!isObject(response) || !isObject(declared)) return []
  const names = Object.entries(response).flatMap(([key, value]) => {
    // All entries of an array share one name, so the Set below merges their repeats.
    const inner = Array.isArray(response) ? `${name}[]` : name ? `${name}.${key}` : key
    return key in declared ? undeclared(value, declared[key], inner) : isEmpty(value) ? [] : inner
  })
  return [...new Set(names)]
}

export function reportUndeclared(url: string, response: unknown, declared: unknown) {
  const names = undeclared(response, declared)
  if (names.length) console.error(`${url} answers more than is declared: ${names.join(', ')}`)
}
