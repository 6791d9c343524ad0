/** The further details on a pet's page, with their options. */

interface ProfileTag {
  name: string
  /** For food: how many others buy it. */
  num?: number
}

export interface ExtraProfileRow {
  id: number
  title: string
  tip: string
  /** Shown until something is chosen. */
  con?: string
  /** The options, which the user chooses on another page. */
  tags?: ProfileTag[]
}

export const dateList: ExtraProfileRow[] = [
  {
    id: 0,
    title: '我的性格',
    tip: '添加',
    con: '你还没有添加性格，快去添加~',
    tags: [{ name: '活泼好动' }, { name: '温柔粘人' }],
  },
  {
    id: 1,
    title: '我的绝活',
    tip: '添加',
    con: '你还没有添加绝活，快去添加~',
    tags: [{ name: '握手' }, { name: '接飞盘' }],
  },
  {
    id: 2,
    title: '我常吃的',
    tip: '添加',
    con: '你还没有添加常吃的，快去添加~',
    tags: [
      { name: '山野鸡肉粮', num: 1600 },
      { name: '深海三文鱼粮', num: 980 },
      { name: '牧场羊奶粮', num: 720 },
    ],
  },
  { id: 3, title: '我的声音', tip: '录制', con: '你还没有录制声音，快去录制~' },
  { id: 4, title: '我的保险', tip: '请选择' },
]
