/*
 * Checks which cards and credits can pay for booked lines, and how the user's choice changes with
 * each selection. `cardPack` first gives every record its line and a reason if it is refused. The
 * toggles then turn one choice into the next, returning `undefined` when nothing is left to pay,
 * and `withPack` finally removes what the pack refuses. The builders below create records that fit
 * the shared line exactly, so each test changes just the value it is about.
 */
import { describe, expect, test } from 'vitest'
import type { CountCard, ServiceCredit } from '@/types/cards'
import { noDiscounts } from './booking'
import {
  cardPack,
  chooseOnly,
  toggleCartCountCard,
  toggleCountCard,
  toggleCredit,
  withPack,
  type PackChoice,
  type PackMode,
  type PaidLine,
} from './cards'

/**
 * Covers variants 112 and 5, up to two pets and six visits, in cities of level 1.
 */
const card = (id: number, changed: Partial<CountCard> = {}) =>
  ({ id, goods_id: 1, goods_sku_id: [112, 5], petnum: 2, num: 6, level: 1, ...changed }) as CountCard
const credit = (id: number, changed: Partial<ServiceCredit> = {}) =>
  ({ id, goods_sku_id: [5], level: 1, successfailure: 0, ...changed }) as ServiceCredit

/**
 * Needs 3 days × 2 visits = 6 visits, just what the default card has left.
 */
const line: PaidLine = { sku_id: 5, petnum: 1, days: 3, visitsPerDay: 2 }
/**
 * Returns the whole pack, with one card and one credit, for the given lines.
 */
const reasons = (lines: PaidLine[], mode: PackMode, level?: number, changed?: Partial<CountCard>) =>
  cardPack({ countCards: [card(101, changed)], credits: [credit(1)] }, lines, { level, mode })

describe('a card', () => {
  // Only the first failing check is reported, in the order variant, city, pets, visits. Rows with
  // two mismatches fix this order: three pets in a city of level 2 give the reason for the city. A
  // `sku_id` of 0 never matches, even if the card lists 0, because a falsy id is skipped.
  test.each<[string, Partial<PaidLine>, Partial<CountCard>, string | undefined]>([
    ['can pay with just enough visits', {}, {}, undefined],
    ['can’t pay with one visit too few', {}, { num: 5 }, '剩余次数不足'],
    ['can’t pay for more pets than it covers', { petnum: 3 }, {}, '宠物数量不符合'],
    ['can’t pay in a city of another level', { petnum: 3 }, { level: 2 }, '当前城市不可选'],
    // Variant 12 isn't covered by "112,5".
    ['can’t pay for another variant', { sku_id: 12 }, { level: 2 }, '未购买对应服务'],
    ['can’t pay for a service without variants', { sku_id: 0 }, { goods_sku_id: [0] }, '未购买对应服务'],
  ])('%s', (_, booked, changed, reason) => {
    expect(reasons([{ ...line, ...booked }], 'order', 1, changed).countCards[0]?.reason).toBe(reason)
  })

  test('pays for the last line of the cart that it covers', () => {
    const other = { ...line, sku_id: 7 }
    const many = { ...line, sku_id: 112, petnum: 3 }
    expect(reasons([many, line, other], 'cart', 1).countCards[0]).toMatchObject({ reason: undefined, line })
    // The order of the lines decides: now `many` is the last covered line, and its three pets
    // exceed the card's two. Variant 7 of `other` is skipped in both cases.
    expect(reasons([line, many, other], 'cart', 1).countCards[0]?.reason).toBe('宠物数量不符合，选择了3只')
    expect(reasons([line, other], 'cart', 2).credits[0]?.reason).toBe('当前城市不可选')
    expect(reasons([other], 'cart', 2).credits[0]?.reason).toBe('未购买对应服务')
  })

  test('is accepted while the city is unknown, and is not listed after a refund', () => {
    // Without a level the check of the city is left out, while the other checks still run.
    expect(reasons([line], 'order').countCards[0]?.reason).toBeUndefined()
    const credits = [credit(1, { successfailure: 1 }), credit(2, { successfailure: 2 }), credit(3)]
    const pack = cardPack({ countCards: [], credits }, [line], { level: 1, mode: 'order' })
    expect(pack.credits.map(({ record }) => record.id)).toEqual([3])
  })
})

describe('the choice', () => {
  const open: PackChoice = { card: 'open', countCards: [], credits: [] }
  const order = (visits: number) => ({ visits, mode: 'order' as const })

  /** Selects credits one after the other until one is refused. */
  function ticked(from: PackChoice, visits: number) {
    let choice = from
    // The ids go beyond the largest number of visits used here, so the loop ends by a refusal and
    // not by running out of credits.
    for (let id = 1; id < 9; id++) {
      const next = toggleCredit(choice, credit(id), order(visits))
      if (!next) break
      choice = next
    }
    return choice.credits
  }

  test('has a credit for each visit, or one less with a count card', () => {
    expect(ticked(open, 3)).toEqual([1, 2, 3])
    // The first credit removes the count card from the choice, but `hadCard` is carried along and
    // keeps the limit at 3 - 1 = 2.
    expect(ticked(toggleCountCard(open, card(101), 3)!, 3)).toEqual([1, 2])
  })

  test('replaces the credit of a single visit', () => {
    const one = toggleCredit(toggleCountCard(open, card(101), 1)!, credit(1), order(1))!
    expect(one).toMatchObject({ card: 'none', countCards: [], credits: [1] })
    // Selecting the same credit again doesn't remove it, because a single visit is handled before
    // the check for a credit that is already chosen.
    expect(toggleCredit(one, credit(1), order(1))?.credits).toEqual([1])
    expect(toggleCredit(one, credit(2), order(1))?.credits).toEqual([2])
  })

  test('accepts a count card only if the credits leave a visit unpaid', () => {
    const credits = { ...open, card: 'none' as const, credits: [1, 2] }
    // Two credits already pay for two visits. With three visits one is left, which the card can
    // take.
    expect(toggleCountCard(credits, card(101), 2)).toBeUndefined()
    const both = toggleCountCard(credits, card(101), 3)!
    expect(both).toMatchObject({ card: 'count', countCards: [101], credits: [1, 2] })
    expect(toggleCountCard(both, card(101), 3)).toMatchObject({ card: 'none', credits: [1, 2] })
    expect(chooseOnly(both, 'annual')).toEqual({ card: 'annual', countCards: [], credits: [] })
    expect(chooseOnly(chooseOnly(both, 'annual'), 'annual').card).toBe('none')
  })

  test('has one count card for each service in the cart, and a credit', () => {
    const cards = [card(101), card(102), card(103, { goods_id: 2 })]
    const { countCards: offers } = cardPack({ countCards: cards, credits: [] }, [line], { level: 1, mode: 'cart' })
    const tick = (choice: PackChoice, at: number) => toggleCartCountCard(choice, cards[at]!, offers)
    // Cards 101 and 102 belong to the same service, so the last tick replaces 101. The new card
    // goes to the end, which gives 103, 102.
    const two = tick(tick(tick(open, 0), 2), 1)
    expect(two).toMatchObject({ card: 'count', countCards: [103, 102] })
    expect(toggleCredit(two, credit(1), { visits: 1, mode: 'cart' })).toMatchObject({ ...two, credits: [1] })
    expect(tick(tick(two, 1), 2)).toMatchObject({ card: 'none', countCards: [] })
  })

  test('loses cards that can no longer pay, and the free urgent booking together with the annual card', () => {
    // Level 2 differs from the level of both records, so neither the card nor the credit is
    // usable. The coupon isn't part of the pack and stays.
    const pack = reasons([line], 'order', 2)
    const chosen = { ...noDiscounts(), card: 'count' as const, countCards: [101], credits: [1], coupons: [9] }
    expect(withPack(chosen, chosen, pack)).toEqual({ ...noDiscounts(), card: 'none', coupons: [9] })
    const annual = { ...noDiscounts(), card: 'annual' as const, isUrgentFree: true }
    expect(withPack(annual, annual, pack)).toEqual(annual)
    expect(withPack(annual, { ...annual, card: 'none' }, pack).isUrgentFree).toBe(false)
  })
})
