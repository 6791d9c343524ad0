import pRetry from 'p-retry'
import { defineStore } from 'pinia'
import { markRaw } from 'vue'
import { uploadFile } from '@/api/common'
import { events } from '@/common/events'
import { RequestFailure, showFailure, unseen } from '@/common/request/failure'
import { registerUserData, trackSession } from '@/common/session'
import { isSame } from '@/models/chat-row'
import { serverTime } from '@/platform/clock'
import { recordsOfUsers } from '@/platform/database'
import { compressImage } from '@/platform/pictures'
import { storage, watchStorage } from '@/platform/storage'
import { toast } from '@/platform/ui'
import { runIfFree, runningTasks, waitUntilFree } from '@/platform/windows'
import type { ChatRow, SessionMessage } from '@/types/chat'
import { chatKinds, type KindName } from '../chat-kinds'
import { useChat } from './chat'
import { useUser } from './user'

/** A message that the server hasn't stored yet. */
export interface UnsentMessage {
  /** The key of the chat (see `chatKey`), and its kind. */
  chat: string
  kind: KindName
  row: ChatRow
  /** A picture or recording that isn't uploaded yet. */
  file?: File
  /** The partner, for the list of chats. */
  shop: SessionMessage['shop']
  /** The message was sent before. It may have been stored even if there was no response. */
  wasPosted?: boolean
}

/** Ids of messages that only this window manages: it is sending them, has removed them, or couldn't store them. */
const ownMessageIds = new Set<number>()

/** Storage key for the message that was last sent or recalled in any window. */
const LAST_CHANGED = 'vururada:lastMessage'

const taskName = ({ row }: UnsentMessage) => `vururada:unsent ${row.id}`

/** A promise for each chat that resolves once all its messages are stored or have failed. */
let lastSends = new Map<string, Promise<unknown>>()

/** Cancels uploads after a logout, because they would continue in the name of the next user. */
let sessionEnd = new AbortController()

/** Resolves with the promise or at the end of the session. Requests of an ended session may never settle. */
const untilSessionEnds = (promise: Promise<true>) =>
  new Promise<true>((resolve) => {
    const { signal } = sessionEnd
    const end = () => resolve(true)
    signal.addEventListener('abort', end)
    void promise.finally(() => {
      signal.removeEventListener('abort', end)
      end()
    })
  })

/** Time in ms after which an unsent message fails, so that the user has to send it again. */
const SEND_TIMEOUT = 120_000
const RETRY_DELAY = 3000
/** Number of attempts after which a message fails while the network works. */
const MAX_ATTEMPTS = 3

/** Returns whether the server couldn't be reached or had an internal error. */
const isUnreachable = (error: unknown) => error instanceof RequestFailure && !error.isRefusal

const withUrl = ({ message }: ChatRow, url: string) =>
  ({ ...message, content: { ...(message.content as object), url } }) as ChatRow['message']

/** Searches the history for a message whose response was lost. */
async function findStoredMessage({ kind, row }: UnsentMessage): Promise<ChatRow | undefined> {
  // Before its first answer, customer service has no id and no history.
  if (!row.to_id) return undefined
  for (let page = 1; ; page++) {
    const { data, lastpage } = await chatKinds[kind].history(row.to_id, page)
    const found = data.find((message) => isSame(row, message))
    if (found || page >= lastpage || data.every(({ id }) => id <= (row.after ?? 0))) return found
  }
}

async function newestMessageId({ kind, row }: UnsentMessage): Promise<number> {
  if (!row.to_id) return 0
  const { data } = await chatKinds[kind].history(row.to_id, 1)
  return Math.max(0, ...data.map(({ id }) => id))
}

/** The user's unsent messages. They are sent even if their chat is closed, and are kept if the app is closed. */
export const useOutbox = defineStore('outbox', {
  state: (): { messages: UnsentMessage[]; shown: string } => ({
    messages: [],
    /** The key of the open chat. It shows failed messages itself. */
    shown: '',
  }),
  actions: {
    /** Loads the messages of other windows, and those of the last run of the app. */
    async load(): Promise<void> {
      const isSameUser = trackSession()
      const [storedMessages, tasks] =
        (await unseen(Promise.all([recordsOfUsers.all<UnsentMessage>(), runningTasks()]))) ?? []
      if (!storedMessages || !isSameUser()) return
      const others = storedMessages.filter(({ row }) => row.form_uid === useUser().id && !ownMessageIds.has(row.id))
      this.messages = [
        ...this.messages.filter(({ row }) => ownMessageIds.has(row.id)),
        ...others.map((unsent) => this.withState(unsent, tasks!.has(taskName(unsent)))),
      ].toSorted((one, other) => other.row.id - one.row.id)
    },
    /** Returns a loaded message with its state. It has failed if no window is sending it, as it may be days old. */
    withState(unsent: UnsentMessage, isOnItsWay: boolean): UnsentMessage {
      // Reload the chats after the other window has sent it.
      if (isOnItsWay) void waitUntilFree(taskName(unsent)).then(() => unseen(useChat().get()))
      const { file, row } = unsent
      const knownMessage = this.messages.find((other) => other.row.id === row.id && other.file)
      const message = file ? (knownMessage?.row.message ?? withUrl(row, URL.createObjectURL(file))) : row.message
      return markRaw({ ...unsent, row: { ...row, message, state: isOnItsWay ? 'sending' : 'failed' } })
    },

    add(unsent: UnsentMessage): Promise<void> {
      this.messages = [...this.messages, markRaw(unsent)]
      return this.transmit(unsent)
    },
    /** Sends a failed message again, unless another window has done so. */
    async retry({ id }: ChatRow): Promise<void> {
      await this.load()
      const unsent = this.messages.find(({ row }) => row.id === id)
      if (unsent?.row.state !== 'failed') return
      unsent.wasPosted = true
      void this.change(unsent, { createtime: Math.floor(serverTime() / 1000) })
      await this.transmit(unsent)
    },
    remove({ id }: ChatRow): void {
      this.messages = this.messages.filter(({ row }) => row.id !== id)
      ownMessageIds.add(id)
      void unseen(recordsOfUsers.remove(id))
    },
    /** Removes the messages of a deleted chat. */
    discard(chat: string): void {
      for (const unsent of this.messages) if (unsent.chat === chat) this.remove(unsent.row)
    },
    /** Changes a message. Resolves to `true` if the change was stored on the phone. */
    change(unsent: UnsentMessage, changes: Partial<ChatRow>): Promise<true | undefined> {
      unsent.row = { ...unsent.row, ...changes }
      this.messages = [...this.messages]
      return unseen(recordsOfUsers.keep(unsent.row.id, { ...unsent }).then(() => true))
    },

    async transmit(unsent: UnsentMessage): Promise<void> {
      const { id } = unsent.row
      ownMessageIds.add(id)
      void this.change(unsent, { state: 'sending' })
      // Queue the message before any `await`, so that messages keep the order in which they were written.
      const earlierSends = lastSends.get(unsent.chat)
      const sending = runIfFree(taskName(unsent), () => untilSessionEnds(this.send(unsent, earlierSends)))
      lastSends.set(unsent.chat, Promise.all([earlierSends, sending]))
      const isSent = await sending
      if (isSent) return
      // Another window is already sending the message.
      ownMessageIds.delete(id)
      await this.load()
    },
    /** Sends a message after `earlierSends` of its chat. Resolves once it is stored or has failed. */
    async send(unsent: UnsentMessage, earlierSends?: Promise<unknown>): Promise<true> {
      const { chat, row, shop } = unsent
      const isSameUser = trackSession()
      // Another user may have logged in in another window. This window then restarts soon.
      const isSameSession = () => isSameUser() && [undefined, useUser().token].includes(storage.get('accessToken'))
      let start = 0
      const isTimedOut = () => Date.now() - start > SEND_TIMEOUT
      try {
        // Keep the order in which the messages were written, including pictures and recordings.
        await earlierSends
        start = Date.now()
        const stored = await this.post(unsent, isSameSession, isTimedOut)
        if (!stored) return true
        const { isQuestion } = chatKinds[unsent.kind]
        if (isSameSession()) this.confirmSent(unsent, { ...stored, key: row.id, state: undefined, isQuestion })
        else this.remove(row)
      } catch (error) {
        if (!isSameSession()) return true
        // Without a network all later messages fail, too. Otherwise they could be sent before this one.
        const isOffline = isUnreachable(error) && isTimedOut()
        // If an upload fails, all messages with files fail, so that later texts don't have to wait for them.
        const failsToo = (one: UnsentMessage) =>
          isOffline || one === unsent || Boolean(isUnreachable(error) && unsent.file && one.file)
        for (const one of this.sendingMessages(chat).filter(failsToo)) this.fail(one)
        if (!isUnreachable(error)) void showFailure(error)
        else if (this.shown !== chat) toast(`给${shop.name}的消息没有发出，请打开聊天重发`, 4000)
      }
      return true
    },
    /** Uploads the file of a message, if it has one, and sets its address in the message. */
    async upload(unsent: UnsentMessage): Promise<void> {
      const { file, row } = unsent
      if (!file) return
      // If the phone can't read a picture, it is uploaded unchanged, and the server decides whether to accept it.
      const { signal } = sessionEnd
      const smaller = row.message.type === 'img' ? await compressImage(file).catch(() => file) : file
      const { fullurl } = await uploadFile(smaller, { signal })
      URL.revokeObjectURL((row.message.content as { url: string }).url)
      const message = withUrl(row, fullurl)
      unsent.file = undefined
      void this.change(unsent, { message, oldmessage: message })
    },
    /** Returns the stored message, or `undefined` if the message has already failed or its author has logged out. */
    async post(
      unsent: UnsentMessage,
      isSameSession: () => boolean,
      isTimedOut: () => boolean,
    ): Promise<ChatRow | undefined> {
      if (unsent.row.state !== 'sending') return undefined
      let attempts = 0
      const attempt = async () => {
        // If the response gets lost, the message is searched after the currently newest message, so its id is needed.
        if (unsent.row.after === undefined) await this.change(unsent, { after: await newestMessageId(unsent) })
        else if (unsent.wasPosted) {
          const stored = await findStoredMessage(unsent)
          if (stored) return stored
        }
        // Another user may have logged in meanwhile.
        if (!isSameSession()) return undefined
        attempts++
        unsent.wasPosted = true
        await this.upload(unsent)
        return chatKinds[unsent.kind].post(unsent.row)
      }
      return pRetry(attempt, {
        retries: Infinity,
        factor: 1,
        minTimeout: RETRY_DELAY,
        shouldRetry: ({ error }) => isUnreachable(error) && isSameSession() && !isTimedOut() && attempts < MAX_ATTEMPTS,
      })
    },
    /** Returns the messages that this window is sending to a chat. */
    sendingMessages(chat: string): UnsentMessage[] {
      return this.messages.filter(
        (one) => one.chat === chat && one.row.state === 'sending' && ownMessageIds.has(one.row.id),
      )
    },
    confirmSent({ chat, row, shop }: UnsentMessage, data: ChatRow): void {
      for (const next of this.sendingMessages(chat)) {
        if (!next.wasPosted && (next.row.after ?? Infinity) < data.id) void this.change(next, { after: data.id })
      }
      useChat().update({ type: row.type === 'service' ? 'service' : 'send', data, shop })
      events.emit('onService', data)
      notifyWindows(row)
      this.remove(row)
    },
    fail(unsent: UnsentMessage): void {
      // Other windows may send the failed message again, once it is stored.
      void this.change(unsent, { state: 'failed' }).then((isKept) => isKept && ownMessageIds.delete(unsent.row.id))
    },
  },
})

/** Notifies other windows about a sent or recalled message. The server only notifies the partner. */
export const notifyWindows = ({ id }: ChatRow) => storage.setOfUser(LAST_CHANGED, id)
watchStorage(LAST_CHANGED, () => void unseen(useChat().get()))

registerUserData({
  end() {
    useOutbox().$reset()
    lastSends = new Map()
    ownMessageIds.clear()
    sessionEnd.abort()
    sessionEnd = new AbortController()
  },
})
