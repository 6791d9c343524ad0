import type { GoodsFilters, ShopGoodsQuery } from '../../src/types/shop-goods'
import { Input, paged, refuse } from '../base/call'
import type { Routes } from '../records/call'
import { shopOf } from '../records/shop'
import { brands, goodsAttributes, shopGoods, type ShopGoods } from '../records/shop-goods'

type Suits = (goods: ShopGoods, value: string) => boolean

const isIn = (ids: string, id: number) => ids.split(',').includes(String(id))
/** What a text between per cent signs says. */
const like = (text: string) => text.replaceAll('%', '')

/** The app names fields and operators; these, and no others, are known. */
const filters: Record<string, Suits> = {
  'category_id in': (goods, ids) => isIn(ids, goods.shop_category_id),
  'shop_category_id FIND_IN_SET': (goods, ids) => isIn(ids, goods.shop_category_id),
  'shop_id in': (goods, ids) => isIn(ids, goods.shop_id),
  'shop_id =': (goods, id) => isIn(id, goods.shop_id),
  'brand_id =': (goods, id) => isIn(id, goods.brand_id),
  'price BETWEEN': ({ price }, range) => {
    const [low = 0, high = Infinity] = range.split(',').map(Number)
    return Number(price) >= low && Number(price) <= high
  },
  'shop.city LIKE': (goods, name) => shopOf(goods).city.includes(like(name)),
  'category_attribute LIKE': ({ attributes }, names) =>
    names.split(',').every((name) => attributes.includes(like(name))),
}

/** What every wanted goods must be, as a test for each field. */
function readFilter(input: Input): ((goods: ShopGoods) => boolean)[] {
  const fields = input.record('filter') ?? new Input({})
  const operators = input.record('op') ?? new Input({})
  return Object.keys(fields.all).map((field) => {
    const name = `${field} ${operators.text(field)}`
    const suits = Object.hasOwn(filters, name) ? filters[name]! : refuse('不支持该筛选条件')
    return (goods) => suits(goods, fields.text(field))
  })
}

const byNewest = (one: ShopGoods, other: ShopGoods) => one.id - other.id
const orders: Record<ShopGoodsQuery['sort'], typeof byNewest> = {
  weigh: (one, other) => other.id - one.id,
  sales: (one, other) => one.sales - other.sales,
  createtime: byNewest,
  price: (one, other) => Number(one.price) - Number(other.price),
}

const isOrder = (sort: string): sort is ShopGoodsQuery['sort'] => Object.hasOwn(orders, sort)

export const routes: Routes = {
  'GET /v1/vururada/product/lists': ({ input }) => {
    const sort = input.text('sort')
    const search = input.text('search')
    const wanted = readFilter(input)
    const found = shopGoods
      .filter(({ title, people_num }) => title.includes(search) && (input.text('type') !== 'groups' || people_num))
      .filter((goods) => wanted.every((suits) => suits(goods)))
      .sort(orders[isOrder(sort) ? sort : 'weigh'])
    return paged(input.text('order') === 'desc' ? found.reverse() : found, input)
  },
  'GET /v1/vururada/product/drawer': (): GoodsFilters => ({
    brand: brands,
    attribute: goodsAttributes.map(({ name, value }) => ({ name, value: value.map((name) => ({ name })) })),
  }),
}
