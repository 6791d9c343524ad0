import { PointsOrderState, type Mall, type MallGoods, type MallOrder } from '@/types/mall'

const { Preparing, Sent, Cancelled } = PointsOrderState

/** Where their pages stand among those of the user. They have the same names. */
export const mallFolders: Record<Mall, string> = {
  integral: 'signin',
  welfaremall: 'coupon',
}

type Priced = Pick<MallOrder, 'state' | 'price' | 'paymenttime'>

/** Whether the order waits for its money. */
export const isDue = ({ state, price, paymenttime }: Priced) =>
  state === Preparing && Number(price) > 0 && !Number(paymenttime)

/** The points shop can still reach a parcel that is on its way. */
const movable: Record<Mall, PointsOrderState[]> = { integral: [Preparing, Sent], welfaremall: [Preparing] }

export type MallAction = 'address' | 'cancel' | 'pay' | 'confirm' | 'open' | 'delete'

/** Whether the user can do this with an order as it is now. */
export function canDo(action: MallAction, mall: Mall, order: Priced): boolean {
  const { state } = order
  if (action === 'address') return movable[mall].includes(state)
  if (action === 'cancel') return state === Preparing
  if (action === 'pay') return isDue(order)
  if (action === 'confirm') return mall === 'welfaremall' && state === Sent
  return action === 'delete' ? state === Cancelled : mall === 'integral'
}

/** What goods cost: points, money, both, or nothing that is told. */
export function priceLabel({ integral = 0, price }: Pick<MallGoods, 'integral' | 'price'>): string {
  const yuan = Number(price) ? `${price}元` : ''
  return Number(integral) ? `${integral}积分${yuan && `+${yuan}`}` : yuan
}
