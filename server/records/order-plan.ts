import type { OrderState } from '../../src/types/order'
import { later, state } from '../base/world'
import type { Order } from './order'

/** Plans the steps that orders take by themselves. */

/**
 * How simulated sitters react to orders: they accept all, ignore all, ask for other times, or give accepted orders
 * back. Carriers only know the first and the last.
 */
export type SitterMood = 'accept' | 'ignore' | 'reschedule' | 'cancel'
export const sitterMood = state(() => ({ now: 'accept' as SitterMood }))

interface Plan {
  state: OrderState
  seconds: number
  step: (order: Order) => void
  callOff: () => void
}

const plans = state(() => new Map<number, Plan>())

/**
 * Plans the next step of an order, and cancels the previous plan. The step is dropped if the order's state has changed
 * by then.
 */
export function plan(order: Order, seconds: number, step: Plan['step']) {
  const { id, state } = order
  plans().get(id)?.callOff()
  plans().set(id, { state, seconds, step, callOff: later(seconds, () => order.state === state && step(order)) })
}

/** Returns the state in which the order takes its planned step. */
export const plannedState = ({ id }: Order) => plans().get(id)?.state

/** Repeats the plan of an order that was interrupted, once the order is back in its previous state. */
export function resume(order: Order) {
  const heldPlan = plans().get(order.id)
  if (heldPlan?.state === order.state) plan(order, heldPlan.seconds, heldPlan.step)
}
