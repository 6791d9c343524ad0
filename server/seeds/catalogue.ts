/*
 * Holds the seed data for what can be booked: a two-level category tree, picture numbers for each
 * subcategory, and the services with their surcharges and booking options. A service points to the
 * second level of the tree, such as 1101, not to the parent 11, and `scenes` is keyed by the same
 * ids. The shared fragments are declared first, since `services` uses them while the module loads.
 * An entry that uses a fragment directly, such as `choices: visits`, shares that object with other
 * entries, so changing it at run time would change them too.
 */
import { CardKind } from '../../src/types/cards'
import type { ServiceCategory } from '../../src/types/catalogue'
import type { ServiceGoods } from '../../src/types/catalogue-goods'

/** The platform's services, with their prices in the largest cities. */

export const categories: ServiceCategory[] = [
  {
    id: 11,
    name: '上门喂养',
    childlist: [
      { id: 1101, name: '喂猫' },
      { id: 1102, name: '喂狗' },
      { id: 1103, name: '小宠异宠' },
    ],
  },
  {
    id: 12,
    name: '遛狗陪伴',
    childlist: [
      { id: 1201, name: '上门遛狗' },
      { id: 1202, name: '陪玩陪伴' },
    ],
  },
  { id: 15, name: '多宠家庭', childlist: [{ id: 1501, name: '多猫多狗' }] },
  {
    id: 13,
    name: '洗护美容',
    childlist: [
      { id: 1301, name: '上门洗澡' },
      { id: 1302, name: '美容护理' },
    ],
  },
  {
    id: 14,
    name: '寄养日托',
    childlist: [
      { id: 1401, name: '家庭寄养' },
      { id: 1402, name: '日间托管' },
    ],
  },
  {
    id: 19,
    name: '年卡次卡',
    childlist: [
      { id: 1901, name: '会员年卡' },
      { id: 1902, name: '服务次卡' },
    ],
  },
  {
    id: 16,
    name: '健康护理',
    childlist: [
      { id: 1601, name: '居家护理' },
      { id: 1602, name: '就医陪同' },
    ],
  },
  { id: 17, name: '宠物托运', childlist: [{ id: 1701, name: '全国托运' }] },
  {
    id: 18,
    name: '训练摄影',
    childlist: [
      { id: 1801, name: '行为训练' },
      { id: 1802, name: '宠物摄影' },
    ],
  },
  { id: 27, name: '增值服务', childlist: [{ id: 2701, name: '随单加购' }] },
]

/** The choices of each group with their surcharges. */
type Choices = Record<string, Record<string, number>>

/** The booking options of a service. */
type BookingOptions = Pick<
  ServiceGoods,
  | 'yearcard'
  | 'additionalservices'
  | 'additionalservicesid'
  | 'istow'
  | 'handover'
  | 'morepet'
  | 'petpopulation'
  | 'petpopulationlimit'
  | 'doorfrequency'
  | 'cleaningcare'
  | 'discount'
>

/**
 * One entry of `services`. Ids have to be unique but needn't be in order: 32 stands between 23 and
 * 25, and 24 follows 31. `pays` refers to such an id, and the chat seeds show services 11 and 31
 * by theirs, so renumbering an entry breaks these links without a compile error.
 */
export interface OfferedService extends Pick<ServiceGoods, 'id' | 'category' | 'title' | 'desc' | 'icon'> {
  /** Lowest price in whole yuan. */
  from: number
  /** Fraction of the price for each additional pet, if it differs from the default. */
  furtherPet?: number
  /**
   * For visits these follow the course of the work, while for cards they state the terms. Some
   * texts repeat figures from other fields, and both have to change together: service 32 promises
   * 9 折 here and has `discount: 0.9` in `booking`.
   */
  steps: string[]
  /**
   * The outer key is the group, the inner key the option, and the number is added to `from`. Every
   * group has one option with 0, so that `from` can be reached as the lowest price. Example:
   * service 25 costs 490 for 10 visits; 20 visits add 450, which gives 940, or 47 for each visit,
   * as its `desc` says.
   */
  choices?: Choices
  /** Unavailable and fully booked combinations, identified by some of their choices. */
  without?: string[][]
  /**
   * Each inner array covers the combinations that contain all of its options. One name is
   * therefore enough to close an option altogether: `[['2']]` in service 3 covers two visits a
   * day. Options are named without their group, so an array as a whole has to be unambiguous. In
   * the `without` of service 15, `['2', '4']` is clear although both groups have a 2: 4 occurs
   * only among the litter trays, so the 2 must be the visits.
   */
  bookedOut?: string[][]
  /** Pictures of variants by one of their choices. */
  pictures?: Record<string, string>
  /** For count cards, the id of the service that the card pays for. */
  pays?: number
  /** Has no surcharge on public holidays. */
  isForHolidays?: boolean
  /**
   * Partial, so an entry names just the options it sets. An omitted option is undefined, which
   * differs from a 0 written on purpose, as for `petpopulation` in service 9. The values aren't
   * all flags: `discount` is a factor, `petpopulationlimit` a number of pets and `yearcard` a
   * `CardKind`.
   */
  booking?: Partial<BookingOptions>
  /**
   * The entries either set this to true or leave it out, so test it for truth; a comparison with
   * false would miss the services without it.
   */
  hot?: boolean
  /**
   * Independent of `hot`: service 1 has both, service 3 just this one and service 15 just `hot`.
   */
  recommended?: boolean
  /** Ids of the service cities where it isn't available. */
  notIn?: number[]
  /** No longer sold, but still shown in lists of users. */
  isOffShelf?: boolean
}

/**
 * Numeric keys become strings in JavaScript, so these options are '1' and '2', and `without` and
 * `bookedOut` have to name them as strings. Service 1 writes its own group to add a third visit,
 * and service 15 has a higher surcharge, so a new amount here doesn't reach them. The similar name
 * `visit` below holds booking options, not choices.
 */
const visits = { 每日上门次数: { 1: 0, 2: 48 } }
/**
 * Spread next to `visits`, this adds a second group. That works because the group names differ;
 * with equal names the later spread would replace the earlier group. Service 1 repeats two of the
 * labels in `pictures` and `without`, so renaming them here means renaming them there.
 */
const minutes = { 服务时长: { '30分钟': 0, '45分钟': 18, '60分钟': 32 } }
/**
 * The full labels are the keys, including the space and the weight. `sizePictures` and the
 * `without` lists of services 11 and 31 repeat them, and the compiler doesn't compare these plain
 * strings. Example: a large dog in service 17 costs 128 + 45 = 173.
 */
const size = { 宠物体型: { '小型 10kg以下': 0, '中型 10-25kg': 20, '大型 25kg以上': 45 } }
/**
 * Has one picture for each key of `size`, so it suits services that offer this group, such as 4
 * and 11. Service 31 offers the group too, but has pictures by means of transport instead.
 */
const sizePictures = {
  '小型 10kg以下': '/uploads/pet/dog-5.png',
  '中型 10-25kg': '/uploads/pet/dog-1.png',
  '大型 25kg以上': '/uploads/pet/dog-4.png',
}
/**
 * Base options for visits. Entries that differ spread it first and then write their own values,
 * because the later property wins: `{ ...visit, doorfrequency: 0 }` gives 0, while the reverse
 * order would bring back the 1. Service 15 raises the limit from 6 to 10 pets in this way.
 */
const visit = { doorfrequency: 1, handover: 1, morepet: 1, petpopulation: 1, petpopulationlimit: 6 }
/** For services where the pets are treated one after the other. */
const oneByOne = { furtherPet: 0.5, booking: { morepet: 1, petpopulation: 1, petpopulationlimit: 4 } }

/** Numbers of suitable pictures for visits, by subcategory. */
export const scenes: Record<number, number[]> = {
  1101: [1, 3, 4, 5, 8, 22, 24],
  1102: [7, 2, 9, 28, 10],
  1103: [11, 19, 20, 21],
  1201: [2, 9, 18, 28],
  1202: [4, 22, 30, 24],
  1501: [8, 30, 3, 1],
  1301: [6, 12, 7],
  1302: [12, 22, 6],
  1401: [16, 5, 30, 9, 24],
  1402: [9, 18, 28],
  1901: [10, 29],
  1902: [1, 2, 10],
  1601: [27, 14, 16],
  1602: [14, 27, 10],
  1701: [13, 26, 25],
  1801: [18, 28, 9],
  1802: [23, 30, 15],
  2701: [3, 10, 29],
}

/**
 * Takes the file name without folder and extension: 'kitten' becomes
 * '/uploads/service/kitten.png'. It doesn't check that the file exists. Icons from other folders,
 * as for services 12, 16 and 32, are written as full paths.
 */
const picture = (name: string) => `/uploads/service/${name}.png`

/**
 * Entries with `...oneByOne` get both `furtherPet` and `booking` from it. It stands last, so a
 * `booking` written above it in the same entry would be lost. With its 0.5, a second dog in
 * service 17 adds 64 to the 128. The chat seeds hold copies of some titles and prices, such as
 * 55.00 for service 11, which don't follow changes made here.
 */
export const services: OfferedService[] = [
  {
    id: 1,
    category: 1101,
    title: '上门喂猫',
    desc: '喂食换水、铲屎陪玩，照片和视频当天发给您',
    icon: picture('feed-cat'),
    from: 58,
    steps: ['按您的要求喂食并更换饮水', '清理猫砂盆，观察便便状态', '陪玩梳毛不少于 10 分钟', '拍摄照片和视频发给您'],
    choices: { 每日上门次数: { 1: 0, 2: 48, 3: 90 }, ...minutes },
    without: [['3', '60分钟']],
    pictures: { '45分钟': '/uploads/scene/4.png', '60分钟': '/uploads/scene/22.png' },
    hot: true,
    recommended: true,
    booking: { ...visit, cleaningcare: 1 },
  },
  {
    id: 2,
    category: 1101,
    title: '幼猫上门照料',
    desc: '1-6 月龄幼猫，少食多餐、保暖观察',
    icon: picture('kitten'),
    from: 76,
    steps: ['泡软幼猫粮或冲调宠物奶粉', '检查保暖与如厕情况', '轻柔互动，帮助幼猫适应陌生人', '记录体重和精神状态'],
    choices: { ...visits, ...minutes },
    booking: visit,
  },
  {
    id: 3,
    category: 1101,
    title: '节假日喂猫',
    desc: '春节、国庆也有人照顾，节假日不另外加价',
    icon: picture('holiday'),
    from: 88,
    steps: ['节日期间固定同一位伴宠师', '喂食换水并清理猫砂', '检查门窗水电', '每天发送照片和视频'],
    choices: visits,
    bookedOut: [['2']],
    isForHolidays: true,
    recommended: true,
    booking: visit,
  },
  {
    id: 4,
    category: 1102,
    title: '上门喂狗',
    desc: '喂食换水加 20 分钟下楼如厕',
    icon: picture('feed-dog'),
    from: 68,
    steps: ['按餐单喂食并更换饮水', '牵引下楼如厕 20 分钟', '回家擦脚、清理尿垫', '拍摄照片和视频发给您'],
    choices: { ...visits, ...size },
    pictures: sizePictures,
    hot: true,
    recommended: true,
    booking: { ...visit, cleaningcare: 1 },
  },
  {
    id: 5,
    category: 1102,
    title: '幼犬上门照料',
    desc: '疫苗未齐不出门，在家定点如厕引导',
    icon: picture('puppy'),
    from: 78,
    steps: ['少食多餐，按月龄控制份量', '引导定点如厕并及时奖励', '陪玩消耗精力', '清洁围栏和尿垫'],
    choices: { ...visits, ...minutes },
    booking: visit,
  },
  {
    id: 6,
    category: 1103,
    title: '兔兔上门喂养',
    desc: '补草换水、清理兔笼，胆小兔子也安心',
    icon: picture('rabbit'),
    from: 48,
    steps: ['补充提草与兔粮', '更换饮水', '清理兔笼与厕所', '观察食欲和便便'],
    choices: visits,
    booking: visit,
  },
  {
    id: 7,
    category: 1103,
    title: '仓鼠龙猫喂养',
    desc: '换粮换水换木屑，安静不打扰作息',
    icon: picture('hamster'),
    from: 42,
    steps: ['补充粮食与饮水', '局部更换垫料', '检查温度与跑轮', '拍照反馈'],
    choices: visits,
    booking: visit,
  },
  {
    id: 8,
    category: 1103,
    title: '鸟类上门照料',
    desc: '添粮换水、清理托盘，陪说话解闷',
    icon: picture('bird'),
    from: 45,
    steps: ['添加鸟粮与新鲜蔬果', '更换饮水和洗澡水', '清理托盘', '关好门窗后短时互动'],
    choices: visits,
    booking: visit,
  },
  {
    id: 9,
    category: 1103,
    title: '水族喂鱼换水',
    desc: '定量投喂，按需换水三分之一',
    icon: picture('fish'),
    from: 60,
    steps: ['按说明定量投喂', '检查水温与过滤', '需要时更换三分之一的水', '拍照反馈水质'],
    notIn: [2],
    booking: { ...visit, petpopulation: 0 },
  },
  {
    id: 10,
    category: 1103,
    title: '爬宠上门喂养',
    desc: '守宫、陆龟、蜥蜴，温湿度逐项登记',
    icon: picture('reptile'),
    from: 66,
    steps: ['投喂活饵或蔬菜', '检查加热垫与灯具', '登记温度和湿度', '清理排泄物'],
    notIn: [2],
    booking: visit,
  },
  {
    id: 11,
    category: 1201,
    title: '上门遛狗',
    desc: '专业牵引、全程不松绳，回家擦脚补水',
    icon: picture('walk-dog'),
    from: 55,
    steps: ['检查胸背带与牵引绳', '按约定路线遛狗，全程不松绳', '捡拾便便', '回家擦脚补水并拍照反馈'],
    choices: { 遛狗时长: { '30分钟': 0, '60分钟': 30, '90分钟': 55 }, ...size },
    without: [['30分钟', '大型 25kg以上']],
    pictures: sizePictures,
    hot: true,
    recommended: true,
    booking: visit,
  },
  {
    id: 12,
    category: 1201,
    title: '大型犬运动遛',
    desc: '金毛、拉布拉多、哈士奇，慢跑释放精力',
    icon: '/uploads/pet/dog-3.png',
    from: 98,
    steps: ['热身慢走 10 分钟', '慢跑与嗅闻交替', '中途补水休息', '回家检查脚垫'],
    choices: { 运动时长: { '60分钟': 0, '90分钟': 40 } },
    booking: visit,
  },
  {
    id: 13,
    category: 1202,
    title: '上门陪玩',
    desc: '逗猫棒、嗅闻垫、梳毛，陪足 60 分钟',
    icon: picture('play-cat'),
    from: 65,
    steps: ['先熟悉气味，不强行接触', '按宠物喜好选择玩具', '梳毛并检查皮肤', '拍摄互动视频'],
    choices: { 陪玩时长: { '60分钟': 0, '120分钟': 55 } },
    booking: visit,
  },
  {
    id: 14,
    category: 1202,
    title: '过夜陪伴',
    desc: '晚 8 点到早 8 点住家陪伴，缓解分离焦虑',
    icon: picture('night-care'),
    from: 268,
    steps: ['晚间喂食与如厕', '睡前互动', '夜间观察并随时反馈', '清晨喂食、收拾整理'],
    notIn: [3],
    booking: { ...visit, doorfrequency: 0 },
  },
  {
    id: 15,
    category: 1501,
    title: '多猫家庭照料',
    desc: '分食盆分砂盆，谁吃了多少逐只登记',
    icon: picture('litter'),
    from: 96,
    steps: ['逐只确认食量，避免抢食', '清理全部猫砂盆', '逐只拍照反馈', '检查水电门窗'],
    choices: { 每日上门次数: { 1: 0, 2: 76 }, 猫砂盆数量: { 1: 0, 2: 12, 3: 24, 4: 36 } },
    without: [['2', '4']],
    hot: true,
    booking: { ...visit, cleaningcare: 1, petpopulationlimit: 10 },
  },
  {
    id: 16,
    category: 1501,
    title: '猫狗双全照料',
    desc: '一次上门，喂猫铲屎加遛狗',
    icon: '/uploads/scene/2.png',
    from: 118,
    steps: ['猫狗分开喂食', '清理猫砂盆', '遛狗 30 分钟', '分别拍照反馈'],
    choices: visits,
    booking: visit,
  },
  {
    id: 17,
    category: 1301,
    title: '狗狗上门洗澡',
    desc: '自带热水器与低敏香波，洗吹一次完成',
    icon: picture('bath-dog'),
    from: 128,
    steps: ['检查皮肤与耳道', '低敏香波清洗两遍', '低噪吹干并梳通', '修剪脚底毛'],
    choices: size,
    hot: true,
    recommended: true,
    ...oneByOne,
  },
  {
    id: 18,
    category: 1301,
    title: '猫咪上门洗澡',
    desc: '在熟悉的家里洗，减少应激',
    icon: picture('bath-cat'),
    from: 158,
    steps: ['先安抚再下水', '温水分区清洗', '恒温烘干', '清洁耳朵和眼角'],
    choices: { 毛发: { 短毛猫: 0, 长毛猫: 40 } },
    ...oneByOne,
  },
  {
    id: 19,
    category: 1302,
    title: '美容造型',
    desc: 'B 级以上美容师上门，造型先沟通再动剪',
    icon: picture('groom'),
    from: 198,
    steps: ['沟通造型与长度', '洗澡吹干打底', '全身修剪', '造型照片交付'],
    choices: size,
  },
  {
    id: 20,
    category: 1302,
    title: '剪指甲清耳朵',
    desc: '15 分钟搞定，胆小宠物可分次进行',
    icon: picture('nail'),
    from: 49,
    steps: ['检查血线位置', '修剪并打磨指甲', '清洁双耳', '奖励零食'],
    hot: true,
    ...oneByOne,
  },
  {
    id: 21,
    category: 1401,
    title: '猫咪家庭寄养',
    desc: '独立房间、不混养，每天发照片和视频',
    icon: picture('board-cat'),
    from: 69,
    steps: ['入住前核对疫苗本', '独立房间与猫砂盆', '每天发送照片和视频', '离店前梳毛清洁'],
    recommended: true,
    ...oneByOne,
  },
  {
    id: 22,
    category: 1401,
    title: '狗狗家庭寄养',
    desc: '住进伴宠师家，每天遛三次不关笼',
    icon: picture('board-dog'),
    from: 89,
    steps: ['入住前核对疫苗本', '每天遛狗三次', '按餐单喂食', '每天发送照片和视频'],
    choices: size,
    hot: true,
    ...oneByOne,
  },
  {
    id: 23,
    category: 1402,
    title: '日间托管',
    desc: '早送晚接，上班不用再担心拆家',
    icon: picture('day-care'),
    from: 79,
    steps: ['晨间交接与体温检查', '小伙伴分组游戏', '午餐午休', '傍晚反馈一天的表现'],
    choices: size,
  },
  {
    id: 32,
    category: 1901,
    title: 'Tovimo 会员年卡',
    desc: '全年服务 9 折，3 次无责取消',
    icon: '/uploads/nav/card.png',
    from: 199,
    steps: ['上门服务全年 9 折', '3 次无责取消', '3 次免费加急预约', '不限宠物数量'],
    booking: { yearcard: CardKind.Annual, discount: 0.9 },
  },
  {
    id: 25,
    category: 1902,
    title: '喂猫次卡',
    desc: '每次低至 47 元，三年内随时预约',
    icon: picture('feed-cat'),
    from: 490,
    steps: ['每次抵扣一次 30 分钟的上门喂猫，更长的服务只补差价', '节假日不加价', '三年内有效', '没用完的次数可以退款'],
    choices: { 次数: { '10次': 0, '20次': 450 }, 宠物数量: { '2只': 0, '4只': 90 } },
    pays: 1,
    booking: { yearcard: CardKind.Count },
  },
  {
    id: 26,
    category: 1902,
    title: '遛狗次卡',
    desc: '每次低至 44 元，三年内随时预约',
    icon: picture('walk-dog'),
    from: 460,
    steps: [
      '每次抵扣一次 30 分钟的小型犬遛狗，更长的时间、更大的狗狗只补差价',
      '可优先选择常约的伴宠师',
      '三年内有效',
      '没用完的次数可以退款',
    ],
    choices: { 次数: { '10次': 0, '20次': 420 } },
    pays: 11,
    booking: { yearcard: CardKind.Count },
  },
  {
    id: 27,
    category: 1601,
    title: '上门喂药护理',
    desc: '口服、滴眼、皮下补液，持证护理师上门',
    icon: picture('medicine'),
    from: 68,
    steps: ['核对药品与剂量', '喂药并安抚', '观察 15 分钟', '登记用药记录'],
    choices: visits,
    booking: { doorfrequency: 1, handover: 1 },
  },
  {
    id: 28,
    category: 1601,
    title: '老年宠物照护',
    desc: '翻身、按摩、辅助如厕，慢慢陪着它',
    icon: picture('old-pet'),
    from: 98,
    steps: ['辅助进食饮水', '关节按摩与热敷', '辅助如厕并清洁', '记录呼吸与精神'],
    choices: { ...visits, ...minutes },
    booking: visit,
  },
  {
    id: 29,
    category: 1602,
    title: '陪诊就医',
    desc: '接送、挂号、陪同检查，医嘱整理成文',
    icon: picture('vet-visit'),
    from: 168,
    steps: ['上门接宠物并核对证件', '陪同挂号与检查', '与您视频沟通治疗方案', '送回家并整理医嘱'],
    recommended: true,
  },
  {
    id: 30,
    category: 1602,
    title: '紧急上门',
    desc: '临时回不了家？当天就有人上门',
    icon: picture('emergency'),
    from: 138,
    steps: ['当天安排上门', '喂食换水与清洁', '全程保持联系', '宠物生病受伤，请直接送动物医院'],
    booking: { ...visit, doorfrequency: 0 },
  },
  {
    id: 31,
    category: 1701,
    title: '宠物托运',
    desc: '专车、空运、高铁三种方式，多家报价任选',
    icon: picture('transport'),
    from: 380,
    steps: ['填写起止城市与宠物信息', '多家持证商家报价', '代办检疫证明', '途中每一步写进服务报告，到家签收'],
    choices: { 托运方式: { 专车: 0, 空运: 160, 高铁: 80 }, ...size },
    without: [['高铁', '大型 25kg以上']],
    pictures: { 专车: picture('transport'), 空运: picture('transport-air'), 高铁: '/uploads/scene/26.png' },
    hot: true,
    recommended: true,
    booking: { istow: 1, morepet: 1, petpopulation: 1, petpopulationlimit: 6 },
  },
  {
    id: 24,
    category: 1701,
    title: '航空随机托运',
    desc: '有氧舱航班，专人送机接机',
    icon: picture('transport-air'),
    from: 680,
    steps: ['确认有氧舱航班', '代办检疫与航空箱检查', '专人送机', '落地接机送到家'],
    notIn: [3],
    booking: { istow: 1 },
  },
  {
    id: 33,
    category: 1801,
    title: '上门行为训练',
    desc: '扑人、吠叫、爆冲，一对一制定方案',
    icon: picture('train-dog'),
    from: 238,
    steps: ['现场评估行为原因', '示范正向训练方法', '指导主人练习', '一周线上答疑'],
    choices: { 课程: { '单次 90分钟': 0, '4次课程': 640 } },
    notIn: [3],
  },
  {
    id: 34,
    category: 1802,
    title: '宠物上门拍照',
    desc: '专业灯光布景，精修 12 张',
    icon: picture('photo'),
    from: 299,
    steps: ['提前沟通风格', '上门布景拍摄 60 分钟', '当天交付样片', '三天内交付精修'],
    choices: { 精修张数: { '12张': 0, '24张': 160 } },
    bookedOut: [['24张']],
    booking: { morepet: 1 },
  },
  {
    id: 35,
    category: 2701,
    title: '深度清洗猫砂盆',
    desc: '倒砂清洗消毒，换上新砂',
    icon: picture('litter'),
    from: 25,
    steps: ['倒掉旧砂', '清洗并消毒', '晾干后倒入新砂'],
    booking: { additionalservices: 1, additionalservicesid: 1 },
  },
  {
    id: 36,
    category: 2701,
    title: '绿植浇水',
    desc: '顺手照顾家里的花花草草',
    icon: picture('plants'),
    from: 15,
    steps: ['按备注浇水', '转动花盆、摘除黄叶'],
    booking: { additionalservices: 1, additionalservicesid: 1 },
  },
  {
    id: 37,
    category: 2701,
    title: '宠物角落清洁',
    desc: '吸毛、拖地、垃圾带下楼',
    icon: picture('clean'),
    from: 35,
    steps: ['吸除宠物毛发', '擦洗食盆和地面', '带走垃圾'],
    booking: { additionalservices: 1, additionalservicesid: 1 },
  },
  {
    id: 38,
    category: 1401,
    title: '春节家庭寄养套餐',
    desc: '除夕到初六，接送和年夜加餐都包含',
    icon: picture('board-dog'),
    from: 888,
    steps: ['节前上门接宠', '同一位伴宠师全程照看', '每天发送照片和视频', '节后送回家'],
    isOffShelf: true,
  },
  {
    id: 39,
    category: 1301,
    title: '夏日清凉洗护',
    desc: '薄荷香波、剃脚底毛，夏天更舒服',
    icon: picture('bath-dog'),
    from: 128,
    steps: ['梳开打结的毛', '薄荷香波清洗', '吹干并修剪脚底毛'],
    isOffShelf: true,
  },
]
