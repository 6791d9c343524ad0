import { computed, onUnmounted, shallowReactive, shallowRef, watch, type Ref } from 'vue'
import { readPartner, undoMessage } from '@/api/chat'
import { useEvent } from '@/common/events'
import { failureMessage, needsLogin, unseen } from '@/common/request/failure'
import { whileSession } from '@/common/session'
import { chatName } from '@/models/chat'
import { arrivedOf, withMessage, withPage, withUnsent } from '@/models/chat-row'
import { readVideos } from '@/models/video'
import { serverTime } from '@/platform/clock'
import { onHide, onShow } from '@/platform/pages'
import { toast } from '@/platform/ui'
import { chatKinds, type KindName } from '@/store/chat-kinds'
import { useChat } from '@/store/modules/chat'
import { useOutbox } from '@/store/modules/outbox'
import { useUser } from '@/store/modules/user'
import type { ChatBody, ChatContents, ChatMessage, ChatRow, ReadMark } from '@/types/chat'

export interface Partner {
  /** 0 until it is known. */
  id: number
  name: string
  avatar: string
}

let lastKey = 0

/** A number for a message that the server hasn't numbered yet; the server's own are above 0. */
const newKey = () => (lastKey = Math.min(lastKey - 1, -Date.now()))

const idOf = (message: ChatMessage) => message.chat_id ?? message.id

/** What the phone cannot read gets its size when it is shown. */
async function measure(file: File): Promise<ChatContents['img']> {
  const picture = new Image()
  picture.src = URL.createObjectURL(file)
  await new Promise((resolve) => (picture.onload = picture.onerror = resolve))
  return { url: picture.src, w: picture.naturalWidth || undefined, h: picture.naturalHeight || undefined }
}

/** The messages of one chat, from the first page of its history to what is being written. */
export function useMessages(name: KindName, partner: Ref<Partner>, orderId = 0) {
  const kind = chatKinds[name]
  const user = useUser()
  const outbox = useOutbox()
  const isService = kind.type === 'service'
  const chat = computed(() => chatName(isService, partner.value.id))

  const received = shallowRef<ChatRow[]>([])
  const unsent = computed(() => outbox.letters.filter((letter) => letter.chat === chat.value).map(({ row }) => row))
  const rows = computed(() => withUnsent(received.value, unsent.value))
  // The window that sent them was closed, or the network gone, before the answer came.
  watch([received, unsent], () => {
    for (const row of arrivedOf(received.value, unsent.value)) if (row.state === 'failed') outbox.remove(row)
  })

  /** The way back through the history. */
  const older = shallowReactive({
    state: 'more' as 'more' | 'loading' | 'failed' | 'end',
    error: '',
    needsLogin: false,
    page: 1,
  })

  /** A slow phone would stand still for fifty messages at once. */
  async function join(page: ChatRow[]) {
    for (let end = page.length; end > 0; end -= 10) {
      received.value = withPage(received.value, page.slice(Math.max(0, end - 10), end))
      await new Promise((resolve) => setTimeout(resolve))
    }
  }

  /** Joins a page of the history to what is shown. Pages are read one after the other, as each one moves the next. */
  async function read(page: number) {
    const { data, lastpage } = await kind.history(partner.value.id, page)
    const shown = received.value
    const isRenewal = page < older.page
    // More has come meanwhile than a page holds: the way back starts anew.
    const isGap = isRenewal && data.length > 0 && !data.some(({ id }) => shown.some((row) => row.id === id))
    if (isShown) useChat().readOrders(data)
    if (data.some(({ form, isread }) => form.id !== user.id && isread !== 1)) void markRead()
    if (isRenewal) received.value = withPage(isGap ? shown.filter((row) => row.id < 0) : shown, data)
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
    void outbox.load()
    if (isUnread) void markRead()
    return older.page > 1 ? unseen(inTurn(() => read(1))) : loadOlder()
  }

  const isSameUser = whileSession()
  let isShown = true
  let isUnread = false
  let isMarking = false
  /** One request at a time: somebody may send a hundred messages at once. */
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
    outbox.shown = chat.value
    // Other pages send money, and answer what the cards of orders ask.
    void renew()
  })
  function leave() {
    isShown = false
    if (outbox.shown === chat.value) outbox.shown = ''
  }
  onHide(leave)

  watch(
    () => partner.value.id > 0,
    () => {
      if (isShown) outbox.shown = chat.value
      void loadOlder()
      void markRead()
    },
    { immediate: true },
  )
  // The link to the server was down; nobody knows what has come meanwhile.
  useEvent('updatelist', renew)

  /** Whether the partner may have read a message before the answer to it was here. */
  let isReadEarly = false
  function markAllRead(mark: ReadMark) {
    const isMeant = mark.type === 'isRead' ? !isService && mark.form.id === partner.value.id : isService
    if (!isMeant) return
    received.value = received.value.map((row) => (row.isread === 1 ? row : { ...row, isread: 1 }))
    isReadEarly = unsent.value.some(({ state }) => state === 'sending')
  }

  function receive(message: ChatMessage) {
    if (!belongs(message)) return
    const { type, content } = message.message
    if (type === 'end') return toast(content)
    // A warning to the sitter, which the customer should read as well.
    const isWarning = type === 'couriersystemprompt'
    const body: ChatBody = isWarning ? { type: 'usersystemprompt', content } : message.message
    received.value = withMessage(received.value, { ...message, id: idOf(message), message: body })
    if (isShown) useChat().readOrders([message])
    if (message.form.id !== user.id) void markRead()
    else if (isReadEarly) {
      isReadEarly = false
      void renew()
    }
    // The server is well again.
    if (older.state === 'failed') void loadOlder()
  }

  function belongs({ type, form, to_id, message }: ChatMessage) {
    if (isService) return (type === 'service' && message.type !== 'autoreply') || type === 'undoKeFuMessage'
    if (type !== 'chat' && type !== 'undoMessage') return false
    return form.id === partner.value.id || (form.id === user.id && to_id === partner.value.id)
  }
  useEvent('onService', (event) => ('message' in event ? receive(event) : markAllRead(event)))

  /** A message of the user's as a record. */
  function write(body: ChatBody): ChatRow {
    const { id, avatar, nickname: name } = user
    const { createtime = 0 } = rows.value.at(-1) ?? {}
    return {
      id: newKey(),
      type: kind.type,
      form_uid: id,
      to_id: partner.value.id,
      form: { id, avatar, name, ...(!isService && { order_id: orderId }) },
      message: body,
      oldmessage: body,
      // It stands below what is there, also where the phone's clock is slow.
      createtime: Math.max(createtime, Math.floor(serverTime() / 1000)),
      after: older.page > 1 ? Math.max(0, ...received.value.map((row) => row.id)) : undefined,
    }
  }

  function send(body: ChatBody, { file, as = name }: { file?: File; as?: KindName } = {}) {
    const { id: user_id, name: partnerName, avatar } = partner.value
    const shop = { user_id, name: partnerName, avatar }
    return outbox.add({ chat: chat.value, kind: as, row: write(body), file, shop })
  }

  /** Each picture is a message of its own. */
  async function sendPictures(files: File[]) {
    // They go together, or a text would come between them.
    const pictures = await Promise.all(files.map(measure))
    pictures.forEach((content, at) => void send({ type: 'img', content }, { file: files[at] }))
  }

  const sendVoice = ({ file, duration }: { file: File; duration: number }) =>
    send({ type: 'voice', content: { url: URL.createObjectURL(file), length: Math.floor(duration) } }, { file })

  /** For the page that sends videos to the drive. */
  function getfileInfo(answer: { result: string }) {
    for (const content of readVideos(answer)) void send({ type: 'video', content })
  }

  /** Shows a message that only this screen knows. */
  const add = (row: ChatRow) => {
    received.value = withMessage(received.value, row)
  }

  async function recall(row: ChatRow) {
    const notice = await undoMessage(row.id, isService)
    const data = { ...notice, id: idOf(notice) }
    receive({ ...data, type: isService ? 'undoKeFuMessage' : 'undoMessage' })
    const { id: user_id, name, avatar } = partner.value
    useChat().update({ type: isService ? 'undoKeFuMessage' : 'undoMessage', data, shop: { user_id, name, avatar } })
  }

  onUnmounted(() => {
    leave()
    if (user.isLogin && isSameUser())
      useChat().update({ type: 'del', id: partner.value.id, isservice: isService ? 1 : 0 })
  })

  return {
    chat,
    isService,
    rows,
    older,
    loadOlder,
    send,
    sendPictures,
    sendVoice,
    getfileInfo,
    write,
    add,
    recall: kind.isOlder ? undefined : recall,
    retry: outbox.retry,
    discard: outbox.remove,
  }
}

export type Messages = ReturnType<typeof useMessages>
