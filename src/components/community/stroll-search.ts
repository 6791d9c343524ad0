import { title } from './topic'

/** The words and topics that the search of the stroll tab proposes. */

export const hotSea = ['避暑指南', '新手养宠', '宠物降温', '在线问诊', '养宠好物'].map((name) => ({ name }))

interface HotTopic {
  name: string
  num: number
}

/** Topics, the hottest first. */
export const listDate: HotTopic[] = [
  { name: title, num: 4551.2 },
  { name: '自制猫玩具大赛', num: 3980.6 },
  { name: '狗狗最爱的磨牙玩具', num: 3127.5 },
  { name: '逗猫棒的花样玩法', num: 2846.1 },
  { name: '漏食球值不值得买', num: 2035.8 },
  { name: '旧衣服变宠物玩具', num: 1764.3 },
  { name: '雨天在家玩什么', num: 1208.9 },
]
