import type { GoodsCategory } from '../../src/types/config'
import type { GroupGoodsRow, ShopGoodsRow } from '../../src/types/shop-goods'
import { nextId } from '../base/call'
import { state } from '../base/world'

/** The goods that shops sell, with the shelves they stand on. */

const categoryNames = ['食品', '日用', '出行', '玩具'] as const

interface Shelf {
  id: number
  shop_id: number
  name: string
  image: string
  category: (typeof categoryNames)[number]
}

type ShelfSeed = [name: string, category: Shelf['category'], picture: number]

const shelf = (id: number, shop_id: number, [name, category, picture]: ShelfSeed): Shelf => ({
  id,
  shop_id,
  name,
  category,
  image: `/uploads/goods/${picture}.png`,
})

const shelves: [shop_id: number, ...ShelfSeed][] = [
  [1, '主粮', '食品', 1],
  [1, '零食罐头', '食品', 4],
  [1, '猫砂猫厕', '日用', 7],
  [1, '窝与爬架', '日用', 9],
  [1, '餐具水具', '日用', 12],
  [2, '牵引项圈', '出行', 13],
  [2, '玩具', '玩具', 16],
  [3, '洗护美容', '日用', 18],
  [1, '出行装备', '出行', 21],
  [4, '营养保健', '食品', 23],
]

export const shopCategories = state(() => shelves.map(([shop_id, ...seed], at) => shelf(at + 1, shop_id, seed)))

/** Groups shelves by category. The ids of the categories start at `first`. */
const treeOf = (shelves: Shelf[], first: number): GoodsCategory[] =>
  categoryNames
    .map((name, at) => ({
      id: first + at,
      name,
      image: '',
      childlist: shelves
        .filter(({ category }) => category === name)
        .map(({ id, name, image }) => ({ id, name, image })),
    }))
    .filter(({ childlist }) => childlist.length)

/** Returns the platform's own categories, each with shelves of several shops. */
export const goodsCategories = () => treeOf(shopCategories(), 101)

/** Returns the categories of one shop, with ids that no other shop uses. */
export const categoriesOf = (shop: number) =>
  treeOf(
    shopCategories().filter(({ shop_id }) => shop_id === shop),
    shop * 1000,
  )

/** Returns the ids of the shelves in a category, or of all shelves for 0. The id of a shelf returns only that shelf. */
export function shelvesOf(category: number, categories = goodsCategories()): number[] {
  const chosenCategories = categories.filter(({ id }) => !category || id === category)
  return chosenCategories.length
    ? chosenCategories.flatMap(({ childlist }) => childlist.map(({ id }) => id))
    : [category]
}

export interface ShopGoods extends GroupGoodsRow {
  shop_id: number
  shop_category_id: number
  brand_id: number
  /** One value for each of `goodsAttributes`. */
  attributes: string[]
  /** Whether the shop no longer sells the goods. */
  isGone?: boolean
}

export const brands = ['小爪日记', '野地厨房', '毛球研究所', '慢慢走', 'Tovimo 严选'].map((name, at) => ({
  id: at + 1,
  name,
}))

export const goodsAttributes = [
  { name: '适用宠物', value: ['猫咪', '狗狗', '猫狗通用'] },
  { name: '规格', value: ['单件', '组合装'] },
]

const attributesOf = (title: string) => [
  /猫(?!狗)/.test(title) ? '猫咪' : /狗粮|犬/.test(title) ? '狗狗' : '猫狗通用',
  /×|只装|支装/.test(title) ? '组合装' : '单件',
]

/** Without `people`, the goods can't be bought in a group. */
type GoodsSeed = [title: string, price: string, market: string, sales: number, people?: number]

/** Sorted by the numbers of their pictures. */
const goodsSeeds: [shelf: number, ...GoodsSeed][] = [
  [1, '鲜肉无谷全价猫粮 1.5kg 成猫幼猫通用', '89.00', '119.00', 3260, 3],
  [1, '鸭肉梨低敏狗粮 2kg 小型犬', '98.00', '128.00', 2184, 3],
  [2, '鸡肉慕斯主食猫罐头 85g × 12 罐', '79.90', '108.00', 5421, 2],
  [2, '冻干鸡胸肉粒 200g 猫狗都爱吃', '39.90', '56.00', 8730, 5],
  [2, '耐啃磨牙骨 6 支装 清洁牙齿', '25.80', '36.00', 1936],
  [3, '半封闭防外溅大号猫砂盆 送猫砂铲', '69.00', '99.00', 1275],
  [3, '原味豆腐混合猫砂 2.5kg × 4 包', '56.90', '79.00', 12408, 3],
  [4, '剑麻猫爬架 带吊床与瞭望台', '168.00', '239.00', 864, 2],
  [4, '四季可拆洗宠物窝 中号', '59.00', '88.00', 2047],
  [4, '加厚保暖宠物窝 雾霾蓝', '65.00', '92.00', 1183],
  [5, '陶瓷斜口护颈食盆', '32.00', '45.00', 2590],
  [5, '不湿嘴防打翻饮水碗', '26.50', '38.00', 1742],
  [6, '反光防爆冲牵引绳 1.5m', '35.00', '49.00', 3318, 3],
  [6, '手工皮质项圈 可刻名字和电话', '42.00', '58.00', 956],
  [7, '天然橡胶弹力球 3 只装', '19.90', '29.00', 4102, 3],
  [7, '羽毛铃铛逗猫棒 附 3 个替换头', '12.90', '19.90', 9864, 5],
  [7, '薄荷玩具老鼠 5 只装', '15.90', '22.00', 3671],
  [8, '燕麦温和沐浴露 500ml 猫狗通用', '45.00', '68.00', 2233, 2],
  [8, '一键去毛针梳 长短毛通用', '29.90', '42.00', 4587],
  [8, '带灯防剪伤指甲剪', '23.90', '35.00', 2956],
  [9, '国航标准航空箱 中号 带饮水器', '128.00', '176.00', 743, 2],
  [9, '透气大空间外出猫包', '89.00', '129.00', 1650],
  [10, '复合维生素营养片 200 片', '48.00', '66.00', 2804, 3],
  [9, '折叠小宠外带笼', '55.00', '75.00', 418],
]

const offer = (
  id: number,
  picture: number,
  shelf: Pick<Shelf, 'id' | 'shop_id'>,
  [title, price, market_price, sales, people]: GoodsSeed,
): ShopGoods => ({
  id,
  title,
  image: `/uploads/goods/${picture}.png`,
  price,
  market_price,
  sales,
  shop_id: shelf.shop_id,
  shop_category_id: shelf.id,
  brand_id: (shelf.id % brands.length) + 1,
  attributes: attributesOf(title),
  people_num: people ?? 0,
  groups_num: people ? Math.round(sales / 4) : 0,
})

export const seededGoods = goodsSeeds.map(([id, ...goods], at) =>
  offer(at + 1, at + 1, { id, shop_id: shelves[id - 1]![0] }, goods),
)

/** Includes goods that are no longer sold, because orders still refer to them. */
export const allGoods = state(() => seededGoods.map((goods) => ({ ...goods })))

/** Returns the goods that can be bought. */
export const shopGoods = () => allGoods().filter(({ isGone }) => !isGone)

/** Returns the fields of goods that lists show. */
export const goodsRow = ({ id, title, image, price, market_price, sales }: ShopGoods): ShopGoodsRow => ({
  id,
  title,
  image,
  price,
  market_price,
  sales,
})

export const groupGoodsRow = (goods: ShopGoods): GroupGoodsRow => ({
  ...goodsRow(goods),
  people_num: goods.people_num,
  groups_num: goods.groups_num,
})

/** The first goods of a new shop. A real owner would add them in the merchants' own app. */
const firstGoods: [shelf: ShelfSeed, ...goods: [picture: number, ...GoodsSeed][]][] = [
  [
    ['手作零食', '食品', 4],
    [4, '手工风干鸡胸肉条 80g', '22.00', '32.00', 0, 2],
    [5, '牛皮卷洁齿棒 10 支装', '19.80', '28.00', 0],
  ],
  [
    ['日常小物', '日用', 11],
    [11, '手绘陶瓷小食碗', '26.00', '39.00', 0],
    [14, '手缝皮项圈 刻名字', '45.00', '59.00', 0],
    [15, '天然橡胶小球 2 只装', '15.80', '22.00', 0, 3],
  ],
]

export function fillShelves(shop_id: number): ShopGoods[] {
  const addedGoods = firstGoods.flatMap(([seed, ...goods]) => {
    const newShelf = shelf(nextId(), shop_id, seed)
    shopCategories().push(newShelf)
    return goods.map(([picture, ...one]) => offer(nextId(), picture, newShelf, one))
  })
  allGoods().push(...addedGoods)
  return addedGoods
}
