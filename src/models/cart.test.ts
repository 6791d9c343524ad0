/*
 * Checks the prices and paid lines derived from the groups of a checkout. Both tests read the same
 * groups, where one service has two variants and the other has none.
 */
import { expect, test } from 'vitest'
import { PriceDetail } from '@/types/booking'
import type { CheckoutGroup } from '@/types/cart'
import { groupPrices, paidLines } from './cart'

const product = (id: number, sku_id?: number) => ({
  id,
  number: 3,
  petnum: 2,
  spec_type: sku_id ? 1 : 0,
  // The server may send a variant for a service with one price, too.
  sku: sku_id ? { id: sku_id, difference: [], price: '10.00' } : { id: 9, difference: [], price: '' },
})
/**
 * The bookings of the first group are in another order than its products, so they have to be
 * matched by variant and not by position.
 */
const groups = [
  {
    sub_price: '90.00',
    products: [product(1, 101), product(1, 102)],
    orderdata: [
      { goods_id: 1, sku_id: 102, doortime: '08:00-10:00,18:00-20:00' },
      { goods_id: 1, sku_id: 101, doortime: '06:00-22:00' },
    ],
  },
  { sub_price: '20.00', products: [product(2)], orderdata: [{ goods_id: 2, doortime: '06:00-08:00,20:00-22:00' }] },
] as unknown as CheckoutGroup[]

test('prices are summed up for each service', () => {
  const details = ['10.00', '20.50', '5.00'].map((price): PriceDetail => ({
    ...PriceDetail.none(),
    price,
    order_price: '30.00',
    serviceprice: '27.00',
  }))
  // Details follow the products across all groups: the first two give 10.00 + 20.50 = 30.50, the
  // third belongs to the second group. A day costs 27.00 / 3 = 9.00.
  expect(groupPrices(groups, details)).toEqual([
    { price: '30.50', order_price: '60.00', days: ['9.00', '9.00'] },
    { price: '5.00', order_price: '30.00', days: ['9.00'] },
  ])
  expect(groupPrices(groups).map(({ price }) => price)).toEqual(['90.00', '20.00'])
})

test('paid lines have the visits of their bookings', () => {
  // Visits per day equal the number of time slots. The last line has no variant although its
  // product carries one with id 9.
  expect(paidLines(groups)).toEqual([
    { sku_id: 101, petnum: 2, days: 3, visitsPerDay: 1 },
    { sku_id: 102, petnum: 2, days: 3, visitsPerDay: 2 },
    { sku_id: undefined, petnum: 2, days: 3, visitsPerDay: 2 },
  ])
})
