import { memberBios } from '../seeds/people'
import { accountById } from './account'

export interface Person {
  id: number
  nickname: string
  avatar: string
  bio?: string
}

const person = (id: number, nickname: string, avatar: string, bio?: string): Person => ({
  id,
  nickname,
  avatar: `/uploads/${avatar}.png`,
  bio,
})

/** Sitters use an app of their own and have no accounts here. */
export const sitters: Person[] = [
  person(1001, '苏晴', 'avatar/17', '十年铲屎经验，胆小的猫交给我慢慢来'),
  person(1002, '顾小北', 'avatar/22', '每天五公里，大型犬也遛得动'),
  person(1003, '何慧', 'avatar/15', '家有佛系老猫一只，擅长老年宠物照护'),
  person(1004, '陆远', 'avatar/6', '持证宠物护理师，喂药打针都熟练'),
  person(1005, '宋知夏', 'avatar/9', '学过三年宠物行为，耐心又细心'),
  person(1006, '方圆', 'avatar/12'),
  person(1007, '梁一舟', 'avatar/20'),
  person(1008, '白露', 'avatar/11'),
]

/** Returns the second id of a sitter or carrier, which orders store as `peisongid`; 0 for none. */
export const courierIdOf = (userId: number) => (userId ? userId + 4000 : 0)

export const sitterOf = (peisongid: number) => sitters.find(({ id }) => courierIdOf(id) === peisongid)

/** Businesses that transport pets. */
export const carriers: Person[] = [
  person(3001, '安途宠运', 'service/transport'),
  person(3002, '毛球专车', 'service/walk-dog'),
  person(3003, '云朵宠物航空', 'service/transport-air'),
  person(3004, '小爪回家', 'service/board'),
]

/** Owners of shops. */
export const merchants: Person[] = [
  person(3101, '邱一鸣', 'avatar/4', '六只毛孩子的大家长'),
  person(3102, '叶蓁', 'avatar/13', '洗护师十二年，毛打结别硬扯'),
  person(3103, '许医生', 'avatar/10', '小动物内科，只讲有用的'),
]

/** Returns the sitter or carrier who has an order. */
export const holderOf = (peisongid: number) => [...sitters, ...carriers].find(({ id }) => courierIdOf(id) === peisongid)

const nicknames =
  '奶茶妈妈,豆包的管家,Luna的铲屎官,小鱼干批发商,柯基本基,橘座大人,阿毛,一只胖胖,半糖去冰,今天也要遛狗,喵星驻沪办,老陈家的金毛,' +
  'momo,雪球他爸,布丁不加糖,汪汪小队长,铲屎十年,晚风,西瓜皮,阿宅和三只猫,胖橘观察员,Tina,周周周,不吃香菜,毛孩子她妈,大橘为重,' +
  '旺财说得对,程序员养猫中,小满姐,林间,可乐加冰,拆家能手哈哈,Echo,咕噜咕噜,南瓜派,一碗麻辣烫,猫主子的打工人,糯米团,七月,Leo和他的狗'

/** Other users. Many use a picture of their pet as their avatar. */
export const members: Person[] = nicknames
  .split(',')
  .map((nickname, at) =>
    person(
      2001 + at,
      nickname,
      at % 3 ? `pet/${at % 2 ? 'cat' : 'dog'}-${(at % 8) + 1}` : `avatar/${(at % 24) + 1}`,
      memberBios[at],
    ),
  )

const agent = (id: number, nickname: string): Person => ({
  id,
  nickname,
  avatar: '/assets/img/kefuchatavatar.png',
})

/** Customer service: first a programme answers, then people do. */
export const assistant = agent(8_080_000, '客服小璞')
export const agents = [agent(9001, '客服小璞'), agent(9002, '客服阿杏'), agent(9003, '客服大林')]

export const isAgent = (id: number) => [assistant, ...agents].some((agent) => agent.id === id)

const CLOSED_ACCOUNT = { nickname: '已注销用户', avatar: '' }

/** Returns the name and avatar that others see. Without a person, those of a closed account. */
export const faceOf = ({ nickname, avatar }: Omit<Person, 'id'> = CLOSED_ACCOUNT) => ({ nickname, avatar })

/** All seeded people. They have no accounts. */
const peopleById = new Map(
  [assistant, ...agents, ...sitters, ...carriers, ...merchants, ...members].map((person) => [person.id, person]),
)

/** The names of the seeded people, and the name for closed accounts. */
export const knownNames = [CLOSED_ACCOUNT, ...peopleById.values()].map(({ nickname }) => nickname)

/** Returns the public data of a person or an account. */
export function personOf(id: number): Person | undefined {
  const foundPerson = peopleById.get(id) ?? accountById(id)
  return foundPerson && { id, nickname: foundPerson.nickname, avatar: foundPerson.avatar, bio: foundPerson.bio }
}
