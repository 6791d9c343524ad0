// @vitest-environment node
import { expect, it } from 'vitest'
import { GroupOrderState } from '../../src/types/groups'
import { ShopKind, ShopReview, type ShopApplication, type ShopRecord } from '../../src/types/shop'
import type { ShopGoodsRow } from '../../src/types/shop-goods'
import { hurry } from '../base/world'
import { accounts } from '../records/account'
import { groupOrders } from '../records/groups'
import { mergeAccounts } from '../records/account-merge'
import { notices } from '../records/notice'
import { ownShop } from '../records/shop'
import { ask, chenmo, here, logIn, send, sendPicture, shentang, zhouye } from '../test-world'

/**
 * Returns just the data of a response. Tests that look at the code or the message use send
 * directly.
 */
const call = async <T>(...asked: Parameters<typeof send>) => (await send(...asked)).data as T
const shop = (id: number, user?: string) => call<ShopRecord>('GET', 'v1/vururada/shop/getShopInfo', { id }, user)

/**
 * The server expects filter and op as JSON texts with the same fields: shop_id 1 in one goes with
 * shop_id 'in' in the other. They are spread last, so that the texts replace the objects of the
 * query.
 */
async function list(query: { filter?: object; op?: object; sort?: string; order?: string }) {
  const data = { page: 1, limit: 50, filter: JSON.stringify(query.filter), op: JSON.stringify(query.op) }
  return (await call<{ data: ShopGoodsRow[] }>('GET', 'v1/vururada/product/lists', { ...query, ...data })).data
}

it('lists goods by shelf, by category of a shop and by category of the platform', async () => {
  const { category } = await shop(1)
  const [food] = category
  const shelf = food!.childlist![0]!
  const inShop = (id: number) => list({ filter: { shop_category_id: id }, op: { shop_category_id: 'FIND_IN_SET' } })
  const onShelf = await inShop(shelf.id)
  const inCategory = await inShop(food!.id)
  // No sort is sent, so the server falls back to weigh, which puts the higher id first.
  expect(onShelf.map(({ id }) => id)).toEqual([2, 1])
  expect(inCategory.length).toBeGreaterThan(onShelf.length)
  // Food of all shops, not just of this one.
  const everywhere = await list({ filter: { category_id: 101 }, op: { category_id: 'in' } })
  expect(everywhere.length).toBeGreaterThan(inCategory.length)
})

it('shows a shop to guests, and tells users whether they follow it', async () => {
  const before = await shop(1)
  expect((await shop(1, '')).isFollow).toBe(0)
  const response = await call<{ data: number }>('POST', 'v1/vururada/find/user/setFindUser', {
    id: before.find_user.user_no,
    type: 'follow',
  })
  const after = await shop(1)
  // The test doesn't assume whether the user follows the shop at the start. If the answer is 1,
  // the fans must have grown by 1; if it is 0, the fallback expects a change of -1.
  expect([after.isFollow, after.find_user.fans - before.find_user.fans]).toEqual([response.data, response.data || -1])
  expect(await send('GET', 'v1/vururada/shop/getShopInfo', { id: 999 })).toMatchObject({ code: 0 })
})

it('keeps orders of goods that are no longer sold', async () => {
  // Taking goods 3 off sale must hide them from the list and from their own page, while an order
  // that contains them and its group still open.
  await ask('/stand-in/goods/3/off', { method: 'POST' })
  const rows = await list({ filter: { shop_id: 1 }, op: { shop_id: 'in' } })
  expect(rows.map(({ id }) => id)).not.toContain(3)
  expect((await send('GET', 'v1/vururada/groups/product/goods', { id: 3 })).msg).toBe('商品已下架')
  // The fourth order contains these goods.
  const { data: order } = await send('GET', 'v1/vururada/groups/order/getOrderInfo', { id: 4 })
  expect(order.goods.map((line: { title: string }) => line.title)).toContainEqual(expect.stringContaining('罐头'))
  const group_no = order.goods.find((line: { goods_id: number }) => Number(line.goods_id) === 3).group_no
  expect((await send('GET', 'v1/vururada/groups/team/getGroupsDetails', { id: group_no })).code).toBe(1)
})

/**
 * The form claims to be approved already, which the server must ignore: the stored state is
 * expected to be Sent. The picture is uploaded as the given user, because an applicant can only
 * use their own.
 */
const formOf = async (user: string) => ({
  state: ShopKind.Company,
  verify: ShopReview.Approved,
  name: '陈默商贸有限公司',
  number: '91310115MA1K4B7X2P',
  image: (await sendPicture(user)).fullurl,
  trademark: '',
  wechat: 'chenmo',
  mobile: '13900139000',
})

it('opens a shop for an approved application', async () => {
  const user = await logIn(chenmo)
  // The name contains 驳回, so the first review ends in a refusal, and the same application can then
  // be corrected and sent again.
  const form = { ...(await formOf(user)), name: '驳回商贸有限公司' }
  const apply = (more: object = {}) => send('POST', 'v1/vururada/shop/apply', { ...form, ...more }, user)
  const stored = () => call<ShopApplication>('GET', 'v1/vururada/shop/apply', {}, user)
  expect(await stored()).toBeNull()
  // The account's status is checked before the form is read, so it doesn't matter that the picture
  // belongs to someone else.
  const banned = await send('POST', 'v1/vururada/shop/apply', form, await logIn(zhouye))
  expect(banned.msg).toBe('账号封禁期间不能申请开店')
  // This picture is uploaded without the applicant's login, so it counts as missing for them.
  expect((await apply({ image: (await sendPicture()).fullurl })).msg).toBe('图片不存在，请重新上传')
  expect((await apply({ mobile: '139' })).msg).toBe('请输入正确的手机号')
  // One character more than the 50 that a field may have.
  expect((await apply({ name: '店'.repeat(51) })).msg).toBe('每项内容不能超过50字')
  // The hyphen inside the reserved word must not hide it.
  expect((await apply({ name: 'Tovimo 官-方旗舰店' })).msg).toBe('店铺名称不能包含官方用语')
  // The shop of a person isn't named after the real name, so any name is accepted.
  expect((await apply({ state: ShopKind.Person, name: '王小璞' })).code).toBe(1)

  // Overwrites the application that was accepted just before, so two reviews are waiting. The
  // first refuses it, and the second has nothing left to decide.
  await apply()
  expect((await stored()).verify).toBe(ShopReview.Sent)
  here(hurry)
  const refused = await stored()
  expect(refused.verify).toBe(ShopReview.Refused)
  expect(here(() => notices()[0]!.item)).toMatchObject({ title: expect.stringContaining('未通过') })

  // The application can keep its picture.
  await apply({ ...refused, name: '陈默商贸有限公司' })
  here(hurry)
  expect((await stored()).verify).toBe(ShopReview.Approved)
  // An approved application refuses every further change, even with a valid form.
  expect((await apply()).code).toBe(0)

  const { url } = here(() => notices()[0]!.item)
  // The notice holds a path without a host, which URL can't parse alone. The base only makes it
  // parse, and the id is read from the query.
  const opened = await shop(Number(new URL(url!, 'http://app').searchParams.get('id')))
  expect(opened.shopname).toBe('陈默商贸有限公司')
  const [first] = await list({ filter: { shop_id: opened.id }, op: { shop_id: 'in' } })
  // The sku id is the goods id times 100 plus 1, so goods 57 would give 5701. Ordering 2 pieces
  // checks that the new shop's goods can really be bought.
  const draft = { goods_id: first!.id, sku_id: first!.id * 100 + 1, number: 2, type: 'alone' }
  expect((await send('POST', 'v1/vururada/groups/order/getOrderGoodsList', { data: [draft] })).code).toBe(1)
})

it('opens the shop for the account that the applicant’s was merged into', async () => {
  const user = await logIn(chenmo)
  await send('POST', 'v1/vururada/shop/apply', await formOf(user), user)
  // The merge comes between sending and review, so the review has to find the account through the
  // application's current user_id. A shop for account 1 shows that the application moved along.
  here(() => mergeAccounts(accounts()[0]!, accounts()[1]!, ''))
  here(hurry)
  expect(here(() => ownShop(1))).toMatchObject({ shopname: '陈默商贸有限公司', state: ShopKind.Company })
})

it('closes a shop with its owner’s account, once all buyers have their goods', async () => {
  const owner = await logIn(shentang)
  // Returns the answer to the first request, which tells whether closing is accepted. The later
  // steps run even after a refusal, so the test also covers that they don't close the account
  // then.
  const close = async () => {
    const response = await send('POST', 'v1/rededa.user.cancellation/add', { remarks: '回老家了' }, owner)
    here(hurry)
    await send('POST', 'v1/rededa/kejcrmuser/cancellationAccount', {}, owner)
    return response
  }
  const order = here(() => groupOrders().find(({ shop_id }) => shop_id === 2)!)
  // Goods that are on their way to a buyer must hold up the closing.
  order.state = GroupOrderState.Sent
  expect((await close()).msg).toContain('店铺还有未完成的订单')
  here(() => groupOrders().forEach((order) => (order.state = GroupOrderState.Completed)))
  // One unpaid order in the closing shop and one in another. Neither may hold up the closing, and
  // the one elsewhere must stay unpaid afterwards.
  const [unpaid, elsewhere] = [2, 1].map((shop) => {
    const order = here(() => groupOrders().findLast(({ shop_id }) => shop_id === shop)!)
    return Object.assign(order, { state: GroupOrderState.Unpaid, paymenttime: 0 })
  })
  expect((await close()).code).toBe(1)
  expect(elsewhere!.state).toBe(GroupOrderState.Unpaid)
  const due = { order_id: unpaid!.id, order_type: 'groups' }
  expect((await send('POST', 'v1/vururada/pay/getPay', due)).msg).toBe('店铺已关闭，没有扣款')
  expect((await send('GET', 'v1/vururada/shop/getShopInfo', { id: 2 })).msg).toBe('店铺不存在或已关闭')
  expect(await list({ filter: { shop_id: 2 }, op: { shop_id: 'in' } })).toEqual([])
  // Buyers still find their orders.
  expect((await send('GET', 'v1/vururada/groups/order/getOrderInfo', { id: order.id })).data.shop).toBeDefined()
})
