/** Sample professionals near the user who work with pets, and their trades. */

export interface ProfessionalRow {
  avatar: string
  name: string
  /**
   * Score and distance are display texts, the latter with its unit, so they need parsing before
   * any comparison.
   */
  score: string
  job: string
  distance: string
}

/**
 * `list` holds the specialities within a trade and starts with the entry for all of them. It is
 * optional: the trade with `personnel_4` has none, so readers must handle undefined.
 */
export const trades: { name: string; image: string; list?: string[] }[] = [
  { name: '宠托师', image: 'personnel_1', list: ['全部', '喂养铲屎', '遛宠陪玩', '寄养'] },
  {
    name: '宠美师',
    image: 'personnel_2',
    list: ['全部', '基础洗护', 'SPA洗护', '药浴洗护', '局部护理', '基础造型', '局部造型'],
  },
  {
    name: '训宠师',
    image: 'personnel_3',
    list: ['全部', '不良习惯纠正', '分离焦虑症', '生活行为训练', '服从训练', '赛季训练'],
  },
  { name: '宠医师', image: 'personnel_4' },
  { name: '清洁师', image: 'personnel_5', list: ['全部', '日常清洁', '深度保洁'] },
]

const people: ProfessionalRow[] = [
  { avatar: '/uploads/avatar/4.png', name: '爱遛弯的小陈', score: '5.0', job: '自由职业', distance: '5.5km' },
  { avatar: '/uploads/avatar/5.png', name: '猫舍的阿木', score: '5.0', job: '自由职业', distance: '6.8km' },
  { avatar: '/uploads/avatar/6.png', name: '毛孩子管家', score: '5.0', job: '自由职业', distance: '5.5km' },
]

/**
 * Twelve rows that hold the same three objects four times. Changing one row changes its three
 * twins, and names aren't unique.
 */
export const professional: ProfessionalRow[] = [...people, ...people, ...people, ...people]

/**
 * As in the shop menus, an entry has either `options` or `groups`.
 */
export const professionalMenus = [
  { title: '附近全部', options: ['附近全部', '1km', '3km', '5km', '10km'] },
  { title: '综合排序', options: ['综合排序', '距离优先', '评分最高', '销量优先'] },
  {
    title: '等级/经验',
    groups: [
      { title: '职业等级（多选）', options: ['普通', '高级', '特级'] },
      { title: '养宠经验', options: ['1-3年', '3-5年', '5-10年', '10年以上'] },
    ],
  },
  { title: '筛选', groups: [{ title: '宠物品种（多选）', options: ['猫', '犬', '异宠'] }] },
]
