/** Sample pet keepers, for the search of the stroll tab and the lists of a keeper. */

export interface PetLordCard {
  id: number
  name: string
  /** The number of the account. */
  number: string
  fans: number
  /** Whether the user follows the keeper. */
  fol: boolean
}

export interface KeeperContact {
  id: number
  imgUrl: string
  name: string
  tag?: string
  /** How many posts there are. */
  dynam?: number
  /** In units of ten thousand. */
  fans?: number
  attent: boolean
}

export const petLord: PetLordCard[] = [
  { id: 1, name: '新手养宠', number: '308415726', fans: 5, fol: false },
  { id: 2, name: '新手养宠', number: '308415726', fans: 3, fol: false },
]

export interface KeeperPost {
  id: number
  month: number
  day: number
  name: string
  con: string
  imgUrl: string
  /** The latest comment, and how many there are. */
  comCon: string
  comNum: number
  /** Whether the user has collected and liked it. */
  star: boolean
  thumb: boolean
}

const post = (id: number, scene: number, marks: Pick<KeeperPost, 'star' | 'thumb'>): KeeperPost => ({
  id,
  month: 7,
  day: 25,
  name: '新手养宠',
  con: '#晒晒我的宠物搭子',
  imgUrl: `/uploads/scene/${scene}.png`,
  comCon: '橘子汽水：@阿布的铲屎官 @汤圆妈 快来看',
  comNum: 2,
  ...marks,
})

export const dynamicList: KeeperPost[] = [
  post(0, 9, { star: true, thumb: false }),
  post(1, 30, { star: true, thumb: true }),
  post(2, 28, { star: false, thumb: false }),
]

const contact = (id: number, picture: number, more: Partial<KeeperContact>): KeeperContact => ({
  id,
  imgUrl: `/uploads/avatar/${picture}.png`,
  name: '萌宠日记',
  attent: false,
  ...more,
})

/** The people whom the keeper follows. */
export const fanList: KeeperContact[] = [
  contact(0, 7, { tag: '官方', dynam: 9, fans: 119.3, attent: true }),
  contact(1, 8, { tag: '官方', dynam: 9, fans: 119.3 }),
]

/** The people who follow the keeper. */
export const attentList: KeeperContact[] = [contact(0, 9, { dynam: 1, fans: 1, attent: true }), contact(1, 10, {})]
