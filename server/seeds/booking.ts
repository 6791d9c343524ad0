import type { RemarkOptions, ServiceModeOptions } from '../../src/types/booking'

/** Options for bookings: remarks, additional services and ways to carry out a service. */

const options = (...names: string[]) => names.map((name, at) => ({ id: at + 1, name }))
/** The app uses this id, too: see `OTHER_OPTION`. */
const otherOption = { id: 9, name: '其他' }

export const remarkOptions: Required<RemarkOptions> = {
  keyhandover: [...options('密码锁', '钥匙盒', '当面交接', '物业代管', '快递寄送'), otherOption],
  keyreturn: [...options('放回原处', '当面归还', '交给物业', '快递寄回'), otherOption],
  pettype: [...options('客厅', '厨房', '阳台', '玄关柜'), otherOption],
  watertype: [...options('净水器', '桶装水', '瓶装水', '自来水烧开放凉'), otherOption],
}

interface AddedOffer {
  id: number
  title: string
  /** The price for one visit in whole yuan. */
  price: number
  categories: number[]
}

const cats = [1101, 1501]
const dogs = [1102, 1201]
const visits = [...cats, ...dogs, 1103, 1202]

export const addedOffers: AddedOffer[] = [
  { id: 1, title: '剪指甲', price: 15, categories: [...cats, ...dogs] },
  { id: 2, title: '喂药', price: 10, categories: visits },
  { id: 3, title: '体外驱虫（自备药品）', price: 20, categories: [...cats, ...dogs] },
  { id: 4, title: '梳毛', price: 18, categories: [...cats, ...dogs] },
  { id: 5, title: '擦脚洗脚', price: 12, categories: dogs },
  { id: 6, title: '加时 30 分钟', price: 25, categories: visits },
  { id: 7, title: '代收快递', price: 5, categories: visits },
]

/** The ways to carry out services, by category. All other categories have only one way. */
export const serviceModes: Record<number, ServiceModeOptions> = {
  1201: {
    servicemodeArr: [
      { id: 1, name: '牵引散步', tips: '全程牵绳，走走停停', rec: '推荐' },
      { id: 2, name: '快走慢跑', tips: '适合精力旺盛的狗狗', rec: '' },
      { id: 3, name: '嗅闻慢游', tips: '适合幼犬和老年犬', rec: '' },
    ],
    usetoolsArr: [
      { id: 1, name: '家里的胸背带和牵引绳', tips: '狗狗熟悉，更安心', rec: '推荐' },
      { id: 2, name: '伴宠师自带牵引绳', tips: '每次使用前消毒', rec: '' },
    ],
  },
  1301: {
    servicemodeArr: [
      { id: 4, name: '在您家里洗', tips: '熟悉的环境，减少应激', rec: '推荐' },
      { id: 5, name: '使用小区洗护站', tips: '设备齐全，不弄湿家里', rec: '' },
    ],
    usetoolsArr: [
      { id: 3, name: '伴宠师自带低敏香波', tips: '弱酸性配方', rec: '推荐' },
      { id: 4, name: '使用家里的香波', tips: '按包装说明使用', rec: '' },
    ],
  },
}
