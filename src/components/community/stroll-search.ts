/** What the search of the stroll tab offers. */

export const hotSea = ['避暑指南', '新手养宠', '宠物降温', '在线问诊', '养宠好物'].map((name) => ({ name }))

export interface HotTopic {
  name: string
  num: number
}

export const listDate: HotTopic[] = Array.from({ length: 7 }, () => ({ name: '萌宠玩具新发现', num: 4551.2 }))
