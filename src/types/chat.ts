import type { LiveFrame } from './live'
import type { OrderState, OrderType } from './order'
import type { DriveVideo } from './video'

interface ProductCard {
  id: number
  text: string
  url: string
  price: string
}

interface WechatLink {
  title: string
  description: string
  url: string
}

export interface Question {
  id: number
  title: string
  /** What the user asks by a tap on it. */
  keywords?: string
}

/** What a message holds, by its kind. */
export interface ChatContents {
  text: { text: string }
  /** HTML. */
  richtext: { text: string }
  /** Size in pixels. */
  img: { url: string; w?: number; h?: number }
  /** Length in seconds. */
  voice: { url: string; length: number }
  video: DriveVideo
  /** Longitude and latitude, joined by a comma. */
  position: { address: string; position: string }
  goods: ProductCard
  order: ProductCard & { order_no: string }
  list: Question[]
  /** The questions that are asked most. */
  hotlist: Question[]
  article: { id: number; title: string; content: string }
  /** A recall: the line for the one who recalled, and the line for the other side. */
  undomessage: { text: string; to_text: string }
  /** A text that shows once and isn't kept. */
  end: string
  /** An HTML card that reminds the other side. */
  notice: { text: string }
  transfer: { text: string }
  /** A text as it was written, without emoji. */
  previewtext: { text: string }
  wechatvoice: { name: string }
  wechatvideo: { name: string }
  wechatnews: WechatLink & { image: string }
  wechatlink: WechatLink
  miniprogrampage: { appid: string; title: string; pagepath: string }
  /** No message, but a switch: the assistant answers from now on, or a person. */
  autoreply: { text: string }
  /** Safety cards of the platform. */
  usersystemprompt: unknown
  couriersystemprompt: unknown
}

interface OrderCardText {
  title: string
  content: string
}

/** Cards that lead to an order. Those to the courier tell the sitter what the user has done. */
interface OrderCardContents {
  /** All visits are served. */
  serviceFinishToUser: { title: string; tocontent: string }
  /** The sitter proposes other times. */
  ordermodifiedservicetouser: OrderCardText
  commentToCourier: OrderCardText
  modifyToCourier: OrderCardText
  confirmServiceDateToCourier: OrderCardText
  refuseServiceDateToCourier: OrderCardText
}

interface OrderCardState {
  order_id: number
  orderstate?: OrderState
  /** 0 while the user has something to answer. */
  isComment?: 0 | 1 | 2
  commentBtn?: string
}

/** A coupon that customer service gives to the user. */
export interface CouponBody {
  type: 'fullreduction'
  content?: unknown
  platform?: 0 | 1
  /** Of the coupon. */
  message_id: number
  price: string
  limitprice: string
  /** In seconds. */
  effectivetime: number
  /** 1 once the user has taken it. */
  receive: 0 | 1
}

/** What an agent of customer service forwards from WeChat. */
export type WechatBody = Extract<ChatBody, { type: `wechat${string}` | 'miniprogrampage' }>

export type ChatMessageType = keyof ChatContents | keyof OrderCardContents | CouponBody['type']

export type OrderCardBody = {
  [Kind in keyof OrderCardContents]: {
    type: Kind
    content: OrderCardContents[Kind]
    platform?: 0 | 1
  } & OrderCardState
}[keyof OrderCardContents]

/** `platform`: 0 written on the customer side, 1 on the sitter side. */
export type ChatBody =
  | { [Kind in keyof ChatContents]: { type: Kind; content: ChatContents[Kind]; platform?: 0 | 1 } }[keyof ChatContents]
  | OrderCardBody
  | CouponBody

export interface ChatSender {
  id: number
  avatar: string
  name: string
  /** The order that the chat was opened for, 0 for none. */
  order_id?: number
  /** 1 a customer. */
  identity?: 1
}

export interface ChatMessage {
  id: number
  /** The server's id, as frames and recalls carry it. */
  chat_id?: number
  /** Between two users, or with customer service; 0 for what a chat screen adds for itself and never sends. */
  type: 'chat' | 'service' | 'undoMessage' | 'undoKeFuMessage' | 0
  form_uid: number
  to_id: number
  form: ChatSender
  message: ChatBody
  /** As the user typed it, before the server's word filter. */
  oldmessage?: Pick<ChatBody, 'type' | 'content'>
  /** In seconds. */
  createtime: number
  /** 1 once the receiver has read it. */
  isread?: 0 | 1
  /** Of a transfer, in yuan. */
  price?: string
  /** Of an `autoreply`: 1 when the assistant answers. */
  isautoreply?: 0 | 1
}

/** A message on its way to the server. The fields differ from chat to chat. */
export interface WrittenMessage extends Omit<ChatMessage, 'id' | 'form_uid'> {
  id?: number
  form_uid?: number
  /** The older name of `oldmessage`. */
  originalmessage?: ChatBody
  platform?: 0
  /** See `getVisitorId`; empty once somebody has answered. */
  touristsid?: number | ''
}

/** A message as a chat screen shows it. */
export interface ChatRow extends ChatMessage {
  /** The name of its place in the list, which it keeps when it gets the server's id. */
  key?: number
  /** Of the user's own messages, until the server has them. */
  state?: 'sending' | 'failed'
  /** The newest message that the chat had when this one was written, 0 for none; nothing while that isn't known. */
  after?: number
  /** The server has it as well, under a number that the app doesn't know. */
  isCopy?: boolean
  /** The assistant of customer service is asked. */
  isQuestion?: boolean
}

/** One page of a chat, oldest first; the first page is the newest. */
export interface ChatHistory {
  data: ChatMessage[]
  lastpage: number
}

/** One row of the list of chats. */
export interface ChatSession {
  /** The chat partner. */
  user_id: number
  nickname: string
  /** Shown before the nickname where it is present. */
  name?: string
  avatar: string
  /** Preview of the last message. */
  content: string
  /** Unread messages. */
  count: number
  /** Time of the last message, in seconds. */
  createtime: number
  type?: 'service'
  /** The name that the user has given the partner. */
  sessionRemark?: { to_user_id: number; name: string; user_id: number }
  /** Agents of customer service, and whether the assistant answers for them. */
  autoReplyList?: AutoReply[]
  isviplogo?: string
  /** A message of the user's didn't get through. */
  hasFailed?: boolean
}

export interface AutoReply {
  form_uid: number
  isautoreply: 0 | 1
}

/** A message that one's own screen or the server reports, and the partner as far as it is known. */
export interface SessionMessage {
  type: 'chat' | 'service' | 'send' | 'undoMessage' | 'undoKeFuMessage'
  data: ChatMessage
  shop: { user_id: number; name: string; avatar: string }
}

/** A chat screen closes: what stood unread has been read. */
export interface SessionClosed {
  type: 'del'
  /** The partner, 0 when it never became known. */
  id: number
  isservice: 0 | 1
}

/** The order that the user and a chat partner have with each other now. */
export interface ChatOrder {
  id: number
  ordertype: OrderType
  state: OrderState
  ordergoods?: { image: string; title: string }[]
  /** The days of the visits, in words. */
  serviceDateRang: string
}

/** The partner, or customer service, has read the user's messages. */
export interface ReadMark {
  type: 'isRead' | 'isKefuRead'
  form: Pick<ChatSender, 'id'>
}

/** What the chat server sends. A message brings its id as `chat_id`. */
export type SocketFrame =
  | { type: 'init'; client_id: string }
  | { type: 'ping' }
  /** This user has logged in on another device. */
  | { type: 'offline'; to_id: number }
  | (Omit<ChatMessage, 'type' | 'id'> & { type: 'chat' | 'service' | 'undoKeFuMessage'; chat_id: number })
  | ReadMark
  | { type: 'order'; title: string; content: string; modules: string; modules_id: number }
  | { type: 'notice' }
  | { type: 'hudong' }
  | LiveFrame
  /** A notice opens another page from now on. */
  | { type: 'DataUpdateNoitceUser'; id: number; url: string }

export type FrameOf<Type extends SocketFrame['type']> = Extract<SocketFrame, { type: Type }>
export type MessageFrame = FrameOf<'chat' | 'service' | 'undoKeFuMessage'>

/** What a silent partner reads in WeChat: a message of the official account and one of the mini program. */
export interface WechatReminder {
  data: {
    wechat: Record<'first' | 'keyword1' | 'keyword2' | 'keyword3' | 'keyword4' | 'remark', string | undefined>
    miniprograms: Record<'thing1' | 'VarDate' | 'thing3' | 'thing4', string | undefined>
  }
  userid: number
  /** 1 a chat between users, 2 customer service. */
  type: 1 | 2
  platform: 0
  isold: 1
}
