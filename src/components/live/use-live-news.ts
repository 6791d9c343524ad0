import { ref, shallowRef } from 'vue'
import { useEvent } from '@/common/events'
import type { LiveComment, LiveFrame, LiveRoom } from '@/types/live'

/** Nobody scrolls back further than this. */
const KEPT_COMMENTS = 100

/** What the server tells of one broadcast while it runs, by the group of its frames. */
export function useLiveNews(group: () => string | undefined, onMessage: (message: LiveFrame['message']) => void) {
  const statistics = ref({ online: 0, like: 0 })
  const comments = shallowRef<readonly LiveComment[]>([])

  useEvent('onLiveMessage', ({ group: own, message, online, like }) => {
    if (String(own) !== String(group())) return
    statistics.value = { online, like }
    if (message.type === 'comment') comments.value = [...comments.value, message.comment].slice(-KEPT_COMMENTS)
    onMessage(message)
  })

  /** Shows how things stand to whoever comes, or comes back. */
  function catchUp({ online, like, comments: latest }: LiveRoom) {
    statistics.value = { online, like }
    comments.value = latest
  }
  return { statistics, comments, catchUp }
}
