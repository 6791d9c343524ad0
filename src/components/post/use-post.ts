import { watch } from 'vue'
import { getPost } from '@/api/post'
import { events, useEvent } from '@/common/events'
import { useLoad } from '@/composables/use-load'

/** Loads the post of a page. If the post was deleted, it also disappears from the lists of other pages. */
export function usePost(id: number) {
  const post = useLoad(() => getPost(id))
  // Responses to guests lack the user's own likes.
  useEvent('userlogin', post.reload)
  watch(
    () => post.state === 'failed' && post.isRefused,
    (isGone) => isGone && events.emit('postgone', { id }),
  )
  return post
}
