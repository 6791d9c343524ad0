/*
 * Takes a pet post through draft, publication, edit and deletion, then has one user comment on a
 * post while its author answers through direct requests. The author's calls carry their own token,
 * so the page can be logged in as someone else meanwhile. Browser errors gather in the shared
 * faults array, which must be empty when a test ends. A step that causes an error on purpose
 * therefore has to remove it again.
 */
import type { Page } from '@playwright/test'
import { expect, logIn, people, picture, test } from './world.ts'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })
const top = (page: Page) => page.locator('.page').last()

test('a post is saved as a draft, published once, and deleted by its author', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/service/user')
  await button(page, /个人主页/).tap()
  await expect(page).toHaveURL('/pages/user/homepage/user/index_own?id=1')
  await button(page, /今天宠物的心情怎么样/).tap()

  const text = page.getByPlaceholder('晒晒萌宠')
  await text.fill('今天去看了海')
  // Not awaited yet: the event fires during the tap, so the listener has to exist first, and
  // awaiting it here would block the tap.
  const chooser = page.waitForEvent('filechooser')
  await button(page, '添加图片').tap()
  await (await chooser).setFiles([1, 2, 3, 4, 5, 6].map((at) => picture(`${at}.png`)))
  await expect(button(page, '删除第6张图片')).toBeVisible()
  await button(page, /谁可以看/).tap()
  await button(page, '粉丝可见').tap()

  // The back key opens the same question as the back button of the page. Pressed again, it closes the question.
  await page.goBack()
  await expect(page.getByText('是否保存草稿？')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('是否保存草稿？')).toBeHidden()
  await button(page, '返回').last().tap()
  await page.getByRole('button', { name: '保存', exact: true }).tap()
  await expect(text).toBeHidden()

  await button(page, /今天宠物的心情怎么样/).tap()
  await expect(text).toHaveValue('今天去看了海')
  await expect(button(page, '删除第6张图片')).toBeVisible()
  // The draft can't be cleared on the server, yet publishing has to succeed and show one post.
  await page.route('**/clearDraft', (route) => route.abort())
  await button(page, '发布动态').tap()
  await expect(page.getByText('已发布')).toBeVisible()
  const post = page.locator('article', { hasText: '今天去看了海' })
  await expect(post).toHaveCount(1)
  // The card in the list previews three of the six pictures.
  await expect(post.getByRole('button', { name: /查看图片/ })).toHaveCount(3)
  // splice(0) returns the expected fault and empties the array, so the check at the end sees just
  // what came later.
  expect(faults.splice(0)).toEqual([expect.stringContaining('ERR_FAILED')])

  await button(page, '今天去看了海').tap()
  await button(page, '更多').tap()
  await button(page, '编辑').tap()
  await expect(text).toHaveValue('今天去看了海')
  await expect(button(page, '删除第6张图片')).toBeVisible()
  await text.fill('今天去看了湖')
  await button(page, '发布动态').tap()
  await expect(top(page).getByText('今天去看了湖')).toBeVisible()
  await button(page, '更多').tap()
  await button(page, '删除').tap()
  await button(page, '确定').tap()
  // A count of 0 would also hold on a page that is still loading, so some content of the next page
  // is awaited first. The pattern after it matches the old text (海) and the new one (湖).
  await expect(page.getByText('本年消费')).toBeVisible()
  await expect(page.getByText(/今天去看了/)).toHaveCount(0)
  expect(faults).toEqual([])
})

/** Logs in as the author of the post, on another device. */
async function logInAuthor(page: Page) {
  // The login itself is sent with an empty token; later calls pass the one it returned.
  const post = async (url: string, data: object, token = '') =>
    (await page.request.post(`/api/v1/rededa/${url}`, { data, headers: { token } })).json()
  const { data } = await post('login/login', { ...people.xiaoman, device: { deviceId: 'writer' } })
  return (call: string, sent: object) => post(`user/${call}`, sent, data.userinfo.token)
}

test('a comment gets a reply, and its text is kept if the post was deleted', async ({ page, faults }) => {
  const act = await logInAuthor(page)
  await logIn(page, people.chenmo)
  await page.goto('/pages/user/homepage/user/index?id=1')
  await button(page, '奶盖今天也在认真监工').tap()
  // Someone other than the author isn't offered the menu that holds edit and delete.
  await expect(button(page, '更多')).toHaveCount(0)
  await button(page, '点赞 21').tap()
  await expect(button(page, '点赞 22')).toBeVisible()

  await button(page, '说点什么吧').tap()
  const text = page.getByPlaceholder('说点什么吧')
  await text.fill('我也想要这样的监工')
  // Waits for the list of comments that is loaded after sending, not for the sending itself. The
  // new comment is its last entry, and its id is needed for the reply.
  const [sent] = await Promise.all([page.waitForResponse(/dynamiccomment\/index/), button(page, '发送').tap()])
  // The panel ignores a second tap while it is closing.
  await page.getByText('发送').dispatchEvent('click')
  // Fails if the second tap sent the comment twice, because the locator must match a single
  // element.
  await expect(button(page, '我也想要这样的监工')).toBeVisible()
  const comment = (await sent.json()).data.data.at(-1)
  await act('dynamiccomment/add', { aid: 2, content: '借你三天', commentid: comment.id })

  // The list below shows the like, and the notice about the reply links to this page.
  await page.goBack()
  await expect(button(page, '点赞 22')).toBeVisible()
  await page.goto('/pages/notice/logistics/tvm-hudong')
  await button(page, '林小满 回复了你的评论').tap()
  await expect(page.getByText('刚刚')).toHaveCount(2)
  await button(page, '借你三天').tap()
  await text.fill('太好了')
  // Deleted between typing and sending, so the refusal arrives while the panel still holds the
  // text.
  await act('dynamic/del', { ids: 2 })
  await button(page, '发送').tap()
  await expect(page.getByText('该动态已删除或不可查看')).toBeVisible()
  await expect(text).toHaveValue('太好了')
  expect(faults).toEqual([])
})
