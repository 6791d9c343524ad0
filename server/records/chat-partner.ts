import type { ChatBody } from '../../src/types/chat'
import { later } from '../base/world'
import { deliver, readChat, type Stored } from './chat'
import { isAgent, sitters } from './people'

/** What the other side of a chat does. Sitters and agents work with apps of their own: here they are played. */

const answers: [RegExp, string][] = [
  [/钥匙|密码|门锁|门禁/, '钥匙面交或者密码锁都行。密码请填在订单里，只有服务当天我才能看到，别直接发在聊天里哦。'],
  [/照片|视频|拍/, '没问题，每次上门我都会拍照片和小视频发给您。'],
  [/几点|时间|什么时候|多久/, '我会按订单约的时段上门，出发前跟您说一声；需要改时间的话，在订单里点修改预约就行。'],
  [/药|生病|吐|拉肚子|不吃/, '好的，我会多留意它的状态，有不对劲马上联系您，需要的话先送最近的医院。'],
  [/谢|辛苦|好的|收到/, '不客气，照顾好毛孩子是应该的～'],
]

function answerTo({ message }: Stored): string {
  if (message.type === 'img' || message.type === 'video') return '看到啦，好可爱！'
  const text = message.type === 'text' ? message.content.text : ''
  return answers.find(([asked]) => asked.test(text))?.[1] ?? '收到，我记下了。还有什么需要注意的，随时告诉我。'
}

const say = (text: string): ChatBody => ({ type: 'text', content: { text } })

/** Two of the sitters read what they are sent and answer it, and so does customer service. */
export function playPartner(stored: Stored) {
  const { form_uid: userId, to_id: partner } = stored
  const isService = isAgent(partner)
  if (!isService && !sitters.slice(0, 2).some(({ id }) => id === partner)) return
  const text = isService ? '您的问题已经收到，客服正在为您查询，请稍等片刻。' : answerTo(stored)
  later(2, () => readChat(partner, userId))
  later(4, () => deliver({ form_uid: partner, to_id: userId, message: say(text) }))
}
