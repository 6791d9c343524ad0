import { reportUnanswered } from '@/api/chat'
import { useEvent } from '@/common/events'
import { unseen } from '@/common/request/failure'
import { useDelay } from '@/composables/use-delay'
import { useCommon } from '@/store/modules/common'
import { useUser } from '@/store/modules/user'
import type { ChatBody } from '@/types/chat'

function contentOf({ type, content }: ChatBody): string {
  if (type === 'voice' || type === 'img') return content.url
  return type === 'text' ? content.text : ''
}

/** Reports the user's message to the staff of customer service if nobody replies for a while. */
export function useUnanswered(hasAgent: () => boolean) {
  const user = useUser()
  const common = useCommon()
  const later = useDelay()

  useEvent('onService', (event) => {
    // A read receipt is no reply, and chats between users don't concern the staff.
    if (!('message' in event) || event.type === 'chat') return
    const content = event.form.id === user.id && hasAgent() ? contentOf(event.message) : ''
    later(() => content && void unseen(reportUnanswered(content)), (common.appConfig.kefu_noreply_user ?? 60) * 1000)
  })
}
