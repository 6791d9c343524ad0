/** Page addresses: the one place where query values are written and read. */

export type QueryValue = string | number | boolean | object | null | undefined
export type PageQuery = Record<string, string | string[] | undefined>

const encode = (value: QueryValue) =>
  encodeURIComponent(typeof value === 'object' ? JSON.stringify(value) : String(value))

/** The query text of a page's options; what is empty is left out. */
export function queryParams(options: Record<string, QueryValue>): string {
  return Object.entries(options)
    .filter(([, value]) => value !== '' && value !== null && value !== undefined)
    .flatMap(([key, value]) =>
      Array.isArray(value)
        ? value.map((element: QueryValue) => `${encodeURIComponent(key)}[]=${encode(element)}`)
        : [`${encodeURIComponent(key)}=${encode(value)}`],
    )
    .join('&')
}

/** A page's address with its query. Whole records travel as one encoded value. */
export function address(path: string, options: Record<string, QueryValue> = {}): string {
  const query = queryParams(options)
  return query ? `${path}?${query}` : path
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
    const key = decode(at < 0 ? pair : pair.slice(0, at))
    const value = at < 0 ? '' : decode(pair.slice(at + 1))
    if (key.endsWith('[]')) {
      const name = key.slice(0, -2)
      query[name] = [...((query[name] as string[] | undefined) ?? []), value]
    } else {
      query[key] = value
    }
  }
  return query
}

/** The fields that hold no record, but a value or a list. */
type Value<T> = {
  [Name in keyof T & string]: NonNullable<T[Name]> extends readonly unknown[] | string | number | boolean ? Name : never
}[keyof T & string]

/** A value or list without which a page can't show a record, also one of a record within. */
type Need<T> = Value<T> | `${keyof T & string}.${string}`

const valueAt = (record: unknown, path: string) =>
  path.split('.').reduce((inner, name) => (inner as Record<string, unknown> | null | undefined)?.[name], record)

/** Where a text belongs, a record in an address reads as none, instead of "[object Object]". */
class WrittenRecord {
  toString() {
    return ''
  }
}

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

function parse(text: unknown): unknown {
  const written = (_: string, value: unknown) =>
    isRecord(value) ? (Object.setPrototypeOf(value, WrittenRecord.prototype) as object) : value
  try {
    return typeof text === 'string' ? JSON.parse(text, written) : undefined
  } catch {
    return undefined
  }
}

function isWhole(value: unknown, needs: string[]) {
  const isThere = (field: unknown) => field !== undefined && field !== null && !isRecord(field)
  return isRecord(value) && needs.every((need) => isThere(valueAt(value, need)))
}

/** Reads a record that travelled as text. Anyone can write an address: what isn't whole is no record. */
export function readRecord<T extends object>(text: unknown, ...needs: Need<T>[]): T | undefined {
  const value = parse(text)
  return isWhole(value, needs) ? (value as T) : undefined
}

/** The same for several, which are none when one of them isn't whole. */
export function readRecords<T extends object>(text: unknown, ...needs: Need<T>[]): T[] {
  const value = parse(text)
  return Array.isArray(value) && value.every((row) => isWhole(row, needs)) ? (value as T[]) : []
}

/** Reads a text that travelled as JSON, or a list of them. */
export const readTexts = (text: unknown): string[] =>
  [parse(text)].flat().filter((value): value is string => typeof value === 'string' && value !== '')
