import { randomUUID } from 'node:crypto'
import { DAY, now } from '../base/time'
import { state } from '../base/world'

/** Share-to-get activities: friends who register through a link help the one who shared it. */
export interface Activity {
  aid: number
  share_user_id: number
  share_couponid: number
  /** 0 exclusive coupon, 1 order cashback. */
  type: number
  /** 1 once enough friends have helped. */
  status: 0 | 1
  /** How many friends it takes. */
  limit: number
  userlist: { id: number; avatar: string }[]
  expiretime: number
}

const inDays = (days: number) => now() + days * DAY

export const activities = state((): Activity[] => [
  {
    aid: 1,
    share_user_id: 1,
    share_couponid: 1,
    type: 0,
    status: 0,
    limit: 3,
    userlist: [{ id: 901, avatar: '/uploads/avatar/9.png' }],
    expiretime: inDays(2),
  },
])

export const signatures = state(() => new Map<string, Activity>())

export const isOpen = ({ status, expiretime }: Activity) => status === 0 && expiretime > inDays(0)

/** What lets a new user help; none when the link's activity is over. */
export function signHelp(sharer: number | undefined, couponid: number, type: number): string | undefined {
  const activity = activities().find(
    (known) => known.share_user_id === sharer && known.share_couponid === couponid && known.type === type,
  )
  if (!activity || !isOpen(activity)) return undefined
  const signature = randomUUID()
  signatures().set(signature, activity)
  return signature
}
