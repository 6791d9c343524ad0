/*
 * Turns compact rows into the offers of two shops and then into sample orders. Ids come from the
 * positions of the rows, and the orders take the first offers in turn. Inserting or moving a row
 * therefore changes ids and gives the orders other goods, so new rows belong at the end.
 */
import type { PointsOrderState } from '../../src/types/mall'

/** The goods of the points shop and the gift mall, and the orders of 林小满. */

export interface MallOffer {
  id: number
  /** Number of the category, from 1. */
  category: number
  title: string
  image: string
  /** Name of the variant. */
  difference: string
  /** HTML. */
  content: string
}

export interface OfferedForPoints extends MallOffer {
  /**
   * Points to pay, in addition to `price`. Either can be nothing: the toy mice cost 200 points and
   * 0.00, the vitamins 0 points and 28.00.
   */
  integral: number
  price: string
  oldprice: string
  /** Set if a coupon is sold instead of goods. */
  coupon?: { title: string; price: string }
}

const picture = (number: number) => `/uploads/goods/${number}.png`

const PARCEL = '商品由平台合作商家发货，48&nbsp;小时内寄出，包邮。签收后如有问题，请联系客服。'
const NO_PARCEL = '兑换后立即到账，可以在“我 — 领券中心”中查看，预约服务时使用。'

/**
 * Leaves out an empty `difference`, so that no stray comma follows the title. The texts go into
 * the HTML unescaped, so rows must not contain markup characters by accident.
 */
const describe = (title: string, difference: string, delivery = PARCEL) =>
  `<p>${[title, difference].filter(Boolean).join('，')}。</p><p>${delivery}</p>`

type PointsRow = [
  category: number,
  title: string,
  picture: number,
  difference: string,
  integral: number,
  price: string,
  oldprice: string,
  coupon?: OfferedForPoints['coupon'],
]

const pointsRows: PointsRow[] = [
  [2, '猫咪饮水机', 12, '白色', 800, '19.90', '89.00'],
  [2, '陶瓷斜口护颈食盆', 11, '奶白色', 600, '12.90', '32.00'],
  [3, '反光防爆冲牵引绳', 13, '1.5m 橙色', 500, '15.00', '35.00'],
  [4, '羽毛铃铛逗猫棒', 16, '附 3 个替换头', 300, '3.90', '12.90'],
  [4, '剑麻猫爬架', 8, '带吊床', 2600, '68.00', '168.00'],
  [5, '四季可拆洗宠物窝', 9, '中号', 1200, '39.00', '59.00'],
  [5, '半封闭防外溅猫砂盆', 6, '大号', 1500, '29.00', '69.00'],
  [3, '国航标准航空箱', 21, '中号', 3200, '58.00', '128.00'],
  [3, '透气大空间外出猫包', 22, '', 2400, '45.00', '89.00'],
  [3, '手工皮质项圈', 14, '焦糖色 S', 700, '18.00', '42.00'],
  [5, '一键去毛针梳', 19, '', 600, '12.00', '29.90'],
  [1, '10 元上门服务券', 25, '', 500, '0.00', '10.00', { title: '积分兑换券', price: '10.00' }],
  [1, '5 元上门服务券', 26, '', 300, '0.00', '5.00', { title: '积分兑换券', price: '5.00' }],
  [4, '薄荷玩具老鼠', 17, '5 只装', 200, '0.00', '15.90'],
  [5, '带灯防剪伤指甲剪', 20, '', 400, '0.00', '23.90'],
  [5, '复合维生素营养片', 23, '200 片', 0, '28.00', '48.00'],
]

/**
 * Category 1 is the first entry, so the order must match the numbers in `pointsRows`.
 */
export const pointsCategories = ['优惠券', '餐具水具', '出行装备', '玩具', '日常用品']

/**
 * For goods, `coupon && NO_PARCEL` is undefined, which makes `describe` fall back to the parcel
 * text. Only rows with a coupon get the other one.
 */
export const pointsOffers = pointsRows.map(
  ([category, title, image, difference, integral, price, oldprice, coupon], at): OfferedForPoints => ({
    id: at + 1,
    category,
    title,
    image: picture(image),
    difference,
    content: describe(title, difference, coupon && NO_PARCEL),
    integral,
    price,
    oldprice,
    coupon,
  }),
)

/** Orders of the first goods, one of each. `oldstate` is the state before a refund. */
const pointsStates: [daysAgo: number, oldstate: PointsOrderState, state?: PointsOrderState][] = [
  [1, 1],
  [8, 4],
  [1, 2],
  [4, 3],
  [5, 3, 6],
  [10, 4, 6],
  [8, 3, 6],
  [10, 3, 6],
  [12, 3, 6],
  [20, 4, 5],
  [20, 4, 8],
]

/**
 * Without a third value, the state is `oldstate`: [1, 2] gives 2 for both, while [5, 3, 6] is an
 * order in state 6 that was in state 3 before. There must not be more states than offers, or
 * `offer` would be undefined.
 */
export const pointsPurchases = pointsStates.map(([daysAgo, oldstate, state = oldstate], at) => ({
  offer: pointsOffers[at]!,
  oldstate,
  state,
  daysAgo,
}))

const giftRows: [category: number, title: string, picture: number, difference: string][] = [
  [1, '鸡肉慕斯主食猫罐头', 3, '85g × 6 罐'],
  [1, '冻干鸡胸肉粒', 4, '100g'],
  [1, '耐啃磨牙骨', 5, '6 支装'],
  [2, '天然橡胶弹力球', 15, '3 只装'],
  [2, '羽毛铃铛逗猫棒', 16, '附 3 个替换头'],
  [3, '不湿嘴防打翻饮水碗', 12, ''],
  [3, '燕麦温和沐浴露', 18, '500ml'],
]

export const giftCategories = ['零食', '玩具', '日常用品']

/**
 * These have their own ids from 1, so a gift and an offer for points can share an id.
 */
export const gifts = giftRows.map(([category, title, image, difference], at): MallOffer => ({
  id: at + 1,
  category,
  title,
  image: picture(image),
  difference,
  content: describe(title, difference),
}))

/** Orders of the first gifts, one of each, in these states. Only the first order has a known voucher. */
export const giftPurchases = ([1, 2, 3, 4, 7] as const).map((state, at) => ({
  offer: gifts[at]!,
  state,
  daysAgo: state > 2 ? 20 : 1,
  coupon_id: at ? 0 : 14,
}))
