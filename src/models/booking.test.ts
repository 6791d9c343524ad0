/*
 * Checks the conversion of a booking form into price and order requests, and of price details into
 * displayed amounts. The tests share one draft, place and set of empty discount fields, and spread
 * changes over them. The price request is built first and then extended to the order request, so
 * the order test covers both steps.
 */
import { expect, test } from 'vitest'
import type { BookingDraft, Discounts } from '@/types/booking'
import {
  discountFields,
  emptyVisitForm,
  noDiscounts,
  offersFreeUrgent,
  orderRequest,
  priceLines,
  quoteRequest,
} from './booking'

const draft = {
  goods_id: 1,
  sku_id: 102,
  number: 1,
  yearcard: 0,
  doorfrequency: 1,
  doorfrequencyNum: 2,
} as BookingDraft
const place = { cityid: 1, address_id: 7 }
const none = discountFields(noDiscounts(), {})

// Without dates, the number of days is carried by commas: two commas separate three empty dates.
// For one day that would be an empty string, so a fixed past date is sent instead.
test.each([
  [1, '', '1998-12-05'],
  [3, '', ',,'],
  [2, '2026-12-30,2026-12-31', '2026-12-30,2026-12-31'],
])('the price for %i days with the dates %j is requested for %j', (days, dates, servicedate) => {
  const form = { ...emptyVisitForm(draft, 1), days, dates }
  expect(quoteRequest(draft, form, place, none).servicedate).toBe(servicedate)
  // Cards have no dates. Their number is sent the same way.
  expect(quoteRequest({ ...draft, yearcard: 2 }, form, place, none).servicedate).toBe(servicedate)
})

// The count sizes an array, so a huge number must be capped at 8 before it gets there;
// `Array(1e10)` would throw. Negative, non-numeric and missing values fail the `> 0` comparison
// and give one visit.
test.each([
  [1e10, 8],
  [-1, 1],
  ['x', 1],
  [undefined, 1],
  [2, 2],
])('a draft with %j visits per day has %i times', (doorfrequencyNum, times) => {
  const odd = { ...draft, doorfrequency: 1, doorfrequencyNum } as BookingDraft
  expect(emptyVisitForm(odd, 1).times).toHaveLength(times)
})

test('the request for an order has the times, pets and key details', () => {
  // The times are deliberately out of order, as the request has to sort them. `keydetails` must
  // replace the empty default, which works because the remarks are spread last.
  const form = {
    ...emptyVisitForm(draft, 2),
    pets: [4, 5],
    dates: '2026-12-30',
    times: ['18:00-20:00', '08:00-10:00'],
    added: [{ id: 3, title: '剪指甲', price: '20.00', number: 2 }],
    remarks: { keydetails: '密码 1234', keyhandovertype: 1 } as never,
  }
  const quote = quoteRequest(draft, form, place, none)
  expect(orderRequest(quote, form, { token: 't', sitters: { dispatch: '8,9', notdispatch: '3' } })).toMatchObject({
    order: { lists: [{ products: [{ goods_id: 1, sku_id: 102, number: 1, petnum: 2 }] }], address_id: 7 },
    doortime: '08:00-10:00,18:00-20:00',
    pet_id: '4,5',
    goodsaddedidjson: '[{"id":3,"num":2}]',
    keydetails: '密码 1234',
    priorityuserid: '8,9',
    dispatchuserid: '3',
  })
})

// Each row changes only some fields of the empty discounts. Count cards are sent only while `card`
// is "count", but credits and coupons are sent with any kind of card.
test.each<[Partial<Discounts>, object]>([
  [
    { card: 'annual', isUrgentFree: true },
    { yearcard: 1, numcard: '', isyearcard: 1 },
  ],
  // The free urgent booking is only valid with the annual card.
  [
    { card: 'count', countCards: [101], isUrgentFree: true },
    { yearcard: '', numcard: '101', isyearcard: 0 },
  ],
  [
    { card: 'none', credits: [1, 2], coupons: [5] },
    { yearcard: '', orderrefundtempid: '1,2', couponid: '5' },
  ],
])('%o is sent as %o', (chosen, sent) => {
  expect(discountFields({ ...noDiscounts(), ...chosen }, { id: 1 })).toMatchObject(sent)
})

test('price lines sum up all details and leave out amounts of zero', () => {
  // The service price adds up to 58.00 + 42.50 = 100.50. A detail may lack a field, as the second
  // one lacks the discount, and a holiday price of 0.00 gives no line.
  const details = [
    { serviceprice: '58.00', discount_price: '5.80' },
    { serviceprice: '42.50', holidayprice: '0.00' },
  ]
  expect(priceLines(details).map(({ label, amount }) => [label, amount])).toEqual([
    ['商品价格', '¥100.50'],
    ['优惠金额', '-¥5.80'],
  ])
})

// A fee of 20 can be waived, so the switch is offered. Once it is on, the fee is 0 and the switch
// has to stay, or the user couldn't turn it off again.
test.each([
  ['annual', '20.00', false, true],
  ['annual', '15.00', false, false],
  ['annual', '0', true, true],
  ['annual', undefined, false, false],
  ['count', '20.00', false, false],
] as const)('card %s, fee %s, switched on %s: a free urgent booking is offered %s', (card, fee, isOn, isOffered) => {
  const discounts = { ...noDiscounts(), card, isUrgentFree: isOn }
  expect(offersFreeUrgent([{ serviceurgentprice: fee }], discounts)).toBe(isOffered)
})
