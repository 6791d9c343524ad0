// @vitest-environment node
import { expect, it } from 'vitest'
import type { CourierReview } from '../../src/types/review'
import { dayFromNow } from '../base/time'
import { hurry } from '../base/world'
import { accounts } from '../records/account'
import { annualCards, countCards, issueCard } from '../records/cards'
import { addresses } from '../records/address'
import { orders } from '../records/order'
import { sitterServices } from '../records/sitter-services'
import { chenmo, here, logIn, send } from '../test-world'

/**
 * Both helpers add the version to the path. Without a user, the request is sent as account 1.
 */
const read = (path: string, data: object, user?: string) => send('GET', `v1/${path}`, data, user)
const post = (path: string, data: object, user?: string) => send('POST', `v1/${path}`, data, user)

// Each row changes the basic request for variant 101 of service 1 in city 1. A null stands for a
// combination that has no price. Baths are multiplied by the pets, 4 × 80.00 = 320.00, while
// service 34 costs 299.00 for three pets as well.
it.each([
  ['a variant', '76.00', { sku_id: 102 }],
  ['several pets', '81.00', { petnum: 3 }],
  ['a week', '55.00', { number: 7 }],
  ['a smaller city', '52.00', { cityid: 3 }],
  ['a bath for each of four dogs', '320.00', { goods_id: 17, sku_id: 1701, petnum: 4 }],
  ['a service that isn’t sold by pets', '299.00', { goods_id: 34, sku_id: 3401, petnum: 3 }],
  ['a sitter’s own service, in every city', '66.00', { goods_id: 10001, sku_id: 1000101, cityid: 3 }],
  ['a combination that nobody offers', null, { sku_id: 109 }],
  ['a variant of another service', null, { sku_id: 1101 }],
  ['more pets than may be booked', null, { petnum: 7 }],
  ['a service that is off the shelf', null, { goods_id: 38, sku_id: 0 }],
])('prices %s: %s', async (_, price, query) => {
  // The query is spread last, so that its values replace the defaults.
  const response = await read('rededa.store.goods.goods/price', { goods_id: 1, sku_id: 101, cityid: 1, ...query })
  expect(response.data).toBe(price)
})

it('shows only the name and the avatar of a review’s writer', async () => {
  // The reader is another user than the writer of the review, whose id is 1.
  const { data } = await read('rededa.store.goods.goods/commentCourier', { id: 1, limit: 100 }, await logIn(chenmo))
  const own = data.comment.data.find((review: CourierReview) => review.user_id === 1)
  // toEqual fails on any further field, so this notices when more of the account gets into the
  // answer.
  expect(own.user).toEqual({ nickname: '林小满', avatar: '/uploads/avatar/1.png' })
})

it('counts each like once, and marks it only for its user', async () => {
  const { data } = await read('rededa.store.goods.goods/commentCourier', { id: 1, tag: 'figure' })
  const [review] = data.comment.data
  const others = await logIn(chenmo)
  // Returns the change since the first reading and the mark of the asking user, so the test
  // doesn't depend on how many likes the review starts with.
  const marks = async (user?: string) => {
    const { up, isDiaryUp } = (await read('rededa.store.goods.goods/commentCourierDetail', { id: review.id }, user))
      .data
    return [up - review.up, isDiaryUp]
  }
  await post('common/addOrCancelUp', { type: 2, id: review.id })
  // The count is the same for both users, but the mark belongs only to the one who sent the like.
  expect([await marks(), await marks(others)]).toEqual([
    [1, 1],
    [1, 0],
  ])
  // The same call takes the like back, which brings the count and the mark to where they were.
  await post('common/addOrCancelUp', { type: 2, id: review.id })
  expect(await marks()).toEqual([0, 0])
  expect(await post('common/addOrCancelUp', { type: 2, id: -1 })).toMatchObject({ code: 0 })
})

it('refunds a credit once, and only to its owner', async () => {
  const refund = (user?: string) =>
    post('rededa.store.order.kejcrmorderrefundtemp/edit', { id: 1, autorefund: 4 }, user)
  const money = () => here(() => accounts().map((account) => account.money))
  // Holds the balances of all accounts, so that money that lands in the wrong one is noticed too.
  const before = money()
  // The stranger tries first, while the credit can still be refunded, so the refusal can only be
  // due to the owner.
  expect(await refund(await logIn(chenmo))).toMatchObject({ code: 0 })
  expect(await refund()).toMatchObject({ code: 1 })
  expect(await refund()).toMatchObject({ code: 0 })
  // The refund must stay refused after hurry has run, not just directly after the first one.
  here(hurry)
  expect(await refund()).toMatchObject({ code: 0 })
  // Only the first account may have changed. The others are compared with their balances from the
  // start.
  expect(money()).toEqual(['326.50', ...before.slice(1)])
})

it('shows a count card only to its owner', async () => {
  const others = await logIn(chenmo)
  for (const path of ['rededa.user.usercard/detail', 'rededa/kejcrmusercardhistory/index']) {
    // Carries the id of the card under two names, so that the same data serves both paths.
    const card = { id: '101', user_card_id: '101' }
    expect([(await read(path, card)).code, (await read(path, card, others)).code]).toEqual([1, 0])
  }
})

it('issues bought cards, and extends an annual card by a second one', () =>
  here(() => {
    const user = { id: 2 }
    const buy = (goods_id: number, sku_id: number) =>
      issueCard(user, { goods_id, sku_id, level: 1, price: '1.00', order_id: 0 })
    // Variant 2504 becomes a card for 20 visits with up to 4 pets. The card names service 1, for
    // which it is used, and not the goods 25 that were bought.
    buy(25, 2504)
    buy(32, 0)
    buy(32, 0)
    expect(countCards().at(-1)).toMatchObject({ user_id: 2, goods_id: 1, num: 20, petnum: 4 })
    const inTwoYears = dayFromNow(730)
    // The array must match in length as well, so the second annual card may not add a row. It
    // moves the end of the first one: 2 × 365 = 730 days from now.
    expect(annualCards().filter(({ user_id }) => user_id === 2)).toMatchObject([{ endtime_text: inTwoYears }])
  }))

/**
 * A valid demand, from which the tests below change single values. The date is counted from today,
 * so it doesn't run out.
 */
const demand = {
  service_items: 1,
  specific: '两只猫，每天一次',
  visiting_date: dayFromNow(2),
  time_quantum: '06:00-22:00',
  addressid: 1,
  price: '58',
}

// The pattern in each row checks that the demand fails for the intended reason and not for another
// one. The bounty of 48.99 lies one cent below the minimum, and the rows with other services raise
// it to 900 so that the service is what gets refused.
it.each([
  ['a bounty below the minimum', { price: '48.99' }, /不能低于49.00元/],
  ['a bounty that is no amount', { price: '1e3' }, /正确的赏金/],
  ['a day that is over', { visiting_date: '2026-01-01' }, /日期已过/],
  ['a time at which nobody comes', { time_quantum: '22:00-06:00' }, /上门时段/],
  ['somebody else’s address', { addressid: 99 }, /不存在/],
  ['a service that the city of the address lacks', { service_items: 14, addressid: 2, price: '900' }, /城市暂无该服务/],
  ['a card', { service_items: 25, price: '900' }, /请选择分类、服务/],
  ['a voice note that was never sent', { voice: '/uploads/user/2/x.mp3' }, /文件不存在/],
])('refuses a demand with %s', async (_, change, reason) => {
  const count = () => here(() => orders().length)
  const before = count()
  // Address 99 exists but belongs to user 2, so the refusal depends on the owner and not on an
  // unknown id.
  here(() => addresses().push({ ...addresses()[0]!, id: 99, user_id: 2 }))
  expect(await post('rededa.store.order.order/addneedorder', { ...demand, ...change })).toMatchObject({
    code: 0,
    msg: expect.stringMatching(reason),
  })
  // A refused demand must not leave an order behind.
  expect(count()).toBe(before)
})

it('creates one order for a demand that is sent twice', async () => {
  const publish = () => post('rededa.store.order.order/addneedorder', demand)
  // Both requests are sent before either is answered, as with a double tap on the button.
  const [{ data }, again] = await Promise.all([publish(), publish()])
  const [{ order_id, price }] = data.list
  // The second answer names the same order as the first, so the app can go on with either.
  expect(again.data.list).toEqual(data.list)
  expect(price).toBe('58.00')
  expect(here(() => orders().find(({ id }) => id === order_id))).toMatchObject({ user_id: 1, ordertype: 1, state: 1 })
})

it('lists the current services of a sitter, and returns no list for other users', async () => {
  const list = async (user_id: number) =>
    (await read('rededa/courier/goods/index', { user_id, page: 1, status: '1', isShare: 0 }, '')).data
  const ids = async () => (await list(1002)).data.map(({ id }: { id: number }) => id)
  expect(await ids()).toEqual([10002, 10010])
  // Changes the stored status directly. The service then no longer matches the requested status 1
  // and drops out of the list.
  here(() => (sitterServices().find(({ id }) => id === 10002)!.status = 3))
  expect(await ids()).toEqual([10010])
  // User 1007 is a sitter without a matching service and gets an empty page, while user 2 is no
  // sitter and gets an object without data.
  expect((await list(1007)).data).toEqual([])
  expect(await list(2)).not.toHaveProperty('data')
})
