import type { GroupTeamState, LadderTier } from '../../src/types/groups'
import { DAY, HOUR, now } from '../base/time'
import { skusOf } from './groups-goods'
import { members } from './people'
import type { ShopGoods } from './shop-goods'

/** People who buy goods together. Buyers become members when they have paid. */
export interface Team {
  id: number
  /** The team's number in links. */
  group_no: string
  goods_id: number
  /** The variant of the goods that the leader has bought. */
  sku_id: number
  tier?: LadderTier
  people_num: number
  state: GroupTeamState
  /** The first member is the leader. */
  members: { user_id: number }[]
  /** When the team's time is up; 0 until the leader has paid. */
  validitytime: number
  /** Whether the team's next step is planned. */
  isPlanned?: boolean
}

export const TEAM_SECONDS = DAY

/** Returns the number of a team in links. */
export const teamNumber = (id: number) => `G${20_261_200_000 + id}`

export const newTeam = (id: number, goods: ShopGoods, sku_id: number, tier?: LadderTier): Team => ({
  id,
  group_no: teamNumber(id),
  goods_id: goods.id,
  sku_id,
  tier,
  people_num: tier?.people_num ?? goods.people_num,
  state: 'start',
  members: [],
  validitytime: 0,
})

/** Returns a team that a stranger has opened, with `size` members. */
export function strangersTeam(id: number, goods: ShopGoods, size: number, tier?: LadderTier): Team {
  const firstMember = (id * 7) % (members.length - size)
  return {
    ...newTeam(id, goods, skusOf(goods)[0]!.id, tier),
    members: members.slice(firstMember, firstMember + size).map(({ id }) => ({ user_id: id })),
    validitytime: now() + TEAM_SECONDS - (id % 20) * HOUR,
  }
}

export const isOpenTeam = ({ state, members, validitytime }: Team) =>
  state === 'start' && members.length > 0 && validitytime > now()

export const isMember = ({ members }: Team, user?: { id: number }) =>
  members.some(({ user_id }) => user_id === user?.id)
