/** The goods of the sample pages. */

const picture = (number: number) => `/uploads/goods/${number}.png`

/** The goods of the discovery page. */
export const discoveries = Array.from({ length: 20 }, (_, at) => ({
  title: `这里是商品标题 ${at % 2 ? '右侧' : '左侧'}${at + 1}`,
  image: picture(at + 1),
  price: String((at % 2 ? 130 : 126) + at),
  market_price: '200',
  sales: '100+件',
}))

/** Goods of shops in the user's city. */
export const cityGoods = Array.from({ length: 12 }, () => ({
  title: '幼猫幼犬羊奶粉 全阶段营养 800g',
  image: picture(3),
  price: '126',
  market_price: '226',
  sales: '320件',
}))

/**
 * The callback runs for each entry, so these are three separate objects with equal content.
 */
export const bargains = Array.from({ length: 3 }, () => ({
  title: '深海鱼肉全价猫粮',
  subtitle: '通用型40斤',
  image: picture(1),
}))

/**
 * `number` selects the picture file: 23 gives `/uploads/goods/23.png`.
 */
const recommendation = (title: string, number: number) => ({ title, image: picture(number) })

const ofTheWeek = [
  recommendation('幼犬营养钙片 健骨补钙 180片', 23),
  recommendation('鸡肉味室内成猫粮 2kg', 1),
  recommendation('逗猫棒 羽毛替换头 3只装', 16),
  recommendation('豆腐猫砂 除臭易结团 6L', 7),
  recommendation('磨牙骨 洁齿耐咬 大号', 5),
  recommendation('宠物沐浴露 温和留香 500ml', 18),
  recommendation('弹力发声球 遛狗互动玩具', 15),
  recommendation('加厚宠物窝 可拆洗', 9),
  recommendation('牵引绳 反光防爆冲 1.5米', 13),
]
/**
 * Eighteen entries, but only nine objects, each listed twice. A title therefore can't be a unique
 * key.
 */
export const recommended = [...ofTheWeek, ...ofTheWeek]

/**
 * A named row of goods, used for both the discovery page and the mall.
 */
export interface Shelf {
  name: string
  goods: { title: string; image: string }[]
}

/**
 * Fills a shelf with `length` equal goods that share picture `number`. `shelfOf('狗狗主食', 3, 2)`
 * gives three goods titled 国产狗狗主食 with `/uploads/goods/2.png`.
 */
const shelfOf = (name: string, length: number, number: number): Shelf => ({
  name,
  goods: Array.from({ length }, () => ({ title: `国产${name}`, image: picture(number) })),
})

/** In the order of the categories that the server returns. */
export const discoveryShelves: Shelf[] = [
  shelfOf('狗狗主食', 3, 2),
  shelfOf('猫咪主食', 5, 1),
  shelfOf('狗狗零食', 2, 5),
  shelfOf('猫咪零食', 4, 4),
  shelfOf('营养保健', 5, 3),
  shelfOf('狗狗玩具', 3, 15),
  shelfOf('猫咪玩具', 3, 16),
  shelfOf('宠物清洁', 5, 7),
  shelfOf('宠物日用', 3, 11),
  shelfOf('宠物洗护', 3, 18),
  shelfOf('宠物药品', 3, 23),
  shelfOf('异宠用品', 5, 24),
]

/**
 * This one array is the content of four mall shelves, whatever their names, so changing it in
 * place would change all of them.
 */
const catFood = [
  { title: '国产猫粮', image: picture(1) },
  { title: '猫咪主食', image: picture(1) },
  { title: '猫主食罐', image: picture(3) },
  { title: '处方猫粮', image: picture(23) },
  { title: '主食冻干', image: picture(4) },
]

/**
 * Five shelves: one with goods of its own, then four that differ only in name.
 */
const mall: Shelf[] = [
  {
    name: '狗狗主粮',
    goods: [
      { title: '国产狗粮', image: picture(2) },
      { title: '狗狗主粮', image: picture(2) },
      { title: '狗主食罐', image: picture(3) },
    ],
  },
  ...['猫咪主食', '狗狗零食', '猫咪零食', '狗狗玩具'].map((name) => ({ name, goods: catFood })),
]

/**
 * Ten shelves, since the five above appear twice as the same objects. Their position tells them
 * apart, not their name.
 */
export const mallShelves: Shelf[] = [...mall, ...mall]
