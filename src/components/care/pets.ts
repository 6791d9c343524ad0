import { oss } from '@/common/images'
import type { PetRecord } from '@/types/pet'

/** The sample pet of the pet care pages, with the content of its own page. */

type CaredPet = PetRecord & { nickname: string }

export const pet: CaredPet = { id: 0, nickname: '灰灰', avatar: '/uploads/pet/dog-3.png', sex: 1 }

/** The pets that a record can be about. */
export const petList: CaredPet[] = [pet, { ...pet, id: 1, nickname: '灰灰2' }]

export interface BaseInfo {
  mainInfo: { name: string; con: string }[]
  identity: { title: string; con: string; tag?: boolean }[]
}

export const baseinfo: BaseInfo = {
  mainInfo: [
    { name: '品种', con: '哈士奇' },
    { name: '性别', con: 'MM' },
    { name: '年龄', con: '4月2天' },
  ],
  identity: [
    { title: '品种名称', con: '哈士奇' },
    { title: '出生日期', con: '2023-04-28' },
    { title: '到家日期', con: '2023-07-28' },
    { title: '是否绝育', con: '未绝育' },
    { title: '状态', con: '陪伴中' },
    { title: '溯源历程', con: '2023-07-28 购买', tag: true },
  ],
}

interface HealthEntry {
  name: string
  /** Number of records. If there are none, `tip` asks the user to add the first. */
  total: number
  tip?: string
  title1?: string
  con1?: string
  title2?: string
  time?: string
  con2?: string
}

export const infoList: HealthEntry[] = [
  {
    name: '疫苗',
    total: 1,
    title1: '传染病疫苗：0次',
    con1: '提示：录入疫苗接种时间，以便健康检测哦~',
    title2: '狂犬疫苗：1次',
    time: '最新记录时间：2023-08-30 14:09',
    con2: '灰灰的疫苗接种得很及时，继续保持哦~',
  },
  { name: '驱虫', total: 0, tip: '提示：尽快录入灰灰驱虫信息，及时进行健康检测！' },
]

export const recordList = [
  { time: '2023-08-28', wei: '15kg' },
  { time: '2023-07-28', wei: '12kg' },
]

/** Expenses for the pet, by kind. */
export const cfexpList = [{ name: '零食', con: '占比100%', monNum: '65' }]

export const photos = [
  { time: '2023年08月', day: '4月2天', imgArr: ['/uploads/scene/28.png'] },
  { time: '2023年07月', day: '3月1天', imgArr: ['/uploads/scene/9.png'] },
]

/** Pictures of body shapes, to compare the pet with. */
export const bodies = [1, 2, 3, 4, 5].map((number) => oss(`/uploads/pet/dog-${number}.png`, 100, 100))

/** The pets on the page where the user sorts them. */
export const controlsArray = [
  { name: '灰灰', type: '哈士奇', time: '4月2天', avatar: '/uploads/pet/dog-3.png' },
  { name: '雪球', type: '银狐犬', time: '1岁3月', avatar: '/uploads/pet/dog-7.png' },
  { name: '阿布', type: '腊肠犬', time: '3岁', avatar: '/uploads/pet/dog-8.png' },
]
