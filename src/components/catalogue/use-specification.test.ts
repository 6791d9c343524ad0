/*
 * Checks how choices, days and pets lead to a variant and to price requests. The mocked
 * `getServicePrice` records each query in `questions` and leaves it pending, so a test can inspect
 * the queries and answer them in any order.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import type { PriceQuery } from '@/api/catalogue-goods'
import type { ServiceGoods, ServiceSku } from '@/types/catalogue-goods'
import { useSpecification } from './use-specification'

/**
 * Hoisted because `vi.mock` runs before the rest of the module, and its factory needs this array.
 */
const { questions } = vi.hoisted(() => ({
  questions: [] as { query: PriceQuery; answer: (price: string) => void }[],
}))
vi.mock('@/api/catalogue-goods', () => ({
  getServicePrice: (query: PriceQuery) => new Promise((answer) => questions.push({ query, answer })),
}))

const sku = (id: number, difference: string[], stock = 9): ServiceSku => ({
  id,
  difference,
  price: `${id}.00`,
  thumbnail: '',
  stock,
})
/**
 * Of the four combinations, 2/2 isn't sold and 1/2 is out of stock. The ids spell the combination:
 * 21 is item 2 with item 1.
 */
const goods = {
  id: 1,
  istow: 0,
  yearcard: 0,
  spu: [
    { id: 1, name: '时长', item: [{ name: '1' }, { name: '2' }] },
    { id: 2, name: '体型', item: [{ name: '1' }, { name: '2' }] },
  ],
  sku: [sku(11, ['1', '1']), sku(12, ['1', '2'], 0), sku(21, ['2', '1'])],
} as ServiceGoods

beforeEach(() => {
  setActivePinia(createPinia())
  // Emptied in place, as the mock keeps pushing to this same array.
  questions.length = 0
})

const asked = () => questions.map(({ query: { sku_id, number, petnum } }) => [sku_id, number, petnum])

// The first tap leaves the choice incomplete and requests nothing; the second selects 21, and
// `setDays` asks again for 3 days.
it('shows the price of the last request, even if an earlier response arrives later', async () => {
  const own = useSpecification(goods)
  expect(own.price).toBe('11.00')
  own.choose(0, '2')
  own.choose(1, '1')
  own.setDays(3)
  expect([asked(), own.price]).toEqual([
    [
      [21, 1, 1],
      [21, 3, 1],
    ],
    undefined,
  ])
  questions[1]!.answer('63.00')
  questions[0]!.answer('21.00')
  // Lets both answered requests continue before the price is read.
  await Promise.resolve()
  expect(own.price).toBe('63.00')
})

// `setPets` fills the open second group with '1', which gives variant 21 and a single request for
// 2 pets.
it('completes the choice when the number of pets changes', () => {
  const own = useSpecification(goods)
  own.choose(0, '2')
  own.setPets(2)
  expect([own.choice, own.sku?.id, asked()]).toEqual([['2', '1'], 21, [[21, 1, 2]]])
})

// The tap on 2/2 is ignored and leaves ['', '2']. Variant 12 can be selected without stock, but
// `setDays(5)` then keeps 1 day.
it('accepts no combination that isn’t sold, and no other days for a variant out of stock', () => {
  const own = useSpecification(goods)
  own.choose(1, '2')
  own.choose(0, '2')
  expect(own.choice).toEqual(['', '2'])
  own.choose(0, '1')
  own.setDays(5)
  expect([own.sku?.id, own.days]).toEqual([12, 1])
})

// The second tap empties the group, yet variant 11 stays until another choice is complete.
it('preselects nothing for a sitter’s own service, and removes a choice by a second tap', () => {
  const own = useSpecification(goods, { isSitters: true })
  own.setPets(2)
  expect([own.sku, own.isComplete, questions.length]).toEqual([undefined, false, 0])
  own.choose(0, '1')
  own.choose(1, '1')
  own.choose(1, '1')
  expect([own.choice, own.isComplete, own.sku?.id]).toEqual([['1', ''], false, 11])
})
