/** The kinds of records about a pet, and of spendings on it. */

export interface Kind {
  name: string
  /** Path on the CDN. */
  picture: string
}

const kinds = (pictures: Record<string, string>): Kind[] =>
  Object.entries(pictures).map(([name, picture]) => ({ name, picture: `/uploads/nav/${picture}.png` }))

export const dailyKinds = [
  {
    title: '喂养',
    kinds: kinds({ 喂粮: 'feed', 喂水: 'water', 零食: 'treat', 罐头: 'can', 磨牙: 'bone', 换粮: 'bag' }),
  },
  {
    title: '清洁',
    kinds: kinds({ 洗澡: 'bath', 梳毛: 'brush', 剪毛: 'trim', 剪指甲: 'nails', 换猫砂: 'litter', 打扫: 'clean' }),
  },
  {
    title: '健康',
    kinds: kinds({ 疫苗: 'vaccine', 驱虫: 'bottle', 体检: 'vet', 吃药: 'pill', 睡眠: 'bed', 复诊: 'booking' }),
  },
  {
    title: '陪伴',
    kinds: kinds({ 遛狗: 'walk', 玩耍: 'toy', 训练: 'train', 拍照: 'photo', 出行: 'transport', 寄养: 'board' }),
  },
]

/** The kinds by which spendings can be filtered. */
export const jztype = kinds({ 主粮: 'bag', 玩具: 'toy', 零食: 'treat' })

export const spendingKinds = [
  ...jztype,
  ...kinds({
    罐头: 'can',
    保健品: 'pill',
    猫砂: 'litter',
    餐具: 'feed',
    窝垫: 'bed',
    牵引绳: 'walk',
    项圈: 'collar',
    笼子: 'cage',
    洗护: 'bottle',
    洗澡: 'bath',
    美容: 'trim',
    医疗: 'vet',
    训练: 'train',
    寄养: 'board',
    托运: 'transport',
  }),
]
