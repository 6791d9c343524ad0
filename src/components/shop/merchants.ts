/** Sample shops near the user, and the filters of their list. */

export interface MerchantRow {
  name: string
  /**
   * Text rather than a number, so that a score such as 5.0 keeps its decimal.
   */
  score: string
  address: string
  /** The service that the shop is known for. */
  projectprice: string
  /**
   * The name of the offer whose category and price are in `projectprice`.
   */
  projectname: string
}

const merchants: MerchantRow[] = [
  {
    name: '汪汪乐园宠物洗护',
    score: '4.8',
    address: '徐汇区漕溪北路 120 弄 6 号一层',
    projectprice: '【洗澡】￥99',
    projectname: '狗狗预约洗护',
  },
  {
    name: '喵星杂货铺',
    score: '4.3',
    address: '静安区武定路 88 号',
    projectprice: '【美容】￥168',
    projectname: '猫咪全身修剪',
  },
  {
    name: '小爪寄养之家',
    score: '5.0',
    address: '长宁区安化路 45 号近江苏路地铁站 3 号口，小区南门进来左手第二家',
    projectprice: '【寄养】￥79',
    projectname: '家庭式日托',
  },
]

/**
 * Copies the shops and replaces their scores by position. It needs as many scores as there are
 * shops, because the `!` would hide a missing one from the type check.
 */
const withScores = (...scores: string[]) => merchants.map((merchant, at) => ({ ...merchant, score: scores[at]! }))

/**
 * Nine rows from three shops. Names and addresses repeat, so neither can serve as a unique key.
 */
export const shoplist: MerchantRow[] = [
  ...merchants,
  ...withScores('4.8', '4.2', '4.9'),
  ...withScores('4.6', '4.3', '5.0'),
]

/**
 * Shared by the menus of both lists, so a change here affects both.
 */
const districts = ['徐汇区', '静安区', '长宁区', '浦东新区']

/**
 * A menu has either a flat list of `options` or titled `groups` of them.
 */
export const merchantMenus = [
  { title: '全部分类', options: ['全部分类', '宠物生活', '宠物医疗', '宠物用品', '宠物交易'] },
  { title: '附近', options: districts },
  { title: '综合推荐', options: ['综合推荐', '距离优先', '销量优先', '好评优先', '低价优先', '高价优先'] },
  {
    title: '筛选',
    groups: [
      { title: '服务&特色', options: ['为你推荐'] },
      { title: '营业时间', options: ['营业中', '24小时营业'] },
    ],
  },
]

/** The filters for the list of users' own offers. */
export const marketMenus = [
  { title: '全部分类', options: ['全部分类', '爱心领养', '宠物服务', '借配相亲', '宠物市场'] },
  { title: '全国', options: districts },
  { title: '距离最近', options: ['综合推荐', '距离最近', '最新发布', '价格优先'] },
  {
    title: '筛选',
    groups: [
      { title: '宠物种类', options: ['不限', '喵星人', '汪星人', '水族爬行', '其他宠物'] },
      { title: '实名认证', options: ['不限', '已实名', '未实名'] },
    ],
  },
]
