import { ref } from 'vue'
import { getHotQuestions } from '@/api/article'
import { getAgent } from '@/api/assistant'
import { getVisitorId, greetService } from '@/api/chat'
import { useEvent } from '@/common/events'
import { unseen } from '@/common/request/failure'
import { useLoad } from '@/components/use-load'
import { useChat } from '@/store/modules/chat'
import { useUser } from '@/store/modules/user'
import { serviceChat } from './chat-kinds'
import { useMessages, type Partner } from './use-messages'
import { useUnanswered } from './use-unanswered'

const FACE = { name: '客服小璞', avatar: '/assets/img/kefuchatavatar.png' }

/** Stand for nobody in particular. */
const NOBODY = [0, 8080000]

/** The chat with customer service, and who answers there: its assistant, or an agent. */
export function useService(isKnown: boolean) {
  const user = useUser()
  const agent = ref<Partner>({ id: 0, ...FACE })
  const isAssisted = ref(true)
  const messages = useMessages(serviceChat, agent)

  const found = useLoad(async () => {
    const { keFuId, ischatgpt } = await getAgent()
    const service = useChat().list.find(({ type }) => type === 'service')
    const reply = service?.autoReplyList?.find(({ form_uid }) => form_uid === keFuId)
    agent.value = { id: keFuId, ...FACE }
    // The server's flag says that a person answers.
    if (keFuId) isAssisted.value = reply?.isautoreply !== 0 && !ischatgpt
    return agent.value
  })

  async function showHotQuestions() {
    const content = (await getHotQuestions()).map(({ keywords = '', ...question }) => ({ ...question, keywords }))
    const row = messages.write({ type: 'hotlist', content })
    // It stands before all that was ever said.
    if (content.length) messages.add({ ...row, type: 0, form: { id: 0, ...FACE }, createtime: 0 })
  }

  void unseen(greetService(user.id))
  void unseen(getVisitorId())
  if (!isKnown) void unseen(showHotQuestions())

  useUnanswered(() => agent.value.id > 0)
  useEvent('onService', (event) => {
    if (!('message' in event) || event.type === 'chat') return
    const { message, form, isautoreply } = event
    if (message.type === 'autoreply') isAssisted.value = isautoreply !== 0
    if (form.id !== user.id && !NOBODY.includes(form.id)) agent.value = { id: form.id, ...FACE }
  })

  return { found, agent, isAssisted, messages }
}
