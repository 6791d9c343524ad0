import { computed, onScopeDispose, ref, watch } from 'vue'
import { enterLive, leaveLive, likeLive, sendLiveComment } from '@/api/live'
import { isRefused, unseen } from '@/common/request/failure'
import { useAction } from '@/composables/use-action'
import { useLoad, type Load } from '@/composables/use-load'
import { toast } from '@/platform/ui'
import { useChat } from '@/store/modules/chat'
import type { LiveRoom } from '@/types/live'
import { useLiveNews } from './use-live-news'

/** A shop's broadcast for its viewers. */
export function useLiveRoom(id: string) {
  const windowId = Math.random().toString(36).slice(2)
  const isUp = ref(false)
  const isOver = ref(false)
  const room: Load<LiveRoom> = useLoad(async () => {
    try {
      const data = await enterLive(id, windowId)
      isUp.value = data.state === 1
      catchUp(data)
      return data
    } catch (error) {
      if (!room.data || !isRefused(error)) throw error
      // The broadcast has ended while the connection was lost.
      isOver.value = true
      return room.data
    }
  })

  const { statistics, comments, catchUp } = useLiveNews(
    () => room.data?.liveid,
    ({ type }) => {
      if (type === 'end') isOver.value = true
      else if (type === 'goods') void unseen(room.reload())
      else if (type === 'publish' || type === 'publish_done') isUp.value = type === 'publish'
    },
  )

  // Enters again after a lost connection, since the server counts the viewer as gone.
  const chat = useChat()
  watch(
    () => chat.isOnline,
    (isOnline) => isOnline && !isOver.value && void room.reload(),
  )
  onScopeDispose(() => void unseen(leaveLive(id, windowId)))

  const text = ref('')
  const [send, isSending] = useAction(async () => {
    const content = text.value.trim()
    if (!content) return
    if (isOver.value) return toast('直播已结束，评论没有发出')
    await sendLiveComment(room.data!.id, content)
    text.value = ''
  })

  function like() {
    statistics.value.like += 1
    void unseen(likeLive(room.data!.id))
  }

  /** The text in place of the picture; empty while the broadcast is on. */
  const notice = computed(() => {
    if (isOver.value) return '直播已结束'
    return isUp.value ? '' : '主播暂时离开，马上回来'
  })
  return { room, isOver, notice, statistics, comments, text, send, isSending, like }
}
