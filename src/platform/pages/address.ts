/** Builds and parses page addresses. */

/** A value in a page address, such as an id, a tab or a search term. Records are passed as `given`. */
export type QueryValue = string | number | boolean | null | undefined
export type PageQuery = Record<string, string | undefined>

/** Returns the query string of a page's options, without empty ones. */
export function queryParams(options: Record<string, QueryValue>): string {
  return Object.entries(options)
    .filter(([, value]) => value !== '' && value !== null && value !== undefined)
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(String(value))}`)
    .join('&')
}

/** Returns a page's address with these options added to its query. */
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
