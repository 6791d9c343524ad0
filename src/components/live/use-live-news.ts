import { ref, shallowRef } from 'vue'
import { useEvent } from '@/common/events'
import type { LiveComment, LiveFrame, LiveRoom } from '@/types/live'

/** Older comments are dropped, since nobody scrolls back further. */
const MAX_COMMENTS = 100

/** The statistics and comments of a running broadcast, from the socket frames of its group. */
export function useLiveNews(group: () => string | undefined, onMessage: (message: LiveFrame['message']) => void) {
  const statistics = ref({ online: 0, like: 0 })
  const comments = shallowRef<readonly LiveComment[]>([])

  useEvent('onLiveMessage', ({ group: frameGroup, message, online, like }) => {
    if (String(frameGroup) !== String(group())) return
    statistics.value = { online, like }
    if (message.type === 'comment') comments.value = [...comments.value, message.comment].slice(-MAX_COMMENTS)
    onMessage(message)
  })

  /** Sets the current state when the user enters the broadcast or reconnects. */
  function catchUp({ online, like, comments: latest }: LiveRoom) {
    statistics.value = { online, like }
    comments.value = latest
  }
  return { statistics, comments, catchUp }
}
