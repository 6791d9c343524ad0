/*
 * Checks how selected filters turn into `filter` and `op`, two objects that must hold the same
 * keys.
 */
import { expect, test } from 'vitest'
import { goodsConditions, noFilters } from './shop-goods'

test('filters become the conditions of the request, an incomplete price range is ignored', () => {
  // `规格` is undefined, so it is dropped before joining and leaves no empty part between the
  // commas.
  const attributes = { 适用宠物: '猫咪', 规格: undefined, 产地: '国产' }
  const choice = { category_id: 3, low: '10', high: '50', place: '浙江', brand: 2, attributes }
  expect(goodsConditions(choice)).toEqual({
    filter: {
      category_id: 3,
      price: '10,50',
      'shop.city': '%浙江%',
      brand_id: 2,
      category_attribute: '%猫咪%,%国产%',
    },
    op: { category_id: 'in', price: 'BETWEEN', 'shop.city': 'LIKE', brand_id: '=', category_attribute: 'LIKE' },
  })
  // Without `high` the price isn't truthy, so both objects omit it.
  expect(goodsConditions({ ...noFilters(), low: '10' })).toEqual({ filter: {}, op: {} })
})
