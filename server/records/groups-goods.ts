import type { GroupSku, LadderTier } from '../../src/types/groups'
import { bcadd } from '../../src/common/decimal'
import { money } from '../../src/common/number'
import { refuse } from '../base/call'
import { state } from '../base/world'
import { choices, ladders, lowStocks, purchaseLimits, unavailable } from '../seeds/groups-goods'
import { specifications } from './catalogue'
import type { Parcel } from './logistics'
import { allGoods, seededGoods, shopGoods, type ShopGoods } from './shop-goods'

/** Variants, team prices, stock and freight of the shops' goods. */

export const goodsOf = (id: number): ShopGoods => shopGoods().find((goods) => goods.id === id) ?? refuse('商品已下架')

/** Returns goods that have been bought, even if they are no longer sold. */
export const soldGoods = (id: number): ShopGoods => allGoods().find((goods) => goods.id === id)!

/** Returns the groups of choices, such as colours and sizes. */
export const spuOf = ({ id }: ShopGoods) =>
  Object.entries(choices[id] ?? {}).map(([name, items], at) => ({
    id: id * 10 + at + 1,
    name,
    item: Object.keys(items).map((name) => ({ name })),
  }))

export const differenceText = ({ difference }: Pick<GroupSku, 'difference'>) => difference.join(' ')

/** Returns all variants of the goods, or a single one if there is nothing to choose. */
export function skusOf({ id, image, price, market_price, people_num }: ShopGoods): GroupSku[] {
  const offeredSpecifications = specifications({ id, choices: choices[id] ?? {}, without: unavailable })
  return offeredSpecifications.map(({ id, difference, surcharge }) => ({
    id,
    difference,
    price: bcadd(price, surcharge),
    // Goods that aren't sold to teams have only one price.
    market_price: bcadd(people_num ? market_price : price, surcharge),
    thumbnail: image,
  }))
}

export const laddersOf = ({ id }: Pick<ShopGoods, 'id'>): LadderTier[] =>
  (ladders[id] ?? []).map(([people_num, discount], at) => ({ id: id * 10 + at + 1, people_num, discount }))

export const purchaseLimitOf = ({ id }: Pick<ShopGoods, 'id'>) => purchaseLimits[id] ?? 0

/* ---- stock ---- */

const stocks = state(
  () =>
    new Map(
      seededGoods.flatMap(skusOf).map((sku) => [sku.id, lowStocks[differenceText(sku)] ?? 20 + ((sku.id * 7) % 80)]),
    ),
)

export const stockOf = (sku_id: number) => stocks().get(sku_id) ?? 0

/** Adds pieces to the stock. A negative number removes them. */
export function changeStock(sku_id: number, pieces: number) {
  stocks().set(sku_id, stockOf(sku_id) + pieces)
}

/* ---- shipping ---- */

const freights: Record<number, { name: string; price: string }> = {
  1: { name: '普通快递', price: '8.00' },
  2: { name: '普通快递', price: '6.00' },
  4: { name: '顺丰速运', price: '12.00' },
}

export const freightOf = (shop_id: number) => freights[shop_id] ?? { name: '包邮', price: money(0) }

export const parcelOf = (order: number, senttime: number, arrivedtime = 0): Parcel => ({
  carrier: 'yunda',
  number: `4312${String(order).padStart(9, '0')}`,
  mobile: '95546',
  senttime,
  arrivedtime,
})
