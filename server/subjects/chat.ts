import type { ChatBody } from '../../src/types/chat'
import { paged, refuse, type Input } from '../base/call'
import { bind, reply } from '../base/socket'
import type { Call, Routes } from '../records/call'
import {
  countUnread,
  deleteSession,
  deliver,
  messages,
  readChat,
  readMessages,
  recall,
  RECALL_MINUTES,
  sessionsOf,
  setRemark,
} from '../records/chat'
import { deviceOf, endedTokens } from '../records/login'
import { notices } from '../records/notice'
import { ordersOf } from '../records/order'
import { personOf } from '../records/people'
import type { Count } from '../records/statistics'

const PAGE = 20

export const counters: Count = ({ id }) => ({ notice: { chat: countUnread(id) } })

function partnerOf({ user }: Call, id: number): number {
  if (id === user.id || !personOf(id)) refuse('用户不存在')
  return id
}

/** What a user has written. Recalls are the server's own. */
function readBody(input: Input, name: string): ChatBody | undefined {
  const body = input.record(name)
  const content = body?.record('content')
  const type = body?.text('type')
  if (!content || !type || type === 'undomessage' || (type === 'text' && !content.text('text'))) return undefined
  return body?.all as ChatBody
}

export const routes: Routes = {
  'POST /v2/im/chat/shake': ({ input, token }) => {
    const clientId = input.text('client_id')
    const device = deviceOf(token)
    if (device) bind(clientId, device.user_id, device.deviceId)
    // It was out of reach when the user logged in elsewhere, or logged it out from there.
    const loggedOut = device?.isReplaced ? device.user_id : endedTokens().get(token)
    if (loggedOut) reply(clientId, { type: 'offline', to_id: loggedOut })
    return clientId
  },

  'GET /v2/im/chat/userlist': ({ input, user }) => {
    return { count: countUnread(user.id), chat: paged(sessionsOf(user.id, 'chat'), input, PAGE).data }
  },
  'GET /v2/im/chat/list': ({ user }) => {
    const session = sessionsOf(user.id, 'service')[0]
    return session && { ...session, autoReplyList: [{ form_uid: session.user_id, isautoreply: 1 }] }
  },

  'POST /v2/im/chat/delete': ({ input, user }) => deleteSession(user.id, input.number('user_id')),
  'POST /v2/im/chat/clear': ({ input, user }) => readChat(user.id, input.number('id')),
  'POST /v2/im/chat/read': ({ user }) => {
    readMessages(user.id)
    for (const notice of notices()) if (notice.user_id === user.id) notice.isRead = true
  },
  'POST /v1/vururada/chat/detailRead': ({ input, user }) =>
    readMessages(user.id, ({ id }) => id === input.number('id')),

  'POST /v2/im/chat/setSessionNote': (call) => {
    const name = call.input.text('name')
    if (name.length > 20) refuse('备注名最多20个字')
    setRemark(call.user.id, partnerOf(call, call.input.number('to_user_id')), name)
  },

  'POST /v1/vururada/chat/send': (call) => {
    const { input, user } = call
    const message = readBody(input, 'message') ?? refuse('消息内容不能为空')
    const orderId = input.record('form')?.number('order_id')
    const { id } = deliver({
      form_uid: user.id,
      to_id: partnerOf(call, input.number('to_id')),
      message,
      oldmessage: readBody(input, 'oldmessage') ?? message,
      order_id: ordersOf(user).find(({ id }) => id === orderId)?.id,
    })
    return id
  },
  'POST /v2/im/chat/undoMessage': ({ input, user }) => {
    const message = messages().find(({ id, form_uid }) => id === input.number('id') && form_uid === user.id)
    if (!message) refuse('消息不存在')
    if (message.createtime + RECALL_MINUTES * 60 < Date.now() / 1000) refuse(`超过${RECALL_MINUTES}分钟的消息不能撤回`)
    return recall(message)
  },

  'POST /v1/vururada/chat/chatNoReplyWechatNotice': (call) => {
    const { input } = call
    const partner = partnerOf(call, input.number('userid'))
    if (!input.record('data')) refuse('提醒内容不能为空')
    console.info(`[微信] ${personOf(partner)?.nickname}：${JSON.stringify(input.all.data)}`)
  },
}
