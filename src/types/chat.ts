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
  /** 1 for what a shop sells, which has pages of its own. */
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

/** What a message holds, by its kind. */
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
  /** The questions that are asked most. */
  hotlist: list(Question),
  article: record({ id: number, title: text, content: text }),
  /** A recall: the line for the one who recalled, and the line for the other side. */
  undomessage: record({ text, to_text: text }),
  /** A text that shows once and isn't kept. */
  end: text,
  /** An HTML card that reminds the other side. */
  notice: Line,
  transfer: Line,
  /** A text as it was written, without emoji. */
  previewtext: Line,
  wechatvoice: record({ name: text }),
  wechatvideo: record({ name: text }),
  wechatnews: record({ ...WechatLink.fields, image: text }),
  wechatlink: WechatLink,
  miniprogrampage: record({ appid: text, title: text, pagepath: text }),
  /** No message, but a switch: the assistant answers from now on, or a person. */
  autoreply: Line,
  /** Safety cards of the platform. */
  usersystemprompt: anything,
  couriersystemprompt: anything,
}
export type ChatContents = { [Kind in keyof typeof contents]: Read<(typeof contents)[Kind]> }

/** Written on the customer side (0), or on the sitter side. */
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
    /** 0 while the user has something to answer. */
    isComment: optional(number as Reader<0 | 1 | 2>),
    commentBtn: optional(text),
  })

const card = orderCard(record({ title: text, content: text }))

/** Cards that lead to an order. Those to the courier tell the sitter what the user has done. */
const orderCards = {
  /** All visits are served. */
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
  /** 1 once the user has taken it. */
  receive: flag,
})

export const ChatBody = variants({ ...bodiesOf(contents), ...orderCards, fullreduction: coupon })
export type ChatBody = Read<typeof ChatBody>
export type ChatMessageType = ChatBody['type']
export type OrderCardBody = Extract<ChatBody, { type: keyof typeof orderCards }>
export type CouponBody = Extract<ChatBody, { type: 'fullreduction' }>

/** What an agent of customer service forwards from WeChat. */
export type WechatBody = Extract<ChatBody, { type: `wechat${string}` | 'miniprogrampage' }>

const ChatSender = record({
  id: needed(number),
  avatar: text,
  name: text,
  /** The order that the chat was opened for, 0 for none. */
  order_id: optional(number),
  /** 1 a customer. */
  identity: optional(number as Reader<1>),
})
export interface ChatSender extends Read<typeof ChatSender> {}

/** A message without a sender or a content is left out. */
export const ChatMessage = record({
  id: number,
  /** The server's id, as frames and recalls carry it. */
  chat_id: optional(number),
  /** Between two users, or with customer service. */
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
  /** 0 for what a chat screen adds for itself and never sends. */
  type: Read<typeof ChatMessage>['type'] | 0
}

/** A message on its way to the server. The fields differ from chat to chat. */
export interface WrittenMessage extends Omit<ChatMessage, 'id' | 'form_uid'> {
  id?: number
  form_uid?: number
  /** The older name of `oldmessage`. */
  originalmessage?: ChatBody
  platform?: 0
  /** See `getVisitorId`; empty once somebody has answered. */
  touristsid?: unknown
}

/** A message as a chat screen shows it. */
export interface ChatRow extends ChatMessage {
  /** The row's key in the list. It stays the same when the message gets the server's id. */
  key?: number
  /** Set on the user's own messages until the server has them. */
  state?: 'sending' | 'failed'
  /** The newest message that the chat had when this one was written, 0 for none; nothing while that isn't known. */
  after?: number
  /** The server keeps this message as well, under an id that the app doesn't know. */
  isCopy?: boolean
  /** The assistant of customer service is asked. */
  isQuestion?: boolean
}

/** A page of a chat, the oldest message first. The first page is the newest. */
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
  /** Shown before the nickname where it is present. */
  name: optional(text),
  avatar: text,
  /** Preview of the last message. */
  content: text,
  /** Unread messages. */
  count: number,
  /** Time of the last message, in seconds. */
  createtime: number,
  type: optional(text as Reader<'service'>),
  /** The name that the user has given the partner. */
  sessionRemark: optional(record({ to_user_id: number, name: text, user_id: number })),
  /** Agents of customer service, and whether the assistant answers for them. */
  autoReplyList: optional(list(AutoReply)),
  isviplogo: optional(text),
})
export interface ChatSession extends Read<typeof ChatSession> {
  /** A message of the user's didn't get through. */
  hasFailed?: boolean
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
export const ChatOrder = record({
  id: needed(number),
  ordertype: number as Reader<OrderType>,
  state: number as Reader<OrderState>,
  ordergoods: list(record({ image: text, title: text })),
  /** The days of the visits, in words. */
  serviceDateRang: text,
})
export interface ChatOrder extends Read<typeof ChatOrder> {}

const { type: _type, id: _id, ...messageFields } = ChatMessage.fields
const message = record({ ...messageFields, chat_id: number })

/** What the chat server sends. A message brings its id as `chat_id`. */
export const SocketFrame = variants({
  init: record({ client_id: needed(text) }),
  ping: record({}),
  /** The user `to_id` has logged in on another device, or logged this one out from there. */
  offline: record({ to_id: number }),
  chat: message,
  service: message,
  undoKeFuMessage: message,
  /** This partner, or customer service, has read the user's messages. */
  isRead: record({ form: needed(record({ id: number })) }),
  isKefuRead: record({}),
  order: record({ title: text, content: text, modules: text, modules_id: number }),
  notice: record({}),
  hudong: record({}),
  live: LiveFrame,
  /** A notice opens another page from now on. */
  DataUpdateNoitceUser: record({ id: needed(number), url: needed(text) }),
})
export type SocketFrame = Read<typeof SocketFrame>

export type FrameOf<Type extends SocketFrame['type']> = Extract<SocketFrame, { type: Type }>
export type MessageFrame = FrameOf<'chat' | 'service' | 'undoKeFuMessage'>
export type ReadMark = FrameOf<'isRead' | 'isKefuRead'>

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
