import type { PagedResult } from '@/types/common'

/**
 * What an answer must be: rows, a page of rows, or a record with the fields that its caller can't do without.
 * A field named with "[]" holds rows.
 */
export type Shape<T> = 'list' | 'page' | readonly ((keyof T & string) | `${keyof T & string}[]`)[]

const isThere = (value: unknown) => value !== null && value !== undefined

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** The value as its caller needs it: nothing in place of rows is no rows. Answers nothing for a record that isn't whole. */
export function shaped<T>(value: unknown, shape: Shape<T>): T | undefined {
  if (shape === 'list') return (Array.isArray(value) ? value.filter(isThere) : []) as T
  if (shape === 'page') {
    const page = isRecord(value) ? value : {}
    const empty: PagedResult<unknown> = { total: 0, current_page: 1, last_page: 1, data: [] }
    return { ...empty, ...page, data: shaped(page.data, 'list') } as T
  }
  if (!isRecord(value)) return undefined
  const record = { ...value }
  for (const field of shape) {
    const name = field.replace('[]', '')
    if (name !== field) record[name] = shaped(value[name], 'list')
    else if (!isThere(value[name])) return undefined
  }
  return record as T
}
