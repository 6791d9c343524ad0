// @vitest-environment node
import { expect, it } from 'vitest'
import { GroupOrderState, type GroupOrder } from '../../src/types/groups'
import { OrderLineRefundStatus } from '../../src/types/order'
import { RefundState } from '../../src/types/refund'
import { bcsub } from '../../src/common/decimal'
import { hurry } from '../base/world'
import { groupOrders } from '../records/groups'
import { shops } from '../records/shop'
import { chenmo, here, logIn, send } from '../test-world'

/**
 * These states are written straight into records and compared with answers, so the cases below
 * stay readable without raw numbers.
 */
const { Unpaid, Preparing, Sent, Received, Completed, Closed } = GroupOrderState

/**
 * Posts one order action by route name. The fields in more are spread after id, so they are added
 * to the body and would win over an id given twice.
 */
const call = (name: string, id: number, more: object = {}, user?: string) =>
  send('POST', `v1/vururada/groups/order/${name}`, { id, ...more }, user)
/**
 * Reads the order through the API instead of the records, so the assertions also see derived
 * fields such as refund_status. An order that is deleted or belongs to someone else can't be read
 * this way.
 */
const order = async (id: number): Promise<GroupOrder> =>
  (await send('GET', 'v1/vururada/groups/order/getOrderInfo', { id })).data
/**
 * State 0 switches the filter of the route off, so list(0) covers orders in every state. Only the
 * first page is read.
 */
const list = async (state: number) =>
  (await send('GET', 'v1/vururada/groups/order/getOrderList', { state, page: 1 })).data.data as GroupOrder[]
/** Sets the state of an order. */
const put = (id: number, state: GroupOrderState) =>
  here(() => (groupOrders().find((kept) => kept.id === id)!.state = state))

/**
 * Ids of seeded orders. TOYS is used where nothing has been sent yet, PAID where no parcel exists.
 */
const [FOOD, TOYS, PAID] = [1, 3, 12]
/**
 * Order 5 and the refund that is already open on its line. Tests that need a fresh application for
 * this line close refund 8 first.
 */
const [LITTER, ITS_REFUND] = [5, 8]

// An undefined last column means that the action is refused. For example, confirmOrder on order 5
// in state Preparing has to answer code 0 and leave the order in Preparing.
it.each([
  ['cancelOrder', FOOD, Unpaid, Closed],
  ['cancelOrder', FOOD, Preparing, undefined],
  ['confirmOrder', 5, Sent, Received],
  ['confirmOrder', 5, Preparing, undefined],
  ['delOrder', FOOD, Unpaid, undefined],
])('%s of order %i in state %i leads to %s', async (name, id, before, after) => {
  // The state is written directly, without the steps that normally lead to it, so each case
  // depends only on the state check of the route.
  put(id, before)
  expect((await call(name, id)).code).toBe(after ? 1 : 0)
  expect((await order(id)).state).toBe(after ?? before)
})

it('hides deleted orders, and the orders of other users', async () => {
  await call('cancelOrder', FOOD)
  // A cancelled order can still be found by its owner, so the cashier has to refuse it because of
  // its state.
  const payment = { order_id: FOOD, order_type: 'groups' }
  expect((await send('POST', 'v1/vururada/pay/getPay', payment)).msg).toBe('订单已取消，无法支付')
  // Closing alone keeps the order in the list. Only delOrder hides it, and that needs the closed
  // state reached above.
  expect((await list(0)).map(({ id }) => id)).toContain(FOOD)
  await call('delOrder', FOOD)
  expect((await list(0)).map(({ id }) => id)).not.toContain(FOOD)
  // Another user's order gets the same words as a deleted one, so the answer doesn't reveal that
  // it exists.
  expect((await call('cancelOrder', 2, {}, await logIn(chenmo))).msg).toBe('订单不存在或已删除')
})

it('accepts a new address until the parcel is sent', async () => {
  const move = () => call('editOrderAddress', FOOD, { address_id: 2 })
  expect((await move()).code).toBe(1)
  // The address comes back in the shape that orders show, and toEqual fails on extra defined
  // fields, so no other field of the address record may leak into it.
  expect((await order(FOOD)).address).toEqual({
    name: '林阿姨',
    mobile: '13800138066',
    address: '浙江省/杭州市/西湖区/文三路298号',
    address_name: '翠苑新村',
    buildingnumber: '2幢3单元401室',
  })
  put(FOOD, Sent)
  expect((await move()).msg).toBe('订单已发货或已结束，不能再修改地址')
  // Address 2 was accepted for order 1, so this refusal comes from the state of order 3, which is
  // neither Unpaid nor Preparing.
  expect((await call('editOrderAddress', TOYS, { address_id: 2 })).code).toBe(0)
})

it('returns the refund status of each line', async () => {
  // Order 10 shows a closed refund as Closed because the order has reached Completed or a later
  // state. Before that, the same refund would show as None.
  const [done, closed] = [await order(9), await order(10)]
  expect(done.goods[0]).toMatchObject({ refund_status: OrderLineRefundStatus.Done, refund_id: expect.any(Number) })
  expect(closed.goods[0]).toMatchObject({ refund_status: OrderLineRefundStatus.Closed })
  // Lines without a refund carry the id 0, not undefined.
  expect((await order(4)).goods.map(({ refund_id }) => refund_id)).toEqual([0, 0])
  // Goods that are still on their way may never come, so the user can ask again.
  await send('GET', 'v1/vururada/refund/closeRefund', { id: ITS_REFUND })
  // Order 5 isn't completed yet, so its closed refund counts as none.
  expect((await order(LITTER)).goods[0]).toMatchObject({ refund_status: OrderLineRefundStatus.None })
})

it('refunds exactly the amount that it has returned as the limit', async () => {
  const refund = 'v1/rededa.store.order.refund'
  // The goods field is the id of an order line, not of a product. The same body serves the price
  // query, the application and the later edit.
  const said = { order_id: TOYS, order_type: 'groups', goods: 3, expressType: 1, type: 1, reason: 0, images: [] }
  expect((await send('POST', `${refund}/calculatePriceBeforeRefund`, said)).data).toBe('28.00')
  // The application asks for 5, but the refund is made out for the full 28.00, as the next
  // assertion shows.
  const { refund_id: id } = (await send('POST', `${refund}/addapply`, { ...said, money: 5 })).data
  expect((await send('GET', 'v1/vururada/refund/getRefundInfo', { id })).data.price).toBe('28.00')
  // Editing with another price is accepted as a request, yet the price stays at 28.00.
  const edit = (price: string) => send('POST', 'v1/vururada/refund/editRefund', { ...said, id, price })
  expect((await edit('5')).code).toBe(1)
  expect((await send('GET', 'v1/vururada/refund/getRefundInfo', { id })).data.price).toBe('28.00')
  // The goods aren't sent yet, so nothing has to go back, whatever the user has said of a parcel.
  here(hurry)
  // The paid refund covered the order, so the order is closed instead of being sent.
  expect((await order(TOYS)).state).toBe(Closed)
  // A refund that was paid can't be changed or paid again.
  expect((await edit('28')).msg).toBe('退款状态已变更，不能再修改申请')
  const parcel = { id, express_no: 'SF1234567', express_name: 'shunfeng' }
  expect((await send('POST', 'v1/vururada/refund/toExpress', parcel)).msg).toBe('退款状态已变更，不能再填写退货物流')
  // For goods that have arrived, the user can request less than the price. The seller refuses a return for nothing.
  const sent = { ...said, order_id: 4, goods: (await order(4)).goods[0]!.id }
  // The parameter is unknown because the cases pass amounts that the page wouldn't normally send,
  // such as an empty one.
  const ask = (money: unknown) => send('POST', `${refund}/addapply`, { ...sent, money })
  expect((await ask('9999')).msg).toContain('退款金额不能超过')
  // An empty amount is accepted as an application and gets an id. The refusal comes later, when
  // the seller's answer is hurried along.
  const refused = (await ask('')).data.refund_id
  here(hurry)
  expect((await send('GET', 'v1/vururada/refund/getRefundInfo', { id: refused })).data).toMatchObject({
    state: RefundState.Refused,
    refuse_content: '退款金额为0元，请修改申请',
  })
})

it('still sends the other goods of an order when some are refunded', async () => {
  // Order 4 is put back to the time before dispatch. The parcel and the time of receipt have to go
  // too, or the order would contradict its state.
  here(() => Object.assign(groupOrders()[3]!, { state: Preparing, taketime: 0, parcel: undefined }))
  const goods = (await order(4)).goods[1]!.id
  const said = { order_id: 4, order_type: 'groups', goods, expressType: 0, type: 0, reason: 0, images: [] }
  await send('POST', 'v1/rededa.store.order.refund/addapply', said)
  here(hurry)
  // The empty object matches the first line whatever it holds. The order stays in Preparing
  // because that line still has to be sent.
  expect(await order(4)).toMatchObject({ state: Preparing, goods: [{}, { refund_status: OrderLineRefundStatus.Done }] })
})

it('refuses to close a refund whose goods were returned', async () => {
  // Refund 14 is seeded with goods already on their way back, where closing would leave the seller
  // with the goods and the money.
  const { msg } = await send('GET', 'v1/vururada/refund/closeRefund', { id: 14 })
  expect(msg).toBe('商品已寄回，卖家签收后退款')
})

// The columns say when the user confirms receipt, what differs in the application, and then the
// expected order state, line status and change of balance. In the first case the parcel is never
// confirmed, so the order closes and 113.80 comes back. In the last case the goods have to be
// returned first, so the balance hasn't moved yet.
it.each([
  ['is on its way', 'never', {}, Closed, OrderLineRefundStatus.Done, '113.80'],
  ['is received while the seller decides', 'later', {}, Completed, OrderLineRefundStatus.Refused, '0.00'],
  ['has been received', 'before', {}, Completed, OrderLineRefundStatus.Refused, '0.00'],
  ['lacks a part', 'before', { expressType: 1, reason: 5 }, Completed, OrderLineRefundStatus.Returning, '0.00'],
])(
  'never leaves the user with both the goods and the money if the parcel %s',
  async (_, received, more, state, refund_status, back) => {
    // The seeded refund has to be closed first, because the line is needed for a new application.
    await send('GET', 'v1/vururada/refund/closeRefund', { id: ITS_REFUND })
    const balance = async () => (await send('POST', 'v1/vururada/pay/getBalance')).data
    const before = await balance()
    const [line] = (await order(LITTER)).goods
    const said = { expressType: 0, type: 0, reason: 2, images: [], money: '113.80', ...more }
    const application = { ...said, order_id: LITTER, order_type: 'groups', goods: line!.id }
    // Receipt is confirmed either before the application or between it and the seller's decision.
    // The second order of events is the risky one, since the application was made while the parcel
    // was still travelling.
    if (received === 'before') await call('confirmOrder', LITTER)
    await send('POST', 'v1/rededa.store.order.refund/addapply', application)
    if (received === 'later') await call('confirmOrder', LITTER)
    here(hurry)
    expect(await order(LITTER)).toMatchObject({ state, goods: [{ refund_status }] })
    // The difference is taken from the balance before the application, so the seeded amount
    // doesn't matter.
    expect(bcsub(await balance(), before)).toBe(back)
  },
)

it('returns the tracking history once a parcel is sent', async () => {
  expect((await call('getLogistics', PAID)).msg).toBe('卖家还没有发货')
  // The newest entry comes first, and the words are the short ones that these pages expect.
  const { express, kuaidi } = (await call('getLogistics', 5)).data
  expect(kuaidi).toMatchObject({ name: '韵达快递', tel: '95546' })
  expect(express.map(({ status }: { status: string }) => status)).toEqual(['在途', '揽收'])
})

it('accepts a review once, shows it with the goods, and counts it for the shop', async () => {
  const { goods, shop_id } = await order(4)
  // The scores are copied, because rating the shop may change the same object and the comparison
  // below would then see no difference.
  const scores = () => here(() => ({ ...shops()[shop_id - 1]!.scores }))
  const before = scores()
  const goodsList = goods.map(({ id }) => ({ id, state: 1, comment: '颗粒偏大', imgList: [] }))
  // The id is 0 because commentOrder reads order_id. Only deliver varies, so a single missing star
  // decides the first case.
  const say = (deliver: number) =>
    call('commentOrder', 0, {
      order_id: 4,
      shop: { id: shop_id, describe: 1, logistics: 5, service: 1, deliver },
      goodsList,
    })
  // The refused attempt must leave nothing behind, or the valid one after it would count as a
  // second review.
  expect((await say(0)).msg).toBe('请给店铺评分')
  expect((await say(1)).code).toBe(1)
  expect(await order(4)).toMatchObject({ state: Completed, dealtime_text: expect.stringMatching(/^20/) })
  const shown = (await send('GET', 'v1/vururada/groups/product/goods', { id: goods[1]!.goods_id })).data
  expect(shown.comment_list.data[0]).toMatchObject({ content: '颗粒偏大', score: 3, suk: '鸡肉慕斯' })
  // One star for the description lowers that score, while five for logistics raise the other one,
  // so mixed-up fields would be noticed.
  expect(shown.shop.score_describe).toBeLessThan(before.describe)
  expect(scores().logistics).toBeGreaterThan(before.logistics)
  expect((await say(1)).code).toBe(0)
  here(hurry)
  // Pending timers must not move an order that the review has already completed.
  expect((await order(4)).state).toBe(Completed)
})
