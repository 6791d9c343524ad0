import { CommentState, OrderState, OrderType, type ServiceOrder } from '@/types/order'

export const stateTexts: Record<OrderState, string> = {
  [OrderState.Unpaid]: '待支付',
  [OrderState.Paid]: '已支付',
  [OrderState.Accepted]: '已接单（待上门）',
  [OrderState.OnTheWay]: '上门中',
  [OrderState.Serving]: '到家/服务',
  [OrderState.Served]: '服务完',
  [OrderState.Cancelled]: '已取消',
  [OrderState.Completed]: '已完成',
  [OrderState.Refunded]: '已退款',
  [OrderState.Refunding]: '退款中',
  [OrderState.Dispatching]: '派单中',
  [OrderState.Assigned]: '已分单',
  [OrderState.WaitingForSitter]: '待接单',
  [OrderState.SitterCancels]: '伴宠师申请取消',
}

/** The names of states that are different for transports. */
const transportTexts: Partial<Record<OrderState, string>> = {
  [OrderState.Accepted]: '已接单（待接宠）',
  [OrderState.OnTheWay]: '接宠途中',
  [OrderState.Serving]: '运输中',
  [OrderState.Served]: '已送达',
}

export function stateTextOf({ state, ordertype, peisongid }: Pick<ServiceOrder, 'state' | 'ordertype' | 'peisongid'>) {
  if (ordertype !== OrderType.Transport) return stateTexts[state]
  // The carrier has cancelled, so the user has to choose another one.
  if (state === OrderState.Paid && !peisongid) return '待选择承运方'
  return transportTexts[state] ?? stateTexts[state]
}

export const isPaidState = (state: number) => state !== OrderState.Unpaid && state !== OrderState.Cancelled

/** Returns whether an order is paid. `Assigned` transports aren't, because the user still has to choose a carrier. */
export const isPaidOrder = ({ state, ordertype }: { state: number; ordertype?: number }) =>
  isPaidState(state) && !(ordertype === OrderType.Transport && state === OrderState.Assigned)

/** Returns whether the order still has to be paid, and can be cancelled. */
export const isDue = (order: { state: number; ordertype?: number }) =>
  !isPaidOrder(order) && order.state !== OrderState.Cancelled

const finalStates: OrderState[] = [OrderState.Cancelled, OrderState.Completed, OrderState.Refunded]

export const isOver = ({ state }: { state: OrderState }) => finalStates.includes(state)

/** Returns whether all visits are done. */
export const isServed = ({ state }: { state: OrderState }) =>
  state === OrderState.Served || state === OrderState.Completed

const extendableStates: OrderState[] = [OrderState.Paid, OrderState.Accepted, OrderState.Assigned]

/** Returns whether services can be added to the order: after the payment, and until the sitter sets out. */
export const canAddServices = ({ state }: { state: OrderState }) => extendableStates.includes(state)

/** Returns whether the review can be changed. This is possible once. */
export const canChangeComment = ({ iscommentnum }: { iscommentnum: number }) => iscommentnum === 1

/** Returns whether the server asks the user to change the review. */
export const canCommentAgain = ({ iscomment, iscommentnum }: Pick<ServiceOrder, 'iscomment' | 'iscommentnum'>) =>
  iscomment === CommentState.Changeable && iscommentnum < 2

/** Returns whether there is a report about the service. */
export const hasReport = ({ servicereport }: Pick<ServiceOrder, 'servicereport'>) =>
  Boolean(servicereport && servicereport.issend !== 0)

/** The names of the order types in addresses and requests of refunds. */
export const orderTypeTexts: Record<OrderType, string> = {
  [OrderType.Platform]: 'rededa_order',
  [OrderType.Demand]: 'need_order',
  [OrderType.Transport]: 'tow_order',
  [OrderType.Sitter]: 'courier_order',
}
