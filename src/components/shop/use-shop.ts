import { getShop } from '@/api/shop'
import { useEvent } from '@/common/events'
import { hasSession, openLogin } from '@/common/session'
import { changeFindFollow } from '@/components/post/change-find-follow'
import { useAction } from '@/components/use-action'
import { useLoad } from '@/components/use-load'
import { usePage } from '@/platform/pages'

/** The shop that the page was opened for, which its visitors can follow. */
export function useShop() {
  const { query } = usePage<{ id: string }>()
  const shop = useLoad(() => getShop(query.id ?? ''), { onShow: true })

  useEvent('followed', ({ id, isFollow }) => {
    const known = shop.data
    if (known?.user_id !== id || known.isFollow === isFollow) return
    const { user_no, fans } = known.find_user
    shop.set({ ...known, isFollow, find_user: { user_no, fans: fans + (isFollow ? 1 : -1) } })
  })

  const [change] = useAction(async () => {
    const { user_id, avatar, shopname, find_user, isFollow } = shop.data!
    const user = { id: user_id, avatar, nickname: shopname }
    await changeFindFollow({ user_no: find_user.user_no, user, shop: shop.data!, isFollow: isFollow ? 1 : 0 })
  })
  const follow = () => (hasSession() ? change() : openLogin())

  return { shop, follow }
}
