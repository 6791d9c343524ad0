/*
 * Checks which texts of a response `withNumbers` converts, by field name and by form.
 */
import { expect, test } from 'vitest'
import { withNumbers } from './numbers'

test('numbers that came as texts are numbers again, and texts stay', () => {
  const answer = {
    code: 1,
    data: {
      current_page: '2',
      data: [{ id: '7', state: '10', isaddress: '0', goods_sku_id: ['3', '4'], score: '4.5' }],
    },
  }
  // The entries of `goods_sku_id` are converted because a list passes its own name on to them.
  expect(withNumbers(answer)).toEqual({
    code: 1,
    data: { current_page: 2, data: [{ id: 7, state: 10, isaddress: 0, goods_sku_id: [3, 4], score: 4.5 }] },
  })
  // The name `id` would qualify, but 20 digits exceed the 15 that are converted, since a number
  // would lose some of them.
  const texts = {
    mobile: '13800138000',
    money: '58.00',
    title: '2026',
    keydetails: '2580',
    pet_id: '4',
    createtime: '',
    trade_no: '2026122500000000001',
    id: '20261225000000000017',
  }
  // `withNumbers` changes its argument in place. Without the copy, `texts` would be compared with
  // itself.
  expect(withNumbers({ ...texts })).toEqual(texts)
})
