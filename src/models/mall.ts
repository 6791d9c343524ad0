import { PointsOrderState, type Mall, type MallGoods, type MallOrder } from '@/types/mall'

const { Preparing, Sent, Cancelled } = PointsOrderState

/** The folder of each mall's pages, which have the same names in both. */
export const mallFolders: Record<Mall, string> = {
  integral: 'signin',
  welfaremall: 'coupon',
}

type Priced = Pick<MallOrder, 'state' | 'price' | 'paymenttime'>

/** Whether the order waits for its money. */
export const isDueMallOrder = ({ state, price, paymenttime }: Priced) =>
  state === Preparing && Number(price) > 0 && !paymenttime

/** Why an order can't go to another address any more. The points shop still has the parcel until its carrier fetches it. */
export function outOfReach(mall: Mall, { state }: Pick<MallOrder, 'state'>, isCollected: boolean): string {
  if (state !== Sent) return ''
  if (mall === 'welfaremall') return '商品已寄出，不能再修改地址或取消'
  return isCollected ? '快递已取件，不能再修改地址；没收到可以申请退款' : ''
}

export type MallAction = 'address' | 'cancel' | 'pay' | 'confirm' | 'open' | 'delete'

/** Whether the user can do this with an order as it is now. Lists don't tell of carriers: then the server refuses. */
export function canDo(action: MallAction, mall: Mall, order: Priced, isCollected = false): boolean {
  const { state } = order
  if (action === 'address') return state === Preparing || (state === Sent && !outOfReach(mall, order, isCollected))
  if (action === 'cancel') return state === Preparing
  if (action === 'pay') return isDueMallOrder(order)
  if (action === 'confirm') return mall === 'welfaremall' && state === Sent
  return action === 'delete' ? state === Cancelled : mall === 'integral'
}

/** The price of goods: points, money, both, or none. */
export function priceLabel({ integral, price }: Pick<MallGoods, 'integral' | 'price'>): string {
  const yuan = Number(price) ? `${price}元` : ''
  return integral ? `${integral}积分${yuan && `+${yuan}`}` : yuan
}
