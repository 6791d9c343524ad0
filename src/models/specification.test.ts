import { expect, it } from 'vitest'
import type { ServiceGoods } from '@/types/catalogue-goods'
import { completed, findSku, isOffered, noChoice, priceRange, visitsPerDay, type Specified } from './specification'

/** Goods from their groups and what is sold: "1,2 | 1,2,3" and "1 1, 2 3". */
function goods(groups: string, sold: string): Specified {
  return {
    spu: groups.split(' | ').map((items, at) => ({
      name: `组${at}`,
      item: items.split(',').map((name) => ({ name })),
    })),
    sku: sold.split(', ').map((names) => ({ difference: names.split(' ') })),
  }
}

const some = goods('a1,a2 | b1,b2', 'a1 b1, a1 b2, a2 b1')
const apart = goods('a1,a2 | b1,b2', 'a1 b1, a2 b2')
const numbers = goods('1,2 | 1,2,3', '1 2, 2 1, 2 3')
const three = goods('a1,a2 | b1,b2 | c1,c2', 'a1 b1 c1, a1 b2 c2, a2 b1 c2')

it.each([
  ['everything that is sold while nothing is chosen', some, ['', ''], 'a1 a2 b1 b2'],
  ['what goes with the other group, and the rest of the own', some, ['', 'b2'], 'a1 b1 b2'],
  ['no way to a combination that differs in both groups', apart, ['a1', 'b1'], 'a1 b1'],
  ['items of the same name in two groups apart', numbers, ['1', ''], '1 2 2'],
  ['the same the other way round', numbers, ['', '3'], '2 1 2 3'],
  ['only what goes with two choices at once', three, ['a1', '', 'c2'], 'a1 a2 b2 c1 c2'],
])('offers %s', (_, specified, choice, offered) => {
  const names = specified.spu.flatMap(({ item }, group) =>
    item.map(({ name }) => name).filter((name) => isOffered(specified, choice, group, name)),
  )
  expect(names.join(' ')).toBe(offered)
})

it.each([
  [some, ['a1', 'b2'], 1],
  [some, ['a2', 'b2'], -1],
  [some, ['a1', ''], -1],
  [numbers, ['2', '1'], 1],
  [numbers, ['1', '1'], -1],
  // With one price for all nothing has to be chosen.
  [{ spu: [], sku: [] }, [], -1],
])('finds what a choice names: %#', (specified, choice, at) => {
  expect(findSku(specified, choice)).toBe(specified.sku[at])
})

it.each([
  ['the first items', some, ['', ''], ['a1', 'b1']],
  ['the open group only', some, ['a2', ''], ['a2', 'b1']],
  ['nothing when the first items aren’t sold together', numbers, ['', ''], ['', '']],
  ['nothing when the first item doesn’t go with the choice', apart, ['a2', ''], ['a2', '']],
])('completes a choice with %s', (_, specified, choice, full) => {
  expect(completed(specified, choice)).toEqual(full)
  expect(noChoice(specified)).toEqual(choice.map(() => ''))
})

it.each([
  [['50', '80'], '50.00-80.00'],
  [['60', 60], '60.00'],
  [['100', '9.9', '20'], '9.90-100.00'],
])('tells %j as %s', (prices, text) => expect(priceRange(prices)).toBe(text))

it.each([
  [1, '每日上门次数', '2', 2],
  [0, '每日上门次数', '2', 1],
  [1, '时长', '2', 1],
  [1, '每日上门次数', '每日2次', 1],
])('with doorfrequency %i and %s %s there are %i visits a day', (doorfrequency, name, item, visits) => {
  const service = { doorfrequency, spu: [{ name: '体型' }, { name }] } as ServiceGoods
  expect(visitsPerDay(service, { difference: ['9', item] })).toBe(visits)
  expect(visitsPerDay(service)).toBe(1)
})
