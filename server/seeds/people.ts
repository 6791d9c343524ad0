/** Profile data of the platform's people, in addition to names and pictures. */

export interface SitterFacts {
  /** Code of the sitter's district. */
  adcode: string
  /** Credit score. */
  points: number
  /** Ids of their jobs. */
  jobs: number[]
  /** Number of years as a sitter, and number of years with pets. */
  serves: number
  keeps: number
  isVerified?: boolean
  /** The sitter also has a licensed business. */
  isMerchant?: boolean
  hidesAddress?: boolean
}

export const sitterFacts: Record<number, SitterFacts> = {
  1001: { adcode: '310104', points: 98, jobs: [1], serves: 6, keeps: 10, isVerified: true },
  1002: { adcode: '310115', points: 92, jobs: [1, 3], serves: 4, keeps: 7, isVerified: true },
  1003: { adcode: '310105', points: 90, jobs: [1, 2], serves: 5, keeps: 12, isVerified: true },
  1004: { adcode: '310106', points: 95, jobs: [1, 4], serves: 8, keeps: 9, isVerified: true, isMerchant: true },
  1005: { adcode: '310101', points: 86, jobs: [1, 3], serves: 3, keeps: 5, isVerified: true },
  1006: { adcode: '330106', points: 73, jobs: [2], serves: 1, keeps: 4, isVerified: true },
  1007: { adcode: '310110', points: 70, jobs: [1], serves: 2, keeps: 3, isVerified: true, hidesAddress: true },
  1008: { adcode: '310109', points: 61, jobs: [1, 5], serves: 1, keeps: 0, isVerified: true },
}

/** The profile texts of the other users in order; '' for none. */
export const memberBios = [
  '全职妈妈，兼职给三只猫当保姆',
  '',
  'Luna 是一只有洁癖的布偶',
  '囤货型家长，冻干评测不定期更新',
  '柯基的屁股是世界第八大奇迹',
  '两只橘猫，合计二十六斤',
  '狗子叫阿毛，我也叫阿毛',
  '',
  '猫咖打工人，周末撸别人的猫',
  '风雨无阻，早晚各五公里',
  '',
  '金毛老陈今年十一岁，还能追球',
  '别问，问就是在加班养猫',
  '雪球是萨摩耶，掉的毛能再做一只',
  '布丁，三岁，怕吸尘器',
  '小队长负责社区十二只狗的生日会',
  '十年铲屎，两次搬家都是为了猫',
  '',
  '住在六楼，和一只龟作伴',
  '三只猫的阿宅，出门会社恐',
]

/** The codes of their districts; '' for none. */
export const memberPlaces = ['310104', '310106', '310115', '330106', '310105', '110105', '440106', '']
