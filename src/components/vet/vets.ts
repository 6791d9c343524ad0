/** The vets for online consultations, and the filters of their lists. */

export interface VetCardEntry {
  name: string
  avatar: string
  /**
   * Uses the same words as the second menu in vetMenus, so a renamed department has to change in
   * both places to still match.
   */
  arrpet: string[]
  score: number
  /** Number of consultations so far. */
  recepNum: string
  year: number
  clinic: string
  skill: string
  /** Whether the vet accepts questions at the moment. */
  state: boolean
}

/**
 * The entries follow no order by score: 4.9 comes before 5. A sort by recepNum has to convert it
 * first, because it is text: compared as strings, '976' would come after '2108'.
 */
export const vets: VetCardEntry[] = [
  {
    name: '苏明远',
    avatar: '/uploads/avatar/4.png',
    arrpet: ['猫科', '犬科'],
    score: 4.9,
    recepNum: '1345',
    year: 7,
    clinic: '安心动物医院',
    skill: '犬猫皮肤病、耳道疾病、过敏性疾病的诊断和长期管理',
    state: true,
  },
  {
    name: '沈知夏',
    avatar: '/uploads/avatar/11.png',
    arrpet: ['猫科', '异宠科'],
    score: 5,
    recepNum: '2108',
    year: 10,
    clinic: '小爪宠物诊所',
    skill: '猫内科、泌尿系统疾病、兔子和仓鼠的常见病',
    state: true,
  },
  {
    name: '顾言',
    avatar: '/uploads/avatar/9.png',
    arrpet: ['犬科'],
    score: 4.8,
    recepNum: '976',
    year: 5,
    clinic: '晨光动物医院',
    skill: '骨科和术后康复',
    state: false,
  },
  {
    name: '叶书宁',
    avatar: '/uploads/avatar/16.png',
    arrpet: ['猫科', '犬科', '异宠科'],
    score: 4.9,
    recepNum: '1632',
    year: 8,
    clinic: '毛孩子动物医院',
    skill: '营养咨询、体重管理、老年宠物护理',
    state: false,
  },
  {
    name: '周予安',
    avatar: '/uploads/avatar/2.png',
    arrpet: ['犬科'],
    score: 4.7,
    recepNum: '863',
    year: 4,
    clinic: '安心动物医院',
    skill: '幼犬保健、疫苗和驱虫',
    state: false,
  },
  {
    name: '陆青禾',
    avatar: '/uploads/avatar/6.png',
    arrpet: ['猫科'],
    score: 4.8,
    recepNum: '1120',
    year: 6,
    clinic: '小爪宠物诊所',
    skill: '猫口腔疾病、术后护理',
    state: false,
  },
]

/**
 * Each title repeats the first option of its menu. Options are bare labels without a value, so a
 * choice can be told only by its text or its position.
 */
export const vetMenus = [
  {
    title: '评分由高到低',
    options: ['评分由高到低', '评分由低到高', '接诊量由高到低', '接诊量由低到高'],
  },
  { title: '全部科室', options: ['全部科室', '猫科', '犬科', '异宠科'] },
]
