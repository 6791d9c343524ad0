import { bcdiv, bcmul, money } from '@/common/number'
import type { GroupGoods, GroupLineType, GroupSku, LadderTier } from '@/types/groups'

/** What one piece costs in the way that it is bought. */
export function groupPrice(
  { price, market_price }: Pick<GroupSku, 'price' | 'market_price'>,
  type: GroupLineType,
  tier?: Pick<LadderTier, 'discount'>,
): string {
  if (type === 'alone') return money(market_price)
  return money(tier ? bcdiv(bcmul(price, tier.discount), 100) : price)
}

const JOINABLE = 2

/** The team that the page of the goods was opened for, as long as it can be joined. */
export const joinedTeam = ({ groups }: Pick<GroupGoods, 'groups'>) =>
  (groups.type === JOINABLE && groups.choiceList) || undefined
