import { beforeEach, expect, expectTypeOf, it, vi } from 'vitest'
import {
  boolean,
  byName,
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

beforeEach(() => void vi.spyOn(console, 'warn').mockReturnValue())

it.each([
  [
    'text',
    text,
    '',
    [
      ['0012', '0012'],
      [7, '7'],
      [0, '0'],
    ],
  ],
  [
    'number',
    number,
    0,
    [
      ['-0.5', -0.5],
      ['0', 0],
      [true, 1],
    ],
  ],
  [
    'flag',
    flag,
    0,
    [
      ['1', 1],
      [true, 1],
      ['0', 0],
    ],
  ],
  [
    'boolean',
    boolean,
    false,
    [
      ['1', true],
      [1, true],
      ['0', false],
      [false, false],
    ],
  ],
  [
    'list',
    list(text),
    [],
    [
      [
        ['a.png', null, '', 2],
        ['a.png', '2'],
      ],
      [{ 1: 'a', 3: 'b' }, ['a', 'b']],
    ],
  ],
  ['byName', byName(number), {}, [[{ 好评: '3', 差评: null }, { 好评: 3 }]]],
  ['record', record({ id: number }), { id: 0 }, [[{ id: '3', password: 'x' }, { id: 3 }]]],
])('%s takes what is like it, and is there where nothing is', (_, kind: Reader<unknown>, none, like) => {
  const field = record({ field: kind })
  for (const [given, known] of like) expect(read(field, { field: given })).toEqual({ field: known })
  for (const nothing of [undefined, null, '', [], {}]) {
    expect(read(field, { field: nothing, other: 1 })).toEqual({ field: none })
    expect(read(record({ field: optional(record({ id: needed(number) })) }), { field: nothing, other: 1 })).toEqual({})
  }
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
  expect(console.warn).toHaveBeenCalledTimes(3)
  expect(read(Person, { id: null })).toBeUndefined()
  expect(read(record({ author: Person }), { author: null })).toBeUndefined()
})

it('tells records apart by their type', () => {
  const Frame = variants({ ping: record({}), init: record({ client_id: needed(text) }) })
  expect(read(Frame, { type: 'init', client_id: 7 })).toEqual({ type: 'init', client_id: '7' })
  expect(read(Frame, { type: 'ping', more: 1 })).toEqual({ type: 'ping' })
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
