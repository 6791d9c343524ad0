const isObject = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null

const isEmpty = (value: unknown) => !value || (isObject(value) && !Object.keys(value).length)

/** Returns the names of non-empty fields that a response contains but its declaration doesn't. */
export function undeclared(answer: unknown, known: unknown, name = ''): string[] {
  if (!isObject(answer) || !isObject(known)) return []
  const names = Object.entries(answer).flatMap(([key, value]) => {
    const inner = Array.isArray(answer) ? `${name}[]` : name ? `${name}.${key}` : key
    return key in known ? undeclared(value, known[key], inner) : isEmpty(value) ? [] : inner
  })
  return [...new Set(names)]
}

export function reportUndeclared(url: string, answer: unknown, known: unknown) {
  const names = undeclared(answer, known)
  if (names.length) console.error(`${url} answers more than is declared: ${names.join(', ')}`)
}
