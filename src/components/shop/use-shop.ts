/*
 * Loads a shop and lets the user follow it. The follow function gets its account from the loaded
 * shop, and its result is written back into that shop, so the page needn't load it again.
 */
import { getShop } from '@/api/shop'
import { useFindFollow } from '@/components/post/use-find-follow'
import { useLoad } from '@/composables/use-load'
import { usePage } from '@/platform/pages'

/** Loads the shop from the page's address, with the function that follows it. */
export function useShop() {
  const { query } = usePage<{ id: string }>()
  const shop = useLoad(() => getShop(query.id ?? ''), { onShow: true })

  const account = () => {
    // There is no account to follow until the shop has loaded.
    if (!shop.data) return undefined
    const { user_id, find_user, isFollow } = shop.data
    return { ...find_user, user: { id: user_id }, shop: shop.data, isFollow }
  }
  const { toggle: follow, isChanging } = useFindFollow(account, (isFollow) => {
    // Adjusts the count locally: 10 fans become 11 after following and 9 after unfollowing.
    const { user_no, fans } = shop.data!.find_user
    shop.set({ ...shop.data!, isFollow, find_user: { user_no, fans: fans + (isFollow ? 1 : -1) } })
  })

  return { shop, follow, isChanging }
}
