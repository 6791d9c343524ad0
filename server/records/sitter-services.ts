/*
 * Holds the services that sitters offer in their own name, starting with six services of three
 * users. The list comes from the function given to `state`, and callers get it by calling
 * `sitterServices()`. The starting entries cover all four values of `status`, three of them being
 * bookable, so the other states have an example too.
 */
import { state } from '../base/world'
import type { OfferedService } from '../seeds/catalogue'

/** A service that a sitter offers in his or her own name. Its number tells it from the platform's, beside which it lies in a cart. */
export interface SitterService extends OfferedService {
  /**
   * Doesn't identify a service, because one sitter can have several: 1001 offers both 10001 and
   * 10004, with different statuses.
   */
  user_id: number
  /** The area served. */
  address: string
  /** 0 refused, 1 bookable, 2 in review, 3 off the shelf. */
  status: number
}

/**
 * Stands outside the function below, so each list which that function builds refers to this same
 * object. A change to it in place would show in all of them.
 */
const visit = { morepet: 1, petpopulation: 1, petpopulationlimit: 4, doorfrequency: 1, handover: 1 }

/**
 * Object keys are strings at runtime, so `without` writes the key 2 of the first choice as '2',
 * beside a key of the second.
 */
export const sitterServices = state((): SitterService[] => [
  {
    id: 10001,
    user_id: 1001,
    category: 1101,
    title: '苏晴上门喂猫｜胆小猫慢热型，10 年铲屎经验',
    desc: '第一次上门先陪坐二十分钟，等它自己走过来',
    icon: '/uploads/scene/1.png',
    from: 66,
    steps: ['喂食换水、清理猫砂', '胆小的猫不强抱不追赶', '每次发 3 段以上视频', '可帮忙收快递、浇花'],
    choices: { 每日上门次数: { 1: 0, 2: 54 }, 服务时长: { '40分钟': 0, '60分钟': 24 } },
    without: [['2', '60分钟']],
    booking: visit,
    address: '上海市 徐汇区、静安区',
    status: 1,
  },
  {
    id: 10002,
    user_id: 1002,
    category: 1201,
    title: '滨江晨跑遛狗，大型犬也遛得动',
    desc: '每天六点半出发，跑走结合五公里',
    icon: '/uploads/scene/2.png',
    from: 88,
    steps: ['上门牵引，检查胸背', '滨江步道五公里', '回家擦脚补水', '轨迹和照片一起发给您'],
    choices: { 路程: { '3公里': 0, '5公里': 30 } },
    booking: { morepet: 1 },
    address: '上海市 浦东新区 滨江沿线',
    status: 1,
  },
  {
    id: 10003,
    user_id: 1003,
    category: 1401,
    title: '家庭寄养，家里只有一只佛系老猫',
    desc: '独立小房间，早中晚各一次视频',
    icon: '/uploads/scene/5.png',
    from: 128,
    steps: ['入住前视频看房', '自带猫砂和粮最好，没有也可以代买', '每天梳毛陪玩', '离店时附一页小日记'],
    booking: { morepet: 1, petpopulation: 1, petpopulationlimit: 2 },
    address: '上海市 长宁区 中山公园',
    status: 1,
  },
  {
    id: 10004,
    user_id: 1001,
    category: 1101,
    title: '幼猫喂奶与保温照看',
    desc: '两小时一顿，夜里也起来喂',
    icon: '/uploads/scene/24.png',
    from: 98,
    steps: ['冲调羊奶并控温', '刺激排便、称重登记', '保温箱温度检查'],
    address: '上海市 徐汇区',
    status: 2,
  },
  {
    id: 10005,
    user_id: 1002,
    category: 1201,
    title: '周末郊外遛狗团',
    desc: '六只一团，草地撒欢半天',
    icon: '/uploads/scene/9.png',
    from: 158,
    steps: ['接上狗狗统一出发', '分组活动，全程看护', '洗脚擦干送回家'],
    address: '上海市 松江区',
    status: 3,
  },
  {
    id: 10006,
    user_id: 1003,
    category: 1302,
    title: '上门剃毛造型',
    desc: '夏天剃短，凉快不晒伤',
    icon: '/uploads/scene/12.png',
    from: 108,
    steps: ['梳开打结', '留一厘米保护皮肤', '修剪脚底毛'],
    address: '上海市 长宁区',
    status: 0,
  },
])
