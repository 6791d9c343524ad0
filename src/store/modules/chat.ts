import { defineStore } from 'pinia'
import { markRaw } from 'vue'
import { deleteSession, getServiceSession, getSessions, markAllSessionsRead, markSessionRead } from '@/api/chat-list'
import { events } from '@/common/events'
import { failureMessage, unseen } from '@/common/request/failure'
import { registerUserData } from '@/common/session'
import { config } from '@/config'
import { appendPage, hasMessage, updateSessions } from '@/models/chat'
import { openSocket, type Socket } from '@/platform/socket'
import { storage } from '@/platform/storage'
import { modal, toast } from '@/platform/ui'
import type { AutoReply, ChatMessage, ChatSession, MessageFrame, SessionClosed, SessionMessage } from '@/types/chat'
import { receive } from '../chat-frames'
import { useStatistics } from './statistics'
import { useUser } from './user'

interface ChatState {
  isOnline: boolean
  socket?: Socket
  /** The user's chats. */
  list: ChatSession[]
  /** The next page of the list to load. */
  loadpage: number
  status: 'more' | 'loading' | 'noMore' | 'failed'
  /** Why the last load failed. */
  error: string
  /** Number of unread messages about an order, by the order's id. */
  orders: Record<number, number>
}

/** Prefix of the storage keys for unread messages about an order. */
const ORDER_KEY = 'brixchat:orderNum_'

let reload: Promise<void> | undefined
/** Changes made while the list is loading. They are applied again afterwards, because the response may lack them. */
let changesWhileLoading: (() => void)[] | undefined

/** Chats that were read while offline, with the time of their last message. They are still to be reported. */
let unreportedReads: (SessionClosed & { seen: number })[] = []

const isSessionOf =
  ({ id, isservice }: SessionClosed) =>
  (row: ChatSession) =>
    isservice === 1 ? row.type === 'service' : row.user_id === id

/** The connection to the chat server, and the user's chats with their unread messages. */
export const useChat = defineStore('chat', {
  state: (): ChatState => ({
    isOnline: false,
    socket: undefined,
    list: [],
    loadpage: 1,
    status: 'more',
    error: '',
    orders: {},
  }),
  actions: {
    /** Opens a new connection. Closes the previous one, which may belong to another user. */
    start(): void {
      this.close()
      const socket = openSocket(config.socketurl, {
        onOpen: (isAgain) => {
          this.isOnline = true
          if (isAgain) void unseen(this.get())
        },
        onDrop: () => {
          this.isOnline = false
        },
        onText: (text) =>
          receive(text, { answer: socket.send, isOpen: () => this.isOnline, handleMessage: this.receive }),
      })
      this.socket = markRaw(socket)
      // The login stores the session only after this call.
      setTimeout(() => this.socket === socket && unseen(this.get()), 300)
    },
    close(): void {
      this.socket?.close()
      this.socket = undefined
      this.isOnline = false
    },
    /** Removes all data of the user. */
    clear(): void {
      this.close()
      this.$reset()
      reload = undefined
      unreportedReads = []
    },

    /** Reloads the list. Concurrent calls share one request. */
    get(): Promise<void> {
      if (!useUser().isLogin) return Promise.resolve()
      const request = (reload ??= this.load().finally(() => {
        if (reload === request) reload = undefined
      }))
      return request
    },
    async load(): Promise<void> {
      const { id } = useUser()
      const ownChanges: (() => void)[] = (changesWhileLoading = [])
      this.status = 'loading'
      try {
        // If customer service can't be loaded, the other chats are still shown.
        const [{ count, chat }, service] = await Promise.all([getSessions(1), unseen(getServiceSession())])
        if (useUser().id !== id) return
        this.list = service ? [...chat, { ...service, type: 'service', count: service.count ?? 0 }] : chat
        this.loadpage = 2
        this.status = 'more'
        useStatistics().set('notice', { chat: count })
        ownChanges.forEach((change) => change())
        this.reportReads()
        events.emit('updatelist')
      } catch (error) {
        if (useUser().id === id) this.fail(error)
        throw error
      } finally {
        if (changesWhileLoading === ownChanges) changesWhileLoading = undefined
      }
    },
    async getlistmore(): Promise<void> {
      const { id, isLogin } = useUser()
      const page = this.loadpage
      if (!isLogin || this.status === 'loading' || this.status === 'noMore') return
      if (page === 1) return await unseen(this.get())
      this.status = 'loading'
      try {
        const { chat } = await getSessions(page)
        const isOvertaken = reload || this.loadpage !== page || useUser().id !== id
        if (isOvertaken) return
        this.list = appendPage(this.list, chat)
        this.loadpage = page + 1
        this.status = chat.length ? 'more' : 'noMore'
      } catch (error) {
        if (!reload && useUser().id === id) this.fail(error)
      }
    },
    fail(error: unknown): void {
      this.status = 'failed'
      this.error = failureMessage(error)
    },

    /** Handles a message from the chat server. Returns whether it is new to the user. */
    receive(frame: MessageFrame): boolean {
      const { form, type, chat_id: id } = frame
      const message: ChatMessage = { ...frame, id }
      const isRecall = type === 'undoKeFuMessage' || message.message.type === 'undomessage'
      const isNew = !isRecall && form.id !== useUser().id
      // If the chat is open, it resets the count immediately.
      if (isNew && form.order_id) this.setOrder(form.order_id, this.countOfOrder(form.order_id) + 1)
      events.emit('onService', message)
      if (message.message.type === 'autoreply') {
        this.updateAutoreply({ form_uid: form.id, isautoreply: message.isautoreply ?? 1 })
        return false
      }
      this.update({ type, data: message, shop: { user_id: form.id, name: form.name, avatar: form.avatar } })
      return isNew
    },
    /** Updates the list after a message was sent, received or recalled, or after a chat was closed. */
    update(update: SessionMessage | SessionClosed): void {
      if (update.type === 'del') return this.closeSession(update)
      this.addMessage(update)
      changesWhileLoading?.push(() => hasMessage(this.list, update, useUser().id) || this.addMessage(update))
    },
    addMessage(update: SessionMessage): void {
      const { list, unread } = updateSessions(this.list, update, useUser().id)
      this.list = list
      useStatistics().add('notice', { chat: unread })
    },
    closeSession(closed: SessionClosed): void {
      const { id, isservice } = closed
      const seen = this.list.find(isSessionOf(closed))?.createtime ?? 0
      this.change(() => this.markRead(isSessionOf(closed)))
      if (id) markSessionRead(id, isservice).catch(() => unreportedReads.push({ ...closed, seen }))
    },
    /** Reports the chats that were read while offline, except those with newer messages. */
    reportReads(): void {
      const waitingReads = unreportedReads
      unreportedReads = []
      for (const { seen, ...closed } of waitingReads) {
        if ((this.list.find(isSessionOf(closed))?.createtime ?? 0) <= seen) this.closeSession(closed)
      }
    },
    markRead(isSelected: (row: ChatSession) => boolean): void {
      for (const session of this.list.filter(isSelected)) {
        useStatistics().add('notice', { chat: -session.count })
        session.count = 0
      }
    },
    /** Returns the number of unread messages about an order. */
    countOfOrder(id: number): number {
      return this.orders[id] ?? storage.get<number>(ORDER_KEY + id) ?? 0
    },
    setOrder(id: number, count: number): void {
      this.orders[id] = count
      storage.setOfUser(ORDER_KEY + id, count)
    },
    /** Marks the messages about orders as read, after their chat was opened. */
    readOrders(messages: ChatMessage[]): void {
      const ids = new Set(messages.map(({ form }) => form.order_id ?? 0))
      for (const id of ids) if (this.countOfOrder(id)) this.setOrder(id, 0)
    },
    /** Applies a change. It may be applied twice, so it must be idempotent. */
    change(apply: () => void): void {
      apply()
      changesWhileLoading?.push(apply)
    },

    /** Deletes the chat at an index of the list. */
    async del(index: number): Promise<void> {
      const session = this.list[index]
      if (!session) return
      await deleteSession(session)
      const isDeleted = ({ user_id }: ChatSession) => user_id === session.user_id
      this.change(() => {
        this.markRead(isDeleted)
        this.list = this.list.filter((row) => !isDeleted(row))
      })
    },
    /** Marks everything as read, after the user has confirmed. */
    async empty(): Promise<void> {
      if (!(await modal({ content: '是否将全部数据标记已读状态？' }))) return
      await markAllSessionsRead()
      this.change(() => {
        for (const session of this.list) session.count = 0
        useStatistics().set('notice', { chat: 0, order: 0, notice: 0, hudong: 0 })
      })
      for (const key of storage.keys(ORDER_KEY)) this.setOrder(Number(key.slice(ORDER_KEY.length)), 0)
      toast('全部已读')
    },

    updateAutoreply({ form_uid, isautoreply }: AutoReply): void {
      const service = this.list.find(({ type }) => type === 'service')
      const agent = service?.autoReplyList?.find((reply) => reply.form_uid === form_uid)
      if (agent) agent.isautoreply = isautoreply
    },
    /** Sets the user's own name for a partner. */
    updateSessionNote({ userid, name }: { userid: number; name: string }): void {
      const session = this.list.find(({ user_id }) => user_id === userid)
      if (session) session.sessionRemark = { to_user_id: userid, name, user_id: useUser().id }
      events.emit('renamed', { userid, name })
    },

    /** Adds a message to a sitter that was sent outside of the chat screens. */
    setChat(data: ChatMessage): void {
      this.update({ type: 'send', data, shop: { user_id: data.to_id, name: '伴宠师', avatar: '' } })
    },
    /** Adds a message to customer service that was sent outside of the chat screens. */
    tvmsetChat(data: ChatMessage): void {
      const shop = { user_id: data.to_id, name: '客服小璞', avatar: '/assets/img/kefuchatavatar.png' }
      this.update({ type: 'service', data, shop })
    },
  },
})

registerUserData({ begin: () => useChat().start(), end: () => useChat().clear() })
