import { bcdiv, bcmul } from '@/common/decimal'
import { money } from '@/common/number'
import {
  JOINABLE,
  type GroupGoods,
  type GroupLineType,
  type GroupSku,
  type GroupTeam,
  type LadderTier,
} from '@/types/groups'
import { priceRange } from './specification'

/** What goods cost in a team and alone, in all their variants. */
export function priceRanges({ price, market_price, sku }: Pick<GroupGoods, 'price' | 'market_price' | 'sku'>) {
  const sold = sku.length ? sku : [{ price, market_price }]
  const [group, alone] = [sold.map((one) => one.price), sold.map((one) => one.market_price)]
  return {
    group: priceRange(group),
    alone: priceRange(alone),
    /** The lowest price in a team. */
    lowest: money(Math.min(...group.map(Number))),
    /** The highest price for one buyer. */
    highest: money(Math.max(...alone.map(Number))),
  }
}

/** Goods that nobody can have a team for are sold one by one only. */
export const hasTeams = ({ is_ladder, people_num }: Pick<GroupGoods, 'is_ladder' | 'people_num'>) =>
  is_ladder === 1 || people_num > 0

/** The price of one piece, bought alone or in a team. */
export function groupPrice(
  { price, market_price }: Pick<GroupSku, 'price' | 'market_price'>,
  type: GroupLineType,
  tier?: Pick<LadderTier, 'discount'>,
): string {
  if (type === 'alone') return money(market_price)
  return money(tier ? bcdiv(bcmul(price, tier.discount), 100) : price)
}

/** The team that the page of the goods was opened for, as long as it can be joined. */
export const joinedTeam = ({ groups }: Pick<GroupGoods, 'groups'>) =>
  (groups.type === JOINABLE && groups.choiceList) || undefined

/** What a team's page offers to whoever looks at it; nobody can join a team twice. */
export function teamStep({ state, user_id, team }: Pick<GroupTeam, 'state' | 'user_id' | 'team'>, viewer?: number) {
  if (state !== 'start') return { text: user_id === viewer ? '再次拼团' : '发起新的拼团' }
  if (team.some((member) => member.user_id === viewer)) return { text: '邀请好友拼团', action: 'invite' }
  return { text: '参与好友的拼团', action: 'join' }
}
