/*
 * Searches goods and puts together the page of a shop. A search turns the request's filters into
 * tests, keeps the goods that pass all of them, then sorts, reverses if asked, and pages the
 * result. Filters and sort orders are looked up in tables by the names the app sends: an
 * unsupported filter is refused, while an unknown order falls back to weigh. The page of a shop
 * draws on the same goods and shelves, together with its owner's fans.
 */
import type { PageBlock } from '../../src/types/config'
import type { ShopRecord } from '../../src/types/shop'
import type { GoodsFilters, ShopGoodsCategory, ShopGoodsQuery } from '../../src/types/shop-goods'
import { Input, paged, refuse } from '../base/call'
import type { Call, Routes } from '../records/call'
import { isFollowing, countFans } from '../records/follow'
import { userNoOf } from '../records/post-author'
import { openShops, shopOf, type Shop } from '../records/shop'
import {
  brands,
  categoriesOf,
  goodsAttributes,
  goodsRow,
  shelvesOf,
  shopGoods,
  type ShopGoods,
} from '../records/shop-goods'

/**
 * The value is the raw text from the request, so each filter splits or converts it itself.
 */
type GoodsFilter = (goods: ShopGoods, value: string) => boolean

/**
 * Compares whole ids: '12,3' includes 3 but neither 1 nor 2, which a search in the plain text
 * would find.
 */
const includesId = (ids: string, id: number) => ids.split(',').includes(String(id))
/** Returns the search term without the per cent signs around it. */
const withoutWildcards = (text: string) => text.replaceAll('%', '')

/** All supported filters, by the field and the operator that the app sends. */
const filters: Record<string, GoodsFilter> = {
  'category_id in': ({ shop_category_id }, ids) =>
    ids.split(',').some((id) => shelvesOf(Number(id)).includes(shop_category_id)),
  'shop_category_id FIND_IN_SET': ({ shop_id, shop_category_id }, id) =>
    shelvesOf(Number(id), categoriesOf(shop_id)).includes(shop_category_id),
  'shop_id in': (goods, ids) => includesId(ids, goods.shop_id),
  'shop_id =': (goods, id) => includesId(id, goods.shop_id),
  'brand_id =': (goods, id) => includesId(id, goods.brand_id),
  'price BETWEEN': ({ price }, range) => {
    // Both ends count as inside. '10,50' accepts 10 and 50, and '10' alone sets no upper limit.
    const [low = 0, high = Infinity] = range.split(',').map(Number)
    return Number(price) >= low && Number(price) <= high
  },
  'shop.city LIKE': (goods, name) => shopOf(goods).city.includes(withoutWildcards(name)),
  'category_attribute LIKE': ({ attributes }, names) =>
    names.split(',').every((name) => attributes.includes(withoutWildcards(name))),
}

/** Returns a test for each filter in the request. */
function readFilter(input: Input): ((goods: ShopGoods) => boolean)[] {
  // A request without filters gives an empty list of tests, which all goods pass.
  const fields = input.record('filter') ?? new Input({})
  const operators = input.record('op') ?? new Input({})
  return Object.keys(fields.all).map((field) => {
    const name = `${field} ${operators.text(field)}`
    // Field and operator form one key, so shop_id with 'in' looks up 'shop_id in'. A known field
    // with an operator that isn't listed for it is refused as well.
    const suits = Object.hasOwn(filters, name) ? filters[name]! : refuse('不支持该筛选条件')
    return (goods) => suits(goods, fields.text(field))
  })
}

const byNewest = (one: ShopGoods, other: ShopGoods) => one.id - other.id
/**
 * These are the orders before any reversal: weigh starts with the highest id, the others with the
 * lowest value. Sales of 9, 3 and 5 come out as 3, 5, 9, and as 9, 5, 3 if the request asks for
 * 'desc'.
 */
const orders: Record<ShopGoodsQuery['sort'], typeof byNewest> = {
  weigh: (one, other) => other.id - one.id,
  sales: (one, other) => one.sales - other.sales,
  createtime: byNewest,
  price: (one, other) => Number(one.price) - Number(other.price),
}

/**
 * Checks own keys only, since a sort such as 'toString' would otherwise find an inherited function
 * and be used to compare goods.
 */
const isOrder = (sort: string): sort is ShopGoodsQuery['sort'] => Object.hasOwn(orders, sort)

/* ---- the page of a shop ---- */

const MOST_TIPS = 6

/** Returns the blocks of a shop's first page. */
function frontPageBlocks({ id }: Shop): PageBlock[] {
  // The filter makes a new array, so sorting it by sales below doesn't reorder the list it came
  // from.
  const goods = shopGoods().filter(({ shop_id }) => shop_id === id)
  const shelves = categoriesOf(id).flatMap(({ childlist }) => childlist)
  const bestGoods = goods.sort((one, other) => other.sales - one.sales).slice(0, MOST_TIPS)
  // colStyle is 3 if the number of shelves is a multiple of 3, and 2 otherwise: 6 shelves give 3,
  // and 4 give 2.
  const shelvesBlock = {
    name: '逛逛货架',
    type: 'classify',
    params: { colStyle: shelves.length % 3 ? 2 : 3 },
    data: shelves.map(({ id }) => ({ categoryLink: id })),
  }
  // With no shelf or just one, the block of shelves is left out.
  return [
    ...(shelves.length > 1 ? [shelvesBlock] : []),
    { name: '拼团更划算', type: 'groups' },
    { name: '掌柜推荐', type: 'goods', data: bestGoods.map(({ id }) => ({ goodsLink: id })) },
  ]
}

/** Returns the merchant's description of the shop, as HTML. */
const storyOf = ({ id, bio }: Shop) =>
  bio &&
  `<p>${bio}。</p><p>每件商品上架前都经过店里毛孩子的试用。下单后 48 小时内寄出，收到不满意，七天内可以退货。</p>` +
    [id, id + 3].map((scene) => `<img src="/uploads/scene/${(scene % 8) + 1}.png">`).join('')

function showShop({ input, visitor }: Call): ShopRecord {
  // Looks among open shops only, so a closed shop gets the same answer as an unknown id.
  const shop = openShops().find(({ id }) => id === input.number('id')) ?? refuse('店铺不存在或已关闭')
  const { id, user_id, avatar, shopname, state, islive, isself, city } = shop
  return {
    id,
    user_id,
    avatar,
    shopname,
    state,
    islive,
    isself,
    categoryStyle: isself,
    category: categoriesOf(id),
    page: frontPageBlocks(shop),
    find_user: { user_no: userNoOf(user_id), fans: countFans(user_id) },
    isFollow: isFollowing(visitor, user_id),
    bio: storyOf(shop),
    city,
  }
}

/** The categories of the page for discovering goods, each with the number of its picture. Their ids start at 0. */
const discoveries: ShopGoodsCategory[] = Object.entries({
  狗狗主食: 2,
  猫咪主食: 1,
  狗狗零食: 5,
  猫咪零食: 4,
  营养保健: 3,
  狗狗玩具: 15,
  猫咪玩具: 16,
  宠物清洁: 7,
  宠物日用: 11,
  宠物洗护: 18,
  宠物药品: 23,
  异宠用品: 24,
}).map(([name, picture], id) => ({ id, name, icon: `/uploads/goods/${picture}.png` }))

export const routes: Routes = {
  'GET /v1/vururada/shop/getShopInfo': showShop,
  'GET /v1/rededa.shop.category/categoryInit': () => discoveries,
  'GET /v1/vururada/product/lists': ({ input }) => {
    const sort = input.text('sort')
    const search = input.text('search')
    // Read before the goods, so that an unsupported filter is refused even if no goods would
    // match.
    const filters = readFilter(input)
    const foundGoods = shopGoods()
      .filter(({ title, people_num }) => title.includes(search) && (input.text('type') !== 'groups' || people_num))
      .filter((goods) => filters.every((suits) => suits(goods)))
      .sort(orders[isOrder(sort) ? sort : 'weigh'])
    // Reverses before paging, so that the first page of a descending list starts with the highest
    // values rather than reversing each page by itself.
    return paged((input.text('order') === 'desc' ? foundGoods.reverse() : foundGoods).map(goodsRow), input)
  },
  'GET /v1/vururada/product/drawer': (): GoodsFilters => ({
    brand: brands,
    attribute: goodsAttributes.map(({ name, value }) => ({ name, value: value.map((name) => ({ name })) })),
  }),
}
