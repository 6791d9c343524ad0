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
export interface Letter {
  /** The key of the chat (see `chatName`), and its kind. */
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

/** Ids of letters that only this window manages: it is sending them, has removed them, or couldn't store them. */
const ownLetterIds = new Set<number>()

/** Storage key for the message that was last sent or recalled in any window. */
const LAST_CHANGED = 'vururada:lastMessage'

const taskOf = ({ row }: Letter) => `vururada:unsent ${row.id}`

/** A promise for each chat that resolves once all its letters are stored or have failed. */
let lastSends = new Map<string, Promise<unknown>>()

/** Cancels uploads after a logout, because they would continue in the name of the next user. */
let stay = new AbortController()

/** Resolves with the promise or at the end of the session. Requests of an ended session may never settle. */
const whileHere = (promise: Promise<true>) =>
  new Promise<true>((resolve) => {
    const { signal } = stay
    const end = () => resolve(true)
    signal.addEventListener('abort', end)
    void promise.finally(() => {
      signal.removeEventListener('abort', end)
      end()
    })
  })

/** Time in ms after which an unsent letter fails, so that the user has to send it again. */
const PATIENCE = 120_000
const RETRY_DELAY = 3000
/** Number of attempts after which a letter fails while the network works. */
const MOST_TRIES = 3

/** Returns whether the server couldn't be reached or had an internal error. */
const isSilence = (error: unknown) => error instanceof RequestFailure && !error.isRefusal

const withAddress = ({ message }: ChatRow, url: string) =>
  ({ ...message, content: { ...(message.content as object), url } }) as ChatRow['message']

/** Searches the history for a letter whose response was lost. */
async function findArrived({ kind, row }: Letter): Promise<ChatRow | undefined> {
  // Before its first answer, customer service has no id and no history.
  if (!row.to_id) return undefined
  for (let page = 1; ; page++) {
    const { data, lastpage } = await chatKinds[kind].history(row.to_id, page)
    const found = data.find((message) => isSame(row, message))
    if (found || page >= lastpage || data.every(({ id }) => id <= (row.after ?? 0))) return found
  }
}

async function newestIn({ kind, row }: Letter): Promise<number> {
  if (!row.to_id) return 0
  const { data } = await chatKinds[kind].history(row.to_id, 1)
  return Math.max(0, ...data.map(({ id }) => id))
}

/** The user's unsent messages. They are sent even if their chat is closed, and are kept if the app is closed. */
export const useOutbox = defineStore('outbox', {
  state: (): { letters: Letter[]; shown: string } => ({
    letters: [],
    /** The key of the open chat. It shows failed messages itself. */
    shown: '',
  }),
  actions: {
    /** Loads the letters of other windows, and those of the last run of the app. */
    async load(): Promise<void> {
      const isSameUser = trackSession()
      const [letters, tasks] = (await unseen(Promise.all([recordsOfUsers.all<Letter>(), runningTasks()]))) ?? []
      if (!letters || !isSameUser()) return
      const others = letters.filter(({ row }) => row.form_uid === useUser().id && !ownLetterIds.has(row.id))
      this.letters = [
        ...this.letters.filter(({ row }) => ownLetterIds.has(row.id)),
        ...others.map((letter) => this.adopt(letter, tasks!.has(taskOf(letter)))),
      ].toSorted((one, other) => other.row.id - one.row.id)
    },
    /** Returns a loaded letter with its state. It has failed if no window is sending it, as it may be days old. */
    adopt(letter: Letter, isOnItsWay: boolean): Letter {
      // Reload the chats after the other window has sent it.
      if (isOnItsWay) void waitUntilFree(taskOf(letter)).then(() => unseen(useChat().get()))
      const { file, row } = letter
      const known = this.letters.find((other) => other.row.id === row.id && other.file)
      const message = file ? (known?.row.message ?? withAddress(row, URL.createObjectURL(file))) : row.message
      return markRaw({ ...letter, row: { ...row, message, state: isOnItsWay ? 'sending' : 'failed' } })
    },

    add(letter: Letter): Promise<void> {
      this.letters = [...this.letters, markRaw(letter)]
      return this.transmit(letter)
    },
    /** Sends a failed message again, unless another window has done so. */
    async retry({ id }: ChatRow): Promise<void> {
      await this.load()
      const letter = this.letters.find(({ row }) => row.id === id)
      if (letter?.row.state !== 'failed') return
      letter.wasPosted = true
      void this.change(letter, { createtime: Math.floor(serverTime() / 1000) })
      await this.transmit(letter)
    },
    remove({ id }: ChatRow): void {
      this.letters = this.letters.filter(({ row }) => row.id !== id)
      ownLetterIds.add(id)
      void unseen(recordsOfUsers.remove(id))
    },
    /** Removes the letters of a deleted chat. */
    discard(chat: string): void {
      for (const letter of this.letters) if (letter.chat === chat) this.remove(letter.row)
    },
    /** Changes a letter. Resolves to `true` if the change was stored on the phone. */
    change(letter: Letter, changes: Partial<ChatRow>): Promise<true | undefined> {
      letter.row = { ...letter.row, ...changes }
      this.letters = [...this.letters]
      return unseen(recordsOfUsers.keep(letter.row.id, { ...letter }).then(() => true))
    },

    async transmit(letter: Letter): Promise<void> {
      const { id } = letter.row
      ownLetterIds.add(id)
      void this.change(letter, { state: 'sending' })
      // Queue the letter before any `await`, so that letters keep the order in which they were written.
      const earlierSends = lastSends.get(letter.chat)
      const sending = runIfFree(taskOf(letter), () => whileHere(this.send(letter, earlierSends)))
      lastSends.set(letter.chat, Promise.all([earlierSends, sending]))
      const isSent = await sending
      if (isSent) return
      // Another window is already sending the letter.
      ownLetterIds.delete(id)
      await this.load()
    },
    /** Sends a letter after `earlierSends` of its chat. Resolves once it is stored or has failed. */
    async send(letter: Letter, earlierSends?: Promise<unknown>): Promise<true> {
      const { chat, row, shop } = letter
      const isSameUser = trackSession()
      // Another user may have logged in in another window. This window then restarts soon.
      const isOurs = () => isSameUser() && [undefined, useUser().token].includes(storage.get('accessToken'))
      let start = 0
      const isOver = () => Date.now() - start > PATIENCE
      try {
        // Keep the order in which the messages were written, including pictures and recordings.
        await earlierSends
        start = Date.now()
        const stored = await this.post(letter, isOurs, isOver)
        if (!stored) return true
        const { isQuestion } = chatKinds[letter.kind]
        if (isOurs()) this.arrive(letter, { ...stored, key: row.id, state: undefined, isQuestion })
        else this.remove(row)
      } catch (error) {
        if (!isOurs()) return true
        // Without a network all later letters fail, too. Otherwise they could be sent before this one.
        const isAway = isSilence(error) && isOver()
        // If an upload fails, all letters with files fail, so that later texts don't have to wait for them.
        const isAlike = (one: Letter) =>
          isAway || one === letter || Boolean(isSilence(error) && letter.file && one.file)
        for (const one of this.waitingIn(chat).filter(isAlike)) this.fail(one)
        if (!isSilence(error)) void showFailure(error)
        else if (this.shown !== chat) toast(`给${shop.name}的消息没有发出，请打开聊天重发`, 4000)
      }
      return true
    },
    /** Uploads the file of a letter, if it has one, and sets its address in the message. */
    async upload(letter: Letter): Promise<void> {
      const { file, row } = letter
      if (!file) return
      // If the phone can't read a picture, it is uploaded unchanged, and the server decides whether to accept it.
      const { signal } = stay
      const smaller = row.message.type === 'img' ? await compressImage(file).catch(() => file) : file
      const { fullurl } = await uploadFile(smaller, { signal })
      URL.revokeObjectURL((row.message.content as { url: string }).url)
      const message = withAddress(row, fullurl)
      letter.file = undefined
      void this.change(letter, { message, oldmessage: message })
    },
    /** Returns the stored message, or `undefined` if the letter has already failed or its author has logged out. */
    async post(letter: Letter, isOurs: () => boolean, isOver: () => boolean): Promise<ChatRow | undefined> {
      if (letter.row.state !== 'sending') return undefined
      let tries = 0
      const attempt = async () => {
        // If the response gets lost, the letter is searched after the currently newest message, so its id is needed.
        if (letter.row.after === undefined) await this.change(letter, { after: await newestIn(letter) })
        else if (letter.wasPosted) {
          const arrived = await findArrived(letter)
          if (arrived) return arrived
        }
        // Another user may have logged in meanwhile.
        if (!isOurs()) return undefined
        tries++
        letter.wasPosted = true
        await this.upload(letter)
        return chatKinds[letter.kind].post(letter.row)
      }
      return pRetry(attempt, {
        retries: Infinity,
        factor: 1,
        minTimeout: RETRY_DELAY,
        shouldRetry: ({ error }) => isSilence(error) && isOurs() && !isOver() && tries < MOST_TRIES,
      })
    },
    /** Returns the letters that this window is sending to a chat. */
    waitingIn(chat: string): Letter[] {
      return this.letters.filter(
        (one) => one.chat === chat && one.row.state === 'sending' && ownLetterIds.has(one.row.id),
      )
    },
    arrive({ chat, row, shop }: Letter, data: ChatRow): void {
      for (const next of this.waitingIn(chat)) {
        if (!next.wasPosted && (next.row.after ?? Infinity) < data.id) void this.change(next, { after: data.id })
      }
      useChat().update({ type: row.type === 'service' ? 'service' : 'send', data, shop })
      events.emit('onService', data)
      tellWindows(row)
      this.remove(row)
    },
    fail(letter: Letter): void {
      // Other windows may send the failed letter again, once it is stored.
      void this.change(letter, { state: 'failed' }).then((isKept) => isKept && ownLetterIds.delete(letter.row.id))
    },
  },
})

/** Notifies other windows about a sent or recalled message. The server only notifies the partner. */
export const tellWindows = ({ id }: ChatRow) => storage.setOfUser(LAST_CHANGED, id)
watchStorage(LAST_CHANGED, () => void unseen(useChat().get()))

registerUserData({
  end() {
    useOutbox().$reset()
    lastSends = new Map()
    ownLetterIds.clear()
    stay.abort()
    stay = new AbortController()
  },
})
