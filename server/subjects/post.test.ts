// @vitest-environment node
import { expect, it } from 'vitest'
import { chenmo, logIn, send, token, zhouye } from '../test-world'

const FIND = 'v1/vururada/find'
/**
 * Tests pass '' as the user to ask as a guest.
 */
const list = async (query: object, user?: string) =>
  (await send('GET', `${FIND}/find/getList`, { page: 1, ...query }, user)).data
const details = (id: number, user?: string) => send('GET', `${FIND}/find/getDetails`, { id }, user)
const toggle = (type: string, id: number | string, user = token) =>
  send('POST', `${FIND}/user/setFindUser`, { type, id }, user)
const newsOf = async (user = token) =>
  (await send('GET', 'v1/vururada/notice/getnoticelist', { type: 'hudong', page: 1, courier: 0 }, user)).data.data

it('lists published posts to guests, by search term, author and likes', async () => {
  const all = await list({ type: 'works', search: '' }, '')
  expect(all.total).toBeGreaterThan(1000)
  const [first] = all.data
  // Searches for the shop's name where there is one, since matchesWord looks at the nickname only
  // for authors without a shop.
  const found = await list({ type: 'works', search: first.shop?.shopname ?? first.user.nickname }, '')
  expect(found.data[0].id).toBe(first.id)
  const others = await list({ user_no: first.user_no, find_id: first.id }, '')
  // find_id leaves out the post that is being looked at, hence one fewer than in the author's full
  // list.
  expect(others.total).toBe((await list({ type: 'works', user_no: first.user_no }, '')).total - 1)

  const { data: me } = await send('POST', `${FIND}/user/userInfo`, { id: null })
  await toggle('likes', first.id)
  const liked = await list({ type: 'likes', user_no: me.user_no }, '')
  // me was read before the like, so the new like has to add exactly one.
  expect(liked.total).toBe(me.likes + 1)
  expect((await list({ type: 'works', search: 'quite unheard of' }, '')).total).toBe(0)
})

it('shows a refused post only to its author', async () => {
  const { data: me } = await send('POST', `${FIND}/user/userInfo`, { id: null })
  const own = await list({ type: 'myfind', user_no: me.user_no })
  const hidden = own.data.find(({ state }: { state: string }) => state === 'hazard')
  // 'myfind' contains posts in each state and 'works' only those in the state 'normal'. The
  // difference of one is the refused post.
  expect((await list({ type: 'works', user_no: me.user_no })).total).toBe(own.total - 1)
  expect((await details(hidden.id)).code).toBe(1)
  expect((await details(hidden.id, '')).code).toBe(0)
  // The number of another user doesn't open that user's drafts.
  expect((await list({ type: 'myfind', user_no: me.user_no }, await logIn(chenmo))).total).toBe(0)
})

it('shows a banned user only to that user', async () => {
  const banned = await logIn(zhouye)
  // An id of null asks for the caller's own profile.
  const info = (id: string | null, user: string) => send('POST', `${FIND}/user/userInfo`, { id }, user)
  const { data: me } = await info(null, banned)
  expect(me.user.nickname).toBe('周野的橘猫')
  // Both calls ask for the same number: the banned user still gets the profile, while the other
  // user is refused.
  expect([(await info(me.user_no, banned)).code, (await info(me.user_no, token)).code]).toEqual([1, 0])
})

it('counts likes, follows and comments for both sides, and notifies the author once', async () => {
  const otherToken = await logIn(chenmo)
  const { data: me } = await send('POST', `${FIND}/user/userInfo`, { id: null })
  const post = (await list({ type: 'works', user_no: me.user_no })).data[0]
  const known = (await newsOf()).length

  // Likes, takes the like back and likes again. The post ends up liked once, and the second like
  // must not bring a second notice.
  for (const state of [1, 0, 1]) expect((await toggle('likes', post.id, otherToken)).data).toEqual({ data: state })
  // The answer 0 shows that this user was already a follower, so the first toggle ends the follow
  // and the second restores it.
  expect((await toggle('follow', me.user_no, otherToken)).data).toEqual({ data: 0 })
  expect((await toggle('follow', me.user_no, otherToken)).data).toEqual({ data: 1 })
  expect((await toggle('follow', me.user_no)).msg).toBe('不能关注自己')
  await send('POST', `${FIND}/comments/addData`, { id: post.id, content: '<b>真好</b>' }, otherToken)
  // A comment of blanks is refused, so the count below grows by one and not by two.
  expect((await send('POST', `${FIND}/comments/addData`, { id: post.id, content: ' ' }, otherToken)).code).toBe(0)

  const { data: now } = await details(post.id, otherToken)
  expect(now).toMatchObject({ likes: post.likes + 1, isLike: 1, isFollow: 1, comments: post.comments + 1 })
  // The list starts with the newest comment, so the first entry is the one just added. Its tags
  // come back as they were sent.
  const { data: comments } = await send('GET', `${FIND}/comments/getList`, { id: post.id }, '')
  expect([comments.count, comments.list[0].content]).toEqual([now.comments, '<b>真好</b>'])
  const news = await newsOf()
  // Two more than before: one for the like, despite its repetition, and one for the comment.
  expect(news.length).toBe(known + 2)
  expect(news[0]).toMatchObject({ modules: 'dynamiccomment', url: expect.stringContaining(`id=${post.id}`) })
})

it('counts only followed shops', async () => {
  const count = async () => (await send('POST', 'v1/rededa/kejcrmuser/getUserInfo', {})).data.statistics.dynamic.concern
  const { data } = await list({ type: 'user', search: '' })
  // Picks a shop and a person that the user doesn't follow yet, because toggling an existing
  // follow would end it and lower the count.
  const [shop, person] = [true, false].map((isShop) =>
    data.find(({ shop, isFollow }: { shop: object; isFollow: number }) => Boolean(shop) === isShop && !isFollow),
  )
  const known = await count()
  await toggle('follow', shop.user_no)
  expect(await count()).toBe(known + 1)
  // Following somebody without a shop leaves the count where the shop has put it.
  await toggle('follow', person.user_no)
  expect(await count()).toBe(known + 1)
})

it('lets only the author delete a post, and hides it from everybody', async () => {
  const { data: me } = await send('POST', `${FIND}/user/userInfo`, { id: null })
  const post = (await list({ type: 'works', user_no: me.user_no })).data[0]
  const otherToken = await logIn(chenmo)
  // The other user's attempt has to come first, while the post still exists. Otherwise the refusal
  // would prove nothing about ownership.
  expect((await send('POST', `${FIND}/find/delData`, { id: post.id }, otherToken)).code).toBe(0)
  expect((await send('POST', `${FIND}/find/delData`, { id: post.id })).code).toBe(1)
  expect((await details(post.id, otherToken)).msg).toBe('该作品不存在或已删除')
  expect((await toggle('likes', post.id, otherToken)).code).toBe(0)
})
