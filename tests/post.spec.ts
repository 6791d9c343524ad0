/*
 * Reads posts as a user of the community does, and checks that lists, detail pages and comments
 * stay consistent. The first two tests work with the server's own data, and one of them acts as a
 * second user through plain requests while the page stays open. The other two replace parts of a
 * response before the page is opened, which gives them a text or a list of comments that is long
 * enough.
 */
import { changeResponse, expect, logIn, people, test } from './world'

test('a user searches the community, follows, likes and comments', async ({ page, faults }) => {
  await page.goto('/')
  await page.getByRole('button', { name: '宠物社区' }).tap()
  const cards = page.locator('.post-card')
  // Guests can read posts, but have to log in for everything else.
  await cards.first().getByRole('button', { name: '点赞' }).tap()
  await expect(page).toHaveURL(/user\/auth\/auth/)

  await logIn(page)
  await page.goto('/pages/apps/find/list')
  // Waits for a request with a percent-encoded keyword, so one with an empty search doesn't count.
  // It is set up before typing because the request may go out at any time after that.
  const foundPosts = page.waitForRequest(/search=%.*type=works/)
  await page.getByPlaceholder('搜索 种草作品 或 创作者').fill('毛球洗护')
  await page.getByRole('tab', { name: '用户' }).tap()
  const shop = page.locator('.find-user-row', { hasText: '毛球洗护' })
  await expect(page.locator('.find-user-row')).toHaveCount(1)
  await shop.getByRole('button', { name: '关注' }).tap()
  await expect(shop.getByRole('button', { name: '取消' })).toBeVisible()

  await page.getByRole('tab', { name: '作品' }).tap()
  // The search is debounced, so the previous posts stay for a moment.
  await foundPosts
  const card = cards.first()
  // The button's text has to be just the number. If it is 12, the buttons on the detail page and
  // later in the list must both read 13.
  const likes = Number(await card.getByRole('button', { name: '点赞' }).textContent())
  await card.getByRole('button').first().tap()
  await expect(page.getByRole('button', { name: '取关' }).first()).toBeVisible()
  // Cards that are in the document but not shown are left out, so the buttons below belong to the
  // open post.
  const post = page.locator('section.card').filter({ visible: true })
  await post.getByRole('button', { name: '点赞' }).tap()
  await expect(post.getByRole('button', { name: `点赞 ${likes + 1}` })).toHaveAttribute('aria-pressed', 'true')

  const count = Number(await post.getByRole('button', { name: /^评论/ }).textContent())
  await post.getByRole('button', { name: '快来评论吧' }).tap()
  await page.getByPlaceholder('说点什么吧~').fill('洗完真的不打结了')
  await page.getByRole('button', { name: '发送' }).tap()
  await expect(post.getByRole('button', { name: `评论 ${count + 1}` })).toBeVisible()
  // The like was given on the detail page, and the card in the list has to show it too.
  await page.goBack()
  await expect(card.getByRole('button', { name: `点赞 ${likes + 1}` })).toHaveAttribute('aria-pressed', 'true')
  expect(faults).toEqual([])
})

test('a post is deleted while its page is open', async ({ page, context }) => {
  const query = 'page=1&type=works&user_no=TVM100001'
  const { data } = await (await context.request.get(`/api/v1/vururada/find/find/getList?${query}`)).json()
  await logIn(page, people.chenmo)
  await page.goto(`/pages/apps/find/details/details?id=${data.data[0].id}`)
  await expect(page.getByText('更多推荐')).toBeVisible()

  // The author logs in separately and passes the token in a header, so the page stays logged in as
  // the other user. The deletion has to come after the page has loaded, or there would be no
  // outdated post to like.
  const login = await context.request.post('/api/v1/rededa/login/login', {
    data: { ...people.xiaoman, device: { deviceId: 'author' } },
  })
  const { token } = (await login.json()).data.userinfo
  await context.request.post('/api/v1/vururada/find/find/delData', {
    headers: { token },
    data: { id: data.data[0].id },
  })
  await page.getByRole('button', { name: '点赞' }).first().tap()
  await expect(page.getByText('该作品不存在或已删除')).toBeVisible()
  await page.reload()
  await page.getByRole('button', { name: '看看别的作品' }).tap()
  await expect(page).toHaveURL(/find\/list$/)
})

test('collapsing a long text with pictures scrolls back to its start', async ({ page }) => {
  await changeResponse(page, 'find/getList', (posts) => {
    const [post, ...others] = posts.data as object[]
    const content = `<p>图前的话</p>${'<img src="/uploads/scene/3.png">'.repeat(9)}<p>图后的话</p>`
    return { ...posts, last_page: 1, data: [{ ...post, type: 'want', content }, ...others] }
  })
  await page.goto('/pages/apps/find/details/details?id=990')
  const start = page.getByText('图前的话')
  const text = page.locator('.brix-more', { has: start })
  await start.scrollIntoViewIfNeeded()
  await text.getByRole('button', { name: '展开全文' }).tap()
  // Moves the start of the text out of view. Otherwise the final check could pass without any
  // scrolling back.
  await page.getByText('图后的话').scrollIntoViewIfNeeded()
  await text.getByRole('button', { name: '收起' }).tap()
  await expect(start).toBeInViewport()
})

test('thousands of comments are rendered while the user scrolls', async ({ page }) => {
  // Copies the first comment 5000 times with numbered contents, so the original response must
  // contain at least one.
  await changeResponse(page, 'comments/getList', ({ list }) => {
    const [comment] = list as object[]
    return { count: 5000, list: Array.from({ length: 5000 }, (_, at) => ({ ...comment, content: `第${at}条` })) }
  })
  await page.goto('/pages/apps/find/details/details?id=990&afferent=comments')
  const comments = page.getByRole('dialog').getByRole('article')
  await expect(comments.first()).toContainText('第0条')
  expect(await comments.count()).toBeLessThan(100)
  // Scrolls in steps, since a later comment is only rendered when the user gets near it. The
  // characters around the number keep 29 from matching 129.
  for (const at of [29, 59]) await comments.filter({ hasText: `第${at}条` }).scrollIntoViewIfNeeded()
  await expect(comments.filter({ hasText: '第60条' })).toBeAttached()
})
