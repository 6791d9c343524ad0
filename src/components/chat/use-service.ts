import { ref } from 'vue'
import { getHotQuestions } from '@/api/article'
import { getAgent } from '@/api/assistant'
import { getVisitorId, greetService } from '@/api/chat'
import { useEvent } from '@/common/events'
import { unseen } from '@/common/request/failure'
import { useLoad } from '@/composables/use-load'
import type { KindName } from '@/store/chat-kinds'
import { useChat } from '@/store/modules/chat'
import { useUser } from '@/store/modules/user'
import { useMessages, type Partner } from './use-messages'
import { useUnanswered } from './use-unanswered'

const AGENT_PROFILE = { name: '客服小璞', avatar: '/assets/img/kefuchatavatar.png' }

/** Sender ids that belong to no particular agent. */
const SYSTEM_SENDERS = [0, 8080000]

/** What all chats with customer service share: the most frequent questions, and the agent who replies. */
export function useServiceDesk(kind: KindName, hasAgent = false) {
  const user = useUser()
  const agent = ref<Partner>({ id: 0, ...AGENT_PROFILE })
  const messages = useMessages(kind, agent)

  async function showHotQuestions() {
    const content = await getHotQuestions()
    const row = messages.newRow({ type: 'hotlist', content })
    // The questions stand above the whole history.
    if (content.length) messages.add({ ...row, type: 0, form: { id: 0, ...AGENT_PROFILE }, createtime: 0 })
  }

  void unseen(greetService(user.id))
  if (!hasAgent) void unseen(showHotQuestions())

  useUnanswered(() => agent.value.id > 0)
  useEvent('onService', (event) => {
    if (!('message' in event) || event.type === 'chat') return
    const { id } = event.form
    if (id !== user.id && !SYSTEM_SENDERS.includes(id)) agent.value = { id, ...AGENT_PROFILE }
  })

  return { agent, messages }
}

/** The chat with customer service, where an assistant replies until a human agent does. */
export function useService(hasAgent: boolean) {
  const { agent, messages } = useServiceDesk('service', hasAgent)
  const isAssisted = ref(true)

  const agentLoad = useLoad(async () => {
    const { keFuId, ischatgpt } = await getAgent()
    const service = useChat().list.find(({ type }) => type === 'service')
    const reply = service?.autoReplyList?.find(({ form_uid }) => form_uid === keFuId)
    agent.value = { id: keFuId, ...AGENT_PROFILE }
    // In spite of its name, `ischatgpt` means that a human agent replies.
    if (keFuId) isAssisted.value = reply?.isautoreply !== 0 && !ischatgpt
    return agent.value
  })

  void unseen(getVisitorId())

  useEvent('onService', (event) => {
    if ('message' in event && event.message.type === 'autoreply') isAssisted.value = event.isautoreply !== 0
    // An incoming frame shows that the server can be reached again.
    if (agentLoad.state === 'failed') void agentLoad.reload()
  })

  return { agentLoad, agent, isAssisted, messages }
}
