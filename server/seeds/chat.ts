/*
 * Builds the message history that user 1 starts with. `chats` describes each conversation as short
 * lines with an age, a side and a body, and small helpers build the longer bodies.
 * `seededMessages` turns these lines into rows with sender, receiver, time and read flag, then
 * merges the conversations by time and numbers them. Ages count back from `now()`, so the history
 * keeps its distance from the present whenever it's built.
 */
import type { ChatBody, ChatMessage } from '../../src/types/chat'
import { OrderState } from '../../src/types/order'
import { timeFormat } from '../../src/common/time'
import { DAY, HOUR, MINUTE, now } from '../base/time'
import { longChat, scene, type Line } from './long-chat'

/**
 * One conversation from the view of user 1, who isn't named in it because `seededMessages` fills
 * in that id. Without `type` it's an ordinary 'chat'.
 */
interface Chat {
  /**
   * The other person's user id. It becomes the sender or the receiver of a row, depending on the
   * side of the line.
   */
  partner: number
  type?: 'service'
  /** Number of the partner's messages that user 1 hasn't read. */
  unread?: number
  /**
   * Oldest first, so the ages fall from line to line. `unread` counts from the end of this list
   * before anything is sorted, so a line in the wrong place would get the wrong read flag. A plain
   * string stands for a text message.
   */
  lines: Line[]
}

/**
 * `cover` is the number of a scene picture, so 2 gives '/uploads/scene/2.png', the number also
 * passed to `scene` in the message before it. The duration is fixed: a file of another length
 * would still get 5.97.
 */
const video = (fileId: string, cover: number): ChatBody => ({
  type: 'video',
  content: {
    driveId: '100231',
    fileId,
    thumb_url: `/uploads/scene/${cover}.png`,
    videoinfo: { videoPreviewPlayMeta: { meta: { duration: 5.97 } } },
  },
})

/**
 * The body has no amount: it's the fourth element of the line, which `seededMessages` copies to
 * `price`. Each transfer takes two lines of the same age, one from the payer with platform 0 and
 * one from the payee with platform 1. When user 1 pays 20.00, the user's line has 0 and the
 * partner's has 1; for the money sent back it's the other way round.
 */
const transfer = (text: string, platform: 0 | 1): ChatBody => ({ type: 'transfer', content: { text }, platform })

/**
 * The name is the file name without folder and extension. The length is taken as given and not
 * read from the file, so the two have to be kept in step by hand.
 */
const voice = (name: string, length: number): ChatBody => ({
  type: 'voice',
  content: { url: `/uploads/voice/${name}.mp3`, length },
})

/**
 * The expiry counts from the call, not from the age of the message: a card sent 8 days ago still
 * has 30 days left at the start. `message_id` is part of the body and has nothing to do with the
 * row id from `seededMessages`. The two calls differ in `receive`, so both values occur.
 */
const coupon = (message_id: number, price: string, limitprice: string, receive: 0 | 1): ChatBody => ({
  type: 'fullreduction',
  content: { text: '' },
  message_id,
  price,
  limitprice,
  effectivetime: now() + 30 * DAY,
  receive,
})

/**
 * A function, not a constant, so that the expiry of coupons and the date in the order number come
 * from the moment of the call. The cards refer to orders by id, and details have to agree across
 * chats: the number of order 5 contains the day 21 days ago, the same day on which the chat with
 * 1001 begins.
 */
const chats = (): Chat[] => [
  {
    partner: 1001,
    unread: 2,
    lines: [
      [21 * DAY, 'partner', { type: 'usersystemprompt', content: { text: '' } }],
      [21 * DAY - MINUTE, 'user', '您好，后天想请您上门喂猫，家里两只'],
      [21 * DAY - 3 * MINUTE, 'partner', '您好呀，可以的。第一次上门，方便的话发我小区的位置～'],
      [
        21 * DAY - 5 * MINUTE,
        'user',
        { type: 'position', content: { address: '天平路168号 梧桐里小区', position: '121.4367,31.2013' } },
      ],
      [
        20 * DAY - 2 * HOUR,
        'user',
        {
          type: 'modifyToCourier',
          content: { title: '上门时间已修改', content: '上门喂猫的1次上门时间有变动，请留意新的安排。' },
          order_id: 5,
        },
      ],
      [
        20 * DAY - 6 * HOUR,
        'partner',
        {
          type: 'serviceFinishToUser',
          content: { title: '服务已完成', tocontent: '上门喂猫已全部完成，请确认服务并留下评价。' },
          order_id: 5,
          orderstate: OrderState.Completed,
          isComment: 1,
          commentBtn: '查看评价',
        },
      ],
      [
        19 * DAY,
        'user',
        {
          type: 'commentToCourier',
          content: { title: '收到新的评价', content: '宠主已评价上门喂猫，服务费已结算。' },
          order_id: 5,
        },
      ],
      [2 * DAY, 'user', '你好，过几天我要出差，想请你每天上门喂一次猫'],
      [2 * DAY - 4 * MINUTE, 'partner', '您好呀，可以的。还是豆包和年糕吗？平时吃几顿？'],
      [2 * DAY - 7 * MINUTE, 'user', '对，早晚各一顿，白天有自动喂食器[愉快]'],
      [2 * DAY - 9 * MINUTE, 'user', voice('keys', 26)],
      [
        2 * DAY - 20 * MINUTE,
        'partner',
        { type: 'undomessage', content: { text: '你撤回了一条消息', to_text: '苏晴撤回了一条消息' } },
      ],
      [22 * MINUTE, 'partner', '订单我接下了，前一天晚上跟您确认钥匙怎么交接。'],
      [21 * MINUTE, 'partner', '对啦，年糕怕生吗？我会先陪它们待一会儿再喂食。'],
    ],
  },
  {
    partner: 1002,
    unread: 1,
    lines: [
      [
        2 * DAY,
        'partner',
        {
          type: 'goods',
          content: { id: 11, text: '上门遛狗', url: '/uploads/service/walk-dog.png', price: '55.00' },
        },
      ],
      [2 * DAY - MINUTE, 'partner', '下个月也想遛的话，从这里下单就行，备注写上我。'],
      [21 * HOUR, 'user', '面包今天精神怎么样？'],
      [20 * HOUR, 'partner', scene(2)],
      [20 * HOUR - MINUTE, 'partner', video('walk-dog', 2)],
      [20 * HOUR - 2 * MINUTE, 'partner', '精神特别好，走了四十分钟，回来喝了小半碗水。'],
    ],
  },
  { partner: 1003, lines: longChat() },
  {
    partner: 1004,
    lines: [
      [
        17 * DAY,
        'user',
        {
          type: 'confirmServiceDateToCourier',
          content: { title: '上门时间已确认', content: '陪诊就医可以换到新的时间，请按时上门。' },
          order_id: 27,
        },
      ],
      [17 * DAY - MINUTE, 'partner', { type: 'couriersystemprompt', content: { text: '' } }],
      [40 * HOUR, 'partner', '您好，我是陆远，接下来几天由我来照顾它们。'],
      [
        39 * HOUR,
        'partner',
        {
          type: 'ordermodifiedservicetouser',
          content: {
            title: '伴宠师申请修改上门时间',
            content: '猫狗双全照料预约的时间我不太方便，您看换到下面的时间可以吗？',
          },
          order_id: 24,
          isComment: 2,
          commentBtn: '查看订单',
        },
      ],
      [
        39 * HOUR - 10 * MINUTE,
        'user',
        {
          type: 'refuseServiceDateToCourier',
          content: { title: '不修改上门时间', content: '猫狗双全照料需要按原来的时间上门，不方便的话请取消接单。' },
          order_id: 24,
        },
      ],
      [39 * HOUR - 15 * MINUTE, 'user', '不好意思，那天中午家里没人，只能按原来的时间'],
      [39 * HOUR - 18 * MINUTE, 'partner', '没关系，我调整一下，按原来的时间准时到。'],
      [
        20 * HOUR,
        'partner',
        {
          type: 'notice',
          content: { text: '<p style="color: #a85511">微信提醒</p><hr><p>伴宠师通过Tovimo公众号提醒您回复</p>' },
          platform: 0,
        },
      ],
      [20 * HOUR - 2 * MINUTE, 'partner', '猫粮只剩一天的量了，需要我顺路带一袋吗？'],
      [20 * HOUR - 30 * MINUTE, 'user', '麻烦啦！门口柜子里还有一袋没拆的'],
    ],
  },
  {
    partner: 1005,
    lines: [
      [2 * DAY, 'user', '面包吃饭慢，您别着急收碗'],
      [2 * DAY - 5 * MINUTE, 'partner', '好的，我边等它边收拾尿垫。'],
      [
        5 * HOUR,
        'partner',
        {
          type: 'serviceFinishToUser',
          content: { title: '服务已完成', tocontent: '上门喂狗已全部完成，请确认服务并留下评价。' },
          order_id: 21,
          orderstate: OrderState.Served,
          isComment: 0,
          commentBtn: '去评价',
        },
      ],
    ],
  },
  {
    partner: 3001,
    lines: [
      [DAY, 'partner', '您好，这里是安途宠运，明天上午到您家接面包。'],
      [
        DAY - MINUTE,
        'partner',
        {
          type: 'richtext',
          content: {
            text: '<p><b>出发前请准备：</b></p><ol><li>疫苗本</li><li>牵引绳和常用的垫子</li><li>出发前 4 小时停食</li></ol>',
          },
        },
      ],
      [DAY - 10 * MINUTE, 'user', '好的，都准备好了'],
    ],
  },
  {
    partner: 9001,
    type: 'service',
    lines: [
      [16 * DAY, 'user', '我想带狗坐飞机，怎么托运？'],
      [
        16 * DAY - MINUTE,
        'partner',
        {
          type: 'list',
          content: [
            { id: 421, title: '托运需要什么材料？', keywords: '托运需要什么材料？' },
            { id: 211, title: '退款多久到账？', keywords: '退款多久到账？' },
            { id: 201, title: '怎么预约上门服务？', keywords: '怎么预约上门服务？' },
          ],
        },
      ],
      [
        16 * DAY - 5 * MINUTE,
        'partner',
        {
          type: 'richtext',
          content: { text: '<p>航空托运需要<b>免疫证明</b>和<b>检疫证明</b>，检疫证明我们可以代办。</p>' },
        },
      ],
      [
        16 * DAY - 6 * MINUTE,
        'partner',
        {
          type: 'goods',
          content: { id: 31, text: '宠物托运', url: '/uploads/service/transport.png', price: '380.00' },
        },
      ],
      [
        12 * DAY,
        'partner',
        {
          type: 'article',
          content: {
            id: 205,
            title: '服务前要准备什么？',
            content:
              '<ul><li>足够的粮、水和猫砂</li><li>牵引绳、常用药和疫苗本</li><li>关好门窗，收好易碎物品</li></ul>',
          },
        },
      ],
      [
        12 * DAY - MINUTE,
        'partner',
        {
          type: 'wechatnews',
          content: {
            title: '出门三天，猫咪独自在家要准备什么？',
            description: '粮、水、猫砂和一位靠谱的伴宠师',
            image: '/uploads/scene/5.png',
            url: 'https://mp.weixin.qq.com/s/tovimo-cat-alone',
          },
        },
      ],
      [
        12 * DAY - 2 * MINUTE,
        'partner',
        {
          type: 'wechatlink',
          content: {
            title: '节假日服务安排',
            description: '假期照常服务，请至少提前三天预约',
            url: 'https://mp.weixin.qq.com/s/tovimo-holidays',
          },
        },
      ],
      [12 * DAY - 3 * MINUTE, 'partner', { type: 'wechatvoice', content: { name: '三分钟学会剪指甲' } }],
      [12 * DAY - 4 * MINUTE, 'partner', { type: 'wechatvideo', content: { name: '怎么给猫喂药' } }],
      [8 * DAY, 'user', '上次的订单猫砂没铲干净'],
      [
        8 * DAY - MINUTE,
        'user',
        {
          type: 'order',
          content: {
            id: 5,
            order_no: `${timeFormat(now() - 21 * DAY, 'yyyymmdd')}10005`,
            text: '上门喂猫',
            url: '/uploads/service/feed-cat.png',
            price: '58.00',
          },
        },
      ],
      [8 * DAY - 2 * MINUTE, 'user', scene(3)],
      [8 * DAY - 5 * MINUTE, 'partner', '非常抱歉，已经提醒伴宠师改进。送您两张满减券，请点卡片领取。'],
      [8 * DAY - 6 * MINUTE, 'partner', coupon(31, '12.00', '100.00', 1)],
      [8 * DAY - 7 * MINUTE, 'partner', coupon(32, '15.00', '120.00', 0)],
      [
        8 * DAY - 8 * MINUTE,
        'partner',
        { type: 'undomessage', content: { text: '你撤回了一条消息', to_text: '客服小璞撤回了一条消息' } },
      ],
      [
        5 * DAY,
        'partner',
        {
          type: 'miniprogrampage',
          content: { appid: 'wx5f3a1c9e7d2b8046', title: '会员年卡', pagepath: 'pages/service/annualcard' },
        },
      ],
      [
        5 * DAY - MINUTE,
        'partner',
        {
          type: 'miniprogrampage',
          content: { appid: 'wx81d6e07ba4c93f52', title: '伴宠师报名', pagepath: 'pages/index/index' },
        },
      ],
      [
        3 * DAY + HOUR,
        'partner',
        { type: 'previewtext', content: { text: '【Tovimo】您的年卡还有 2 次无责取消可以使用。' } },
      ],
      [3 * DAY, 'user', '年卡可以给两只猫一起用吗？'],
      [3 * DAY - 2 * MINUTE, 'partner', '可以的，年卡不限宠物数量，下单时选上年卡就有 9 折。'],
    ],
  },
  {
    partner: 2,
    lines: [
      [6 * DAY, 'user', '打车的钱转你啦'],
      [6 * DAY - MINUTE, 'user', transfer('转账给对方', 0), '20.00'],
      [6 * DAY - MINUTE, 'partner', transfer('对方转账给您', 1), '20.00'],
      [6 * DAY - 20 * MINUTE, 'partner', '说好我请的，给你转回去了[呲牙]'],
      [6 * DAY - 21 * MINUTE, 'partner', transfer('转账给对方', 0), '20.00'],
      [6 * DAY - 21 * MINUTE, 'user', transfer('对方转账给您', 1), '20.00'],
      [5 * DAY, 'partner', '周末滨江那边有遛狗的，要不要带面包一起来？'],
      [5 * DAY - 30 * MINUTE, 'user', '好呀，周六上午见！'],
    ],
  },
]

/** Returns all messages that user 1 has sent and received before the start of the server. */
export function seededMessages(): Omit<ChatMessage, 'form'>[] {
  // The last `unread` lines get `isread` 0. Example: the chat with 1001 has 14 lines and 2 unread,
  // so the positions 0 to 11 are below 12 and count as read, while 12 and 13 don't. The check
  // ignores who wrote a line, so a chat with `unread` has to end with at least that many messages
  // from the partner. `price` stays undefined for lines without a fourth element.
  const messages = chats().flatMap(({ partner, type = 'chat' as const, unread = 0, lines }) =>
    lines.map(([ago, from, line, price], at) => ({
      type,
      form_uid: from === 'user' ? 1 : partner,
      to_id: from === 'user' ? partner : 1,
      message: typeof line === 'string' ? ({ type: 'text', content: { text: line } } as const) : line,
      createtime: now() - ago,
      isread: at < lines.length - unread ? (1 as const) : (0 as const),
      price,
    })),
  )
  // Sorting comes before numbering, so that ids rise with time across all chats, starting at 1.
  // The sort is stable, which keeps lines of equal time, such as the two halves of a transfer, in
  // their written order. Inserting a line shifts the ids of all later messages, so nothing should
  // rely on a fixed id.
  return messages.sort((one, other) => one.createtime - other.createtime).map((row, at) => ({ ...row, id: at + 1 }))
}
