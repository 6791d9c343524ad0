import type { PagedResult } from '@/types/common'

/** What an answer must be: rows, a page of rows, or a record with the fields that its caller can't do without. */
export type Shape<T> = 'list' | 'page' | readonly (keyof T & string)[]

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** The value as its caller needs it: nothing in place of rows is no rows. Answers nothing for a record that isn't whole. */
export function shaped<T>(value: unknown, shape: Shape<T>): T | undefined {
  if (shape === 'list') return (Array.isArray(value) ? value : []) as T
  if (shape === 'page') {
    const page = isRecord(value) ? value : {}
    const empty: PagedResult<unknown> = { total: 0, current_page: 1, last_page: 1, data: [] }
    return { ...empty, ...page, data: shaped(page.data, 'list') } as T
  }
  const isWhole = isRecord(value) && shape.every((field) => (value[field] ?? undefined) !== undefined)
  return isWhole ? (value as T) : undefined
}
