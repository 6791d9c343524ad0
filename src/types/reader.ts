import { fewRareLetters } from './rare-letters'

/**
 * A record from outside is declared once: its type follows from that, and what arrives is read by it. What is missing
 * is "", 0, false or no rows; only `needed` refuses, and a list then leaves that row out. What isn't declared doesn't
 * get in.
 */

export interface Reader<T> {
  /** Gives `undefined` where the value can't be read as this kind. */
  read: (value: unknown) => T | undefined
  /** The value of a record's field where `read` gives `undefined`. */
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

const isNothing = (value: unknown) => value === null || value === undefined

const isObject = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null

/** Answers nothing, and logs why, where something needed is missing. */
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

/** Reads a missing answer as an empty one, as records do with their fields. */
export const whole = <T>(reader: Reader<T>): Reader<T> => ({
  ...reader,
  read: (value) => reader.read(value) ?? reader.none(),
})

/* ---- values ---- */

/** No form takes a longer text. Up to this length nothing is replaced, since users edit what they have written. */
const LONGEST_OF_FORMS = 2000

export const text: Reader<string> = {
  read: (value) => {
    const given = typeof value === 'string' || typeof value === 'number' ? String(value) : ''
    return (given.length > LONGEST_OF_FORMS ? fewRareLetters()(given) : given) || undefined
  },
  none: () => '',
}

/** Some servers write a missing date in zeros, such as "0000-00-00". */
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

/** A decimal as the server writes it. Words don't count, such as a message in the amount's place. */
export const amount: Reader<string> = {
  ...text,
  read: (value) => (number.read(value) === undefined ? undefined : text.read(value)),
}

const isEmpty = (value: unknown) => isNothing(value) || value === '' || (isObject(value) && !Object.keys(value).length)

/**
 * A yes or no, as the number that the server sends. Compare it with the number that means something, and never ask for
 * its truth. Any other value, such as a record, counts as 1.
 */
export const flag: Reader<number> = {
  read: (value) => (isEmpty(value) ? undefined : (number.read(value) ?? 1)),
  none: () => 0,
}

export const boolean: Reader<boolean> = {
  read: (value) => (isEmpty(value) ? undefined : Number(value) !== 0),
  none: () => false,
}

/** Any value, as it came. */
export const anything: Reader<unknown> = { read: (value) => value ?? undefined, none: () => undefined }

/* ---- what holds others ---- */

/** The server may write a list with gaps as a record of its places. */
export const list = <T>(row: Reader<T>): Reader<T[]> => ({
  read: (value) => {
    const rows: T[] = []
    for (const given of isObject(value) ? Object.values(value) : []) {
      const known = read(row, given)
      if (known !== undefined) rows.push(known)
    }
    return rows
  },
  none: () => [],
})

/** Values of one kind by their names, which the server chooses. */
export const byName = <T>(kind: Reader<T>): Reader<Record<string, T>> => ({
  read: (value) => {
    const known = Object.entries(isObject(value) ? value : {}).map(([name, given]) => [name, read(kind, given)])
    return Object.fromEntries(known.filter(([, given]) => given !== undefined)) as Record<string, T>
  },
  none: () => ({}),
})

export interface RecordReader<F extends Fields> extends Reader<RecordOf<F>> {
  /** For records that share these fields. */
  fields: F
}

/** An empty record counts as missing, and so does an empty list in its place. */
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

/** Keeps the fields that the app doesn't know, for records that go back to the server. */
export const openRecord = <F extends Fields>(fields: F) => record(fields, true)

/** Records of several kinds, told apart by their `type`. Of an unknown kind nothing but the `type` is read. */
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

/** Refuses the record when this field is missing. */
export const needed = <T>(reader: Reader<T>): Reader<T> => ({
  read: (value) => (isNothing(value) ? undefined : reader.read(value)),
  none: refuse,
})

/** For a field whose absence means something: it stays `undefined` instead of becoming empty. */
export const optional = <T>(reader: Reader<T>): Optional<T> => ({
  read: (value) => (isNothing(value) ? undefined : read(reader, value)),
  none: () => undefined,
  isOptional: true,
})

/** For a record of lists, such as a page: an empty one, or an empty list in its place, says that there are no rows. */
export const orEmpty = <R extends Reader<object>>(reader: R): R => ({
  ...reader,
  read: (value: unknown) => (isObject(value) && isEmpty(value) ? reader.none() : reader.read(value)),
})
