import type { GoodsRefund } from '../../src/types/goods-refund'
import { GroupOrderState, type GroupLineType } from '../../src/types/groups'
import { now } from '../base/time'
import { state } from '../base/world'
import type { SavedAddress } from './address'
import { changeStock } from './groups-goods'
import { seededGroupOrders, seededTeams } from './groups-seed'
import type { Team } from './groups-team'
import type { Parcel } from './logistics'
import { returnShopCoupon } from './shop-coupon'

/** Orders from shops, bought alone or in teams. */

type RefundedGoods = GoodsRefund['goods']

export interface GroupLine extends RefundedGoods {
  /** The price of all pieces, after a coupon and without the freight. */
  actual_payment: string
  id: number
  goods_id: number
  sku_id: number
  group_type: GroupLineType
  /** The team's number; empty when the goods were bought alone. */
  group_no: string
  /** Whether the line was cancelled, so that its goods won't arrive. */
  isDropped?: boolean
}

export interface GroupOrder {
  id: number
  user_id: number
  order_no: string
  title: string
  state: GroupOrderState
  /** The total to pay. */
  price: string
  order_price: string
  freight_price: string
  discount_price: string
  remarks: string
  /** A copy, which later changes to the address book don't affect. */
  address: SavedAddress
  createtime: number
  /** Each of these times is 0 until its step is reached. */
  paymenttime: number
  delivertime: number
  taketime: number
  /** When the order was completed or closed. */
  dealtime: number
  /** Why the order can't be paid any more. */
  refusal?: string
  /** Paid from the balance (0), by WeChat (1) or Alipay (2). */
  payway: 0 | 1 | 2
  shop_id: number
  /** 2: a refund may include the freight. */
  freight_type: number
  parcel?: Parcel
  /** Whether the user has deleted the order from the list. */
  isDeleted?: boolean
  goods: GroupLine[]
}

export const groupOrders = state(seededGroupOrders)

export const teams = state(() => seededTeams(groupOrders()))

export const teamOf = ({ group_no }: Pick<GroupLine, 'group_no'>) =>
  group_no ? teams().find((team) => team.group_no === group_no) : undefined

/** Returns the orders of all members of the team, and of users who haven't paid for joining yet. */
export const teamOrders = ({ group_no }: Team) =>
  groupOrders().filter(({ goods }) => goods.some((line) => line.group_no === group_no))

/* ---- cancelled purchases ---- */

/**
 * Cancels a line whose goods won't arrive. They go back into stock, and their buyer leaves a team that is still open.
 */
export function dropLine(order: GroupOrder, line_id: number) {
  const line = order.goods.find(({ id }) => id === line_id)!
  if (line.isDropped || (order.state >= GroupOrderState.Sent && !order.parcel?.isStopped)) return
  line.isDropped = true
  changeStock(line.sku_id, line.number)
  const team = teamOf(line)
  if (team?.state === 'start') {
    const otherMembers = team.members.filter(({ user_id }) => user_id !== order.user_id)
    if (otherMembers.length) team.members = otherMembers
    else closeTeam(team, 'fail', '该团已解散，请重新开团')
  }
  if (!order.goods.every(({ isDropped }) => isDropped)) return
  order.state = GroupOrderState.Closed
  order.dealtime = now()
  returnShopCoupon(order.id)
}

/** `refusal` is the message for users who try to pay the closed order. */
export function closeGroupOrder(order: GroupOrder, refusal?: string) {
  for (const { id } of order.goods) dropLine(order, id)
  // Set last, since the dropped goods may have ended the team, which gives its own reason.
  order.refusal = refusal
}

/** Closes a team and its unpaid orders. Returns these orders. */
export function closeTeam(team: Team, state: 'success' | 'fail', refusal: string): GroupOrder[] {
  team.state = state
  const late = teamOrders(team).filter((order) => order.state === GroupOrderState.Unpaid)
  for (const order of late) closeGroupOrder(order, refusal)
  return late
}
