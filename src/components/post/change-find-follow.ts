import { toggleFindFollow } from '@/api/post'
import { events } from '@/common/events'
import { turnTo } from '@/common/request/turn-to'
import { ofSession } from '@/common/session'
import { useStatistics } from '@/store/modules/statistics'
import type { FindPost } from '@/types/post'

/** Follows an account of the community, or no longer, and tells all open pages. */
export async function changeFindFollow(account: Pick<FindPost, 'user_no' | 'user' | 'shop' | 'isFollow'>) {
  const { user_no, user, shop } = account
  const isFollow = await ofSession(turnTo(account.isFollow === 0, () => toggleFindFollow(user_no)))
  if (shop) useStatistics().add('dynamic', { concern: isFollow ? 1 : -1 })
  events.emit('followed', { id: user.id, isFollow })
}
