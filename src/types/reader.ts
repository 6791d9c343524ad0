import { limitRareLetters } from './rare-letters'

/**
 * Declarations of records from outside the app, such as responses. A declaration makes the record's type and parses the
 * values that arrive. Missing fields become "", 0, false or an empty list. Only a missing `needed` field makes a record
 * invalid, and a list leaves out invalid rows. Undeclared fields are dropped.
 */

export interface Reader<T> {
  /** Returns `undefined` if the value can't be parsed. */
  read: (value: unknown) => T | undefined
  /** Returns the value for a field where `read` returns `undefined`. */
  none: (field?: string) => T
}

export interface Optional<T> extends Reader<T | undefined> {
  isOptional: true
}

export type Read<Declared> = Declared extends Reader<infer T> ? T : never

type Fields = Record<string, Reader<unknown>>
type OptionalIn<F extends Fields> = { [K in keyof F]: F[K] extends Optional<unknown> ? K : never }[keyof F]
type RecordOf<F extends Fields> = { [K in Exclude<keyof F, OptionalIn<F>>]: Read<F[K]> } & {
  [K in OptionalIn<F>]?: Read<F[K]>
} extends infer Fields
  ? { [K in keyof Fields]: Fields[K] }
  : never

const isMissing = (value: unknown) => value === null || value === undefined

const isObject = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null

/** Parses a value. Returns `undefined` and logs the reason if a `needed` field is missing. */
export function read<T>(reader: Reader<T>, value: unknown): T | undefined {
  try {
    return reader.read(value)
  } catch (error) {
    console.warn('Left out:', error)
    return undefined
  }
}

function refuse(field = 'it'): never {
  throw new Error(`${field} is missing`)
}

/** Parses a missing response as an empty one, as records do with their fields. */
export const orDefault = <T>(reader: Reader<T>): Reader<T> => ({
  ...reader,
  read: (value) => reader.read(value) ?? reader.none(),
})

/* ---- values ---- */

/** No form takes a longer text. Shorter texts stay unchanged, because users edit what they have written. */
const LONGEST_OF_FORMS = 2000

export const text: Reader<string> = {
  read: (value) => {
    const given = typeof value === 'string' || typeof value === 'number' ? String(value) : ''
    return (given.length > LONGEST_OF_FORMS ? limitRareLetters()(given) : given) || undefined
  },
  none: () => '',
}

/** A date text. Zeros such as "0000-00-00" count as missing. */
export const date: Reader<string> = {
  ...text,
  read: (value) => (/[^0: -]/.test(text.read(value) ?? '') ? text.read(value) : undefined),
}

export const number: Reader<number> = {
  read: (value) => {
    const given = value === '' || typeof value === 'object' ? NaN : Number(value)
    return Number.isNaN(given) ? undefined : given
  },
  none: () => 0,
}

/** A decimal number as a text. Other texts, such as a message in place of the amount, count as missing. */
export const amount: Reader<string> = {
  ...text,
  read: (value) => (number.read(value) === undefined ? undefined : text.read(value)),
}

const isEmpty = (value: unknown) => isMissing(value) || value === '' || (isObject(value) && !Object.keys(value).length)

/**
 * A yes or no that the server sends as a number. Compare it with a number, not as a boolean. Any other value, such as a
 * record, counts as 1.
 */
export const flag: Reader<number> = {
  read: (value) => (isEmpty(value) ? undefined : (number.read(value) ?? 1)),
  none: () => 0,
}

export const boolean: Reader<boolean> = {
  read: (value) => (isEmpty(value) ? undefined : Number(value) !== 0),
  none: () => false,
}

/** Any value, unchanged. */
export const anything: Reader<unknown> = { read: (value) => value ?? undefined, none: () => undefined }

/* ---- lists and records ---- */

/** A list. The server may send a list with gaps as an object with the indices as keys. */
export const list = <T>(row: Reader<T>): Reader<T[]> => ({
  read: (value) => {
    const rows: T[] = []
    for (const given of isObject(value) ? Object.values(value) : []) {
      const parsed = read(row, given)
      if (parsed !== undefined) rows.push(parsed)
    }
    return rows
  },
  none: () => [],
})

/** An object whose keys the server chooses. All values have the same type. */
export const byName = <T>(kind: Reader<T>): Reader<Record<string, T>> => ({
  read: (value) => {
    const parsed = Object.entries(isObject(value) ? value : {}).map(([name, given]) => [name, read(kind, given)])
    return Object.fromEntries(parsed.filter(([, given]) => given !== undefined)) as Record<string, T>
  },
  none: () => ({}),
})

export interface RecordReader<F extends Fields> extends Reader<RecordOf<F>> {
  /** For other records that include these fields. */
  fields: F
}

/** A record. An empty object counts as missing, and so does an empty list in place of a record. */
export function record<F extends Fields>(fields: F, isOpen = false): RecordReader<F> {
  const entries = Object.entries(fields)
  const fill = (given: Record<string, unknown>) => {
    const filled: Record<string, unknown> = isOpen ? { ...given } : {}
    for (const [name, reader] of entries) {
      const value = reader.read(given[name]) ?? reader.none(name)
      if (value !== undefined || isOpen) filled[name] = value
    }
    return filled as RecordOf<F>
  }
  return {
    fields,
    read: (value) => (isObject(value) && !Array.isArray(value) && !isEmpty(value) ? fill(value) : undefined),
    none: () => fill({}),
  }
}

/** A record that keeps its undeclared fields, because it goes back to the server. */
export const openRecord = <F extends Fields>(fields: F) => record(fields, true)

/** Records whose `type` decides on their fields. Of an unknown type, only the `type` is kept. */
export function variants<V extends Record<string, Reader<object>>>(kinds: V) {
  type Variant = { [K in keyof V]: { type: K } & Read<V[K]> }[keyof V]
  const reader: Reader<Variant> = {
    read: (value) => {
      const type = isObject(value) && text.read(value.type)
      if (!type) return undefined
      return { type, ...(Object.hasOwn(kinds, type) && kinds[type]!.read(value)) } as Variant
    },
    none: refuse,
  }
  return reader
}

/* ---- absence ---- */

/** Makes the whole record invalid if this field is missing. */
export const needed = <T>(reader: Reader<T>): Reader<T> => ({
  read: (value) => (isMissing(value) ? undefined : reader.read(value)),
  none: refuse,
})

/** For a field whose absence has a meaning: it stays `undefined` instead of becoming empty. */
export const optional = <T>(reader: Reader<T>): Optional<T> => ({
  read: (value) => (isMissing(value) ? undefined : read(reader, value)),
  none: () => undefined,
  isOptional: true,
})

/**
 * For a record of lists, such as a page of results: an empty record, or an empty list in its place, means that there
 * are no rows.
 */
export const orEmpty = <R extends Reader<object>>(reader: R): R => ({
  ...reader,
  read: (value: unknown) => (isObject(value) && isEmpty(value) ? reader.none() : reader.read(value)),
})
