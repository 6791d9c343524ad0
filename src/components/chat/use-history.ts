import { onUnmounted, shallowReactive, shallowRef, watch, type Ref } from 'vue'
import { readPartner } from '@/api/chat'
import { useEvent } from '@/common/events'
import { failureMessage, needsLogin, unseen } from '@/common/request/failure'
import { trackSession } from '@/common/session'
import { withMessage, withPage } from '@/models/chat-row'
import { onHide, onShow } from '@/platform/pages'
import { toast } from '@/platform/ui'
import { chatKinds, type KindName } from '@/store/chat-kinds'
import { useChat } from '@/store/modules/chat'
import { useUser } from '@/store/modules/user'
import type { ChatBody, ChatMessage, ChatRow, ReadMark } from '@/types/chat'

/**
 * What the server has of a chat: its history, page by page, and what comes while it is open. `isSending` says whether a
 * message of the user's waits for the server's answer.
 */
export function useHistory(name: KindName, partner: Ref<{ id: number }>, isSending: () => boolean) {
  const kind = chatKinds[name]
  const user = useUser()
  const isService = kind.type === 'service'

  const receivedRows = shallowRef<ChatRow[]>([])

  /** The way back through the history. */
  const older = shallowReactive({
    state: 'more' as 'more' | 'loading' | 'failed' | 'end',
    error: '',
    needsLogin: false,
    page: 1,
  })

  /** Adds ten messages at a time, since a slow phone would stand still for all fifty of a page. */
  async function join(page: ChatRow[]) {
    for (let end = page.length; end > 0; end -= 10) {
      receivedRows.value = withPage(receivedRows.value, page.slice(Math.max(0, end - 10), end))
      await new Promise((resolve) => setTimeout(resolve))
    }
  }

  /** Joins a page of the history to what is shown. Pages are read one after the other, as each one moves the next. */
  async function read(page: number) {
    const { data, lastpage } = await kind.history(partner.value.id, page)
    const shownRows = receivedRows.value
    const isRenewal = page < older.page
    // More has come meanwhile than a page holds: the way back starts anew.
    const isGap = isRenewal && data.length > 0 && !data.some(({ id }) => shownRows.some((row) => row.id === id))
    if (isShown) useChat().readOrders(data)
    if (data.some(({ form, isread }) => form.id !== user.id && isread !== 1)) void markRead()
    if (isRenewal) receivedRows.value = withPage(isGap ? shownRows.filter((row) => row.id < 0) : shownRows, data)
    else await join(data)
    if (isRenewal && !isGap) return
    older.page = page + 1
    older.state = data.length && page < lastpage ? 'more' : 'end'
  }
  let last: Promise<unknown> = Promise.resolve()
  const inTurn = (step: () => Promise<void>) => (last = last.then(step, step))

  async function loadOlder() {
    if (!partner.value.id || older.state === 'loading' || older.state === 'end') return
    older.state = 'loading'
    try {
      await inTurn(() => read(older.page))
    } catch (error) {
      older.state = 'failed'
      older.error = failureMessage(error)
      older.needsLogin = needsLogin(error)
    }
  }

  /** Looks for what has come meanwhile, also from other windows. What is shown stays as it is until then. */
  function renew() {
    if (isUnread) void markRead()
    return older.page > 1 ? unseen(inTurn(() => read(1))) : loadOlder()
  }

  const isSameUser = trackSession()
  let isShown = true
  let isUnread = false
  let isMarking = false
  /** Sends one request at a time, since somebody may write a hundred messages at once. */
  async function markRead() {
    isUnread = true
    if (isMarking || !partner.value.id || isService) return
    isMarking = true
    while (isUnread && isShown && isSameUser()) {
      isUnread = false
      const isTold = await unseen(readPartner(partner.value.id, kind.isOlder).then(() => true))
      if (isTold) continue
      isUnread = true
      break
    }
    isMarking = false
  }
  onShow(() => {
    isShown = true
    // Another page may have written to this chat, by sending money or by answering the card of an order.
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
  // The link to the server was down; nobody knows what has come meanwhile.
  useEvent('updatelist', renew)

  /** The partner may have read a message whose sending the server hasn't confirmed yet. */
  let isReadEarly = false
  function markAllRead(mark: ReadMark) {
    const isMeant = mark.type === 'isRead' ? !isService && mark.form.id === partner.value.id : isService
    if (!isMeant) return
    receivedRows.value = receivedRows.value.map((row) => (row.isread === 1 ? row : { ...row, isread: 1 }))
    isReadEarly = isSending()
  }

  function receive(message: ChatMessage) {
    if (!belongs(message)) return
    const { type, content } = message.message
    if (type === 'end') return toast(content)
    // A warning to the sitter, which the customer should read as well.
    const isWarning = type === 'couriersystemprompt'
    const body: ChatBody = isWarning ? { type: 'usersystemprompt', content } : message.message
    add({ ...message, id: message.chat_id ?? message.id, message: body })
    if (isShown) useChat().readOrders([message])
    if (message.form.id !== user.id) void markRead()
    else if (isReadEarly) {
      isReadEarly = false
      void renew()
    }
    // Whatever arrives shows that the server is well again.
    if (older.state === 'failed') void loadOlder()
  }

  function belongs({ type, form, to_id, message }: ChatMessage) {
    if (isService) return (type === 'service' && message.type !== 'autoreply') || type === 'undoKeFuMessage'
    if (type !== 'chat' && type !== 'undoMessage') return false
    return form.id === partner.value.id || (form.id === user.id && to_id === partner.value.id)
  }
  useEvent('onService', (event) => ('message' in event ? receive(event) : markAllRead(event)))

  /** Shows a message, which may be one that only this screen knows. */
  const add = (row: ChatRow) => {
    receivedRows.value = withMessage(receivedRows.value, row)
  }

  onUnmounted(() => {
    if (user.isLogin && isSameUser())
      useChat().update({ type: 'del', id: partner.value.id, isservice: isService ? 1 : 0 })
  })

  return { receivedRows, older, loadOlder, receive, add }
}
