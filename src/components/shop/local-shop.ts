/** A sample shop near the user, with its offers. */

export const shop = {
  name: '汪汪乐园宠物洗护',
  picture: '/uploads/shop/2.png',
  score: '4.0',
  address: '上海市徐汇区示例路 120 弄 6 号一层',
  phone: '13800138000',
  days: '周一至周日',
  hours: '09:00-21:00',
}

export const tagarr = ['洗澡', '美容', '接送', '寄养']
export const serList = [...tagarr, '摄影', '旅游', '殡葬', '保险']

export interface DealItem {
  title: string
  /** Price in yuan, for members and for everybody else. */
  petPrice: number
  visitor: number
  /** What members pay, in tenths of the normal price. */
  discount: string
  sold: number
}

export const deal: DealItem = { title: '[洗澡]小型犬洗护', petPrice: 30, visitor: 35, discount: '8.6', sold: 0 }
export const dealPicture = '/uploads/service/bath-dog.png'
export const stock = 100

export const serdet = [
  { name: '适用宠物', con: '汪星人' },
  { name: '适用毛长', con: '短毛' },
  { name: '最小体重', con: '1kg' },
  { name: '最大体重', con: '4kg' },
]

export const notes = ['有效期', '规则说明', '有效期']

export const liceList = [
  { name: '企业名称', con: '示例宠物服务有限公司' },
  { name: '企业地址', con: shop.address },
  { name: '统一社会信用代码', con: '00000000EXAMPLE0000' },
  { name: '法定代表人', con: '示例人' },
]
