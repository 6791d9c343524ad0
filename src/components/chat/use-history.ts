import { onUnmounted, shallowReactive, shallowRef, watch, type Ref } from 'vue'
import { markPartnerMessagesRead } from '@/api/chat'
import { useEvent } from '@/common/events'
import { failureMessage, needsLogin, unseen } from '@/common/request/failure'
import { trackSession } from '@/common/session'
import { mergeMessage, mergePage } from '@/models/chat-row'
import { onHide, onShow } from '@/platform/pages'
import { toast } from '@/platform/ui'
import { chatKinds, type KindName } from '@/store/chat-kinds'
import { useChat } from '@/store/modules/chat'
import { useUser } from '@/store/modules/user'
import type { ChatBody, ChatMessage, ChatRow, ReadReceipt } from '@/types/chat'

/**
 * The messages of a chat that the server has: the history, page by page, and new messages while the chat is open.
 * `isSending` returns whether one of the user's messages still waits for its response.
 */
export function useHistory(name: KindName, partner: Ref<{ id: number }>, isSending: () => boolean) {
  const kind = chatKinds[name]
  const user = useUser()
  const isService = kind.type === 'service'

  const receivedRows = shallowRef<ChatRow[]>([])

  /** State of loading older pages of the history. */
  const olderPages = shallowReactive({
    state: 'more' as 'more' | 'loading' | 'failed' | 'end',
    error: '',
    needsLogin: false,
    page: 1,
  })

  /** Adds ten messages at a time, since rendering all fifty of a page at once would block a slow phone. */
  async function addInSteps(page: ChatRow[]) {
    for (let end = page.length; end > 0; end -= 10) {
      receivedRows.value = mergePage(receivedRows.value, page.slice(Math.max(0, end - 10), end))
      await new Promise((resolve) => setTimeout(resolve))
    }
  }

  /** Loads a page of the history into the list. Must run one at a time, since each page determines the next. */
  async function loadPage(page: number) {
    const { data, lastpage } = await kind.history(partner.value.id, page)
    const shownRows = receivedRows.value
    const isRenewal = page < olderPages.page
    // More new messages than fit on a page: the history starts again from this page.
    const isGap = isRenewal && data.length > 0 && !data.some(({ id }) => shownRows.some((row) => row.id === id))
    if (isShown) useChat().readOrders(data)
    if (data.some(({ form, isread }) => form.id !== user.id && isread !== 1)) void markRead()
    if (isRenewal) receivedRows.value = mergePage(isGap ? shownRows.filter((row) => row.id < 0) : shownRows, data)
    else await addInSteps(data)
    if (isRenewal && !isGap) return
    olderPages.page = page + 1
    olderPages.state = data.length && page < lastpage ? 'more' : 'end'
  }
  let lastStep: Promise<unknown> = Promise.resolve()
  const inTurn = (step: () => Promise<void>) => (lastStep = lastStep.then(step, step))

  async function loadOlder() {
    if (!partner.value.id || olderPages.state === 'loading' || olderPages.state === 'end') return
    olderPages.state = 'loading'
    try {
      await inTurn(() => loadPage(olderPages.page))
    } catch (error) {
      olderPages.state = 'failed'
      olderPages.error = failureMessage(error)
      olderPages.needsLogin = needsLogin(error)
    }
  }

  /** Loads messages that came meanwhile, also from other windows. The list stays on screen while they load. */
  function renew() {
    if (isUnread) void markRead()
    return olderPages.page > 1 ? unseen(inTurn(() => loadPage(1))) : loadOlder()
  }

  const isSameUser = trackSession()
  let isShown = true
  let isUnread = false
  let isMarking = false
  /** Marks the chat as read. Sends one request at a time, since a partner may write a hundred messages at once. */
  async function markRead() {
    isUnread = true
    if (isMarking || !partner.value.id || isService) return
    isMarking = true
    while (isUnread && isShown && isSameUser()) {
      isUnread = false
      const isMarked = await unseen(markPartnerMessagesRead(partner.value.id, kind.isOlder).then(() => true))
      if (isMarked) continue
      isUnread = true
      break
    }
    isMarking = false
  }
  onShow(() => {
    isShown = true
    // Another page may have added messages to this chat, by sending money or by answering an order card.
    void renew()
  })
  onHide(() => (isShown = false))

  watch(
    () => partner.value.id > 0,
    () => {
      void loadOlder()
      void markRead()
    },
    { immediate: true },
  )
  // Messages may have come while the connection was lost.
  useEvent('updatelist', renew)

  /** Whether a read receipt came while a message was still being sent. The receipt may include that message. */
  let hasEarlyReceipt = false
  function markAllRead(mark: ReadReceipt) {
    const isForThisChat = mark.type === 'isRead' ? !isService && mark.form.id === partner.value.id : isService
    if (!isForThisChat) return
    receivedRows.value = receivedRows.value.map((row) => (row.isread === 1 ? row : { ...row, isread: 1 }))
    hasEarlyReceipt = isSending()
  }

  function receive(message: ChatMessage) {
    if (!belongs(message)) return
    const { type, content } = message.message
    if (type === 'end') return toast(content)
    // A warning to the sitter, which the customer should read, too.
    const isWarning = type === 'couriersystemprompt'
    const body: ChatBody = isWarning ? { type: 'usersystemprompt', content } : message.message
    add({ ...message, id: message.chat_id ?? message.id, message: body })
    if (isShown) useChat().readOrders([message])
    if (message.form.id !== user.id) void markRead()
    else if (hasEarlyReceipt) {
      hasEarlyReceipt = false
      void renew()
    }
    // An incoming message shows that the server can be reached again.
    if (olderPages.state === 'failed') void loadOlder()
  }

  function belongs({ type, form, to_id, message }: ChatMessage) {
    if (isService) return (type === 'service' && message.type !== 'autoreply') || type === 'undoKeFuMessage'
    if (type !== 'chat' && type !== 'undoMessage') return false
    return form.id === partner.value.id || (form.id === user.id && to_id === partner.value.id)
  }
  useEvent('onService', (event) => ('message' in event ? receive(event) : markAllRead(event)))

  /** Adds a message to the list. It may be a local one that the server doesn't have. */
  const add = (row: ChatRow) => {
    receivedRows.value = mergeMessage(receivedRows.value, row)
  }

  onUnmounted(() => {
    if (user.isLogin && isSameUser())
      useChat().update({ type: 'del', id: partner.value.id, isservice: isService ? 1 : 0 })
  })

  return { receivedRows, olderPages, loadOlder, receive, add }
}
