import type { OrderState } from '../../src/types/order'
import { later, state } from '../base/world'
import type { Order } from './order'

/** The steps that an order takes by itself. */

/** How sitters take orders: as they come, not at all, only at other times, or to give them back, as carriers do too. */
export type SitterMood = 'accept' | 'ignore' | 'reschedule' | 'cancel'
export const sitterMood = state(() => ({ now: 'accept' as SitterMood }))

interface Plan {
  state: OrderState
  seconds: number
  step: (order: Order) => void
  callOff: () => void
}

const plans = state(() => new Map<number, Plan>())

/** Plans the next step of an order, in place of the last plan. Dropped if the user moves the order on before. */
export function plan(order: Order, seconds: number, step: Plan['step']) {
  const { id, state } = order
  plans().get(id)?.callOff()
  plans().set(id, { state, seconds, step, callOff: later(seconds, () => order.state === state && step(order)) })
}

/** An order that was held up, and is back in its former state, goes on from there. */
export function resume(order: Order) {
  const heldPlan = plans().get(order.id)
  if (heldPlan?.state === order.state) plan(order, heldPlan.seconds, heldPlan.step)
}
