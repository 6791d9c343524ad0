/*
 * Checks how the readers turn loosely typed values into declared ones. Most tests pass a
 * declaration and a raw value to `read` and compare the result, so conversion, default values and
 * the handling of missing fields run together as they do for a response. The last test concerns
 * types alone.
 */
import { beforeEach, expect, expectTypeOf, it, vi } from 'vitest'
import {
  boolean,
  byName,
  date,
  flag,
  list,
  needed,
  number,
  openRecord,
  optional,
  read,
  record,
  text,
  variants,
  type Read,
  type Reader,
} from './reader'

// `void` matters: Vitest runs a function returned from `beforeEach` as cleanup, and the spy is
// itself a function.
beforeEach(() => void vi.spyOn(console, 'warn').mockReturnValue())

const Anyone = record({ id: number })

// Each value is read as a field of a record, so a reader's `undefined` shows up as its empty
// value. The two long texts mark the limit: 2000 characters stay unchanged, while 4000 keep their
// first 200 rare letters and get "□" for the other 1800.
it.each<[name: string, kind: Reader<unknown>, given: unknown, known: unknown]>([
  ['text', text, '0012', '0012'],
  ['text', text, 7, '7'],
  ['date', date, '1996-05-20', '1996-05-20'],
  ['date', date, '0000-00-00 00:00:00', ''],
  ['text', text, 'ب'.repeat(2000), 'ب'.repeat(2000)],
  ['text', text, 'aب'.repeat(2000), 'aب'.repeat(200) + 'a□'.repeat(1800)],
  ['number', number, '-0.5', -0.5],
  ['number', number, '0', 0],
  ['flag', flag, '2', 2],
  ['flag', flag, true, 1],
  ['flag', flag, { id: 7 }, 1],
  ['flag', flag, '0', 0],
  ['boolean', boolean, '1', true],
  ['boolean', boolean, '0', false],
  ['list', list(text), ['a.png', null, '', 2], ['a.png', '2']],
  ['list', list(text), { 1: 'a', 3: 'b' }, ['a', 'b']],
  ['byName', byName(number), { good: '3', poor: null }, { good: 3 }],
  ['record', Anyone, { id: '3', password: 'x' }, { id: 3 }],
])('a %s takes what is like it', (_, kind, given, known) =>
  expect(read(record({ field: kind }), { field: given })).toEqual({ field: known }),
)

it.each([undefined, null, '', [], {}])('where %j stands there is an empty value of each kind', (field) => {
  const all = { text, number, flag, boolean, list: list(text), byName: byName(text), record: Anyone }
  // The outer record has six keys even if their values are `undefined`, so it doesn't itself count
  // as missing.
  const given = Object.fromEntries(Object.keys(all).map((name) => [name, field]))
  expect(read(record(all), given)).toEqual({
    text: '',
    number: 0,
    flag: 0,
    boolean: false,
    list: [],
    byName: {},
    record: { id: 0 },
  })
  expect(read(record({ author: optional(Anyone) }), { author: field })).toEqual({})
})

it('leaves a row out that lacks what is needed, and an optional record like it, but not what holds them', () => {
  const Person = record({ id: needed(number), nickname: text })
  const Post = record({ title: text, author: optional(Person), likes: list(Person) })
  const given = {
    title: '猫',
    author: { nickname: '陈默' },
    likes: [{ id: '0' }, { id: '' }, { nickname: '周野' }, null],
  }
  expect(read(Post, given)).toEqual({ title: '猫', likes: [{ id: 0, nickname: '' }] })
  // The author and the two rows without a usable id each log a warning. The `null` row is dropped
  // silently, because `record` returns `undefined` for it without throwing.
  expect(console.warn).toHaveBeenCalledTimes(3)
  expect(read(Person, { id: null })).toBeUndefined()
  // Without `optional`, the missing author is filled from an empty record, and its needed `id`
  // then makes the outer record invalid too.
  expect(read(record({ author: Person }), { author: null })).toBeUndefined()
})

it('tells records apart by their type', () => {
  const Frame = variants({ ping: record({}), init: record({ client_id: needed(text) }) })
  expect(read(Frame, { type: 'init', client_id: 7 })).toEqual({ type: 'init', client_id: '7' })
  expect(read(Frame, { type: 'ping', more: 1 })).toEqual({ type: 'ping' })
  // "constructor" is inherited by every plain object, so this passes only if `variants` looks at
  // own keys.
  expect(read(Frame, { type: 'constructor', more: 1 })).toEqual({ type: 'constructor' })
  for (const other of [{ type: 'init' }, { more: 1 }, {}, null]) expect(read(Frame, other)).toBeUndefined()
})

it('gives an open record back as it came, but for what is declared', () => {
  expect(read(openRecord({ id: number }), { id: '3', more: ['4'] })).toEqual({ id: 3, more: ['4'] })
})

it('makes types of declarations', () => {
  const _Row = record({ id: needed(number), name: optional(text), tags: list(text), kind: text as Reader<'a' | 'b'> })
  expectTypeOf<Read<typeof _Row>>().toEqualTypeOf<{ id: number; name?: string; tags: string[]; kind: 'a' | 'b' }>()
})
