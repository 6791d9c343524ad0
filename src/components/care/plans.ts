/** The care plans and the records of a pet. */

export interface CarePlanItem {
  title: string
  content: string
  advert?: string
}

export interface CareRecordItem {
  title: string
  content: string
  /** The kind of record and its time of day, such as "日常 10:28". */
  time?: string
  /** Shown beside the first record of a day. */
  daycon?: string
  /** Text of the link to the pet's page. */
  tag?: string
}

const weighing = { title: '称体重', content: '每月称一次体重，及时发现异常的胖瘦变化' }
const deworming = { title: '体内驱虫', content: '每三个月做一次体内驱虫，肠胃更健康', advert: '驱虫专区低至4折>' }

export const plan: CarePlanItem[] = [weighing, deworming, weighing, deworming]

export const plan1: CareRecordItem[] = [
  { title: '零食', content: '冻干鸡肉两块，吃得很香', time: '日常 10:28', daycon: '今天' },
  { title: '体重15kg', content: '比上个月重了一点，注意控制零食', time: '日常 10:09', daycon: '8.28', tag: '体重分析' },
  { title: '体重15kg', content: '体重保持得不错，继续加油', time: '日常 10:09' },
]

export const spendings: CareRecordItem[] = [
  { title: '主粮', content: '鸡肉味成犬粮 2kg', time: '日常 10:28' },
  { title: '零食', content: '冻干三件套', time: '记账 10:09' },
  { title: '玩具', content: '磨牙绳结' },
]

const disabled = (title: string) => ({ title, con: '去开启' })

/** The plans that are on, and those that can be turned on. */
export const openList = [
  { title: '体检', con: '日期：2024-03-12' },
  { title: '体检', con: '日期：2024-09-12' },
  { title: '传染病疫苗', con: '日期：2024-05-20' },
]
export const colseLsit = ['办狗证', '清洁用具', '清洁消毒', '洗澡', '梳毛', '修剪指甲', '续办狗证'].map(disabled)
