import { lettersLeft } from '../../src/common/letters'
import { MOST_LETTERS } from '../../src/common/limits'
import { undeclared } from '../../src/common/request/undeclared'
import type { PagedResult } from '../../src/types/common'
import { state } from './world'

/** A refused call: the text is for the user. */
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

/** An answer that is a text alone. */
export class Said {
  constructor(readonly text: string) {}
}

/** A copy, since a part of a text keeps all of it in memory, such as a million blanks that were cut off. */
const copyOf = (text: string) => Buffer.from(text).toString()

/**
 * Removes half letters, which would break whatever writes the text on, and letters that turn the direction: these would
 * show another text than the one that was checked, and turn what stands beside it.
 */
const textOf = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number'
    ? copyOf(
        String(value)
          .replace(/[\p{Surrogate}\p{Bidi_Control}]/gu, '')
          .trim(),
      )
    : ''

function checkLength(most: number, text: string, title = '内容'): string {
  // A letter has one place or two: only what lies between is counted.
  const fits = text.length <= most || (text.length <= 2 * most && lettersLeft(most, text) >= 0)
  return fits ? text : refuse(`${title}不能超过${most}字`)
}

/** The most days that can be booked at once. No other list of a call gets longer. */
const MOST_ROWS = 1000

/** In letters of JSON. */
const LARGEST_RECORD = 30_000

/** Lists and records may lie so deep in each other. Whatever reads them later has to go as deep. */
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
 * What a call brought, read with the type that is wanted; anything else counts as absent. What is longer or deeper than
 * it may be is refused here, before anything searches or keeps it.
 */
export class Input {
  private readonly values: Record<string, unknown>
  /** What `textOf` has made of the values, since searches read a text again for each row. */
  private readonly texts: Record<string, string> = {}

  /** `readValues` holds what has been read of it so far. */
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

  /** The names of what nobody has read. */
  unreadNames(): string[] {
    return undeclared(this.values, this.readValues)
  }

  has(name: string): boolean {
    return this.values[name] !== undefined
  }

  /** A text of more letters than most fields take has to be named as such. `title` is what the refusal speaks of. */
  text(name: string, most = MOST_LETTERS, title?: string): string {
    return checkLength(most, (this.texts[name] ??= textOf(this.value(name))), title)
  }

  number(name: string, otherwise = 0): number {
    const text = this.text(name)
    return text !== '' && Number.isFinite(Number(text)) ? Number(text) : otherwise
  }

  /** A whole number from 1 on. */
  count(name: string, otherwise: number): number {
    const number = this.number(name)
    return Number.isInteger(number) && number > 0 ? number : otherwise
  }

  /** All of it as it came, for who keeps it whole. */
  whole(most = LARGEST_RECORD): Record<string, unknown> {
    return JSON.stringify(this.all).length > most ? refuse('内容过长，请精简后再试') : this.all
  }

  /** A list, or a text of values joined by ",". */
  list(name: string): string[] {
    const value = this.value(name)
    const texts = Array.isArray(value) ? value : textOf(value).split(',')
    return checkCount(texts)
      .map((text) => checkLength(MOST_LETTERS, textOf(text)))
      .filter(Boolean)
  }

  /** A record, also one that came as JSON text. */
  record(name: string): Input | undefined {
    const value = this.values[name]
    const record = typeof value === 'string' ? parse(value) : value
    if (typeof record !== 'object' || record === null) return undefined
    const readInside = this.readValues[name]
    return new Input(record, Object(typeof readInside === 'object' ? readInside : (this.readValues[name] = {})))
  }

  /** A list of records, also one that came as JSON text. */
  records(name: string): Input[] {
    const rows = this.record(name)
    return rows && Array.isArray(rows.values)
      ? checkCount(rows.values).flatMap((row, at) => (typeof row === 'object' && rows.record(String(at))) || [])
      : []
  }
}

/** With this in its environment, as for browser tests, the server writes all numbers as texts, as a real one may do. */
export const isLoose = Boolean(process.env.NUMBERS_AS_TEXTS)

/** For `JSON.stringify`. */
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

/** A page of records, each as the app reads it. */
export function pageOf<Row, Shown>(
  rows: readonly Row[],
  input: Input,
  show: (row: Row) => Shown,
  limit?: number,
): PagedResult<Shown> {
  const page = paged(rows, input, limit)
  return { ...page, data: page.data.map((row) => show(row)) }
}

/** The user's own record of that id. Somebody else's is as good as none. */
export function ownRecord<Row extends { id: number; user_id: number }>(
  rows: readonly Row[],
  id: number,
  user: { id: number },
  refusal = '记录不存在',
): Row {
  return rows.find((row) => row.id === id && row.user_id === user.id) ?? refuse(refusal)
}

const givenIds = state(() => ({ last: 100_000 }))

/** No number is given twice: others may still name a record that is gone. */
export const nextId = () => ++givenIds().last
