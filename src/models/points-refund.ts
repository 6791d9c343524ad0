/** How far the refund of an order of the points shop has come. */
export enum PointsRefundState {
  Applied = 0,
  Agreed = 1,
  Refused = 2,
  /** Handled like a new one. */
  Reviewing = 3,
  Refunded = 4,
  Closed = 5,
  /** The goods are back, and are looked at. */
  Returned = 6,
  Paying = 7,
  Failed = 8,
  Settling = 9,
  /** The buyer sends the goods back. */
  Returning = 10,
}

/** The order wasn't sent when the refund was asked for. */
const UNSENT = [1, 2]

/** Whether the money and the points come back without a return: nothing was sent, or it isn't worth the way. */
export const isRefundedAtOnce = (state: number, paid: number | string, limit: number | string) =>
  UNSENT.includes(state) || Number(paid) < Number(limit)
