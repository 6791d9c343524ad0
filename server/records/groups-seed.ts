import { GroupOrderState } from '../../src/types/groups'
import { bcadd, bcmul, bcsum } from '../../src/common/decimal'
import { money } from '../../src/common/number'
import { DAY, HOUR, now } from '../base/time'
import { openTeams } from '../seeds/groups-goods'
import { seededAddresses } from './address'
import { differenceText, laddersOf, parcelOf, skusOf } from './groups-goods'
import { newTeam, strangersTeam, TEAM_SECONDS, teamNumber, type Team } from './groups-team'
import type { GroupLine, GroupOrder } from './groups'
import { members } from './people'
import { seededGoods } from './shop-goods'

/** The orders from shops and the open teams that exist when the server starts. */

const { Unpaid, Gathering, Preparing, Sent, Received, Completed, Closed } = GroupOrderState

type BoughtLine = [goods_id: number, difference: string, number?: number, freight?: string]

/** Orders of 林小满. The later ones have refunds, which are in `seeds/goods-refund.ts`. */
const orderSeeds: [state: GroupOrderState, daysAgo: number, ...lines: BoughtLine[]][] = [
  [Unpaid, 0, [4, '原味']],
  [Unpaid, 0, [8, '米色', 5]],
  [Gathering, 0, [15, '三色装', 1, '8.10']],
  [Received, 6, [2, '小型犬 2kg', 1, '8.50'], [3, '鸡肉慕斯', 2]],
  [Sent, 7, [7, '原味 4 包', 2]],
  [Received, 9, [13, '1.5m 橙色']],
  [Received, 10, [18, '燕麦 500ml']],
  [Received, 10, [23, '200 片', 2, '6.00']],
  [Completed, 18, [16, '附 3 个替换头']],
  [Completed, 15, [1, '成猫 1.5kg']],
  [Received, 10, [21, '中号', 1, '12.00']],
  [Preparing, 2, [5, '6 支装']],
  [Sent, 18, [17, '5 只装']],
  [Closed, 25, [19, '']],
]

function seededLine(
  [goods_id, difference, number = 1, freight = '0']: BoughtLine,
  id: number,
  order: number,
): GroupLine {
  const goods = seededGoods[goods_id - 1]!
  const sku = skusOf(goods).find((sku) => differenceText(sku) === difference)!
  return {
    id,
    goods_id,
    sku_id: sku.id,
    image: goods.image,
    title: goods.title,
    difference,
    price: sku.price,
    number,
    actual_payment: bcmul(sku.price, number),
    freight_price: money(freight),
    group_type: goods.people_num ? 'group' : 'alone',
    group_no: goods.people_num ? teamNumber(order * 10 + id) : '',
  }
}

function seededOrder(
  [orderState, daysAgo, ...lines]: (typeof orderSeeds)[number],
  at: number,
  line: number,
): GroupOrder {
  const id = at + 1
  const goods = lines.map((bought, at) => seededLine(bought, line + at, id))
  const order_price = bcsum(goods.map(({ actual_payment }) => actual_payment))
  const freight_price = bcsum(goods.map(({ freight_price }) => freight_price))
  const createtime = now() - daysAgo * DAY - HOUR
  /** Returns when the order reached a state, or 0 if it hasn't. Closed orders were never paid. */
  const momentOf = (state: GroupOrderState, seconds: number) =>
    orderState >= state && orderState < Closed ? createtime + seconds : 0
  const delivertime = momentOf(Sent, DAY)
  const taketime = momentOf(Received, 4 * DAY)
  return {
    id,
    user_id: 1,
    order_no: `T20261220${String(id).padStart(4, '0')}`,
    title: goods[0]!.title,
    state: orderState,
    price: bcadd(order_price, freight_price),
    order_price,
    freight_price,
    discount_price: '0.00',
    remarks: '',
    address: seededAddresses()[0]!,
    createtime,
    paymenttime: momentOf(Gathering, 60),
    delivertime,
    taketime,
    dealtime: momentOf(Completed, 6 * DAY),
    payway: 0,
    shop_id: seededGoods[goods[0]!.goods_id - 1]!.shop_id,
    freight_type: 1,
    parcel: delivertime ? parcelOf(id, delivertime, taketime) : undefined,
    goods,
  }
}

export function seededGroupOrders(): GroupOrder[] {
  let line = 1
  return orderSeeds.map((seed, at) => {
    const order = seededOrder(seed, at, line)
    line += order.goods.length
    return order
  })
}

/** Returns the team of a seeded order. An open team has room for one more member. */
function teamOfLine({ state, user_id }: GroupOrder, { goods_id, sku_id, group_no }: GroupLine, id: number): Team {
  const goods = seededGoods[goods_id - 1]!
  const team = { ...newTeam(id, goods, sku_id, laddersOf(goods)[0]), group_no }
  if (state === Unpaid) return team
  const isFull = state !== Gathering
  const otherMembers = members.slice(id, id + team.people_num - (isFull ? 1 : 2)).map(({ id }) => ({ user_id: id }))
  return {
    ...team,
    state: isFull ? 'success' : 'start',
    members: [{ user_id }, ...otherMembers],
    validitytime: now() + (isFull ? -DAY : TEAM_SECONDS - HOUR),
  }
}

export function seededTeams(orders: GroupOrder[]): Team[] {
  const ownLines = orders.flatMap((order) =>
    order.goods.filter(({ group_no }) => group_no).map((line) => ({ order, line })),
  )
  return [
    ...ownLines.map(({ order, line }, at) => teamOfLine(order, line, at + 1)),
    ...openTeams.map(([goods_id, size, tier], at) => {
      const goods = seededGoods[goods_id - 1]!
      return strangersTeam(ownLines.length + at + 1, goods, size, laddersOf(goods)[tier ?? 0])
    }),
  ]
}
