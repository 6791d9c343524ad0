/*
 * Pairs patterns for users' messages with prepared replies, in one list each for sitters, carriers
 * and agents. The lists depend on being read from the top with the first fit winning: emergencies
 * come first, narrow cases stand before broader ones, and patterns that match everything come
 * last. Sitters and carriers end with such a pattern, whereas agents fall back on `agentAsksBack`.
 * None of the patterns has the g flag, so the shared regular expressions keep no position between
 * tests.
 */
import { OrderState } from '../../src/types/order'

/** Replies of sitters, carriers and agents to messages of users. They refer to the order of both. */

/** The partner's situation: with the pet, on the way, before the next visit, or without an order. */
export type Phase = 'home' | 'coming' | 'planned' | 'none'
/**
 * The phases in which there is an order, for replies that make no sense without one. A carrier can
 * put a photo into the waybill only if there is a shipment; in the phase 'none' the photo falls
 * through to the last carrier reply. A new member of `Phase` isn't added here by itself.
 */
const bookedPhases: Phase[] = ['home', 'coming', 'planned']

/**
 * The pattern and, where given, the phase and the state have to fit together; a missing condition
 * excludes nothing. Example for sitters: '能改时间吗' gets the hint to edit the order in the state
 * `Accepted`. Otherwise, it gets the answer that it's too late in the phases 'coming' and 'home',
 * and in 'planned' it falls through to the entry that names the agreed time.
 */
export interface Reply {
  pattern: RegExp
  /** Only used in these phases. */
  phase?: Phase[]
  /** The replies. A repeated question gets a different one. {pet}, {when}, {order} and {state} are replaced. */
  texts: string[]
  /** Only used if the order is in one of these states. */
  states?: OrderState[]
  /** Sent after the text: a picture or video of the pet, a service to book, an order, or a coupon. */
  attachment?: 'moment' | 'goods' | 'order' | 'coupon'
}

/* Messages that aren't texts are matched by their preview in the list of chats. */
const picture = /^(\[(图片|视频)消息\]\s*)+$/
/**
 * Anchored at both ends, so it fits one or more voice previews in a row, but not a text that
 * merely contains one. Carriers have no entry for it and answer voice messages with their general
 * replies.
 */
const voice = /^(\[语音消息\]\s*)+$/

/** Words for emergencies. Replies to other health problems mention the vet themselves. */
export const urgent =
  /抽搐|抽筋|昏迷|晕倒|叫不醒|站不[起稳]|喘|呼吸|窒息|骨折|受伤了|车撞|[流出吐拉便尿]血|肿|中暑|中毒|误[食吞]|尿不出|天没吃|不吃不喝|难产|救命|[猫狗它].{0,4}(抽了|不动|没反应|吞了|不行了|快死)|吃了.{0,4}(巧克力|葡萄|洋葱)/

/** Replies to emergencies. They take precedence over all others. */
const serious: Reply[] = [
  {
    pattern: urgent,
    texts: ['这可能是急症，别等我：请现在就打电话给最近的动物医院，马上送去。什么都别喂，也不要自己催吐。'],
  },
  {
    pattern: /走丢|跑丢|弄丢了?[猫狗它]|[猫狗它](不见|丢|跑|弄丢)了/,
    texts: ['请马上拨打 400-820-1126，我这边也马上帮您找。'],
  },
  { pattern: /去世|过世|离世/, texts: ['很难过听到这个消息，请您节哀。后面的预约不用担心，在订单里申请退款就可以。'] },
]

/**
 * The first entry has the same pattern as the first one of `serious` and has to stay above it: a
 * sitter who is with the pet takes it to the vet, while the general text tells the user to go.
 * Below, order decides between overlapping words. '吐血' is caught as an emergency before '吐了'
 * counts as a milder complaint, and '喂药' reaches the entry for medicine before the one for food.
 * The empty pattern at the end matches every message, so entries added after it would never be
 * reached.
 */
export const sitterReplies: Reply[] = [
  {
    pattern: urgent,
    phase: ['home'],
    texts: ['我现在就打电话给最近的动物医院，马上带{pet}过去，什么都不喂。请您保持电话畅通。'],
  },
  ...serious,
  { pattern: picture, texts: ['看到啦，{pet}好可爱！', '哈哈，这表情太好笑了，存了。'] },
  { pattern: voice, texts: ['语音收到，我这边有点吵，重点的麻烦再打几个字给我～'] },
  { pattern: /^\[位置消息\]/, texts: ['位置收到了，我按这个地址过去。'] },
  {
    pattern: /微信|vx|私下|\*\*|加个?好友|直接转/i,
    texts: ['按平台规定，咱们就在这里聊吧，记录都在，您也更放心。', '款项走平台就好，出了问题才有保障～'],
  },
  {
    pattern: /生病|呕吐|吐了|拉肚子|软便|发烧|受伤|流血|不吃|没精神|打喷嚏/,
    texts: [
      '现在就不舒服的话，请先打电话给最近的动物医院。上门时我会多留意{pet}的精神、吃饭和便便，不对劲马上告诉您。',
    ],
  },
  {
    pattern: /药|滴耳|眼药水|保健品|益生菌/,
    texts: [
      '好的，按您写的量和时间喂，喂完拍给您看。用量麻烦也写在订单备注里。',
      '没问题，拌在罐头里喂，确认它咽下去再走。',
    ],
  },
  {
    pattern: /钥匙|密码|门锁|门禁|开门|物业|进不去/,
    texts: [
      '面交或者密码锁都行。密码请填在订单里，我到了门口才看得到，别直接发在聊天里哦。',
      '收到。离开前我会反锁门，再拍一张门锁的照片给您。',
    ],
  },
  {
    pattern: /改(时间|天|到|期)|换个?(时间|天)|推迟|提前|延后|早点|晚点/,
    states: [OrderState.Accepted],
    texts: ['可以的，您在订单详情里改“期望时间”，我这边马上能看到。', '没问题，以您在订单里改好的时间为准。'],
  },
  {
    pattern: /改(时间|天|到|期)|换个?(时间|天)|推迟|延后/,
    phase: ['coming', 'home'],
    texts: ['这一次已经开始，改不了啦。后面几次可以在订单详情里改“期望时间”。'],
  },
  {
    pattern: /几点|什么时候|多久|到了吗|到哪|出发|来了吗|时间/,
    phase: ['home'],
    texts: ['我正在照顾{pet}呢，忙完把报告发给您。'],
  },
  {
    pattern: /几点|什么时候|多久|到了吗|到哪|出发|来了吗|时间/,
    phase: ['coming'],
    texts: ['已经在路上了，大概还要十来分钟，到楼下跟您说。', '快到了，正在过最后一个路口～'],
  },
  {
    pattern: /几点|什么时候|多久|到了吗|到哪|出发|来了吗|时间|哪天/,
    phase: ['planned'],
    texts: ['咱们约的是{when}，出发前我会先跟您说一声。', '还是{when}，我记在日历里了，放心。'],
  },
  {
    pattern: /有空|档期|能来|可以来|接单|预约|几点|什么时候|时间/,
    phase: ['none'],
    texts: [
      '最近都有空档。从上面的卡片下单，以前约过我的话，在“优先派送给谁”里选我。',
      '可以的，选好日期和时段下单，我留着时间。',
    ],
    attachment: 'goods',
  },
  {
    pattern: /照片|视频|拍|看看|怎么样|还好吗|乖不乖|乖吗|想它|在干嘛|在干什么|精神/,
    phase: ['home'],
    texts: ['刚拍的，{pet}状态很好，您看～', '给您看一眼，{pet}正自在着呢。'],
    attachment: 'moment',
  },
  {
    pattern: /照片|视频|拍|看看|怎么样|还好吗|乖不乖|乖吗|想它|精神/,
    texts: ['每次上门我都会拍照片和小视频，当天就发给您。上次拍的这张您收着～', '没问题，到家先给{pet}拍一段。'],
    attachment: 'moment',
  },
  {
    pattern: /怕生|胆小|凶|咬|抓|躲|床底|应激/,
    texts: [
      '不着急，我先坐地上陪它一会儿，不硬抱，等它自己过来闻。',
      '好的，我会轻声慢慢来。它躲起来的时候我只确认安全，不去掏它。',
    ],
  },
  { pattern: /浇|花|绿植|垃圾|快递|窗|空调/, texts: ['没问题，顺手的事，走之前会再检查一遍。'] },
  {
    pattern: /喂|吃|粮|罐头|冻干|零食|几顿|克|水/,
    texts: [
      '好，按您说的量喂，吃了多少我会写在报告里。水也会换新的。',
      '收到，喂之前先看一眼保质期和剩下的量，不够了提前跟您说。',
    ],
  },
  { pattern: /猫砂|铲屎|铲|便便|尿/, texts: ['猫砂每次都会铲干净，补到原来的高度，便便不正常我会拍给您看。'] },
  {
    pattern: /遛|散步|牵引|公园|出门走|运动/,
    texts: ['好的，全程牵绳，走它熟悉的路线，回家擦脚、喝水，再拍照发给您。'],
  },
  { pattern: /洗澡|梳毛|剪指甲|美容/, texts: ['剪指甲和梳毛，下单时在“增值服务”里选上就行；洗澡和美容要单独预约。'] },
  {
    pattern: /多少钱|价格|怎么收费|收费|便宜|优惠|加钱|贵/,
    texts: ['价格以下单页显示的为准，节假日会多一点。一次约满七天打 95 折。'],
  },
  {
    pattern: /取消|退款|不用来|不需要/,
    phase: bookedPhases,
    texts: ['没关系，您在订单里申请退款就可以，提交前会先显示能退多少。'],
  },
  { pattern: /取消|退款/, texts: ['订单和退款的事，平台客服查得最清楚，您问问他们，会帮您核实的。'] },
  {
    pattern: /猫|狗|兔|鸟/,
    phase: ['none'],
    texts: ['都照顾过的。它多大了，性格怎么样？要是不舒服，先打电话给最近的动物医院，别等我。'],
  },
  { pattern: /^(你好|您好|在吗|在么|哈喽|嗨|hi|hello)/i, texts: ['在的，您说～', '您好呀，我在。'] },
  { pattern: /谢|辛苦|麻烦/, texts: ['不客气，照顾好毛孩子是应该的～', '您客气啦，有事随时叫我。'] },
  { pattern: /^(好|嗯|行|可以|ok|收到|没问题|知道)/i, texts: ['好嘞👌', '那就这么说定啦～'] },
  {
    pattern: /[?？吗呢]$/,
    texts: ['这个得看{pet}当天的情况，到时候我拍给您看，咱们一起定。', '应该没问题，我到了先确认一下再回复您。'],
  },
  {
    pattern: /(?:)/,
    texts: [
      '好的，我记下了。{pet}有什么不对劲的话，先打电话给最近的动物医院，再告诉我。',
      '明白，还有别的要注意的，随时告诉我。',
      '收到，已经写进我的备忘里了。',
    ],
  },
]

/**
 * Ends with two patterns that match everything. The one for booked phases speaks of the running
 * shipment and has to come first; the other takes what is left, the phase 'none'. In this list
 * {pet} occurs just in a reply for booked phases, where there is an order to take the name from.
 */
export const carrierReplies: Reply[] = [
  ...serious,
  { pattern: picture, phase: bookedPhases, texts: ['照片收到，已经放进运单里了。'] },
  {
    pattern: /到哪|多久|几点|什么时候|时间|出发/,
    texts: ['从接到宠物到送它到家，每一步我们都会写进订单的服务报告，您随时可以看。'],
  },
  {
    pattern: /证|检疫|疫苗|材料|手续/,
    texts: ['需要疫苗本和检疫证明。检疫证我们可以代办，提前三天把疫苗本照片发来就行。'],
  },
  { pattern: /笼|航空箱|箱/, texts: ['可以用自己的航空箱，没有的话我们按体型准备，里面会铺尿垫、挂水壶。'] },
  {
    pattern: /吃|喂|水|晕车|吐/,
    texts: [
      '猫狗出发前四小时先别喂食，水照常；兔子等小宠照常吃草。途中每三小时停车补水、换尿垫。不舒服的先去看医生，好了再出发。',
    ],
  },
  { pattern: /多少钱|价格|收费|便宜/, texts: ['费用按距离、托运方式和宠物数量算，以报价单为准。'] },
  { pattern: /谢|辛苦|好的|收到/, phase: bookedPhases, texts: ['应该的，一定让{pet}平平安安到家。'] },
  {
    pattern: /(?:)/,
    phase: bookedPhases,
    texts: ['收到，我转给随车的同事，进度会写进订单的服务报告。', '好的，已经备注到运单上了。'],
  },
  { pattern: /(?:)/, texts: ['收到。托运定下来以后，我会转给随车的同事。'] },
]

/** Messages that end a conversation with an agent. After them the assistant answers again. */
export const farewell = /^(没有了|没了|没事了|不用了|再见|拜拜|谢谢|感谢|解决了|好的?[,，]?谢谢)/

/**
 * Chooses by order state, not by phase. Entries with `states` report on the order, and the same
 * question in another state moves on: '退款' gets the progress of a refund that is under way, and
 * otherwise the entry below explains how to request one. `farewell` stands above the short
 * confirmations, so '好的，谢谢' ends the talk instead of getting another question. There is no final
 * catch-all: '没人接单' for an accepted order fits nothing here and is left to `agentAsksBack`.
 */
export const agentReplies: Reply[] = [
  ...serious,
  { pattern: picture, texts: ['图片收到了，我看一下。方便再说说是什么情况吗？', '收到，我把它一起附到您的问题里。'] },
  { pattern: voice, texts: ['语音收到，正在听，请稍等。重要的信息麻烦您再用文字写一下，以免听错。'] },
  { pattern: farewell, texts: ['不客气，很高兴能帮到您。祝您和毛孩子天天开心！'] },
  {
    pattern: /投诉|态度|差评|坏了|丢|偷|赔|不满意|太差|生气/,
    texts: [
      '非常抱歉给您带来这样的体验。请把经过和照片发给我，我会马上联系伴宠师核实，24 小时内给您处理结果。',
      '我理解您的心情。这件事已经登记加急，您也可以在“反馈/投诉”里提交，处理进度能随时看到。',
    ],
  },
  {
    pattern: /退款|退钱|没到账|退回/,
    states: [OrderState.Refunding, OrderState.Refunded],
    texts: [
      '我查到“{order}”目前是“{state}”。款项会原路退回：余额立即到账，微信和支付宝 24 小时内到账。',
      '超过 3 个工作日还没有收到的话，请把支付截图发给我，我帮您催财务。',
    ],
    attachment: 'order',
  },
  {
    pattern: /取消|退款|退钱|没到账|退回/,
    texts: [
      '还没有完成的服务，在订单详情里点“退款”就可以，提交前会先显示能退多少。正在派单的，没有人接单会自动全额退款。已经完成的，请告诉我哪里不满意，我来联系对方核实。',
    ],
  },
  {
    pattern: /迟到|没来|没到|不来|联系不上|不回|人呢/,
    states: [OrderState.Accepted, OrderState.OnTheWay, OrderState.WaitingForSitter],
    texts: ['让您久等了，非常抱歉。我查到“{order}”目前是“{state}”，这就联系伴宠师，请您保持电话畅通。'],
    attachment: 'order',
  },
  {
    pattern: /没人接|接单|派单|换人|换个/,
    states: [OrderState.Paid, OrderState.Dispatching, OrderState.Assigned, OrderState.WaitingForSitter],
    texts: ['我看到“{order}”还在“{state}”。已经帮您加急，附近的伴宠师会优先看到。'],
    attachment: 'order',
  },
  {
    pattern: /优惠|券|便宜|打折|活动|红包/,
    texts: ['送您一张满减券，点卡片上的“立即领取”，下单时选上就能抵扣。'],
    attachment: 'coupon',
  },
  {
    pattern: /订单|查一下|进度/,
    texts: ['帮您查到了：“{order}”，目前是“{state}”。有变化我会第一时间通知您。'],
    attachment: 'order',
  },
  {
    pattern: /你是谁|^机器人|是(真人|机器人|智能)|人工客服|转人工/,
    texts: ['您已经接通人工客服。请说说是什么情况，我来帮您处理。'],
  },
  { pattern: /^(你好|您好|在吗|在么|哈喽|嗨|hi|hello)/i, texts: ['您好，我在的，请问有什么可以帮您？'] },
  { pattern: /^(好|嗯|行|可以|ok|收到|知道)/i, texts: ['好的，请问还有其他可以帮您的吗？'] },
]

/** The agents' replies if no other one matches. */
export const agentAsksBack = [
  '毛孩子不舒服的话，请马上打电话给最近的动物医院，别等我。是订单的问题，方便告诉我是哪一笔订单吗？发订单号或者截图都行，我马上帮您查。',
  '好的，我再确认一下细节：这是什么时候发生的？有照片的话也请发给我。',
  '我已经把您的问题转给负责的同事，有结果会在这里回复您。',
]
