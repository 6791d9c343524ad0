import { platformTime } from '@/common/time'
import type { ChatBody, ChatMessage, WechatReminder } from '@/types/chat'

export interface ReminderChat {
  /** Oldest first. */
  msglist: Pick<ChatMessage, 'to_id' | 'message' | 'createtime'>[]
  user_id: number
  /** The partner who doesn't answer. */
  service_id: number
  /** 1 for a chat between users, 2 for customer service. */
  type: 1 | 2
}

type Message = ReminderChat['msglist'][number]

const AUTOMATIC = '由于长时间没有收到您的回复'

// Some messages have no text, such as voice messages.
function textOf({ message }: Message): string | undefined {
  if (message.type === 'img') return '图片消息'
  return (message.content as { text?: string } | undefined)?.text
}

/** Returns the text and time of a message. */
function quote(message: Message | undefined) {
  if (!message) return { text: '', time: '' }
  return { text: textOf(message), time: platformTime(message.createtime) }
}

export function wechatReminder({ msglist, user_id, service_id, type }: ReminderChat): WechatReminder {
  const isAutomatic = (message: Message) => type === 2 && !!textOf(message)?.includes(AUTOMATIC)
  const ownQuote = quote(
    // Cards of earlier reminders aren't messages of the user.
    msglist.findLast((message) => message.to_id === service_id && message.message.type !== 'notice'),
  )
  const partnerQuote = quote(msglist.findLast((message) => message.to_id === user_id && !isAutomatic(message)))
  return {
    data: {
      wechat: {
        first: '有新消息正等您回复，请及时处理！',
        keyword1: '请打开Tovimo商家查看留言',
        keyword2: ownQuote.time,
        keyword3: ownQuote.text,
        keyword4: partnerQuote.time,
        remark: '请您登录APP或小程序进行回复',
      },
      miniprograms: { thing1: ownQuote.text, VarDate: ownQuote.time, thing3: partnerQuote.text, thing4: '请及时查看' },
    },
    userid: service_id,
    type,
    platform: 0,
    isold: 1,
  }
}

/** Ways to remind a partner who doesn't answer. */
export type ReminderWay = 'wechat' | 'sms' | 'phone'

const sentNotes: Record<ReminderWay, [name: string, text: string]> = {
  wechat: ['微信提醒TA', '已通过Tovimo公众号发送一条消息，提醒TA回复您'],
  sms: ['短信提醒TA', '已通过Tovimo平台发送一条短信，提醒TA回复您'],
  phone: ['电话提醒TA', '已通过Tovimo平台拨打电话给TA，提醒TA回复您'],
}

/** Returns the card that shows in the chat how the partner was reminded. */
export function reminderCard(way: ReminderWay): ChatBody {
  const [name, text] = sentNotes[way]
  return {
    type: 'notice',
    content: { text: `<p style="color: #a85511">${name}</p><hr><p>${text}</p>` },
    platform: 0,
  }
}
