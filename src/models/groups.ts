import { bcdiv, bcmul } from '@/common/decimal'
import { money } from '@/common/number'
import {
  JOINABLE_TEAM,
  type GroupGoods,
  type GroupLineType,
  type GroupSku,
  type GroupTeam,
  type LadderTier,
} from '@/types/groups'
import { priceRange } from './specification'

/** Returns the price ranges of all variants, in a team and without one. */
export function priceRanges({ price, market_price, sku }: Pick<GroupGoods, 'price' | 'market_price' | 'sku'>) {
  const sold = sku.length ? sku : [{ price, market_price }]
  const [group, alone] = [sold.map((one) => one.price), sold.map((one) => one.market_price)]
  return {
    group: priceRange(group),
    alone: priceRange(alone),
    /** The lowest price in a team. */
    lowest: money(Math.min(...group.map(Number))),
    /** The highest price without a team. */
    highest: money(Math.max(...alone.map(Number))),
  }
}

/** Returns whether the goods can be bought by teams. */
export const hasTeams = ({ is_ladder, people_num }: Pick<GroupGoods, 'is_ladder' | 'people_num'>) =>
  is_ladder === 1 || people_num > 0

/** Returns the price of one piece, in a team or without one. */
export function groupPrice(
  { price, market_price }: Pick<GroupSku, 'price' | 'market_price'>,
  type: GroupLineType,
  tier?: Pick<LadderTier, 'discount'>,
): string {
  if (type === 'alone') return money(market_price)
  return money(tier ? bcdiv(bcmul(price, tier.discount), 100) : price)
}

/** Returns the team for which the page was opened, if the user can still join it. */
export const joinableTeam = ({ groups }: Pick<GroupGoods, 'groups'>) =>
  (groups.type === JOINABLE_TEAM && groups.choiceList) || undefined

/** Returns the button on a team's page for the viewer. Members can invite others, but not join again. */
export function teamStep({ state, user_id, team }: Pick<GroupTeam, 'state' | 'user_id' | 'team'>, viewer?: number) {
  if (state !== 'start') return { text: user_id === viewer ? '再次拼团' : '发起新的拼团' }
  if (team.some((member) => member.user_id === viewer)) return { text: '邀请好友拼团', action: 'invite' }
  return { text: '参与好友的拼团', action: 'join' }
}
