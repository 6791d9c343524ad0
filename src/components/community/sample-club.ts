/*
 * Builds the fixed content of a club: its tags, a notice, four posts and ten members. Posts name
 * their picture by a position in `datalist`, so that list has to be ready before this module runs,
 * and reordering it changes the pictures here.
 */
import { datalist } from './sample-content'

/** A club of the community, with its posts and its members. */

interface ClubPost {
  creater: { avatar: string; name: string }
  /**
   * May be empty: the third post below has a picture and no text.
   */
  content: string
  create_time: string
  thumbnum: number
  image: string
}

/**
 * `at` must be a valid position in `datalist`. Past its end, reading `thumb` of `undefined` throws
 * while the module loads. For example, 6 takes the picture of the seventh entry, `scene/5`.
 */
const clubPost = (
  face: number,
  name: string,
  content: string,
  create_time: string,
  thumbnum: number,
  at: number,
): ClubPost => ({
  creater: { avatar: `/uploads/avatar/${face}.png`, name },
  content,
  create_time,
  thumbnum,
  image: datalist[at]!.thumb,
})

export const clubtags = ['养宠经验', '同城遛弯', '晒娃专区', '领养互助']

export const notice =
  '欢迎加入宠友俱乐部！请友善交流，不发布活体买卖和广告；线下聚会请牵好绳子、带上捡便袋，走失信息会在半小时内置顶。'

export const dynamiclist: ClubPost[] = [
  clubPost(5, '橘子汽水', '周六上午滨江草坪见，带上水碗和捡便袋就行。', '2026-12-18', 36, 1),
  clubPost(8, '阿布的铲屎官', '它第一次自己走进航空箱，奖励一整根鸡肉条！', '2026-12-15', 58, 6),
  clubPost(14, '小雨不打伞', '', '2026-12-11', 12, 2),
  clubPost(20, '汤圆妈', '求推荐低敏的沐浴露，洗完总是挠。', '2026-12-09', 7, 3),
]

interface ClubMember {
  avatar: string
  name: string
  fans: number
  cards: string[]
}

/**
 * Cards are rest arguments, so a member listed without any gets an empty array, not `undefined`.
 */
const member = (face: number, name: string, fans: number, ...cards: string[]): ClubMember => ({
  avatar: `/uploads/avatar/${face}.png`,
  name,
  fans,
  cards,
})

export const clubmember: ClubMember[] = [
  member(5, '橘子汽水', 1208, '英国短毛猫', '布偶猫'),
  member(8, '阿布的铲屎官', 864, '拉布拉多'),
  member(14, '小雨不打伞', 312, '狸花猫'),
  member(20, '汤圆妈', 2045, '比熊', '泰迪'),
  member(3, '哈士奇收容所', 4126, '哈士奇'),
  member(11, '流浪猫小站', 980),
  member(17, '一只柯基', 655, '柯基'),
  member(22, '没想好', 21),
  member(9, '电波波波', 1733, '柴犬', '橘猫'),
  member(2, '三花汤面', 147, '三花猫'),
]
