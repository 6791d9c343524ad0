import { storage } from '@/platform/storage'
import type { BreedEntry } from './breeds'

/** The form of a pet's file. Its breed and origin are chosen on other pages, and stored until the form is left. */

export interface FileRow {
  label: string
  /** The value that was typed or chosen. */
  name: string
  /** Shown while there is no value. */
  text: string
  type: 'text' | 'number' | 'date' | 'select' | 'page'
  options?: string[]
  optionsTitle?: string
  /** The page on which the value is chosen. */
  page?: string
  unit?: string
  required?: boolean
}

const row = (label: string, type: FileRow['type'], text: string, more?: Partial<FileRow>): FileRow => ({
  label,
  name: '',
  text,
  type,
  ...more,
})

export const profileRows = (): FileRow[] => [
  row('昵称', 'text', '请填写', { required: true }),
  row('品种', 'page', '请选择品种', { required: true, page: '/pages/shoppets/addPetProfile/goVariety' }),
  row('出生日期', 'date', '请选择日期', { required: true }),
  row('性别', 'select', '请选择性别', { required: true, options: ['GG', 'MM'], optionsTitle: '宠物性别' }),
  row('是否绝育', 'select', '请选择', { required: true, options: ['未绝育', '已绝育', '未知'] }),
  row('到家日期', 'date', '请选择'),
  row('住址', 'page', '请选择', { page: '/pages/user/address/address' }),
  row('状态', 'select', '请选择状态', { options: ['求寄养', '找对象', '回母星', '求领养', '陪伴中'] }),
  row('血统', 'text', '请填写'),
  row('溯源', 'page', '请填写', { page: '/pages/shoppets/addPetProfile/tracing' }),
]

export const originRows = (): FileRow[] => [
  row('获取途径', 'select', '请选择', { name: '购买', options: ['购买', '免费领养', '流浪宠物收留', '自家繁育'] }),
  row('购买时间', 'date', '请选择'),
  row('购买金额', 'number', '请选择', { unit: '元' }),
  row('购买渠道', 'select', '请选择', { options: ['线上', '线下'], optionsTitle: '渠道' }),
  row('购买店铺/平台', 'text', '请输入'),
]

/** The values that were chosen on other pages. */
export const chosenForFile = {
  breed: () => storage.get<BreedEntry>('pet'),
  setBreed: (breed: BreedEntry) => storage.setOfUser('pet', breed),
  origin: () => storage.get<FileRow[]>('form1'),
  setOrigin: (rows: FileRow[]) => storage.setOfUser('form1', rows),
  forget: () => storage.remove('pet', 'form1'),
}
