import type { ChatBody, ChatMessage } from '../../src/types/chat'
import type { Call, Routes } from '../base/call'
import { refuse } from '../base/call'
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
import { notices } from '../records/notice'
import { personOf } from '../records/people'
import { devices, endedTokens } from '../records/session'
import { bind, reply } from '../base/socket'
import type { Count } from '../records/statistics'

const PAGE = 20

export const counters: Count = ({ id }) => ({ notice: { chat: countUnread(id) } })

function partnerOf({ user }: Call, id: number): number {
  if (id === user.id || !personOf(id)) refuse('用户不存在')
  return id
}

function isBody(body: Partial<ChatBody> | undefined): body is ChatBody {
  return typeof body?.type === 'string' && typeof body.content === 'object' && body.content !== null
}

export const routes: Routes = {
  'POST /v2/im/chat/shake': ({ input, token }) => {
    const clientId = input.text('client_id')
    const device = devices().find((known) => token && known.token === token)
    if (device) bind(clientId, device.user_id, device.deviceId)
    // It was out of reach when the user logged in elsewhere, or logged it out from there.
    const loggedOut = device?.isReplaced ? device.user_id : endedTokens().get(token)
    if (loggedOut) reply(clientId, { type: 'offline', to_id: loggedOut })
    return clientId
  },

  'GET /v2/im/chat/userlist': ({ input, user }) => {
    const start = (Math.max(1, input.number('page', 1)) - 1) * PAGE
    return { count: countUnread(user.id), chat: sessionsOf(user.id, 'chat').slice(start, start + PAGE) }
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
    const message = input.record<ChatBody>('message')
    const oldmessage = input.record<ChatBody>('oldmessage')
    if (!isBody(message)) refuse('消息内容不能为空')
    const { id } = deliver({
      form_uid: user.id,
      to_id: partnerOf(call, input.number('to_id')),
      message,
      oldmessage: isBody(oldmessage) ? oldmessage : message,
      order_id: input.record<ChatMessage['form']>('form')?.order_id,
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
