import { computed, watch, type Ref } from 'vue'
import { undoMessage } from '@/api/chat'
import { useEvent } from '@/common/events'
import { chatKey } from '@/models/chat'
import { findStored, insertUnsent } from '@/models/chat-row'
import { readVideos } from '@/models/video'
import { serverTime } from '@/platform/clock'
import { onHide, onShow } from '@/platform/pages'
import { chatKinds, type KindName } from '@/store/chat-kinds'
import { useChat } from '@/store/modules/chat'
import { notifyWindows, useOutbox } from '@/store/modules/outbox'
import { useUser } from '@/store/modules/user'
import type { ChatBody, ChatContents, ChatRow } from '@/types/chat'
import { useHistory } from './use-history'

export interface Partner {
  /** 0 until the partner is known. */
  id: number
  name: string
  avatar: string
}

let lastId = 0

/** Returns a temporary id for an unsent message. It is negative, while ids of the server are positive. */
const newId = () => (lastId = Math.min(lastId - 1, -Date.now()))

/** Returns the message for a picture. The size is missing if the browser can't decode the picture. */
async function toPictureContent(file: File): Promise<ChatContents['img']> {
  const picture = new Image()
  picture.src = URL.createObjectURL(file)
  await new Promise((resolve) => (picture.onload = picture.onerror = resolve))
  return { url: picture.src, w: picture.naturalWidth || undefined, h: picture.naturalHeight || undefined }
}

/** The messages of a chat: its history, and the user's own messages, which the outbox sends. */
export function useMessages(name: KindName, partner: Ref<Partner>, orderId = 0) {
  const kind = chatKinds[name]
  const user = useUser()
  const outbox = useOutbox()
  const isService = kind.type === 'service'
  const chat = computed(() => chatKey(isService, partner.value.id))
  const shop = () => ({ user_id: partner.value.id, name: partner.value.name, avatar: partner.value.avatar })

  const unsentRows = computed(() =>
    outbox.messages.filter((unsent) => unsent.chat === chat.value).map(({ row }) => row),
  )
  const { receivedRows, olderPages, loadOlder, receive, add } = useHistory(name, partner, () =>
    unsentRows.value.some(({ state }) => state === 'sending'),
  )
  const rows = computed(() => insertUnsent(receivedRows.value, unsentRows.value))
  // A message that is marked as failed may have arrived, with only its response lost.
  watch([receivedRows, unsentRows], () => {
    for (const row of findStored(receivedRows.value, unsentRows.value)) if (row.state === 'failed') outbox.remove(row)
  })

  onShow(() => {
    outbox.shown = chat.value
    void outbox.load()
  })
  useEvent('updatelist', outbox.load)
  // The name of the chat changes once the partner is known.
  watch(chat, (now, before) => {
    if (outbox.shown === before) outbox.shown = now
  })
  onHide(() => {
    if (outbox.shown === chat.value) outbox.shown = ''
  })

  /** Returns the user's message as a record, without sending it. */
  function newRow(body: ChatBody): ChatRow {
    const { id, avatar, nickname: name } = user
    const { createtime = 0 } = rows.value.at(-1) ?? {}
    return {
      id: newId(),
      type: kind.type,
      form_uid: id,
      to_id: partner.value.id,
      form: { id, avatar, name, ...(!isService && { order_id: orderId }) },
      message: body,
      oldmessage: body,
      // Keeps a new message below all others, even if the phone's clock is slow.
      createtime: Math.max(createtime, Math.floor(serverTime() / 1000)),
      after: olderPages.page > 1 ? Math.max(0, ...receivedRows.value.map((row) => row.id)) : undefined,
    }
  }

  const send = (body: ChatBody, { file, as = name }: { file?: File; as?: KindName } = {}) =>
    outbox.add({ chat: chat.value, kind: as, row: newRow(body), file, shop: shop() })

  /** Sends each picture as a message of its own. */
  async function sendPictures(files: File[]) {
    // Measures all pictures first, or a text could be sent between them.
    const pictures = await Promise.all(files.map(toPictureContent))
    pictures.forEach((content, at) => void send({ type: 'img', content }, { file: files[at] }))
  }

  const sendVoice = ({ file, duration }: { file: File; duration: number }) =>
    send({ type: 'voice', content: { url: URL.createObjectURL(file), length: Math.floor(duration) } }, { file })

  /** Sends the videos that the upload page hands back. */
  function getfileInfo(response: { result: string }) {
    for (const content of readVideos(response)) void send({ type: 'video', content })
  }

  async function recall(row: ChatRow) {
    const type = isService ? 'undoKeFuMessage' : 'undoMessage'
    const data = { ...(await undoMessage(row.id, isService)), type } as const
    receive(data)
    useChat().update({ type, data, shop: shop() })
    notifyWindows(row)
  }

  return {
    chat,
    isService,
    isOlder: kind.isOlder,
    rows,
    olderPages,
    loadOlder,
    send,
    sendPictures,
    sendVoice,
    getfileInfo,
    newRow,
    add,
    recall: kind.isOlder ? undefined : recall,
    retry: outbox.retry,
    discard: outbox.remove,
  }
}

export type Messages = ReturnType<typeof useMessages>
