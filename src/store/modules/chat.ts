import { defineStore } from 'pinia'
import { markRaw } from 'vue'
import { clearSession, deleteSession, getServiceSession, getSessions, readAllSessions, shake } from '@/api/chat'
import { events } from '@/common/events'
import { failureMessage } from '@/common/request/failure'
import { config } from '@/config'
import { fileMessage, withNextPage } from '@/models/chat'
import { open } from '@/platform/pages'
import { openSocket, type Socket } from '@/platform/socket'
import { playSound } from '@/platform/sound'
import { storage } from '@/platform/storage'
import { modal, toast } from '@/platform/ui'
import { vibrate } from '@/platform/vibration'
import type {
  AutoReply,
  ChatMessage,
  ChatSession,
  FrameOf,
  SessionClosed,
  SessionMessage,
  SocketFrame,
} from '@/types/chat'
import { useCommon } from './common'
import { useStatistics } from './statistics'
import { useUser } from './user'

interface ChatState {
  isOnline: boolean
  socket?: Socket
  /** The user's chats. */
  list: ChatSession[]
  /** The next page of the list to ask for. */
  loadpage: number
  status: 'more' | 'loading' | 'noMore' | 'failed'
  /** Why the last load failed. */
  error: string
  /** Counts what has happened to the list, so that a load notices what it has missed. */
  changes: number
}

let reload: Promise<void> | undefined

const logFailure = (error: unknown) => console.warn(error)

const senderOf = ({ form }: Pick<ChatMessage, 'form'>) => ({
  user_id: form.id,
  name: form.name,
  avatar: form.avatar,
})

/** The live link to the chat server, and the user's chats with their unread messages. */
export const useChat = defineStore('chat', {
  state: (): ChatState => ({
    isOnline: false,
    socket: undefined,
    list: [],
    loadpage: 1,
    status: 'more',
    error: '',
    changes: 0,
  }),
  actions: {
    /** Opens the link, in place of one that is already open: that one may belong to another user. */
    start(): void {
      this.close()
      const socket = markRaw(
        openSocket(config.socketurl, {
          onOpen: (isAgain) => {
            this.isOnline = true
            if (isAgain) this.get().catch(logFailure)
          },
          onDrop: () => (this.isOnline = false),
          onText: (text) => this.onMessage(text),
        }),
      )
      this.socket = socket
      // A login stores its session right after it has opened the link.
      setTimeout(() => this.socket === socket && this.get().catch(logFailure), 300)
    },
    close(): void {
      this.socket?.close()
      this.socket = undefined
      this.isOnline = false
    },
    /** The user is gone. */
    clear(): void {
      this.close()
      this.$reset()
      reload = undefined
    },

    onMessage(text: string): void {
      let frame: SocketFrame
      try {
        frame = JSON.parse(text) as SocketFrame
      } catch {
        return
      }
      this.receive(frame)
    },
    receive(frame: SocketFrame): void {
      const statistics = useStatistics()
      switch (frame.type) {
        case 'ping':
          return this.socket?.send(JSON.stringify({ type: 'pong' }))
        case 'init':
          return void this.shake(frame.client_id).catch(logFailure)
        case 'offline':
          return this.offline(frame)
        case 'chat':
        case 'service':
        case 'undoKeFuMessage': {
          const message: ChatMessage = { ...frame, id: frame.chat_id }
          events.emit('onService', message)
          this.update({ type: frame.type, data: message, shop: senderOf(message) })
          if (frame.type !== 'undoKeFuMessage' && frame.form.id !== useUser().id) this.notice(frame.type)
          return
        }
        case 'isRead':
        case 'isKefuRead':
          return events.emit('onService', frame)
        case 'order':
          statistics.add('notice', { order: 1 })
          if (['paytouser', 'rechargepaytouser'].includes(frame.modules)) events.emit('onPaysuccess', frame)
          return this.notice('order')
        case 'notice':
          statistics.add('notice', { notice: 1 })
          return this.notice('notice')
        case 'hudong':
          return statistics.add('notice', { hudong: 1 })
        case 'live':
          return events.emit('onLiveMessage', frame)
        case 'DataUpdateNoitceUser':
          return events.emit('updateNotice', frame)
      }
    },
    async shake(clientId: string): Promise<void> {
      storage.set('vururada:chat_client_id', await shake(clientId))
    },
    offline({ to_id }: FrameOf<'offline'>): void {
      const user = useUser()
      if (to_id !== user.id || Number(useCommon().appConfig.multi_platform_login) !== 1) return
      void toast('您的账号在其他地方登录，已被迫下线')
      void user.logout()
      setTimeout(() => !user.isLogin && open('/pages/user/auth/auth'), 2000)
    },
    notice(type: 'service' | 'order' | 'notice' | 'chat'): void {
      const { voice, shock } = useUser()
      if (voice) void playSound(`${useCommon().appUrl.oss}/assets/addons/vururada/voice/${type}.mp3`)
      if (shock) vibrate()
    },

    /** Loads the list anew. Whoever asks while it loads waits for the same answer. */
    get(): Promise<void> {
      if (!useUser().isLogin) return Promise.resolve()
      const request = (reload ??= this.load().finally(() => {
        if (reload === request) reload = undefined
      }))
      return request
    },
    async load(): Promise<void> {
      const { id } = useUser()
      this.status = 'loading'
      try {
        const known = this.changes
        const [{ count, chat }, service] = await Promise.all([getSessions(1), getServiceSession()])
        if (useUser().id !== id) return
        // Whether the answer knows of a change that came meanwhile, nobody can tell.
        if (known !== this.changes) return await this.load()
        this.list = service ? [...chat, { ...service, type: 'service', count: service.count ?? 0 }] : chat
        this.loadpage = 2
        this.status = 'more'
        useStatistics().set('notice', { chat: count })
        events.emit('updatelist')
      } catch (error) {
        if (useUser().id !== id) return
        this.status = 'failed'
        this.error = failureMessage(error)
        throw error
      }
    },
    async getlistmore(): Promise<void> {
      const { id } = useUser()
      if (!id || this.status === 'loading' || this.status === 'noMore') return
      this.status = 'loading'
      …
    },
  },
})
