import { randomUUID } from 'node:crypto'
import type { AssistanceActivity, AssistanceType } from '../../src/types/promote'
import { nextId } from '../base/call'
import { DAY, now } from '../base/time'
import { state } from '../base/world'
import { isCancelledOrRefunded, orders } from './order'

/**
 * An activity that a user shares by a link. It brings a reward once enough friends have registered through the link.
 */
interface Activity {
  id: number
  share_user_id: number
  type: AssistanceType
  /** The order that brings cashback; 0 for a coupon. */
  order_id: number
  userlist: { id: number; avatar: string }[]
  /** When the activity ends. The reward has to be collected by then. */
  expiretime: number
  isTaken: boolean
}

/** How many friends have to help. */
const FRIENDS_NEEDED = 3
const ACTIVITY_DAYS = 2

const newActivity = (
  id: number,
  share_user_id: number,
  type: AssistanceType,
  order_id = 0,
  fields: Partial<Activity> = {},
): Activity => ({
  id,
  share_user_id,
  type,
  order_id,
  userlist: [],
  expiretime: now() + ACTIVITY_DAYS * DAY,
  isTaken: false,
  ...fields,
})

/** Returns the fields of an activity with some helpers that ended `daysAgo` days ago. */
const helpedBy = (friends: number, daysAgo = -ACTIVITY_DAYS) => ({
  userlist: Array.from({ length: friends }, (_, at) => ({ id: 901 + at, avatar: `/uploads/avatar/${9 + at}.png` })),
  expiretime: now() - daysAgo * DAY,
})

/** Newest last. */
export const activities = state((): Activity[] => [
  newActivity(2, 1, 0, 0, helpedBy(1, 20)),
  newActivity(3, 1, 0, 0, { ...helpedBy(FRIENDS_NEEDED, 9), isTaken: true }),
  newActivity(1, 1, 0, 0, helpedBy(1)),
  newActivity(4, 1, 1, 27, { ...helpedBy(FRIENDS_NEEDED, 12), isTaken: true }),
  newActivity(5, 1, 1, 3, { ...helpedBy(FRIENDS_NEEDED), isTaken: true }),
  newActivity(6, 1, 1, 21, helpedBy(2)),
])

export function startActivity(share_user_id: number, type: AssistanceType, order_id?: number): Activity {
  const activity = newActivity(nextId(), share_user_id, type, order_id)
  activities().push(activity)
  return activity
}

export const hasEnoughFriends = ({ userlist }: Activity) => userlist.length >= FRIENDS_NEEDED
export const isTimeUp = ({ expiretime }: Activity) => expiretime <= now()

/** Removes a user who closes the account from the helpers, except where the reward has been collected. */
export function removeHelper(user: { id: number }) {
  for (const activity of activities())
    if (!activity.isTaken) activity.userlist = activity.userlist.filter(({ id }) => id !== user.id)
}

export const signatures = state(() => new Map<string, Activity>())

/** Returns whether the order for the cashback was cancelled or refunded. */
const hasLostOrder = ({ order_id }: Activity) =>
  orders().some((order) => order.id === order_id && isCancelledOrRefunded(order))

export const isOpenActivity = (activity: Activity) =>
  !hasEnoughFriends(activity) && !isTimeUp(activity) && !hasLostOrder(activity)

/** Returns a signature with which a new user can help, or undefined if the activity of the link is over. */
export function signHelp(sharer: number | undefined, couponid: number, type: number): string | undefined {
  const activity = activities().find((row) => row.id === couponid && row.share_user_id === sharer && row.type === type)
  if (!activity || !isOpenActivity(activity)) return undefined
  const signature = randomUUID()
  signatures().set(signature, activity)
  return signature
}

/** Returns an activity in the form that the app gets, without its reward. */
export function activityRecord(activity: Activity, origin: string): Omit<AssistanceActivity, 'price'> {
  const { id, share_user_id, type, userlist, expiretime, isTaken } = activity
  return {
    share_user_id: String(share_user_id),
    share_couponid: String(id),
    status: hasEnoughFriends(activity) ? 1 : 0,
    receive: isTaken ? 1 : 0,
    expiretime,
    limit: FRIENDS_NEEDED,
    userlist: userlist.map(({ avatar }) => ({ avatar })),
    url: `${origin}/pages/index?s=${share_user_id}&isAssistance=1&couponid=${id}&type=${type}`,
  }
}
