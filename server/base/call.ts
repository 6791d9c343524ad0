import { lettersLeft } from '../../src/common/letters'
import { DEFAULT_MAX_LETTERS } from '../../src/common/limits'
import { undeclared } from '../../src/common/request/undeclared'
import type { PagedResult } from '../../src/types/common'
import { state } from './world'

/** Refuses a call. The text is shown to the user. */
export class Refusal extends Error {
  constructor(
    text: string,
    readonly code = 0,
  ) {
    super(text)
  }
}

export function refuse(text: string): never {
  throw new Refusal(text)
}

/** A response that only consists of a message. */
export class MessageOnly {
  constructor(readonly text: string) {}
}

/** Copies a text, because a substring keeps the whole original in memory, such as a million trimmed spaces. */
const copyOf = (text: string) => Buffer.from(text).toString()

/**
 * Removes unpaired surrogates, which can't be encoded, and characters that change the text direction: the text would
 * look different from the one that was checked, and reverse the text beside it.
 */
const cleanText = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number'
    ? copyOf(
        String(value)
          .replace(/[\p{Surrogate}\p{Bidi_Control}]/gu, '')
          .trim(),
      )
    : ''

function checkLength(most: number, text: string, title = '内容'): string {
  // A letter has a length of 1 or 2, so the letters only have to be counted between these bounds.
  const fits = text.length <= most || (text.length <= 2 * most && lettersLeft(most, text) >= 0)
  return fits ? text : refuse(`${title}不能超过${most}字`)
}

/** The maximum number of days in one booking, and of items in any other list of a call. */
const MOST_ROWS = 1000

/** The maximum length as JSON. */
const LARGEST_RECORD = 30_000

/** The maximum nesting depth of lists and records, because later readers are recursive. */
const MOST_LEVELS = 20

const isDeeper = (value: unknown, levels: number): boolean =>
  typeof value === 'object' &&
  value !== null &&
  (levels === 0 || Object.values(value).some((inner) => isDeeper(inner, levels - 1)))

const checkCount = <Row>(rows: Row[]) => (rows.length > MOST_ROWS ? refuse(`一次最多提交${MOST_ROWS}项`) : rows)

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/**
 * The input of a call. Each value is read with the expected type, and counts as missing if it has another one. Values
 * that are too long or too deeply nested are refused here, before they are searched or stored.
 */
export class Input {
  private readonly values: Record<string, unknown>
  /** A cache for `cleanText`, because searches read the same text for each row. */
  private readonly texts: Record<string, string> = {}

  /** `readValues` collects the values that have been read. */
  constructor(
    values: unknown,
    private readonly readValues: Record<string, unknown> = {},
  ) {
    this.values = isDeeper(values, MOST_LEVELS) ? refuse('内容层级过多，请精简后再试') : Object(values)
  }

  private value(name: string): unknown {
    return (this.readValues[name] = this.values[name])
  }

  get all(): Record<string, unknown> {
    Object.assign(this.readValues, this.values)
    return this.values
  }

  /** Returns the names of the fields that haven't been read. */
  unreadNames(): string[] {
    return undeclared(this.values, this.readValues)
  }

  has(name: string): boolean {
    return this.values[name] !== undefined
  }

  /**
   * Returns a text. A field that takes more letters than usual needs its own limit. `title` is the field's name in the
   * refusal.
   */
  text(name: string, most = DEFAULT_MAX_LETTERS, title?: string): string {
    return checkLength(most, (this.texts[name] ??= cleanText(this.value(name))), title)
  }

  number(name: string, otherwise = 0): number {
    const text = this.text(name)
    return text !== '' && Number.isFinite(Number(text)) ? Number(text) : otherwise
  }

  /** Returns an integer of at least 1. */
  count(name: string, otherwise: number): number {
    const number = this.number(name)
    return Number.isInteger(number) && number > 0 ? number : otherwise
  }

  /** Returns all values unchanged, for records that are stored as they are. */
  whole(most = LARGEST_RECORD): Record<string, unknown> {
    return JSON.stringify(this.all).length > most ? refuse('内容过长，请精简后再试') : this.all
  }

  /** Returns a list of texts, which may also be sent as one text separated by commas. */
  list(name: string): string[] {
    const value = this.value(name)
    const texts = Array.isArray(value) ? value : cleanText(value).split(',')
    return checkCount(texts)
      .map((text) => checkLength(DEFAULT_MAX_LETTERS, cleanText(text)))
      .filter(Boolean)
  }

  /** Returns a record, which may also be sent as JSON text. */
  record(name: string): Input | undefined {
    const value = this.values[name]
    const record = typeof value === 'string' ? parse(value) : value
    if (typeof record !== 'object' || record === null) return undefined
    const readInside = this.readValues[name]
    return new Input(record, Object(typeof readInside === 'object' ? readInside : (this.readValues[name] = {})))
  }

  /** Returns a list of records, which may also be sent as JSON text. */
  records(name: string): Input[] {
    const rows = this.record(name)
    return rows && Array.isArray(rows.values)
      ? checkCount(rows.values).flatMap((row, at) => (typeof row === 'object' && rows.record(String(at))) || [])
      : []
  }
}

/** Whether the server sends all numbers as texts, as a real server may do. Browser tests turn this on. */
export const sendsNumbersAsTexts = Boolean(process.env.NUMBERS_AS_TEXTS)

/** A replacer for `JSON.stringify`. */
export const numbersAsTexts = (name: string, value: unknown) =>
  typeof value === 'number' && name !== 'code' ? String(value) : value

const LONGEST_PAGE = 100

export function paged<Row>(rows: readonly Row[], input: Input, limit = input.count('limit', 10)): PagedResult<Row> {
  const page = input.count('page', 1)
  const size = Math.min(limit, LONGEST_PAGE)
  return {
    total: rows.length,
    current_page: page,
    last_page: Math.max(1, Math.ceil(rows.length / size)),
    data: rows.slice((page - 1) * size, page * size),
  }
}

/** Returns a page of records, each converted by `show`. */
export function pageOf<Row, Shown>(
  rows: readonly Row[],
  input: Input,
  show: (row: Row) => Shown,
  limit?: number,
): PagedResult<Shown> {
  const page = paged(rows, input, limit)
  return { ...page, data: page.data.map((row) => show(row)) }
}

/** Returns the user's record with this id. Records of other users count as missing. */
export function ownRecord<Row extends { id: number; user_id: number }>(
  rows: readonly Row[],
  id: number,
  user: { id: number },
  refusal = '记录不存在',
): Row {
  return rows.find((row) => row.id === id && row.user_id === user.id) ?? refuse(refusal)
}

const givenIds = state(() => ({ last: 100_000 }))

/** Returns a new id. Ids are never reused, because other records may still refer to a deleted one. */
export const nextId = () => ++givenIds().last
