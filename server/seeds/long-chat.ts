import type { ChatBody } from '../../src/types/chat'
import { DAY, HOUR, MINUTE } from '../base/time'

/** A long chat with a sitter who has come twice a day for three months. */

/** A message: its age in seconds, its sender and its content. `price` is the amount of a transfer. */
export type Line = [ago: number, from: 'user' | 'partner', line: string | ChatBody, price?: string]

export const scene = (number: number): ChatBody => ({
  type: 'img',
  content: { url: `/uploads/scene/${number}.png`, w: 800, h: 600 },
})

const arrivals = [
  '我到啦，换好鞋套了。',
  '到家了，两只都来门口接我。',
  '到啦，今天电梯有点慢。',
  '我进门了，门锁正常。',
  '到了，外面下雨，先把伞放门外。',
  '进来啦，屋里 22 度，刚刚好。',
  '到家～豆包已经在碗边等着了。',
]

const scenes = [1, 8, 5, 3, 24, 4, 22, 16]

const moods = [
  '年糕今天主动蹭了我的手，进步好大！',
  '年糕还在床底，我放了冻干在边上，没去打扰它。',
  '豆包一直跟着我走来走去，像个监工。',
  '两只在窗台上看鸽子，叫都叫不动。',
  '豆包把逗猫棒叼到我脚边，陪它玩了一刻钟。',
  '年糕打了个哈欠，然后继续睡。',
  '沙发上多了一个毛球，已经收拾了。',
  '给豆包梳了毛，它舒服得直打滚。',
  '两只抢一个纸箱，最后豆包赢了。',
  '年糕今天叫了两声，像是在问您什么时候回来。',
  '豆包在新猫抓板上磨爪子，看来很满意。',
]

const answers = [
  '哈哈哈太可爱了',
  '辛苦啦，看到它们就放心了',
  '年糕居然出来了！！',
  '谢谢慧姐[爱心]',
  '这个表情我要存下来',
  '麻烦帮我看看饮水机的水还够吗',
  '好的，明天还是老时间',
  '想它们了[流泪]',
  '豆包是不是又胖了',
  '冻干在电视柜第二个抽屉，随便拿',
  '今天开会，刚看到，谢谢！',
  '窗户留条缝就行',
  '太好了，它肯吃就好',
]

const endings = [
  '猫砂铲好了，补到标记线，门也反锁了。',
  '水换了，垃圾带走了，下次见。',
  '门窗水电都检查过，照片在报告里。',
  '走之前又摸了摸它们，锁好门了。',
  '猫砂盆擦干净了，明天带新的除臭粉来。',
]

const VISITS = 180

/** Returns a different row for each visit. The lists differ in length, so combinations rarely repeat. */
const pick = <Row>(rows: readonly Row[], visit: number) => rows[visit % rows.length]!

/** Returns the messages about a visit. Visits are numbered backwards from yesterday evening, two per day. */
function visit(number: number): Line[] {
  const today = (Date.now() - new Date().setHours(0, 0, 0, 0)) / 1000
  const start = Math.floor(today) + Math.ceil(number / 2) * DAY - (number % 2 ? 19 : 9) * HOUR
  const [dogGrams, catGrams] = [32 + ((number * 7) % 14), 26 + ((number * 5) % 12)]
  return [
    [start, 'partner', pick(arrivals, number)],
    [start - 9 * MINUTE, 'partner', scene(pick(scenes, number))],
    [start - 10 * MINUTE, 'partner', pick(moods, number)],
    [start - 21 * MINUTE, 'partner', `豆包吃了 ${dogGrams} 克，年糕吃了 ${catGrams} 克，都没有剩。`],
    [start - 26 * MINUTE, 'user', pick(answers, number)],
    [start - 33 * MINUTE, 'partner', pick(endings, number)],
  ]
}

export const longChat = (): Line[] => [
  ...Array.from({ length: VISITS }, (_, at) => visit(VISITS - at)).flat(),
  [
    3 * HOUR,
    'partner',
    {
      type: 'ordermodifiedservicetouser',
      content: {
        title: '伴宠师申请修改上门时间',
        content: '兔兔上门喂养预约的时间我不太方便，您看换到下面的时间可以吗？',
      },
      order_id: 25,
      isComment: 0,
      commentBtn: '查看并确认',
    },
  ],
  [3 * HOUR - MINUTE, 'partner', '兔兔那单我想换个时间，麻烦您点上面的卡片看一下，不急。'],
]
