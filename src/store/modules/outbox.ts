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

/** A message that the server doesn't have yet. */
export interface Letter {
  /** The chat that it stands in, and how messages are sent there. */
  chat: string
  kind: KindName
  row: ChatRow
  /** A picture or a voice that the server doesn't have either. */
  file?: File
  /** The partner, for the list of chats. */
  shop: SessionMessage['shop']
  /** The message was sent before, and may have arrived though no answer came. */
  wasPosted?: boolean
}

/** Letters that other windows don't decide on: this one sends them, has removed them, or couldn't store them. */
const ownLetterIds = new Set<number>()

/** The storage key of the message that any window has sent or taken back last. */
const LAST_CHANGED = 'vururada:lastMessage'

const taskOf = ({ row }: Letter) => `vururada:unsent ${row.id}`

/** For each chat a promise that ends once its letters have arrived or failed. */
let lastSends = new Map<string, Promise<unknown>>()

/** Stops uploads when the user logs out, as they would go on in the name of the next one. */
let stay = new AbortController()

/** A call of a session that has ended may never be answered. */
const whileHere = (answer: Promise<true>) =>
  new Promise<true>((resolve) => {
    const { signal } = stay
    const end = () => resolve(true)
    signal.addEventListener('abort', end)
    void answer.finally(() => {
      signal.removeEventListener('abort', end)
      end()
    })
  })

/** How long a letter waits for the network before the user has to send it again, in ms. */
const PATIENCE = 120_000
const RETRY_DELAY = 3000
/** A letter that hangs this often while others get through is given up. */
const MOST_TRIES = 3

/** The server is out of reach, or in trouble. */
const isSilence = (error: unknown) => error instanceof RequestFailure && !error.isRefusal

const withAddress = ({ message }: ChatRow, url: string) =>
  ({ ...message, content: { ...(message.content as object), url } }) as ChatRow['message']

/** Looks through the history for a letter whose answer was lost. */
async function findArrived({ kind, row }: Letter): Promise<ChatRow | undefined> {
  // Customer service has no number, and no history, before its first answer.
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

/** The user's messages until the server has them, whether or not their chat, or the app, is still open. */
export const useOutbox = defineStore('outbox', {
  state: (): { letters: Letter[]; shown: string } => ({
    letters: [],
    /** The chat on the screen, where each message tells itself what has become of it. */
    shown: '',
  }),
  actions: {
    /** Takes over the letters of other windows, and those that were left when the app was closed. */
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
    /** A letter that no window is sending waits for the user, since it may have lain there for days. */
    adopt(letter: Letter, isOnItsWay: boolean): Letter {
      // Once the other window is done, the chat and the list of chats are loaded again.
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
    /** Sends a message again that has failed, if no other window has done so. */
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
    /** The user has deleted the chat. */
    discard(chat: string): void {
      for (const letter of this.letters) if (letter.chat === chat) this.remove(letter.row)
    },
    /** Changes a letter, and answers whether the phone has stored that. */
    change(letter: Letter, changes: Partial<ChatRow>): Promise<true | undefined> {
      letter.row = { ...letter.row, ...changes }
      this.letters = [...this.letters]
      return unseen(recordsOfUsers.keep(letter.row.id, { ...letter }).then(() => true))
    },

    async transmit(letter: Letter): Promise<void> {
      const { id } = letter.row
      ownLetterIds.add(id)
      void this.change(letter, { state: 'sending' })
      // Letters queue up in the order in which they are written, however long it takes to ask the other windows.
      const earlierSends = lastSends.get(letter.chat)
      const sending = runIfFree(taskOf(letter), () => whileHere(this.send(letter, earlierSends)))
      lastSends.set(letter.chat, Promise.all([earlierSends, sending]))
      const isSent = await sending
      if (isSent) return
      // Another window is sending the letter.
      ownLetterIds.delete(id)
      await this.load()
    },
    /** Answers once the letter has arrived or failed. It waits for `earlierSends` of its chat. */
    async send(letter: Letter, earlierSends?: Promise<unknown>): Promise<true> {
      const { chat, row, shop } = letter
      const isSameUser = trackSession()
      // Another window may have logged somebody else in; this one is about to start anew then.
      const isOurs = () => isSameUser() && [undefined, useUser().token].includes(storage.get('accessToken'))
      let start = 0
      const isOver = () => Date.now() - start > PATIENCE
      try {
        // Messages arrive in the order in which they were written, pictures and voices among them.
        await earlierSends
        start = Date.now()
        const stored = await this.post(letter, isOurs, isOver)
        if (!stored) return true
        const { isQuestion } = chatKinds[letter.kind]
        if (isOurs()) this.arrive(letter, { ...stored, key: row.id, state: undefined, isQuestion })
        else this.remove(row)
      } catch (error) {
        if (!isOurs()) return true
        // Without a network the letters behind this one would fail as well, or overtake it.
        const isAway = isSilence(error) && isOver()
        // If one file can't be sent, the others fail with it, so that the texts behind them needn't wait any longer.
        const isAlike = (one: Letter) =>
          isAway || one === letter || Boolean(isSilence(error) && letter.file && one.file)
        for (const one of this.waitingIn(chat).filter(isAlike)) this.fail(one)
        if (!isSilence(error)) void showFailure(error)
        else if (this.shown !== chat) toast(`给${shop.name}的消息没有发出，请打开聊天重发`, 4000)
      }
      return true
    },
    /** Stores the file, once, and puts its address into the message. */
    async upload(letter: Letter): Promise<void> {
      const { file, row } = letter
      if (!file) return
      // A picture that the phone can't read is sent as it is, and the server says whether it takes that.
      const { signal } = stay
      const smaller = row.message.type === 'img' ? await compressImage(file).catch(() => file) : file
      const { fullurl } = await uploadFile(smaller, { signal })
      URL.revokeObjectURL((row.message.content as { url: string }).url)
      const message = withAddress(row, fullurl)
      letter.file = undefined
      void this.change(letter, { message, oldmessage: message })
    },
    /** Answers nothing for a letter that has failed with the one before it, or whose writer is gone. */
    async post(letter: Letter, isOurs: () => boolean, isOver: () => boolean): Promise<ChatRow | undefined> {
      if (letter.row.state !== 'sending') return undefined
      let tries = 0
      const attempt = async () => {
        // Without an answer the letter is looked for after the newest message of now, whose number has to be known.
        if (letter.row.after === undefined) await this.change(letter, { after: await newestIn(letter) })
        else if (letter.wasPosted) {
          const arrived = await findArrived(letter)
          if (arrived) return arrived
        }
        // The server may have been slow, and somebody else have logged in.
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
    /** The letters that this window is sending to a chat. */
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
      // Once the failed letter is stored, other windows may send it.
      void this.change(letter, { state: 'failed' }).then((isKept) => isKept && ownLetterIds.delete(letter.row.id))
    },
  },
})

/** The server tells only the partner of a new message and of a recall, so windows tell each other. */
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
