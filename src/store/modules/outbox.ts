import { defineStore } from 'pinia'
import { markRaw } from 'vue'
import { uploadFile } from '@/api/common'
import { events } from '@/common/events'
import { tellRefusal } from '@/common/request/failure'
import { belongsToUser, whileSession } from '@/common/session'
import { compressImage } from '@/platform/pictures'
import { storage } from '@/platform/storage'
import type { ChatMessage, ChatRow, SessionMessage } from '@/types/chat'
import { useChat } from './chat'

/** A message on its way, and the road that it takes. */
export interface Letter {
  /** The chat that it stands in. */
  chat: string
  row: ChatRow
  /** A picture or a voice that the server doesn't have yet. */
  file?: File
  /** Sends it; answers the message as the server has it. Its chat knows how, once the app was closed meanwhile. */
  post?: (message: ChatMessage) => Promise<ChatRow>
  /** The partner, for the list of chats. */
  shop: SessionMessage['shop']
}

function queue() {
  let last: Promise<unknown> = Promise.resolve()
  return <T>(send: () => Promise<T>): Promise<T> => {
    const answer = last.then(send)
    last = answer.catch(() => {})
    return answer
  }
}

/** Calls off the uploads of a user who is gone: they would go on as the next one's. */
let uploads = new AbortController()

/** One after the other, so that messages arrive in the order in which they were written. */
let inTurn = queue()
/** Files have a turn of their own: a text doesn't wait for a large picture. */
let fileInTurn = queue()

/** The message without what only the screen knows. It is the same each time that it is sent. */
const sent = (row: ChatRow): ChatMessage => ({ ...row, ...{ key: undefined, state: undefined } })

const KEY = 'vururada:unsent'

/** What had not been sent when the app was closed. Nobody knows whether it has arrived; sent again, it arrives once. */
const readLetters = () =>
  (storage.get<Letter[]>(KEY) ?? []).map((letter) =>
    markRaw({ ...letter, row: { ...letter.row, state: 'failed' as const } }),
  )

/** Pictures and voices are too large to be kept. */
const keepLetters = (letters: Letter[]) =>
  storage.setOfUser(
    KEY,
    letters.filter(({ file }) => !file).map(({ chat, row, shop }) => ({ chat, row, shop })),
  )

/** The user's messages until the server has them, whether or not their chat, or the app, is still open. */
export const useOutbox = defineStore('outbox', {
  state: (): { letters: Letter[] } => ({ letters: readLetters() }),
  actions: {
    add(letter: Letter): Promise<void> {
      this.letters.push(markRaw(letter))
      return this.transmit(letter)
    },
    /** Sends a message again that has failed. */
    async retry(row: ChatRow, post: NonNullable<Letter['post']>): Promise<void> {
      const letter = this.letters.find((other) => other.row.id === row.id)
      if (letter?.row.state !== 'failed') return
      letter.post ??= post
      await this.transmit(letter)
    },
    remove(row: ChatRow): void {
      this.letters = this.letters.filter((other) => other.row.id !== row.id)
      keepLetters(this.letters)
    },
    change(letter: Letter, changes: Partial<ChatRow>): void {
      letter.row = { ...letter.row, ...changes }
      this.letters = [...this.letters]
      keepLetters(this.letters)
    },

    async transmit(letter: Letter): Promise<void> {
      const isSameUser = whileSession()
      this.change(letter, { state: 'sending' })
      try {
        if (letter.file) await fileInTurn(async () => isSameUser() && this.upload(letter))
        const stored = await inTurn(async () => (isSameUser() ? await letter.post?.(sent(letter.row)) : undefined))
        if (!stored || !isSameUser()) return
        const data: ChatRow = { ...stored, key: letter.row.id }
        const type = letter.row.type === 'service' ? 'service' : 'send'
        useChat().update({ type, data, shop: letter.shop })
        events.emit('onService', data)
        this.remove(letter.row)
      } catch (error) {
        if (!isSameUser()) return
        this.change(letter, { state: 'failed' })
        tellRefusal(error)
      }
    },
    /** Stores the file, once, and puts its address into the message. */
    async upload(letter: Letter): Promise<void> {
      const { file, row } = letter
      if (!file) return
      // What the phone cannot read goes as it is; the server says what it takes.
      const { signal } = uploads
      const smaller = row.message.type === 'img' ? await compressImage(file).catch(() => file) : file
      const { fullurl: url } = await uploadFile(smaller, { signal })
      URL.revokeObjectURL((row.message.content as { url: string }).url)
      const message = { ...row.message, content: { ...(row.message.content as object), url } } as ChatRow['message']
      letter.file = undefined
      this.change(letter, { message, oldmessage: message })
    },
  },
})

belongsToUser({
  end() {
    useOutbox().$reset()
    inTurn = queue()
    fileInTurn = queue()
    uploads.abort()
    uploads = new AbortController()
  },
})
