import { money, type Decimal } from '@/common/number'
import type { ServiceGoods, ServiceSku } from '@/types/catalogue-goods'

/** The choice of a variant: the name of the chosen item of each group, in order; '' if none is chosen. */
export type Choice = readonly string[]

/** Goods with groups of items to choose from (`spu`) and the available variants (`sku`). */
export interface GoodsWithVariants {
  spu: readonly { name: string; item: readonly { name: string }[] }[]
  sku: readonly Pick<ServiceSku, 'difference'>[]
}

type SkuOf<Goods extends GoodsWithVariants> = Goods['sku'][number]

export const noChoice = ({ spu }: GoodsWithVariants): Choice => spu.map(() => '')

/** Returns whether an item is chosen in each group. Goods without groups need no choice. */
export const isComplete = (choice: Choice) => choice.every(Boolean)

export const withItem = (choice: Choice, group: number, name: string): Choice =>
  choice.map((chosen, at) => (at === group ? name : chosen))

/** Returns whether a variant matches the choice. Groups can have items with the same name, so positions matter. */
const matches = ({ difference }: Pick<ServiceSku, 'difference'>, choice: Choice) =>
  choice.every((name, group) => !name || difference[group] === name)

/** Returns whether there is a variant with this item and the items chosen in the other groups. */
export const isOffered = ({ sku }: GoodsWithVariants, choice: Choice, group: number, name: string) =>
  sku.some((one) => matches(one, withItem(choice, group, name)))

/** Returns the names of all groups, or an empty text if the choice is complete. */
export const missingChoices = ({ spu }: GoodsWithVariants, choice: Choice) =>
  isComplete(choice) ? '' : spu.map(({ name }) => name).join(' ')

/** Returns the variant for a complete choice, or `undefined` if the choice is incomplete or not available. */
export const findSku = <Goods extends GoodsWithVariants>({ sku }: Goods, choice: Choice): SkuOf<Goods> | undefined =>
  isComplete(choice) ? sku.find((one) => matches(one, choice)) : undefined

/** Chooses the first item in each open group. Returns the choice unchanged if there is no such variant. */
export function completeChoice(goods: GoodsWithVariants, choice: Choice): Choice {
  const full = choice.map((name, group) => name || (goods.spu[group]?.item[0]?.name ?? ''))
  return findSku(goods, full) ? full : choice
}

/** Returns the range of several prices: "50.00-80.00", or "60.00" if they are equal. */
export function priceRange(prices: readonly Decimal[]): string {
  const sorted = prices.map(money).sort((one, other) => Number(one) - Number(other))
  return [...new Set([sorted[0], sorted.at(-1)])].join('-')
}

const VISITS = '每日上门次数'

/** Returns the number of visits per day of a variant, or 1 if the variant doesn't have it. */
export function visitsPerDay({ doorfrequency, spu, sku }: ServiceGoods, sku_id?: number): number {
  const variant = sku.find(({ id }) => id === sku_id)
  const visits = Number(variant?.difference[spu.findIndex(({ name }) => name === VISITS)])
  return doorfrequency === 1 && Number.isInteger(visits) && visits > 0 ? visits : 1
}
