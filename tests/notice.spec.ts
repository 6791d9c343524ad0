/*
 * Follows messages from the message centre into their lists and back, and checks the settings for
 * reminders. State is changed by swiping, by tapping and by direct requests to the server, and
 * then looked at again after going back or reloading, which tells what is stored from what the
 * page merely shows. In three of the tests `bindOfficialAccount` connects the account, in the
 * third one only after the unbound state was checked.
 */
import type { Page } from '@playwright/test'
import { expect, bindOfficialAccount, logIn, people, swipeLeft, test } from './world.ts'

/**
 * Unlike a helper that takes the first match, this one makes a tap fail if several buttons fit the
 * name.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })

test('the message centre remembers muted, deleted and read chats', async ({ page, faults }) => {
  await logIn(page)
  await bindOfficialAccount(page)
  await page.goto('/pages/notice/tvm-notice')
  await expect(page.getByText('3 条 未读消息')).toBeVisible()
  await expect(page.getByText('春节、国庆的上门喂养可以提前预约')).toBeVisible()

  const quiet = page.locator('.swipe-row', { hasText: '互动消息' })
  // `exact` keeps the badge apart from other texts that contain a 1, such as a time.
  await expect(quiet.getByText('1', { exact: true })).toBeVisible()
  await swipeLeft(quiet)
  await quiet.getByRole('button', { name: '免打扰', exact: true }).tap()
  await expect(quiet.getByLabel('免打扰')).toBeVisible()
  await expect(quiet.getByText('1', { exact: true })).toBeHidden()

  const chat = page.locator('.swipe-row', { hasText: '顾小北' })
  await swipeLeft(chat)
  // A tap on a swiped row closes it instead of opening the chat.
  await chat.getByText('顾小北').tap()
  // The tap before has closed the row, so it has to be swiped again to reach the delete button.
  await swipeLeft(chat)
  await chat.getByRole('button', { name: '删除本地' }).tap()
  await button(page, '确定').tap()
  await expect(chat).toBeHidden()
  await expect(page.getByText('2 条 未读消息')).toBeVisible()

  await button(page, '全部已读').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('没有未读消息')).toBeVisible()

  await page.reload()
  await expect(quiet.getByLabel('免打扰')).toBeVisible()
  // Another chat has to be visible first. Before the list has loaded, the deleted chat would count
  // as hidden anyway.
  await expect(page.getByText('苏晴')).toBeVisible()
  await expect(page.getByText('没有未读消息')).toBeVisible()
  await expect(chat).toBeHidden()
  expect(faults).toEqual([])

  await page.getByText('客服小璞').tap()
  await expect(page).toHaveURL('/pages/user/service?service_id=9001')
})

test('opening a list of notices marks them as read, and each notice links to a page', async ({ page, faults }) => {
  await logIn(page)
  await bindOfficialAccount(page)
  await page.goto('/pages/notice/tvm-notice')
  const entry = (name: string) => button(page, new RegExp(name))
  await expect(entry('系统消息')).toContainText('1')
  await entry('系统消息').tap()
  const promotion = button(page, /推广收益到账/)
  await expect(promotion).toContainText('来自 Tovimo')
  // A notice without a link is no button.
  await expect(page.getByText('动态未通过审核')).toBeVisible()
  await expect(button(page, /动态未通过审核/)).toHaveCount(0)
  await button(page, /伴宠师资料待完善/).tap()
  await expect(page.getByText(/weixin:\/\/dl\/business/)).toBeVisible()
  // Several pages can be in the document at once, each with its own back button; the last one
  // belongs to the page on top.
  await button(page, '返回').last().tap()
  await button(page, /隐私保护升级/).tap()
  await expect(page.getByText('门锁密码只有接单的伴宠师能看到')).toBeVisible()
  await page.goBack()
  await page.goBack()
  await expect(entry('系统消息')).not.toContainText('1')

  await entry('互动消息').tap()
  const comment = page.locator('article', { hasText: '豆包笑起来' })
  await expect(comment).toContainText('评论了你的动态')
  await comment.getByLabel('查看主页').tap()
  await expect(page).toHaveURL('/pages/user/homepage/user/index?id=2')
  // A notice that arrives while another page is open appears in the list on the way back, marked as read.
  const login = await page.request.post('/api/v1/rededa/login/login', { data: people.chenmo })
  const { data } = await login.json()
  await page.request.post('/api/v1/rededa/user/dynamiccomment/add', {
    headers: { token: data.userinfo.token },
    data: { aid: 2, content: '监工辛苦了', commentid: '' },
  })
  await page.goBack()
  await expect(page.getByText('监工辛苦了')).toBeVisible()
  // The list is updated with the new notice, and the old one must not appear twice.
  await expect(comment).toHaveCount(1)
  await page.goBack()
  await expect(entry('互动消息')).toBeVisible()
  // The late notice was seen in the open list, so it must not count as unread either.
  await expect(entry('互动消息')).not.toContainText('1')
  expect(faults).toEqual([])
})

test('the user chooses the channels for reminders, and a refused choice is reverted', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/user/setting/notice')
  await button(page, /邮箱提醒/).tap()
  const mails = page.getByRole('switch', { name: '订阅邮箱提醒' })
  // Code 0 stands for a refusal here, although the HTTP request itself succeeds.
  await page.route('**/updateUserData', (route) =>
    route.fulfill({ json: { code: 0, msg: '请先绑定邮箱', data: null } }),
  )
  await mails.tap()
  await expect(page.getByText('请先绑定邮箱')).toBeVisible()
  // The switch was also off before the tap, so the message is awaited first to know that the
  // refusal has arrived.
  await expect(mails).not.toBeChecked()
  await page.unroute('**/updateUserData')
  // Waiting starts together with the tap, so a quick response isn't missed. The response has to be
  // there before the reload, which could otherwise cut the request off.
  await Promise.all([page.waitForResponse(/updateUserData/), mails.tap()])
  await expect(mails).toBeChecked()
  await page.reload()
  await expect(mails).toBeChecked()
  await page.goBack()

  const [official] = await Promise.all([page.waitForResponse(/bindwechat/), button(page, /微信通知/).tap()])
  await expect(page.getByText('截图，用微信扫码')).toBeVisible()
  expect((await official.json()).data.image).toMatch(/^data:image\/png/)
  await bindOfficialAccount(page)
  // The account was bound outside the page, so the page is loaded anew to show it.
  await page.goto('/pages/notice/wx-notice')
  await expect(page.getByText('已绑定')).toBeVisible()
  expect(faults).toEqual([])
})

test('a phone setting that the user has confirmed is remembered until the app restarts', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/user/setting/notice')
  await button(page, /新消息通知设置/).tap()
  await expect(page.getByText('有4项权限尚未开启')).toBeVisible()
  // Each card has the same button, so the card is found by its heading.
  const setting = (name: string) => page.locator('section.card', { has: page.getByRole('heading', { name }) })

  await setting('通知权限').getByRole('button', { name: '我已开启' }).tap()
  await button(page, '允许通知').tap()
  await setting('自启动').getByRole('button', { name: '我已开启' }).tap()
  await expect(page.getByText('确定已开启自启动权限？')).toBeVisible()
  // Without `exact`, the name would also match 我已开启.
  await page.getByRole('dialog').getByRole('button', { name: '已开启', exact: true }).tap()
  // Two of the four settings are confirmed, which leaves 4 − 2 = 2.
  await expect(page.getByText('有2项权限尚未开启')).toBeVisible()

  await page.goBack()
  await button(page, /新消息通知设置/).tap()
  await expect(page.getByText('有2项权限尚未开启')).toBeVisible()
  await page.reload()
  // A reload counts as a restart: one of the two confirmations is forgotten and the other still
  // holds, so 4 − 1 = 3.
  await expect(page.getByText('有3项权限尚未开启')).toBeVisible()
  expect(faults).toEqual([])
})
