import { computed, onScopeDispose, ref, shallowReactive, type Ref } from 'vue'
import { keepAnswer, streamAnswer } from '@/api/assistant'
import { useEvent } from '@/common/events'
import { unseen } from '@/common/request/failure'
import { whileSession } from '@/common/session'
import { useCommon } from '@/store/modules/common'
import { useUser } from '@/store/modules/user'
import type { ChatBody, ChatRow } from '@/types/chat'
import { typeOut } from './type-out'
import type { Messages, Partner } from './use-messages'

const WAITING = '正在输入中，请稍后...'
const STOPPED = '已停止回答'
const BUSY = '服务器繁忙，请稍后再试。或联系人工客服。'

/** The chat may be open more than once. Where it was opened last, questions are answered. */
const openChats: symbol[] = []

/** The assistant of customer service: it answers questions, and asks whether it has understood them. */
export function useAssistant(messages: Messages, agent: Ref<Partner>, isOn: Ref<boolean>) {
  const common = useCommon()
  const user = useUser()
  const thisChat = Symbol()
  openChats.push(thisChat)
  onScopeDispose(() => openChats.splice(openChats.indexOf(thisChat), 1))

  const state = ref<'idle' | 'asked' | 'answering' | 'failed'>('idle')
  /** The last question whose answer has failed. */
  let failedQuestion = ''
  /** The id by which the assistant knows the questions before; 0 at first. */
  let conversation: string | 0 = 0

  const questionCount = ref(0)
  const isDoubtful = ref(false)
  const isSettled = ref(false)
  /** After some questions, or one with certain words, the user says whether the assistant has understood. */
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

  // A question may have waited for the network, and for this chat to be opened again.
  useEvent('onService', (event) => {
    if (openChats.at(-1) !== thisChat || !('message' in event) || !event.isQuestion || event.message.type !== 'text')
      return
    questionCount.value++
    void answer(event.message.content.text)
  })

  function addBubble(text: string) {
    const message = shallowReactive<ChatBody>({ type: 'richtext', content: { text } })
    const { id, name, avatar } = agent.value
    const row: ChatRow = { ...messages.write(message), form_uid: id, to_id: user.id, form: { id, name, avatar } }
    messages.add(row)
    return row
  }

  /** Ends the answers under way, one for each question; what has come of them stays. */
  const answerEnds = new Set<() => void>()
  const stop = () => answerEnds.forEach((end) => end())

  async function answer(content: string) {
    const controller = new AbortController()
    const isSameUser = whileSession()
    const row = addBubble(WAITING)
    const typedAnswer = typeOut((text) => (row.message.content = { text: text.replaceAll('\n', '<br>') }))
    const end = () => {
      controller.abort()
      typedAnswer.end()
    }
    if (!answerEnds.size) failedQuestion = ''
    answerEnds.add(end)

    state.value = 'asked'
    const isWhole = await listen(content, typedAnswer.add, controller.signal)
    const text = typedAnswer.text()
    // An answer goes on after the user has left the chat, and is kept in its history.
    const copy: ChatRow = { ...row, oldmessage: { type: 'text', content: { text } }, isCopy: true }
    if (text && isSameUser()) void unseen(keepAnswer(text).then(() => messages.add(copy)))
    await typedAnswer.close()
    const hasFailed = !isWhole && !controller.signal.aborted
    const broken = hasFailed ? BUSY : STOPPED
    if (!text) row.message.content = { text: broken }
    else if (!isWhole) addBubble(broken)
    answerEnds.delete(end)
    if (hasFailed) failedQuestion = content
    if (!answerEnds.size) state.value = failedQuestion ? 'failed' : 'idle'
  }

  /** Hands over an answer as it comes; says whether it came to its end. */
  async function listen(content: string, hear: (piece: string) => void, signal: AbortSignal): Promise<boolean> {
    const about = { type: 0, content, has_thoughts: false, incremental_output: true } as const
    try {
      for await (const event of streamAnswer({ ...about, session_id: conversation }, signal)) {
        if (event.status === 'error') return false
        if (event.request_id) conversation = event.request_id
        state.value = 'answering'
        hear(event.output.text)
        if (event.output.finish_reason === 'stop') return true
      }
    } catch (error) {
      console.warn(error)
    }
    return false
  }

  return {
    state,
    asksUser,
    settle: () => (isSettled.value = true),
    ask,
    /** Answers the question again that has failed. */
    retry: () => answer(failedQuestion),
    stop,
  }
}

export type Assistant = ReturnType<typeof useAssistant>
