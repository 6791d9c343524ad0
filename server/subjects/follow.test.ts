// @vitest-environment node
import { expect, it } from 'vitest'
import { bcsub } from '../../src/common/decimal'
import { orders } from '../records/order'
import { markPaid } from '../records/order-life'
import { chenmo, here, logIn, send, token, zhouye } from '../test-world'

const SITTER = 1004
const CHENMO = 2

/**
 * Reads a profile as the given viewer, by default the user with id 1.
 */
const profile = async (user_id: number, platform = 0, user = token) =>
  (await send('GET', 'v1/rededa/user/user/index', { user_id, platform, lng: 121.47, lat: 31.23 }, user)).data
/**
 * The route toggles, so calling this twice restores the first state.
 */
const follow = (id: number, user = token) => send('POST', 'v1/rededa/user/userfollow/followUser', { id }, user)
const list = (user_id: number, type: 'follow' | 'fans', petdivision = '', user = token) =>
  send('GET', 'v1/rededa/user/userfollow/index', { user_id, type, page: 1, petdivision, limit: 100 }, user)

it('follows or unfollows, and updates the numbers and the lists of both users', async () => {
  const before = await profile(SITTER, 1)
  // The test relies on the sitter being followed at the start, which makes the first call below an
  // unfollow.
  expect(before).toMatchObject({ isFollow: 1, realnameauthentication: 1, distance: expect.stringMatching(/km$/) })
  await follow(SITTER)
  expect(await profile(SITTER, 1)).toMatchObject({ isFollow: 0, fannum: before.fannum - 1 })

  // This number is read after the unfollow, so following again must raise it by exactly one.
  const { focusnum } = await profile(1)
  await follow(SITTER)
  expect(await profile(1)).toMatchObject({ focusnum: focusnum + 1 })
  const [newest] = (await list(1, 'follow')).data.data
  // In this list `isfollow` tells whether the other person follows back, and `isfollow1` whether
  // the viewer follows that person.
  expect(newest).toMatchObject({ user: { id: SITTER }, tpetdivision: 3, isfollow: 0, isfollow1: 1 })
  // The newest follower of the sitter is the viewer, who cannot follow himself or herself, so
  // `isfollow` is 0.
  expect((await list(SITTER, 'fans')).data.data[0]).toMatchObject({ user: { id: 1 }, fpetdivision: 0, isfollow: 0 })
})

it('sends one notice for a new follower, and refuses unknown users', async () => {
  const other = await logIn(chenmo)
  const notices = async () =>
    (await send('GET', 'v1/vururada/notice/getnoticelist', { type: 'hudong', page: 1, courier: 0 }, other)).data.data
  // Each round ends with a new follow, because an existing one is undone first. The second round
  // checks that following again brings no second notice.
  for (let time = 0; time < 2; time++) {
    if ((await profile(CHENMO)).isFollow) await follow(CHENMO)
    await follow(CHENMO)
  }
  // `toEqual` compares the whole list, so a further notice would fail the test.
  expect(await notices()).toEqual([
    expect.objectContaining({ title: '林小满 关注了你', url: '/pages/user/homepage/user/index?id=1' }),
  ])
  expect(await follow(1)).toMatchObject({ code: 0, msg: '不能关注自己' })
  expect(await follow(77)).toMatchObject({ code: 0 })
})

it('filters the lists by role, and shows them to others only if their owner allows it', async () => {
  // A set ignores how often a role occurs. Each requested role must appear, and no other.
  const roles = async (petdivision: string) =>
    new Set((await list(1, 'follow', petdivision)).data.data.map((row: { tpetdivision: number }) => row.tpetdivision))
  expect(await roles('1,3')).toEqual(new Set([1, 3]))
  expect(await roles('2,3')).toEqual(new Set([2, 3]))

  // The community route finds a user by `user_no` instead of the plain id.
  const { user_no } = (await send('POST', 'v1/vururada/find/user/userInfo', { id: null })).data
  const community = (user: string) =>
    send('POST', 'v1/vururada/find/user/getList', { id: user_no, type: 'fans', page: 1 }, user)
  // Shows that the list is open and has entries before the setting changes. Otherwise the refusals
  // below would prove little.
  expect((await community('')).data.total).toBeGreaterThan(0)

  await send('POST', 'v1/rededa/kejcrmuser/updateUserData', { isfocusfan: 0 })
  const other = await logIn(chenmo)
  const refusal = { code: 0, msg: '由于用户隐私设置，不可查看' }
  for (const response of [await list(1, 'fans', '', other), await community(other), await community('')])
    expect(response).toMatchObject(refusal)
  // The setting does not apply to the owner, who still gets both lists.
  for (const response of [await list(1, 'fans'), await community(token)]) expect(response.code).toBe(1)
})

it('shows guests a user’s profile without private data', async () => {
  expect(await profile(1, 0, '')).toMatchObject({ isFollow: 0, consumptionAmount: '' })
  expect((await profile(1)).consumptionAmount).toMatch(/^\d+\.\d\d$/)

  // First makes sure that the user has an address, so that its absence in the next line comes from
  // who is asking.
  expect(await profile(1)).toHaveProperty('address')
  for (const platform of [0, 1]) expect((await profile(1, platform, '')).address).toBeUndefined()

  const banned = await logIn(zhouye)
  const [address] = (await send('GET', 'v1/vururada/address/getaddress', { page: 1 })).data.data
  // Gives the banned user an address, copied from the first user. Without one, the check that it
  // is hidden would pass for the wrong reason.
  await send('POST', 'v1/vururada/address/address', { data: address, type: 'add' }, banned)
  const hidden = await profile(3, 0, '')
  expect(hidden).toMatchObject({ status: 'hidden', isfocusfan: 0, isshowyearcost: 0 })
  expect(hidden).not.toHaveProperty('address')
  // The owner still sees the address, which shows that it was stored and only left out for others.
  expect(await profile(3, 0, banned)).toMatchObject({ address: { district: address.district } })
  expect(await list(3, 'fans')).toMatchObject({ code: 0 })
})

it('counts a tip as spending of this year', async () => {
  const { consumptionAmount } = await profile(1)
  const tip = await send('POST', 'v1/rededa.store.order.order/orderAddTip', { order_id: 16, price: '5' })
  // Marks the tip's order as paid directly in the records, without going through a payment route.
  here(() => markPaid(orders().find(({ id }) => id === tip.data.order_id)!))
  // Amounts are decimal text, so they are subtracted with `bcsub`, which gives exactly 5.00
  // without rounding errors.
  expect(bcsub((await profile(1)).consumptionAmount, consumptionAmount)).toBe('5.00')
})
