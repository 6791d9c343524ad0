/*
 * Prices a purchase of shop goods and turns it into an unpaid order, bought alone or in a team.
 * The preview and the order both go through readPurchase, which checks stock, limits and the team
 * and works out the price, so no price is taken from the app. The preview issues a token that the
 * order must hand back, and addOrder uses it up once its checks have passed. From then on the
 * unpaid order holds the stock and any coupon, while a place in the team is taken by payment.
 */
import { LONGEST_TEXT } from '../../src/common/limits'
import { GroupOrderState, type GroupOrderPreview, type GroupPreviewProduct } from '../../src/types/groups'
import { bcadd, bcmul, bcsub } from '../../src/common/decimal'
import { shopTotal } from '../../src/models/coupon'
import { groupPrice } from '../../src/models/groups'
import { nextId, ownRecord, refuse, type Input } from '../base/call'
import { signedProofs } from '../base/signed-proofs'
import { now } from '../base/time'
import { addresses, defaultAddress } from '../records/address'
import type { Call, Routes } from '../records/call'
import { payableOrders } from '../records/cashier'
import {
  changeStock,
  differenceText,
  freightOf,
  goodsOf,
  laddersOf,
  purchaseLimitOf,
  skusOf,
  stockOf,
} from '../records/groups-goods'
import { addGroupOrder } from '../records/groups-life'
import { isMember, isOpenTeam, newTeam, type Team } from '../records/groups-team'
import { groupOrders, teamOrders, teams, type GroupLine, type GroupOrder } from '../records/groups'
import { couponsFor, spendShopCoupon, usableCoupon } from '../records/shop-coupon'
import { shopOf } from '../records/shop'
import type { ShopGoods } from '../records/shop-goods'
import type { Counter } from '../records/statistics'
import { checkUnpaid } from '../records/unpaid'
import { tradeNumber } from '../records/wallet'

/** The checkout for goods of shops. */

const { Unpaid, Completed, Closed } = GroupOrderState

/**
 * The comparison relies on the numeric order of the states, so a new state must get a number on
 * the right side of Completed.
 */
export const counters: Counter = (user) => ({
  order: { groups: groupOrders().filter(({ user_id, state }) => user_id === user.id && state < Completed).length },
})

/* ---- rules ---- */

const piecesOf = (user: { id: number }, isSelected: (line: GroupLine, state: GroupOrderState) => unknown) =>
  groupOrders()
    .filter(({ user_id }) => user_id === user.id)
    .flatMap(({ goods, state }) => goods.filter((line) => isSelected(line, state)))
    .reduce((sum, { number }) => sum + number, 0)

/** Returns how many pieces the user has bought in teams. */
const boughtBy = (user: { id: number }, { id }: ShopGoods) =>
  piecesOf(
    user,
    ({ goods_id, group_no, isDropped }, state) => state !== Closed && goods_id === id && group_no && !isDropped,
  )

/**
 * A limit of 0 means that there is none. With a limit of 2 and 1 piece bought, one more piece
 * passes and two are refused with a message that 1 is left. The default of 1 answers whether the
 * user can buy anything more.
 */
function checkLimit(user: { id: number }, goods: ShopGoods, number = 1) {
  const limit = purchaseLimitOf(goods)
  const piecesLeft = limit - boughtBy(user, goods)
  if (!limit || number <= piecesLeft) return
  refuse(piecesLeft > 0 ? `每人限拼${limit}件，您还能拼${piecesLeft}件` : `每人限拼${limit}件，您已达到上限`)
}

/**
 * The team must belong to the same goods, or a price could be combined with a team for something
 * else.
 */
function joinableTeam(id: number, goods: ShopGoods, user: { id: number }): Team {
  const team = teams().find((row) => row.id === id && row.goods_id === goods.id)
  if (!team || !isOpenTeam(team)) refuse('该团已满或已结束，请参加其他团或重新开团')
  // Payment makes a user a member, so an unpaid order has to be looked up separately. Without
  // that, one user could place several orders for the same team before paying.
  const isIn =
    isMember(team, user) || teamOrders(team).some((order) => order.user_id === user.id && order.state === Unpaid)
  return isIn ? refuse('您已参加该团，请在拼团订单中查看') : team
}

/** Reads the goods, the variant and the team that the user wants, and checks that they are still available. */
function readPurchase({ user }: Call, line: Input, type: string) {
  const goods = goodsOf(line.number('goods_id'))
  const skus = skusOf(goods)
  // Goods with a single variant don't need a choice: a sku_id of 0 then selects that variant. With
  // several variants an unknown id is refused.
  const sku =
    skus.find(({ id }) => id === line.number('sku_id')) ?? (skus.length === 1 ? skus[0]! : refuse('请选择规格'))
  // A count of 0 is falsy and is refused here like a missing one.
  const number = line.count('number', 0) || refuse('请选择购买数量')
  const stock = stockOf(sku.id)
  // Buying exactly what is left is allowed. Pieces in unpaid orders have already been taken off
  // this stock.
  if (number > stock) refuse(stock ? `库存不足，只剩${stock}件` : '您选的规格已售罄')
  // Counts unpaid pieces of all goods, bought alone or in teams. The new number is left out, so a
  // single large order passes as long as the earlier ones are within the limit.
  const unpaidPieces = piecesOf(user, (_, state) => state === Unpaid)
  checkUnpaid('件商品', unpaidPieces)
  // Returns before the team rules, so the purchase limit doesn't apply to goods bought alone. Any
  // type other than 'alone' is treated as a team purchase.
  if (type === 'alone') return { goods, sku, number, type: 'alone' as const, price: groupPrice(sku, 'alone') }

  if (!goods.people_num) refuse('该商品不能拼团，请单独购买')
  checkLimit(user, goods, number)
  const groups_id = line.number('groups_id')
  // Without a team here, addOrder opens a new one.
  const team = groups_id ? joinableTeam(groups_id, goods, user) : undefined
  const tiers = laddersOf(goods)
  // New members pay the price of their team.
  const tier = team?.tier ?? tiers.find(({ id }) => id === line.number('ladder_id'))
  // Goods with sizes have no plain team price, so a size must come from the joined team or from
  // the request.
  if (tiers.length && !tier) refuse('请选择阶梯拼团人数')
  const lineType = tier ? ('ladder' as const) : ('group' as const)
  return { goods, sku, number, type: lineType, team, tier, price: groupPrice(sku, lineType, tier) }
}

/** Returns the only row. The app orders one product at a time. */
const onlyRow = (rows: Input[]) => (rows.length === 1 ? rows[0]! : refuse('订单信息有误，请重新选择商品'))

/* ---- endpoints ---- */

/** Each token allows one order. */
const tokens = signedProofs<number>(24 * 60)

/**
 * Changes no stock and no orders, so it can be repeated freely. What it shows is checked again
 * when the order is made.
 */
function preview(call: Call): GroupOrderPreview {
  const { user, input } = call
  const draft = onlyRow(input.records('data'))
  const { goods, sku, number, type, team, tier, price } = readPurchase(call, draft, draft.text('type'))
  const { id, title, image, shop_id, shop_category_id } = goods
  const { thumbnail: _, ...soldSku } = sku
  const freight = freightOf(shop_id)
  // The prices are decimal strings, and the bc functions keep cents exact: 79.90 × 2 = 159.80, and
  // with 8.00 freight 167.80.
  const order_price = bcmul(price, number)
  const sub_price = bcadd(order_price, freight.price)
  // The app sends these fields back with the order, where groupType and groups_id lead to the same
  // purchase.
  const product: GroupPreviewProduct = {
    id,
    title,
    image,
    shop_category_id,
    number,
    freight_id: shop_id,
    groupType: type,
    groups_id: team?.id ?? 0,
    sku: soldSku,
    ladder: tier,
  }
  return {
    token: tokens.issue(user.id),
    orderData: {
      lists: [
        {
          shop_id,
          shop_name: shopOf(goods).shopname,
          products: [product],
          coupon: couponsFor(user, { shop_id, shelves: [shop_category_id], price: order_price }),
          order_price,
          freight,
          freight_price_bak: freight.price,
          sub_price,
          number,
          remarks: '',
        },
      ],
      statis: { allnum: number, allsub: sub_price },
    },
    addressData: defaultAddress(user),
  }
}

/** Creates an order. All checks come first, so that a refused order changes nothing. */
function addOrder(call: Call) {
  const { user, input } = call
  const order = input.record('order') ?? refuse('缺少订单信息')
  const token = input.text('token')
  // Reads the token without using it up, so a user whose order is refused below can correct it and
  // send it again. The token is also tied to the user who asked for the preview.
  if (tokens.read(token) !== user.id) refuse('订单已提交或已失效，请在拼团订单中查看')
  const shopPart = onlyRow(order.records('lists'))
  const line = onlyRow(shopPart.records('products'))
  const address = ownRecord(addresses(), order.number('address_id'), user, '请重新选择收货地址')

  // Stock, limits and the team may have changed since the preview, so they are all checked again.
  const purchase = readPurchase(call, line, line.text('groupType'))
  const { goods, sku, number, type, price } = purchase
  const { shop_id, shop_category_id, title, image } = goods
  const order_price = bcmul(price, number)
  const coupon_id = shopPart.number('coupon_id')
  // The coupon is measured against the goods alone: freight doesn't help to reach its limit.
  const coupon = usableCoupon(user, coupon_id, { shop_id, shelves: [shop_category_id], price: order_price })
  const { freight, total } = shopTotal(order_price, freightOf(shop_id).price, coupon)
  // A coupon may be worth more than the goods.
  const paidForGoods = Number(total) > Number(freight) ? bcsub(total, freight) : '0.00'

  const id = nextId()
  const createtime = now()
  // The amounts must add up: goods of 159.80, freight of 8.00 and a total of 147.80 give a
  // discount of 20.00, an actual_payment of 139.80 and a line freight of 8.00. If the total falls
  // to the freight or below, the goods count as 0.00 and the line's freight is the whole total.
  // The address is copied, so that the order keeps its own fields.
  const newOrder: GroupOrder = {
    id,
    user_id: user.id,
    order_no: `T${tradeNumber(id, createtime)}`,
    title,
    state: Unpaid,
    price: total,
    order_price,
    freight_price: freight,
    discount_price: bcsub(bcadd(order_price, freight), total),
    remarks: shopPart.text('remarks', LONGEST_TEXT),
    address: { ...address },
    createtime,
    paymenttime: 0,
    delivertime: 0,
    taketime: 0,
    dealtime: 0,
    payway: 0,
    shop_id,
    freight_type: 1,
    goods: [
      {
        id: nextId(),
        goods_id: goods.id,
        sku_id: sku.id,
        image,
        title,
        difference: differenceText(sku),
        price,
        number,
        actual_payment: paidForGoods,
        freight_price: bcsub(total, paidForGoods),
        group_type: type,
        group_no: type === 'alone' ? '' : (purchase.team ?? openTeam(purchase)).group_no,
      },
    ],
  }
  // From here on the order goes through. The token goes first, so the same order can't be sent
  // twice.
  tokens.take(token)
  // Stock is held while the order is unpaid, which is why the last piece can't be sold twice.
  changeStock(sku.id, -number)
  if (coupon) spendShopCoupon(coupon_id, id)
  addGroupOrder(newOrder)
  return payableOrders(user, [newOrder], 'groups')
}

/**
 * The new team gets its goods, variant and size, but no member yet. Its opener joins by paying,
 * just like the others.
 */
function openTeam({ goods, sku, tier }: ReturnType<typeof readPurchase>): Team {
  const team = newTeam(nextId(), goods, sku.id, tier)
  teams().push(team)
  return team
}

export const routes: Routes = {
  'GET /v1/vururada/groups/order/getOrderPurchaseLimit': ({ user, input }) =>
    checkLimit(user, goodsOf(input.number('id'))),
  'POST /v1/vururada/groups/order/getOrderGoodsList': preview,
  'POST /v1/vururada/groups/order/addOrder': addOrder,
}
