import { watch } from 'vue'
import { getPost } from '@/api/post'
import { events, useEvent } from '@/common/events'
import { useLoad } from '@/composables/use-load'

/** The post that a page shows. Lists below drop it when its author has deleted it. */
export function usePost(id: number) {
  const post = useLoad(() => getPost(id))
  // The answer for a guest lacks the user's own likes.
  useEvent('userlogin', post.reload)
  watch(
    () => post.state === 'failed' && post.isRefused,
    (isGone) => isGone && events.emit('postgone', { id }),
  )
  return post
}
