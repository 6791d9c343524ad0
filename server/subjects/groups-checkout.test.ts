// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import type { GroupOrderPreview } from '../../src/types/groups'
import { GroupOrderState } from '../../src/types/groups'
import { RefundState } from '../../src/types/refund'
import { goodsRefundLimit } from '../../src/models/goods-refund'
import { now } from '../base/time'
import { hurry } from '../base/world'
import { accounts } from '../records/account'
import { goodsRefundOf, changeState } from '../records/goods-refund'
import { payBack } from '../records/goods-refund-life'
import { changeStock, stockOf } from '../records/groups-goods'
import { groupOrders, teams } from '../records/groups'
import { issuedCoupons } from '../records/shop-coupon'
import { chenmo, here, logIn, register, send, token } from '../test-world'

const { Unpaid, Gathering, Preparing, Sent, Closed } = GroupOrderState

/**
 * Both tokens are assigned again before each test, so read them inside a test body. A value copied
 * while the tests are being collected would still be the empty string.
 */
let friendToken = ''
let thirdToken = ''
beforeEach(async () => {
  friendToken = await logIn(chenmo)
  thirdToken = (await register('13500135000')).token
  // This runs after the registration, so the new account gets 1000.00 too and every balance in a
  // test can be compared with the same starting sum.
  here(() => accounts().forEach((account) => (account.money = '1000.00')))
})

const call = (name: string, data: object, user?: string) => send('POST', `v1/vururada/groups/order/${name}`, data, user)
/**
 * The spread comes last, so a test names just the fields it changes. A groups_id of 0 asks for a
 * new team instead of an existing one.
 */
const draft = (more: object) => ({ goods_id: 3, sku_id: 301, number: 1, groups_id: 0, ladder_id: null, ...more })
/**
 * The type also stands before the spread, which lets a test pass 'alone'. For a team with sizes
 * the server itself turns 'group' into 'ladder'.
 */
const preview = (more: object, user?: string) =>
  call('getOrderGoodsList', { data: [draft({ type: 'group', ...more })] }, user)

/**
 * Follows the app's path: preview, address, then addOrder with the token from the preview. If the
 * preview refuses, its response is returned unchanged, so a test can read the message without
 * knowing which step refused.
 */
async function order(more: object = {}, user = token, coupon_id = 0) {
  const response = await preview(more, user)
  if (!response.code) return response
  const { token: orderToken, orderData } = response.data as GroupOrderPreview
  // addOrder accepts an address that belongs to the ordering user, so each order first adds one
  // under the same token.
  const { data: address } = await send(
    'POST',
    'v1/vururada/address/address',
    {
      type: 'add',
      data: {
        name: '陈默',
        mobile: '13900139000',
        province: '上海市',
        city: '上海市',
        district: '徐汇区',
        address: '天平路 1 号',
      },
    },
    user,
  )
  // Turns the preview's products into order lines: id becomes goods_id, and the sku and ladder
  // objects shrink to their ids. The rest passes through, including groupType and groups_id, which
  // addOrder needs to find the same kind of purchase and the same team again.
  const lists = orderData.lists.map(({ shop_id, remarks, products }) => ({
    shop_id,
    remarks,
    coupon_id,
    products: products.map(({ id, sku, ladder, ...line }) => ({
      ...line,
      goods_id: id,
      sku_id: sku.id,
      ladder_id: ladder?.id ?? 0,
    })),
  }))
  return call('addOrder', { order: { lists, address_id: address.id }, token: orderToken }, user)
}

type Made = Awaited<ReturnType<typeof order>>
/**
 * Pays from the balance with the token that addOrder returned, not the one from the preview. The
 * user must be the one who placed the order, so tests pass the friend's token here as well.
 */
const pay = ({ data }: Made, user?: string) =>
  send(
    'POST',
    'v1/vururada/pay/payment',
    { order_id: data.list[0].order_id, token: data.token, order_type: 'groups', type: 'balance', method: 'balance' },
    user,
  )
/**
 * Finds the record anew on each call, so the state is the present one and not the one from when
 * the order was made.
 */
const orderOf = ({ data }: Made) => here(() => groupOrders().find(({ id }) => id === data.list[0].order_id)!)
/**
 * Works for orders in teams. A line bought alone has an empty group_no, which leads to no team.
 */
const teamOfOrder = (madeOrder: Made) =>
  here(() => teams().find(({ group_no }) => group_no === orderOf(madeOrder).goods[0]!.group_no)!)
/**
 * Balances come in the order of the accounts: the main user is at 0 and the friend at 1.
 */
const balances = () => here(() => accounts().map(({ money }) => money))

it('gives the last place in a team to the user who pays first', async () => {
  const openedOrder = await order()
  // One piece at the team price of 79.90 plus 8.00 freight.
  expect(openedOrder.data.list[0].price).toBe('87.90')
  const { id } = teamOfOrder(openedOrder)
  // A team exists from the moment its first order is made, but nobody can join before that order
  // is paid.
  expect((await order({ groups_id: id }, friendToken)).msg).toBe('该团已满或已结束，请参加其他团或重新开团')
  await pay(openedOrder)
  expect([orderOf(openedOrder).state, (await order({ groups_id: id })).msg]).toEqual([
    Gathering,
    '您已参加该团，请在拼团订单中查看',
  ])

  // The team has room for one more, and both orders are accepted because an unpaid order doesn't
  // take a place. The payments decide who gets it.
  const [secondOrder, lateOrder] = [
    await order({ groups_id: id }, friendToken),
    await order({ groups_id: id }, thirdToken),
  ]
  // Both payments start together, and the friend's is sent first. The late one must fail as a
  // whole: no charge, a closed order and a notice that explains it.
  const answers = await Promise.all([pay(secondOrder, friendToken), pay(lateOrder, thirdToken)])
  expect(answers.map(({ code }) => code)).toEqual([1, 0])
  expect(answers[1].msg).toContain('该团已满，没有扣款')
  const notices = await send(
    'GET',
    'v1/vururada/notice/getnoticelist',
    { type: 'order', page: 1, courier: 0 },
    thirdToken,
  )
  expect(notices.data.data[0].content).toContain('该团已满，没有扣款')
  expect([openedOrder, secondOrder, lateOrder].map((madeOrder) => orderOf(madeOrder).state)).toEqual([
    Preparing,
    Preparing,
    Closed,
  ])
  expect(teamOfOrder(openedOrder)).toMatchObject({ state: 'success', members: [{ user_id: 1 }, { user_id: 2 }] })
  // Each successful payer is at 1000.00 - 87.90 = 912.10. The third user's balance is untouched.
  expect(balances()).toEqual(['912.10', '912.10', '1000.00', '1000.00', '1000.00'])
  here(hurry)
  expect(orderOf(openedOrder).state).toBe(Sent)
})

it('refunds the orders of an expired team, and returns the stock', async () => {
  const stock = here(() => stockOf(301))
  const madeOrder = await order({ number: 2 })
  await pay(madeOrder)
  const waiting = await order({ groups_id: teamOfOrder(madeOrder).id }, friendToken)
  // Unpaid orders hold stock as well: two paid pieces and one waiting piece make 3.
  expect(here(() => stockOf(301))).toBe(stock - 3)
  here(hurry)
  // Both orders close with the team, including the friend's, which was never paid and so has
  // nothing to refund.
  expect([orderOf(madeOrder).state, orderOf(waiting).state, teamOfOrder(madeOrder).state]).toEqual([
    Closed,
    Closed,
    'fail',
  ])
  expect([balances()[0], here(() => stockOf(301))]).toEqual(['1000.00', stock])
  const [bill] = (await send('POST', 'v1/vururada/pay/moneyLog', { page: 1 })).data.data
  // The refund covers the goods and the freight: 2 × 79.90 + 8.00 = 167.80.
  expect(bill).toMatchObject({ type: 'refund', money: '167.80' })
})

it('refunds an order in a stranger’s team that expires', async () => {
  // Picks a team from the initial records that has a single member, so the main user joins a team
  // that somebody else opened.
  const { id } = here(() => teams().find(({ goods_id, members }) => goods_id === 1 && members.length === 1)!)
  const madeOrder = await order({ goods_id: 1, sku_id: 101, groups_id: id })
  // Ends the team's time between the order and its payment, so the payment goes to a team whose
  // time is already up.
  here(() => (teamOfOrder(madeOrder).validitytime = now()))
  await pay(madeOrder)
  here(hurry)
  expect([orderOf(madeOrder).state, balances()[0]]).toEqual([Closed, '1000.00'])
})

it('refunds once if the seller had refused the refund before the team expired', async () => {
  const madeOrder = await order()
  await pay(madeOrder)
  const application = { order_id: orderOf(madeOrder).id, order_type: 'groups', goods: orderOf(madeOrder).goods[0]!.id }
  const reasons = { expressType: 0, type: 0, reason: 0, refund_content: '驳回', images: [] }
  await send('POST', 'v1/rededa.store.order.refund/addapply', { ...application, ...reasons })
  const refund = here(() => goodsRefundOf('groups', application.goods)!)
  // Sets the refusal directly on the record, since no seller acts in the test. The money then has
  // to come back through the expired team, not through this application.
  here(() => changeState(refund, RefundState.Refused))
  here(hurry)
  expect([orderOf(madeOrder).state, balances()[0]]).toEqual([Closed, '1000.00'])
  // After the team's refund, the old application must not open a second way to the same money. The
  // further hurry shows that nothing is paid back later either.
  expect((await send('GET', 'v1/vururada/refund/arbitrationRefund', { id: refund.id })).code).toBe(0)
  here(hurry)
  expect(balances()[0]).toBe('1000.00')
})

it('refunds the full price of goods that aren’t sent, including the freight', async () => {
  const application = { order_id: 3, order_type: 'groups', goods: 3, money: 27 }
  const reasons = { expressType: 0, type: 0, reason: 0, refund_content: '', images: [] }
  await send('POST', 'v1/rededa.store.order.refund/addapply', { ...application, ...reasons })
  here(hurry)
  // The application names 27, yet 28.00 comes back on top of the starting 1000.00.
  expect(balances()[0]).toBe('1028.00')
})

// The columns are the title, the goods and variant, the opener's expected state, and how many
// members the team should have afterwards.
it.each([
  ['while the team is open', 16, 1601, Gathering, 1],
  ['once it is full, and the others get their goods', 3, 301, Sent, 2],
])('sends nothing to a member who gets a refund %s', async (_, goods_id, sku_id, state, left) => {
  const openedOrder = await order({ goods_id, sku_id })
  await pay(openedOrder)
  const joinedOrder = await order({ goods_id, sku_id, groups_id: teamOfOrder(openedOrder).id }, friendToken)
  await pay(joinedOrder, friendToken)
  const application = {
    order_id: orderOf(joinedOrder).id,
    order_type: 'groups',
    goods: orderOf(joinedOrder).goods[0]!.id,
    expressType: 0,
    type: 0,
    reason: 0,
    refund_content: '',
    images: [],
    // The user asks for 1 yuan, but gets back all of it, since the goods won't arrive.
    money: 1,
  }
  await send('POST', 'v1/rededa.store.order.refund/addapply', application, friendToken)
  here(() => {
    // `hurry` would also end the time of an open team.
    if (state === Gathering) payBack(goodsRefundOf('groups', application.goods)!)
    else hurry()
  })
  expect([orderOf(joinedOrder).state, orderOf(openedOrder).state, balances()[1]]).toEqual([Closed, state, '1000.00'])
  // A refund in an open team frees the place, which leaves 1 member. A full team keeps both
  // members, so the opener's goods are still sent.
  expect(teamOfOrder(openedOrder).members).toHaveLength(left)
  // Goods that never arrive don't count towards the limit of two pieces.
  expect((await preview({ goods_id, sku_id, number: 2 }, friendToken)).code).toBe(1)
})

it('ends a team when its only member gets a refund, and still shows its leader', async () => {
  const openedOrder = await order()
  await pay(openedOrder)
  const { id, goods } = orderOf(openedOrder)
  const said = { expressType: 0, type: 0, reason: 0, images: [], money: 1 }
  const application = { ...said, order_id: id, order_type: 'groups', goods: goods[0]!.id }
  await send('POST', 'v1/rededa.store.order.refund/addapply', application)
  here(() => payBack(goodsRefundOf('groups', goods[0]!.id)!))
  const { data } = await send('GET', 'v1/vururada/groups/team/getGroupsDetails', { id: goods[0]!.group_no })
  // showTeam takes the leader from the first member, so this also proves that the refunded member
  // stays in the ended team. If the row were removed, user_id would be 0.
  expect(data).toMatchObject({ state: 'fail', user_id: 1, user: { nickname: '林小满' } })
})

it('sells the last piece once', async () => {
  // changeStock adds a difference, so this leaves exactly one piece: a stock of 50 would change by
  // -49.
  here(() => changeStock(301, 1 - stockOf(301)))
  const [one, other] = [await preview({}), await preview({}, friendToken)]
  // Both previews succeed because a preview reserves nothing. The piece is taken when the first
  // order is made, before any payment.
  expect([one.code, other.code]).toEqual([1, 1])
  expect((await order()).code).toBe(1)
  expect((await order({}, friendToken)).msg).toBe('您选的规格已售罄')
})

it('limits the unpaid goods of a user, but not the size of a single order', async () => {
  // The variant id follows from the goods id: goods 3 gives 301 and goods 7 gives 701.
  const alone = (number: number, goods_id = 3) =>
    order({ type: 'alone', goods_id, sku_id: goods_id * 100 + 1, number }, friendToken)
  // The limit looks at what is already unpaid, not at the new order. With nothing unpaid, even 31
  // pieces pass.
  const many = await alone(31)
  expect(many.code).toBe(1)
  await call('cancelOrder', { id: orderOf(many).id }, friendToken)
  const first = await alone(25)
  // The user has 25 unpaid pieces, so 5 more are accepted. That makes 30, and the next single
  // piece is refused, although it is of other goods.
  await alone(5, 4)
  const refusal = '未付款的订单最多保留30件商品，请先支付或取消待付款的订单'
  expect((await alone(1, 7)).msg).toBe(refusal)
  // The count is kept per user, so the main user can still order.
  expect((await order({ number: 1 })).code).toBe(1)
  // Cancelling takes the unpaid pieces from 30 down to 5, which makes room for a new order.
  await call('cancelOrder', { id: orderOf(first).id }, friendToken)
  expect((await alone(25, 7)).code).toBe(1)
})

// Each row ends with the expected total, freight included, or with the refusal. The main user can
// buy just one more piece of goods 16 in teams, so one piece passes and two are refused, while
// three bought alone are fine.
it.each([
  ['alone, without a limit', { type: 'alone', goods_id: 16, sku_id: 1601, number: 3 }, '65.70'],
  ['in a ladder, to the cent', { goods_id: 7, sku_id: 701, ladder_id: 72 }, '62.06'],
  ['alone, from goods without teams', { type: 'alone', goods_id: 11, sku_id: 0 }, '40.00'],
  ['in a team, up to the limit', { goods_id: 16, sku_id: 1601 }, '18.90'],
  ['in a team, beyond the limit', { goods_id: 16, sku_id: 1601, number: 2 }, '每人限拼2件，您还能拼1件'],
  ['in a ladder without a size', { goods_id: 7, sku_id: 701 }, '请选择阶梯拼团人数'],
  ['in a team, from goods without teams', { goods_id: 11, sku_id: 0 }, '该商品不能拼团，请单独购买'],
  ['in half pieces', { number: 1.5 }, '请选择购买数量'],
  ['without a variant', { sku_id: 0 }, '请选择规格'],
])('prices what is bought %s', async (_, more, result) => {
  const { data, msg } = await preview(more)
  // A refused preview has no data, so its message is compared instead of a total.
  expect(data ? data.orderData.statis.allsub : msg).toBe(result)
})

it('accepts a coupon once, and returns it when the order is closed', async () => {
  for (const [coupon, reason] of [
    [2, '优惠券不适用于该商品，请重新选择'],
    [5, '优惠券已使用或已过期，请重新选择'],
  ] as const)
    expect((await order({ number: 2 }, token, coupon)).msg).toBe(reason)
  // The coupon's limit is exactly the price of the goods.
  here(() => (issuedCoupons()[0]!.limit = '159.80'))
  // The goods cost 2 × 79.90 = 159.80, so a limit of the same amount must still count as reached.
  // The total is 159.80 + 8.00 - 20.00 = 147.80.
  const madeOrder = await order({ number: 2 }, token, 1)
  expect(madeOrder.data.list[0].price).toBe('147.80')
  // Spending the coupon doesn't allow the user to claim another one.
  expect((await send('POST', 'v1/vururada/coupon/receive', { id: 1 })).msg).toBe('每人仅限领取1张')
  expect((await order({ number: 2 }, token, 1)).msg).toBe('优惠券已使用或已过期，请重新选择')
  expect(orderOf(madeOrder)).toMatchObject({ state: Unpaid, discount_price: '20.00', freight_price: '8.00' })
  // The order was never paid, so hurry closes it. The same coupon must then be accepted again.
  here(hurry)
  expect((await order({ number: 2 }, token, 1)).code).toBe(1)
})

it('returns the exact refund limit for three pieces that were bought with a coupon', async () => {
  const madeOrder = await order({ goods_id: 1, sku_id: 101, number: 3, type: 'alone' }, token, 1)
  await pay(madeOrder)
  // The order has to move on several steps after the payment before the application below is made.
  for (let step = 0; step < 3; step++) here(hurry)
  const { id: order_id, goods, price } = orderOf(madeOrder)
  const said = { expressType: 1, type: 1, reason: 0, refund_content: '', images: [], money: 50 }
  const application = { ...said, order_id, order_type: 'groups', goods: goods[0]!.id }
  const { refund_id: id } = (await send('POST', 'v1/rededa.store.order.refund/addapply', application)).data
  const { data } = await send('GET', 'v1/vururada/refund/getRefundInfo', { id })
  expect(data.price).toBe('50.00')
  // A discount on three pieces need not divide into whole cents: 20.00 / 3 is 6.666… . The limit
  // must still equal the order's total, without a cent lost to rounding.
  expect(goodsRefundLimit(data).limit).toBe(Number(price))
})

it('offers a team to guests, but not to its own members', async () => {
  const madeOrder = await order()
  await pay(madeOrder)
  const { id, group_no } = teamOfOrder(madeOrder)
  const goods = async (user: string) =>
    (await send('GET', 'v1/vururada/groups/product/goods', { id: 3, groups_id: id }, user)).data.groups
  // An empty token makes the request as a guest. The team is for two and has one member, so
  // groups_num, the places left, is 1.
  expect(await goods('')).toMatchObject({ type: 2, choiceList: { id, groups_num: 1, user: { nickname: '林小满' } } })
  const { type, choiceList } = await goods(token)
  // The link to one's own team falls back to the plain page: type 1 and no chosen team.
  expect([type, choiceList]).toEqual([1, undefined])
  const { data: team } = await send('GET', 'v1/vururada/groups/team/getGroupsDetails', { id: group_no }, '')
  expect(team).toMatchObject({
    id,
    state: 'start',
    user_id: 1,
    orderGoods: { group_price: '79.90', difference: '鸡肉慕斯' },
  })
})
