import type { ChatBody, ChatMessage } from '../../src/types/chat'

const MINUTE = 60
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

interface Chat {
  partner: number
  type?: 'service'
  /** Messages of the partner that user 1 hasn't read. */
  unread?: number
  /** Seconds ago, whose line it is, and what it says. */
  lines: [ago: number, from: 'user' | 'partner', line: string | ChatBody][]
}

const chats: Chat[] = [
  {
    partner: 1001,
    unread: 2,
    lines: [
      [2 * DAY, 'user', '你好，元旦那几天我不在家，想请你每天上门喂一次猫'],
      [2 * DAY - 4 * MINUTE, 'partner', '您好呀，可以的。家里是两只猫吗？平时吃几顿？'],
      [2 * DAY - 7 * MINUTE, 'user', '两只，奶盖和年糕，早晚各一顿，白天有自动喂食器'],
      [22 * MINUTE, 'partner', '订单我接下了，前一天晚上跟您确认钥匙怎么交接。'],
      [21 * MINUTE, 'partner', '对啦，奶盖怕生吗？第一次上门我会先陪它们待一会儿再喂食。'],
    ],
  },
  {
    partner: 1002,
    unread: 1,
    lines: [
      [21 * HOUR, 'user', '豆包今天精神怎么样？'],
      [20 * HOUR, 'partner', { type: 'img', content: { url: '/uploads/scene/1.png', w: 800, h: 600 } }],
      [20 * HOUR - MINUTE, 'partner', '精神特别好，走了四十分钟，回来喝了小半碗水。'],
    ],
  },
  {
    partner: 9001,
    type: 'service',
    lines: [
      [3 * DAY, 'user', '年卡可以给两只猫一起用吗？'],
      [3 * DAY - 2 * MINUTE, 'partner', '可以的，一张年卡最多绑定三只宠物，下单时勾选即可。'],
    ],
  },
  {
    partner: 2,
    lines: [
      [5 * DAY, 'partner', '周末滨江那边有遛狗的，要不要带豆包一起来？'],
      [5 * DAY - 30 * MINUTE, 'user', '好呀，周六上午见！'],
    ],
  },
]

/** What user 1 has written and read so far. */
export function seededMessages(): Omit<ChatMessage, 'form'>[] {
  const now = Math.floor(Date.now() / 1000)
  const rows = chats.flatMap(({ partner, type = 'chat' as const, unread = 0, lines }) =>
    lines.map(([ago, from, line], at) => ({
      type,
      form_uid: from === 'user' ? 1 : partner,
      to_id: from === 'user' ? partner : 1,
      message: typeof line === 'string' ? ({ type: 'text', content: { text: line } } as const) : line,
      createtime: now - ago,
      isread: at < lines.length - unread ? (1 as const) : (0 as const),
    })),
  )
  return rows.sort((one, other) => one.createtime - other.createtime).map((row, at) => ({ ...row, id: at + 1 }))
}
