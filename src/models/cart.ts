import { bcdiv, bcsum } from '@/common/decimal'
import { money } from '@/common/number'
import type { PriceDetail } from '@/types/booking'
import type { CartGroup, CartItem, CartLine, CheckoutGroup, CheckoutProduct } from '@/types/cart'
import type { PaidLine } from './cards'

export const isSameItem = (one: CartLine, other: CartLine) =>
  one.goods_id === other.goods_id && (one.sku_id || 0) === (other.sku_id || 0)

/** Returns one group for each service, in the order of the items. */
export function groupItems(items: CartItem[]): CartGroup[] {
  const groups = new Map<number, CartItem[]>()
  for (const item of items) groups.set(item.goods_id, [...(groups.get(item.goods_id) ?? []), item])
  return [...groups].map(([goods_id, products]) => {
    const choose = products.filter(({ checked }) => checked).length
    return { goods_id, goods_name: products[0]!.title, products, choose, check: choose === products.length }
  })
}

/** Adds an item, or replaces it. The other items of the same service are deselected. */
export const withAdded = (items: CartItem[], added: CartItem): CartItem[] => [
  ...items
    .filter((item) => !isSameItem(item, added))
    .map((item) => (item.goods_id === added.goods_id ? { ...item, checked: false } : item)),
  added,
]

export const withChanged = (items: CartItem[], changed: CartItem) =>
  items.map((item) => (isSameItem(item, changed) ? changed : item))

export const without = (items: CartItem[], gone: CartLine[]) =>
  items.filter((item) => !gone.some((line) => isSameItem(line, item)))

export const sumOf = (items: CartItem[]) => bcsum(items.map(({ sum }) => sum))
export const daysOf = (items: CartItem[]) => items.reduce((days, item) => days + item.number, 0)

/** Returns the number of items whose visit times have passed. */
export const countExpired = (items: CartItem[], expired: { id: number }[]) =>
  items.filter(({ orderdata }) => expired.some(({ id }) => id === orderdata.id)).length

/** Returns the chosen variant, or `undefined` for a service with one price. */
const skuOf = ({ spec_type, sku }: CheckoutProduct) => (spec_type === 0 ? undefined : sku)

/** Returns the booking of an item in the checkout. */
export function bookingOf(product: CheckoutProduct, { orderdata }: CheckoutGroup) {
  const sku = skuOf(product)
  return orderdata.find(({ goods_id, sku_id }) => (sku ? sku_id === sku.id : goods_id === product.id))
}

/** Returns the lines that can be paid with cards. */
export const paidLines = (groups: CheckoutGroup[]): PaidLine[] =>
  groups.flatMap((group) =>
    group.products.map((product) => ({
      sku_id: skuOf(product)?.id,
      petnum: product.petnum,
      days: product.number,
      visitsPerDay: bookingOf(product, group)?.doortime.split(',').length ?? 1,
    })),
  )

const total = (details: PriceDetail[], field: 'price' | 'order_price') => bcsum(details.map((detail) => detail[field]))

/**
 * Returns the price of each service, its price before cards and coupons, and the price of one day for each item.
 * `details` has one entry for each item.
 */
export function groupPrices(groups: CheckoutGroup[], details: PriceDetail[] = []) {
  let priced = 0
  return groups.map(({ products, sub_price }) => {
    const ownDetails = details.slice(priced, (priced += products.length))
    const days = products.map((product, at) => {
      const service = ownDetails[at]?.serviceprice
      const sku = skuOf(product)
      return service || !sku ? money(bcdiv(service || sub_price, product.number || 1)) : sku.price
    })
    if (!ownDetails.length) return { price: sub_price, order_price: sub_price, days }
    return { price: total(ownDetails, 'price'), order_price: total(ownDetails, 'order_price'), days }
  })
}
