import { LiveFrame } from './live'
import type { OrderState, OrderType } from './order'
import {
  anything,
  flag,
  list,
  needed,
  number,
  optional,
  record,
  text,
  variants,
  type Read,
  type Reader,
} from './reader'
import { DriveVideo } from './video'

const ProductCard = record({
  id: number,
  text,
  url: text,
  price: text,
  /** 1 for the goods of a shop, which have their own pages. */
  isgroups: optional(flag),
})
const WechatLink = record({ title: text, description: text, url: text })

export const Question = record({
  id: number,
  title: text,
  /** The question that a tap on the title sends to the assistant. */
  keywords: text,
})
export interface Question extends Read<typeof Question> {}

const Line = record({ text })

/** The content of each type of message. */
const contents = {
  text: Line,
  /** HTML. */
  richtext: Line,
  /** Size in pixels. */
  img: record({ url: text, w: optional(number), h: optional(number) }),
  /** Length in seconds. */
  voice: record({ url: text, length: number }),
  video: DriveVideo,
  /** Longitude and latitude, joined by a comma. */
  position: record({ address: text, position: text }),
  goods: ProductCard,
  order: record({ ...ProductCard.fields, order_no: text }),
  list: list(Question),
  /** The most frequent questions. */
  hotlist: list(Question),
  article: record({ id: number, title: text, content: text }),
  /** A recalled message: the text for the sender, and the text for the receiver. */
  undomessage: record({ text, to_text: text }),
  /** A text that is shown once and not stored. */
  end: text,
  /** A reminder for the partner as an HTML card. */
  notice: Line,
  transfer: Line,
  /** A text shown as typed: its emoji codes stay text. */
  previewtext: Line,
  wechatvoice: record({ name: text }),
  wechatvideo: record({ name: text }),
  wechatnews: record({ ...WechatLink.fields, image: text }),
  wechatlink: WechatLink,
  miniprogrampage: record({ appid: text, title: text, pagepath: text }),
  /** Not a message. It reports whether the assistant or a person answers from now on. */
  autoreply: Line,
  /** Safety cards of the platform. */
  usersystemprompt: anything,
  couriersystemprompt: anything,
}
export type ChatContents = { [Kind in keyof typeof contents]: Read<(typeof contents)[Kind]> }

/** 0 if the message was written by a customer, 1 if by a sitter. */
const platform = optional(number as Reader<0 | 1>)

type Bodies<Contents> = { [Kind in keyof Contents]: Reader<{ content: Read<Contents[Kind]>; platform?: 0 | 1 }> }

const bodiesOf = <Contents extends Record<string, Reader<unknown>>>(contents: Contents) =>
  Object.fromEntries(
    Object.entries(contents).map(([kind, content]) => [kind, record({ content, platform }) as Reader<unknown>]),
  ) as Bodies<Contents>

const orderCard = <Content>(content: Reader<Content>) =>
  record({
    content,
    platform,
    order_id: number,
    orderstate: optional(number as Reader<OrderState>),
    /** 0 while the user still has to respond. */
    isComment: optional(number as Reader<0 | 1 | 2>),
    commentBtn: optional(text),
  })

const card = orderCard(record({ title: text, content: text }))

/** Cards that open an order. The cards `…ToCourier` inform the sitter about an action of the user's. */
const orderCards = {
  /** All visits are done. */
  serviceFinishToUser: orderCard(record({ title: text, tocontent: text })),
  /** The sitter proposes other times. */
  ordermodifiedservicetouser: card,
  commentToCourier: card,
  modifyToCourier: card,
  confirmServiceDateToCourier: card,
  refuseServiceDateToCourier: card,
}

/** A coupon that customer service gives to the user. */
const coupon = record({
  content: anything,
  platform,
  /** Id of the coupon. */
  message_id: number,
  price: text,
  limitprice: text,
  /** In seconds. */
  effectivetime: number,
  /** 1 once the user has claimed the coupon. */
  receive: flag,
})

export const ChatBody = variants({ ...bodiesOf(contents), ...orderCards, fullreduction: coupon })
export type ChatBody = Read<typeof ChatBody>
export type ChatMessageType = ChatBody['type']
export type OrderCardBody = Extract<ChatBody, { type: keyof typeof orderCards }>
export type CouponBody = Extract<ChatBody, { type: 'fullreduction' }>

/** A message that a customer service agent forwards from WeChat. */
export type WechatBody = Extract<ChatBody, { type: `wechat${string}` | 'miniprogrampage' }>

const ChatSender = record({
  id: needed(number),
  avatar: text,
  name: text,
  /** Id of the order that the chat is about; 0 for none. */
  order_id: optional(number),
  /** 1 for a customer. */
  identity: optional(number as Reader<1>),
})
export interface ChatSender extends Read<typeof ChatSender> {}

/** A chat message. Messages without a sender or content are dropped. */
export const ChatMessage = record({
  id: number,
  /** The server's id in socket frames and in requests to recall a message. */
  chat_id: optional(number),
  /** "chat" between two users, "service" with customer service. */
  type: text as Reader<'chat' | 'service' | 'undoMessage' | 'undoKeFuMessage'>,
  form_uid: number,
  to_id: number,
  form: needed(ChatSender),
  message: needed(ChatBody),
  /** The message as the user typed it, before the server's word filter. */
  oldmessage: optional(ChatBody as Reader<Pick<ChatBody, 'type' | 'content'>>),
  /** In seconds. */
  createtime: number,
  /** 1 once the receiver has read it. */
  isread: optional(flag),
  /** The amount of a transfer, in yuan. */
  price: optional(text),
  /** In an `autoreply`: 1 when the assistant answers from now on, 0 when a person does. */
  isautoreply: optional(flag),
})
export interface ChatMessage extends Omit<Read<typeof ChatMessage>, 'type'> {
  /** 0 for rows that the chat screen adds itself and never sends. */
  type: Read<typeof ChatMessage>['type'] | 0
}

/** A message in the request that sends it. The fields depend on the kind of chat. */
export interface MessageRequest extends Omit<ChatMessage, 'id' | 'form_uid'> {
  id?: number
  form_uid?: number
  /** The older name of `oldmessage`. */
  originalmessage?: ChatBody
  platform?: 0
  /** See `getVisitorId`; empty once customer service has answered. */
  touristsid?: unknown
}

/** A message on a chat screen. */
export interface ChatRow extends ChatMessage {
  /** The row's key in the list. It stays the same when `id` changes to the server's id. */
  key?: number
  /** Set on the user's own messages until the server has stored them. */
  state?: 'sending' | 'failed'
  /** Id of the newest message when this one was written; 0 for none, `undefined` if unknown. */
  after?: number
  /** The server has stored this message, too, but its id isn't known. */
  isCopy?: boolean
  /** The message is a question to the assistant of customer service. */
  isQuestion?: boolean
}

/** A page of a chat's history, oldest message first. Page 1 holds the newest messages. */
export const ChatHistory = record({ data: list(ChatMessage), lastpage: number })
export interface ChatHistory extends Omit<Read<typeof ChatHistory>, 'data'> {
  data: ChatMessage[]
}

const AutoReply = record({ form_uid: number, isautoreply: flag })
export interface AutoReply extends Read<typeof AutoReply> {}

/** A row in the list of chats. */
export const ChatSession = record({
  /** The chat partner. */
  user_id: needed(number),
  nickname: text,
  /** Shown instead of the nickname, if present. */
  name: optional(text),
  avatar: text,
  /** Preview of the last message. */
  content: text,
  /** Unread messages. */
  count: number,
  /** Time of the last message, in seconds. */
  createtime: number,
  type: optional(text as Reader<'service'>),
  /** The user's own name for the partner. */
  sessionRemark: optional(record({ to_user_id: number, name: text, user_id: number })),
  /** The customer service agents, and whether the assistant answers for them. */
  autoReplyList: optional(list(AutoReply)),
  isviplogo: optional(text),
})
export interface ChatSession extends Read<typeof ChatSession> {
  /** Whether a message of the user's couldn't be sent. */
  hasFailed?: boolean
}

/** A new message for the list of chats, from a chat screen or from the server, with what is known about the partner. */
export interface SessionMessage {
  type: 'chat' | 'service' | 'send' | 'undoMessage' | 'undoKeFuMessage'
  data: ChatMessage
  shop: { user_id: number; name: string; avatar: string }
}

/** Reports that a chat screen was closed and its messages are read. */
export interface SessionClosed {
  type: 'del'
  /** Id of the partner; 0 if it is unknown. */
  id: number
  isservice: 0 | 1
}

/** The current order between the user and a chat partner. */
export const ChatOrder = record({
  id: needed(number),
  ordertype: number as Reader<OrderType>,
  state: number as Reader<OrderState>,
  ordergoods: list(record({ image: text, title: text })),
  /** The days of the visits as a text. */
  serviceDateRang: text,
})
export interface ChatOrder extends Read<typeof ChatOrder> {}

const { type: _type, id: _id, ...messageFields } = ChatMessage.fields
const message = record({ ...messageFields, chat_id: number })

/** A frame from the chat server. Messages have their id in `chat_id`. */
export const SocketFrame = variants({
  init: record({ client_id: needed(text) }),
  ping: record({}),
  /** The user `to_id` has logged in on another device, or has logged out this device from there. */
  offline: record({ to_id: number }),
  chat: message,
  service: message,
  undoKeFuMessage: message,
  /** The partner (`isRead`) or customer service (`isKefuRead`) has read the user's messages. */
  isRead: record({ form: needed(record({ id: number })) }),
  isKefuRead: record({}),
  order: record({ title: text, content: text, modules: text, modules_id: number }),
  notice: record({}),
  hudong: record({}),
  live: LiveFrame,
  /** The page that a notice opens has changed. */
  DataUpdateNoitceUser: record({ id: needed(number), url: needed(text) }),
})
export type SocketFrame = Read<typeof SocketFrame>

export type FrameOf<Type extends SocketFrame['type']> = Extract<SocketFrame, { type: Type }>
export type MessageFrame = FrameOf<'chat' | 'service' | 'undoKeFuMessage'>
export type ReadReceipt = FrameOf<'isRead' | 'isKefuRead'>

/** A reminder for a partner who doesn't answer, sent through WeChat's official account and mini program. */
export interface WechatReminder {
  data: {
    wechat: Record<'first' | 'keyword1' | 'keyword2' | 'keyword3' | 'keyword4' | 'remark', string | undefined>
    miniprograms: Record<'thing1' | 'VarDate' | 'thing3' | 'thing4', string | undefined>
  }
  userid: number
  /** 1 for a chat between users, 2 for customer service. */
  type: 1 | 2
  platform: 0
  isold: 1
}
