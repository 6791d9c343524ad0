import type { GoodsRefund } from '../../src/types/goods-refund'
import type { GroupOrderGoods } from '../../src/types/groups'
import { bcadd, bcmul, money } from '../../src/common/number'
import { DAY, now } from '../base/time'
import { state } from '../base/world'
import { shopGoods } from './shop-goods'

/** A line of an order, with what it can bring back. */
export type GroupLine = GroupOrderGoods & GoodsRefund['goods']

/** A purchase in a group, which is made once the group is full. */
export interface GroupOrder {
  id: number
  user_id: number
  order_no: string
  title: string
  /** 1 until it is paid, 2 until the group is full, then 3 to be sent, 4 sent, 5 received, 6 completed. */
  state: number
  price: string
  /** 0 until it is paid. */
  paymenttime: number
  /** From the balance (0), by WeChat (1) or Alipay (2). */
  payway: 0 | 1 | 2
  shop_id: number
  /** 2: a refund may include the freight. */
  freight_type: number
  goods: GroupLine[]
}

type Bought = [goods_id: number, difference: string, number?: number, freight?: string]

/** The later ones have goods that are given back; their refunds stand with the others. */
const seeds: [state: number, ...lines: Bought[]][] = [
  [1, [4, '原味']],
  [1, [8, '米色', 5]],
  [2, [15, '三色装', 1, '8.10']],
  [5, [2, '小型犬 2kg', 1, '8.50'], [3, '鸡肉慕斯', 2]],
  [4, [7, '原味 4 包', 2]],
  [5, [13, '1.5m 橙色']],
  [5, [18, '燕麦 500ml']],
  [5, [23, '200 片', 2, '6.00']],
  [5, [16, '附 3 个替换头']],
  [5, [1, '成猫 1.5kg']],
  [5, [21, '中号', 1, '12.00']],
  [3, [5, '6 支装']],
  [4, [17, '5 只装']],
]

export const groupOrders = state((): GroupOrder[] => {
  let line = 0
  return seeds.map(([orderState, ...lines], at) => {
    const goods = lines.map(([goods_id, difference, number = 1, freight = '0']): GroupLine => {
      const { image, title, price } = shopGoods[goods_id - 1]!
      return { id: ++line, goods_id, image, title, difference, price, number, freight_price: money(freight) }
    })
    const id = at + 1
    return {
      id,
      user_id: 1,
      order_no: `T20261220${String(id).padStart(4, '0')}`,
      title: goods[0]!.title,
      state: orderState,
      price: goods.reduce(
        (sum, { price, number, freight_price }) => bcadd(bcadd(sum, bcmul(price, number)), freight_price),
        '0',
      ),
      paymenttime: orderState > 1 ? now() - 18 * DAY : 0,
      payway: 0,
      shop_id: shopGoods[goods[0]!.goods_id - 1]!.shop_id,
      freight_type: 1,
      goods,
    }
  })
})
