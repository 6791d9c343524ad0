import { PointsOrderState, type Mall, type MallGoods, type MallOrder } from '@/types/mall'

const { Preparing, Sent, Cancelled } = PointsOrderState

/** The folder of each mall's pages. The pages have the same names in both. */
export const mallFolders: Record<Mall, string> = {
  integral: 'signin',
  welfaremall: 'coupon',
}

type Priced = Pick<MallOrder, 'state' | 'price' | 'paymenttime'>

/** Returns whether the order has to be paid. */
export const isDueMallOrder = ({ state, price, paymenttime }: Priced) =>
  state === Preparing && Number(price) > 0 && !paymenttime

export type MallAction = 'address' | 'cancel' | 'pay' | 'confirm' | 'open' | 'delete'

/** Returns whether the action is possible for an order. */
export function canDo(action: MallAction, mall: Mall, order: Priced): boolean {
  const { state } = order
  if (action === 'address') return state === Preparing || (state === Sent && mall === 'integral')
  if (action === 'cancel') return state === Preparing
  if (action === 'pay') return isDueMallOrder(order)
  if (action === 'confirm') return mall === 'welfaremall' && state === Sent
  return action === 'delete' ? state === Cancelled : mall === 'integral'
}

/** Returns the price of goods: points, money, both, or an empty text. */
export function priceLabel({ integral, price }: Pick<MallGoods, 'integral' | 'price'>): string {
  const yuan = Number(price) ? `${price}元` : ''
  return integral ? `${integral}积分${yuan && `+${yuan}`}` : yuan
}
