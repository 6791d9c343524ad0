/** Page addresses: the one place where query values are written and read. */

/** Addresses name things: an id, a tab, a word to search for. Records are handed over as `given`. */
export type QueryValue = string | number | boolean | null | undefined
export type PageQuery = Record<string, string | undefined>

/** The query text of a page's options; what is empty is left out. */
export function queryParams(options: Record<string, QueryValue>): string {
  return Object.entries(options)
    .filter(([, value]) => value !== '' && value !== null && value !== undefined)
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(String(value))}`)
    .join('&')
}

/** A page's address with its query, or with more of it. */
export function address(path: string, options: Record<string, QueryValue> = {}): string {
  const query = queryParams(options)
  return query ? `${path}${path.includes('?') ? '&' : '?'}${query}` : path
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

export function parseQuery(search: string): PageQuery {
  const query: PageQuery = {}
  for (const pair of search.replace(/^\?/, '').split('&')) {
    if (!pair) continue
    const at = pair.indexOf('=')
    query[decode(at < 0 ? pair : pair.slice(0, at))] = at < 0 ? '' : decode(pair.slice(at + 1))
  }
  return query
}
