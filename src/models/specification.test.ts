/*
 * Checks how a choice narrows down the variants of goods, and how prices and daily visits are read
 * from them. A choice holds one name per group, in group order, with '' for an open group. The
 * choice tests share a few fixtures, which `goods` builds from short texts.
 */
import { expect, it } from 'vitest'
import type { ServiceGoods } from '@/types/catalogue-goods'
import {
  completeChoice,
  findSku,
  isOffered,
  noChoice,
  priceRange,
  visitsPerDay,
  type GoodsWithVariants,
} from './specification'

/** Creates goods from their groups, such as "1,2 | 1,2,3", and their variants, such as "1 1, 2 3". */
function goods(groups: string, sold: string): GoodsWithVariants {
  // Each variant is split at spaces into one name per group, so item names can't contain spaces or
  // commas.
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
/**
 * The names 1 and 2 occur in both groups, so '1 2' and '2 1' are different variants and only the
 * position tells them apart.
 */
const numbers = goods('1,2 | 1,2,3', '1 2, 2 1, 2 3')
const three = goods('a1,a2 | b1,b2 | c1,c2', 'a1 b1 c1, a1 b2 c2, a2 b1 c2')

it.each([
  ['all items of available variants if nothing is chosen', some, ['', ''], 'a1 a2 b1 b2'],
  ['items that match the other group, and the other items of the chosen group', some, ['', 'b2'], 'a1 b1 b2'],
  ['no items of a variant that differs in both groups', apart, ['a1', 'b1'], 'a1 b1'],
  ['items with the same name in two groups separately', numbers, ['1', ''], '1 2 2'],
  ['the same for a choice in the second group', numbers, ['', '3'], '2 1 2 3'],
  ['only items that match both other choices', three, ['a1', '', 'c2'], 'a1 a2 b2 c1 c2'],
])('offers %s', (_, specified, choice, offered) => {
  // The tested name replaces the choice in its own group. For `some` with b2 chosen, a2 is dropped
  // because 'a2 b2' isn't sold, while b1 stays because 'a1 b1' is.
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
  // Goods with one price have no groups.
  [{ spu: [], sku: [] }, [], -1],
])('finds the variant for a choice: %#', (specified, choice, at) => {
  // An index of -1 reads `undefined` from the array, which stands for no variant.
  expect(findSku(specified, choice)).toBe(specified.sku[at])
})

it.each([
  ['the first items', some, ['', ''], ['a1', 'b1']],
  ['the first item of the open group', some, ['a2', ''], ['a2', 'b1']],
  ['nothing if the first items have no common variant', numbers, ['', ''], ['', '']],
  ['nothing if the first item doesn’t match the choice', apart, ['a2', ''], ['a2', '']],
])('completes a choice with %s', (_, specified, choice, full) => {
  expect(completeChoice(specified, choice)).toEqual(full)
  expect(noChoice(specified)).toEqual(choice.map(() => ''))
})

// Prices must be compared as numbers: as texts, '100.00' would sort before '9.90'. Equal prices
// collapse into one after formatting.
it.each([
  [['50', '80'], '50.00-80.00'],
  [['60', 60], '60.00'],
  [['100', '9.9', '20'], '9.90-100.00'],
])('returns the range of %j: %s', (prices, text) => expect(priceRange(prices)).toBe(text))

it.each([
  [1, '每日上门次数', '2', 2],
  [0, '每日上门次数', '2', 1],
  [1, '时长', '2', 1],
  [1, '每日上门次数', '每日2次', 1],
])('with doorfrequency %i and %s %s there are %i visits a day', (doorfrequency, name, item, visits) => {
  const sku = [{ id: 101, difference: ['9', item] }]
  // The '9' in the first group would show up as the result if the position of the group were
  // wrong. A missing group or '每日2次' gives NaN, which falls back to 1.
  const service = { doorfrequency, spu: [{ name: '体型' }, { name }], sku } as ServiceGoods
  expect(visitsPerDay(service, 101)).toBe(visits)
  expect(visitsPerDay(service)).toBe(1)
})
