import { computed, onScopeDispose, ref, shallowReactive, type Ref } from 'vue'
import { storeAnswer, streamAnswer } from '@/api/assistant'
import { useEvent } from '@/common/events'
import { unseen } from '@/common/request/failure'
import { trackSession } from '@/common/session'
import { useCommon } from '@/store/modules/common'
import { useUser } from '@/store/modules/user'
import type { ChatBody, ChatRow } from '@/types/chat'
import type { Messages, Partner } from './use-messages'

const WAITING = '正在输入中，请稍后...'
const BUSY = '服务器繁忙，请稍后再试。或联系人工客服。'

/** Delay between two characters of a response, in ms. */
const LETTER_DELAY = 30

/** The open pages of this chat. Only the page that was opened last answers questions. */
const openChats: symbol[] = []

/** The AI assistant of customer service. It answers questions, and asks whether it has understood the user. */
export function useAssistant(messages: Messages, agent: Ref<Partner>, isOn: Ref<boolean>) {
  const common = useCommon()
  const user = useUser()
  const thisChat = Symbol()
  openChats.push(thisChat)
  onScopeDispose(() => openChats.splice(openChats.indexOf(thisChat), 1))

  /** Whether a question waits for the first part of its response. */
  const isWaiting = ref(false)
  const failedQuestions = ref<string[]>([])
  /** Id under which the assistant remembers earlier questions; 0 before the first one. */
  let conversation: string | 0 = 0

  const questionCount = ref(0)
  const isDoubtful = ref(false)
  const isSettled = ref(false)
  /** Whether to ask if the assistant has understood: after a number of questions, or after certain keywords. */
  const asksUser = computed(() => {
    const many = common.appConfig.chatgpt_number_question ?? 0
    return isOn.value && !isSettled.value && (isDoubtful.value || (many > 0 && questionCount.value >= many))
  })

  function ask(text: string) {
    if (isOn.value && common.appConfig.chatgpt_keywords?.split('|').includes(text)) {
      isDoubtful.value = true
      isSettled.value = false
    }
    void messages.send({ type: 'text', content: { text: text || '你好' } }, { as: 'assistant' })
  }

  // Answers a question once it is sent. The outbox may send it late, after this chat was reopened.
  useEvent('onService', (event) => {
    if (openChats.at(-1) !== thisChat || !('message' in event) || !event.isQuestion || event.message.type !== 'text')
      return
    questionCount.value++
    void answer(event.message.content.text)
  })

  function addBubble(text: string) {
    const message = shallowReactive<ChatBody>({ type: 'richtext', content: { text } })
    const { id, name, avatar } = agent.value
    const row: ChatRow = { ...messages.newRow(message), form_uid: id, to_id: user.id, form: { id, name, avatar } }
    messages.add(row)
    return row
  }

  async function answer(content: string) {
    const isSameUser = trackSession()
    const row = addBubble(WAITING)
    isWaiting.value = true
    failedQuestions.value = failedQuestions.value.filter((question) => question !== content)
    const text = await receiveText(content)
    isWaiting.value = false
    if (!text) {
      row.message.content = { text: BUSY }
      failedQuestions.value.push(content)
      return
    }
    // The response is stored in the history even if the user has left the chat.
    const copy: ChatRow = { ...row, oldmessage: { type: 'text', content: { text } }, isCopy: true }
    if (isSameUser()) void unseen(storeAnswer(text).then(() => messages.add(copy)))
    for (let shown = 1; shown <= text.length && openChats.includes(thisChat); shown++) {
      row.message.content = { text: text.slice(0, shown).replaceAll('\n', '<br>') }
      await new Promise((resolve) => setTimeout(resolve, LETTER_DELAY))
    }
  }

  /** Returns the complete response, or `undefined` if the stream breaks off. */
  async function receiveText(content: string): Promise<string | undefined> {
    const request = { type: 0, content, has_thoughts: false, incremental_output: true } as const
    let text = ''
    try {
      for await (const event of streamAnswer({ ...request, session_id: conversation })) {
        if (event.status === 'error') return undefined
        if (event.request_id) {
          conversation = event.request_id
          isWaiting.value = false
        }
        text += event.output.text
        if (event.output.finish_reason === 'stop') return text
      }
    } catch (error) {
      console.warn(error)
    }
    return undefined
  }

  return {
    isWaiting,
    failedQuestions,
    asksUser,
    settle: () => (isSettled.value = true),
    ask,
    /** Requests the response again, without a new message. */
    retry: answer,
  }
}

export type Assistant = ReturnType<typeof useAssistant>
