import { bcadd } from '@/common/number'
import type { CartCheckoutLine, CartGroup, CartItem } from '@/types/cart'

/** Two records of the same booking. An edited one comes back without the server's id. */
export const isSameItem = (one: Pick<CartItem, 'goods_id' | 'sku_id'>, other: Pick<CartItem, 'goods_id' | 'sku_id'>) =>
  one.goods_id === other.goods_id && one.sku_id === other.sku_id

/** One group for each service, in the order in which the services came. */
export function groupItems(items: CartItem[]): CartGroup[] {
  const groups = new Map<number, CartItem[]>()
  for (const item of items) groups.set(item.goods_id, [...(groups.get(item.goods_id) ?? []), item])
  return [...groups].map(([goods_id, products]) => {
    const choose = products.filter(({ checked }) => checked).length
    return { goods_id, goods_name: products[0]!.title, products, choose, check: choose === products.length }
  })
}

export const sumOf = (items: CartItem[]) => items.reduce((sum, item) => bcadd(sum, item.sum), '0.00')
export const daysOf = (items: CartItem[]) => items.reduce((days, item) => days + item.number, 0)

export const checkoutLine = ({ goods_id, number, sku, orderdata, petnum }: CartItem): CartCheckoutLine => ({
  goods_id,
  number,
  sku_id: sku?.id ?? '',
  orderdata,
  petnum,
})

/** How many lines are booked for a time that has passed. */
export const countExpired = (lines: CartCheckoutLine[], expired: { id: number }[]) =>
  lines.filter(({ orderdata }) => expired.some(({ id }) => id === orderdata.id)).length
