/*
 * Toggles the follow state of an account and keeps every place that shows it in step through the
 * 'followed' event. The component that was tapped gets no direct call either: it hears its own
 * event like the others.
 */
import { toggleFindFollow } from '@/api/post'
import { events, useEvent } from '@/common/events'
import { setToggle } from '@/common/request/set-toggle'
import { hasToken, withinSession, openLogin } from '@/common/session'
import { useAction } from '@/composables/use-action'
import { useStatistics } from '@/store/modules/statistics'

interface Account {
  user_no: string
  user: { id?: number }
  shop?: object
  isFollow?: number
}

/** Follows or unfollows an account of the community. `changed` is called on every open page that shows the account. */
export function useFindFollow(account: () => Account | undefined, changed: (isFollow: number) => void) {
  useEvent('followed', ({ user_no, id, isFollow }) => {
    const shownAccount = account()
    // The account number decides if the event has one; otherwise the user id does. The id must be
    // truthy, or two missing ids would count as equal.
    const isSame = user_no ? shownAccount?.user_no === user_no : id && shownAccount?.user.id === id
    if (isSame && shownAccount?.isFollow !== isFollow) changed(isFollow)
  })

  const [change, isChanging] = useAction(async () => {
    const { user_no, user, shop, isFollow: before } = account()!
    // Anything but 1 counts as not followed, including a missing isFollow.
    const isFollow = await withinSession(setToggle(before !== 1, () => toggleFindFollow(user_no)))
    if (shop) useStatistics().add('dynamic', { concern: isFollow ? 1 : -1 })
    events.emit('followed', { user_no, id: user.id, isFollow })
  })
  return { toggle: () => (hasToken() ? change() : openLogin()), isChanging }
}
