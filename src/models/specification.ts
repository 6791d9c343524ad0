import { money, type Decimal } from '@/common/number'
import type { ServiceGoods, ServiceSku } from '@/types/catalogue-goods'

/** The choice of a variant: the name of one item for each group, in their order, '' where none is chosen. */
export type Choice = readonly string[]

/** The groups that are chosen from, and the combinations that are sold. */
export interface Specified {
  spu: readonly { name: string; item: readonly { name: string }[] }[]
  sku: readonly Pick<ServiceSku, 'difference'>[]
}

type SkuOf<Goods extends Specified> = Goods['sku'][number]

export const noChoice = ({ spu }: Specified): Choice => spu.map(() => '')

/** Goods without groups need no choice. */
export const isComplete = (choice: Choice) => choice.every(Boolean)

export const withItem = (choice: Choice, group: number, name: string): Choice =>
  choice.map((chosen, at) => (at === group ? name : chosen))

/** Groups may have items of the same name, so names are compared at their place. */
const suits = ({ difference }: Pick<ServiceSku, 'difference'>, choice: Choice) =>
  choice.every((name, group) => !name || difference[group] === name)

/** Whether the item leads to something that is sold, with what is chosen in the other groups. */
export const isOffered = ({ sku }: Specified, choice: Choice, group: number, name: string) =>
  sku.some((one) => suits(one, withItem(choice, group, name)))

/** The names of what there is to choose, until all is chosen. */
export const openChoice = ({ spu }: Specified, choice: Choice) =>
  isComplete(choice) ? '' : spu.map(({ name }) => name).join(' ')

/** The variant that a complete choice names; nothing while a group is open, or when nobody sells that combination. */
export const findSku = <Goods extends Specified>({ sku }: Goods, choice: Choice): SkuOf<Goods> | undefined =>
  isComplete(choice) ? sku.find((one) => suits(one, choice)) : undefined

/** Gives every open group its first item, unless that makes a combination that isn't sold. */
export function completed(goods: Specified, choice: Choice): Choice {
  const full = choice.map((name, group) => name || (goods.spu[group]?.item[0]?.name ?? ''))
  return findSku(goods, full) ? full : choice
}

/** The lowest and the highest of several prices: "50.00-80.00", or "60.00" when they are equal. */
export function priceRange(prices: readonly Decimal[]): string {
  const sorted = prices.map(money).sort((one, other) => Number(one) - Number(other))
  return [...new Set([sorted[0], sorted.at(-1)])].join('-')
}

const VISITS = '每日上门次数'

/** Visits a day; one where a variant doesn't say it in numbers. */
export function visitsPerDay({ doorfrequency, spu }: ServiceGoods, sku?: Pick<ServiceSku, 'difference'>): number {
  const visits = Number(sku?.difference[spu.findIndex(({ name }) => name === VISITS)])
  return doorfrequency === 1 && Number.isInteger(visits) && visits > 0 ? visits : 1
}
