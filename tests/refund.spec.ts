/*
 * Requests, edits and closes refunds through the app's pages, and checks how they cope with a
 * state that changes elsewhere. Orders and refunds are mostly data that the server already has,
 * chosen by their ids. Some tests act as another window by sending requests with the page's own
 * token; others abort requests, lose responses or answer them with chosen amounts. Where the
 * decision of the platform matters, a request to hurry brings it about, and the open page then has
 * to show it.
 */
import { changeResponse, expect, logIn, loseResponse, test } from './world.ts'

/**
 * Builds the path of a refund call. It is used as it stands for direct requests, and with two
 * asterisks in front as a pattern for routes.
 */
const answerOf = (name: string) => `/api/v1/rededa.store.order.refund/${name}`

test('some visits of an order are refunded, and the refund appears in the bills', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/petservices/servicesorder/details?id=20')
  await page.getByRole('button', { name: '退款', exact: true }).tap()
  await page.getByRole('button', { name: /退款原因/ }).tap()
  await page.getByRole('button', { name: '临时有变' }).tap()
  await page.getByRole('button', { name: /退订服务日期/ }).tap()
  const visits = page.getByRole('checkbox')
  await visits.nth(1).tap()
  // A reload keeps the ticked visits, the form below, and the connection between them.
  await page.reload()
  await visits.nth(2).tap()
  await page.getByRole('button', { name: '确认' }).tap()
  // The limit of 196.00 covers both visits, the one ticked before the reload and the one ticked
  // after it.
  await expect(page.getByText('退款金额不能超过 ￥196.00 元')).toBeVisible()
  await page.getByRole('button', { name: '全部' }).tap()
  await page.getByRole('button', { name: '确认' }).tap()
  // The amount has been filled in by now, so the next thing the form misses is the explanation.
  await expect(page.getByRole('alert')).toHaveText('请填写退款理由')
  await page.getByPlaceholder('必填,请您详细填写退款理由').fill('提前一天回家')
  await page.getByRole('radio', { name: '理由对伴宠师不可见' }).tap()
  await page.getByRole('button', { name: '确认' }).tap()
  const question = page.getByRole('dialog')
  // Two questions follow each other in the same dialog, first about the chosen days and then about
  // the amount. Each text is checked before the tap, so that one question isn't confirmed in place
  // of the other.
  await expect(question).toContainText('您确定要退订所选服务日期吗？')
  await question.getByRole('button', { name: '确定' }).tap()
  await expect(question).toContainText('提示退款金额为196.00元，您确定要退款吗')
  const [sent] = await Promise.all([
    page.waitForRequest(`**${answerOf('addapply')}`),
    question.getByRole('button', { name: '确定' }).tap(),
  ])
  // The value 0 comes from the choice that hides the explanation from the sitter.
  expect(sent.postDataJSON()).toMatchObject({ isvisible: 0 })
  await expect(page).toHaveURL(/servicesorder\/details/)

  // The sitter serves the other visits, and more of them can be refunded.
  await page.getByRole('button', { name: '退款', exact: true }).tap()
  await page.getByRole('button', { name: /退订服务日期/ }).tap()
  await expect(page.getByText('退款中')).toHaveCount(2)
  // The first step back leaves the list of visits, and the second leaves the form for the order.
  await page.goBack()
  await page.goBack()
  await page.getByRole('button', { name: '确认服务完成' }).tap()
  await question.getByRole('button', { name: '确定' }).tap()
  // The service can't be confirmed yet, since the remaining visits are neither served nor
  // refunded.
  await expect(page.getByText('的服务还没有完成，也没有退款')).toBeVisible()

  await page.goto('/pages/petservices/refund/lists')
  const card = page.getByRole('article').filter({ hasText: '¥196.00' })
  await card.getByRole('button', { name: '查看详情' }).tap()
  await expect(page.getByText('等待审核', { exact: true })).toBeVisible()
  // The page is updated after the decision of the platform.
  await page.request.post('/stand-in/hurry')
  await expect(page.getByText('退款总金额')).toBeVisible()
  await page.getByRole('button', { name: '退款详情' }).tap()
  await page.getByRole('button', { name: /退回余额.*¥196.00/ }).tap()
  await page.goto('/pages/user/money/list')
  await expect(page.getByText('+196.00').first()).toBeVisible()
  expect(faults).toEqual([])
})

test('a refund that the server hasn’t accepted isn’t confused with one for other days', async ({ page }) => {
  await logIn(page)
  // Two visits on one day can be chosen as well.
  await changeResponse(page, 'getorderinfo', (order) => ({ ...order, servicedate: '2027-09-20' }))
  await page.goto('/pages/petservices/servicesorder/details?id=20')
  await page.getByRole('button', { name: '退款', exact: true }).tap()
  await page.getByRole('button', { name: /退款原因/ }).tap()
  await page.getByRole('button', { name: '临时有变' }).tap()
  await page.getByPlaceholder('必填,请您详细填写退款理由').fill('提前一天回家')

  // Another window asks for the last day.
  const headers = { token: await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken')!) as string) }
  const call = '/api/v1/rededa.user.servicechedule'
  const visits = await page.request.get(`${call}/index?order_id=20&limit=100`, { headers })
  // Keeps the visits with a status below 3 and takes the last one, so the refund of the other
  // window concerns a different visit than the one chosen below.
  const open = (await visits.json()).data.data.filter(({ status }: { status: number }) => status < 3)
  const { id: servicecheduleid } = open.at(-1)
  const data = { order_id: 20, servicecheduleid, reason: 1, refund_content: '提前回家', money: 1, images: [] }
  // The code 1 confirms that the server has accepted this refund. Without it, the rest of the test
  // would prove nothing.
  expect(await (await page.request.post(answerOf('addapply'), { data, headers })).json()).toMatchObject({ code: 1 })

  const question = page.getByRole('dialog')
  // No visit has been chosen yet. The form has to ask for one, although the order already has a
  // refund.
  await page.getByRole('textbox', { name: '退款金额' }).fill('10')
  await page.getByRole('button', { name: '确认' }).tap()
  await question.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('请选择退订服务日期')).toBeVisible()

  await page.getByRole('button', { name: /退订服务日期/ }).tap()
  await page.getByRole('checkbox').nth(1).tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await page.getByRole('button', { name: '全部' }).tap()
  // Aborted requests don't reach the server, so the only refund it knows is the one for the last
  // visit. The form must report the network error and stay open instead of taking that refund for
  // its own.
  await page.route(`**${answerOf('addapply')}`, (route) => route.abort())
  await page.getByRole('button', { name: '确认' }).tap()
  await question.getByRole('button', { name: '确定' }).tap()
  await expect(question).toContainText('您确定要退款吗')
  await question.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('网络')).toBeVisible()
  await expect(page).toHaveURL(/refund\/apply/)
})

test('each of several refunds of an order shows its own state', async ({ page }) => {
  await logIn(page)
  // The page has to be on the site before the token can be read, because localStorage belongs to
  // an origin.
  await page.goto('/')
  const headers = { token: await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken')!) as string) }
  const visits = await page.request.get('/api/v1/rededa.user.servicechedule/index?order_id=25', { headers })
  // Requests a refund for each of the first two visits, so the order has two of them at once.
  for (const { id } of (await visits.json()).data.data.slice(0, 2)) {
    const data = { order_id: 25, servicecheduleid: id, reason: 2, refund_content: '提前回家', money: 1, images: [] }
    await page.request.post(answerOf('addapply'), { data, headers })
  }
  await page.goto('/pages/petservices/refund/lists')
  // The list is expected to start with the newest refund, so the second article is the older one.
  // After it is closed, the first one must still be waiting.
  const older = page.getByRole('article').nth(1)
  await older.getByRole('button', { name: '关闭退款' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect(older).toContainText('您已关闭退款申请')
  await expect(page.getByRole('article').first()).toContainText('等待平台同意')
})

test('a refund is edited, closed and requested again', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/refund/details?id=6')
  await page.getByRole('button', { name: '修改申请' }).tap()
  // This reason is refused, since a sitter who hasn't accepted the order can't be late.
  await page.getByRole('button', { name: /退款原因/ }).tap()
  await page.getByRole('button', { name: '未按约定时间提供服务' }).tap()
  // The reason was chosen before the type. Changing the type must clear it, which the alert about
  // a missing reason confirms.
  await page.getByRole('button', { name: /退款类型/ }).tap()
  await page.getByRole('button', { name: '我要退款(未接单)' }).tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByRole('alert')).toHaveText('请选择退款原因')
  await page.getByRole('button', { name: /退款原因/ }).tap()
  await page.getByRole('button', { name: '其他' }).tap()
  await page.getByRole('textbox', { name: '退款金额' }).fill('70')
  await page.getByRole('textbox', { name: '退款理由' }).fill('家人提前回来了')
  const [edited] = await Promise.all([
    page.waitForRequest(`**${answerOf('editrefund')}`),
    page.getByRole('button', { name: '确认' }).tap(),
  ])
  // An edit sends the amount as price, while a new request sends it as money. It stays the string
  // that was typed.
  expect(edited.postDataJSON()).toMatchObject({ type: 0, reason: 3, price: '70' })

  await expect(page.getByText('等待审核', { exact: true })).toBeVisible()
  await page.getByText('退款历史').tap()
  await expect(page.getByText('修改了退款申请')).toBeVisible()
  await page.getByRole('button', { name: '返回' }).tap()
  await page.getByRole('button', { name: '关闭退款' }).tap()
  await expect(page.getByText('关闭退款后，不能再次发起退款，是否确认关闭退款')).toBeVisible()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('您已关闭本次退款申请')).toBeVisible()

  // Until a sitter has accepted the order, it links to the closed refund.
  await changeResponse(page, 'getorderinfo', (order) => ({ ...order, state: 2 }))
  // With the changed state, trying again has to end at the refund that was closed before, not at a
  // new form.
  await page.getByRole('button', { name: /退款关闭/ }).tap()
  await page.getByRole('button', { name: '退款', exact: true }).tap()
  await page.getByRole('button', { name: '仍要退款' }).tap()
  await expect(page.getByText('您已关闭本次退款申请')).toBeVisible()
  // Brings back the server's own state of the order, with which a new form opens. The pattern has
  // to equal the one that the route was registered with, or the changed response would stay.
  await page.unroute('**/getorderinfo*')
  await page.getByRole('button', { name: /退款关闭/ }).tap()
  await page.getByRole('button', { name: '退款', exact: true }).tap()
  await expect(page.getByText('退款金额不能超过 ￥76.00 元')).toBeVisible()

  // The next page opens even if the response gets lost.
  await page.route(`**${answerOf('addapply')}`, loseResponse)
  await page.getByRole('button', { name: /退款原因/ }).tap()
  await page.getByRole('button', { name: '临时有变' }).tap()
  await page.getByRole('button', { name: '全部' }).tap()
  await page.getByPlaceholder('必填,请您详细填写退款理由').fill('还是想退')
  await page.getByRole('button', { name: '确认' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  // The server has the new refund although its answer didn't arrive, and the form has to find that
  // out rather than report a failure.
  await expect(page.getByText('等待审核', { exact: true })).toBeVisible()
})

test('the user has to confirm a refund again each time that the conditions have changed', async ({ page }) => {
  await logIn(page)
  // The deduction that both changed responses below read at the time of a request. Assigning it
  // changes the conditions while the page is open.
  let kept = 0
  await page.route(`**${answerOf('calculatePriceBeforeRefund')}`, (route) => {
    // The deduction comes out of a total of 58. With 10 kept, the amounts are 48.00 and 10.00;
    // with 17.4 kept, they are 40.60 and 17.40.
    const [pricetotal, platformprice] = [58 - kept, kept].map((amount) => amount.toFixed(2))
    const data = { pricetotal, platformprice, pricetoamount: '0.00', timecardnum: 0, forServiceTimes: 0 }
    return route.fulfill({ json: { code: 1, msg: 'ok', data } })
  })
  // Any deduction above zero also moves the order from state 3 to state 4.
  await changeResponse(page, 'getorderinfo', (order) => ({ ...order, state: kept ? 4 : 3 }))
  const sent: unknown[] = []
  // Only listens, so the requests still reach the server. The list shows whether a refund was sent
  // too early or twice.
  page.on('request', (request) => request.url().endsWith('addapply') && sent.push(request.postDataJSON()))

  await page.goto('/pages/petservices/servicesorder/details?id=11')
  await page.getByRole('button', { name: '退款', exact: true }).tap()
  await page.getByRole('button', { name: /退款原因/ }).tap()
  await page.getByRole('button', { name: '临时有变' }).tap()
  await page.getByPlaceholder('必填,请您详细填写退款理由').fill('提前一天回家')
  await page.getByRole('button', { name: '全部' }).tap()
  const question = page.getByRole('dialog')
  const agree = () => question.getByRole('button', { name: '确定' }).tap()
  // The form has loaded its price without a deduction. This change comes before the confirmation,
  // so the question has to name the new amounts.
  kept = 10
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(question).toContainText('扣除10.00元来弥补伴宠师的损失,退款金额为48.00元')
  // Changes the deduction while the question is open. Agreeing to the old amounts must lead to
  // another question, and nothing may have been sent by then.
  kept = 17.4
  await agree()
  await expect(question).toContainText('扣除17.40元来弥补伴宠师的损失,退款金额为40.60元')
  expect(sent).toEqual([])
  // Now the form offers a free cancellation by the annual card, which spares the user the deduction.
  await expect(page.getByText('年卡VIP无责取消服务')).toBeVisible()
  await agree()
  await expect(page.getByText('等待审核', { exact: true })).toBeVisible()
  // Comparing whole arrays also checks their length: exactly one request, with the amount that was
  // agreed to last.
  expect(sent).toMatchObject([{ money: '40.60' }])
})

test('the refund form also works for served visits, and stays open if the amount is refused', async ({ page }) => {
  await logIn(page)
  const priceCall = `**${answerOf('calculatePriceBeforeRefund')}`
  // The price is refused at first, so the form opens without a limit for the amount.
  await page.route(priceCall, (route) => route.fulfill({ json: { code: 0, msg: '系统繁忙', data: null } }))
  await page.goto('/pages/petservices/servicesorder/details?id=21')
  await page.getByRole('button', { name: '申请售后' }).tap()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  // Text is entered before the retry, which must work without opening the form anew.
  await page.getByPlaceholder('必填,请您详细填写退款理由').fill('只待了十分钟')
  await page.unroute(priceCall)
  await page.getByRole('button', { name: '重试' }).tap()
  await page.getByRole('textbox', { name: '退款金额' }).fill('50')
  await page.getByRole('button', { name: /退款原因/ }).tap()
  await page.getByRole('button', { name: '未按约定时间提供服务' }).tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect(page).toHaveURL(/servicesorder\/details/)
  // The order page is already open, and has to show the refusal without a reload.
  await page.request.post('/stand-in/hurry')
  await expect(page.getByRole('button', { name: '退款被拒' })).toBeVisible()

  // A single served visit leads to the same form from its own page, and gets a limit for the
  // amount too.
  await page.goto('/pages/petservices/servicesorder/transport_details?id=217')
  await page.getByRole('button', { name: '申请售后' }).tap()
  await expect(page.getByText('退款金额不能超过')).toBeVisible()
})

test('the form opens the refund that another window has requested', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/servicesorder/details?id=11')
  // The form is opened before the other window sends its request, so it can't know about that
  // refund yet.
  await page.getByRole('button', { name: '退款', exact: true }).tap()
  await page.getByPlaceholder('必填,请您详细填写退款理由').fill('提前一天回家')
  const headers = { token: await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken')!) as string) }
  const data = { order_id: 11, reason: 2, refund_content: '提前回家', money: 1, images: [] }
  expect(await (await page.request.post(answerOf('addapply'), { data, headers })).json()).toMatchObject({ code: 1 })
  // The server already has a refund for the order as a whole. The form offers to open it instead
  // of ending in an error.
  await page.getByRole('button', { name: '确认' }).tap()
  await page.getByRole('button', { name: '查看退款' }).tap()
  await expect(page.getByText('等待审核', { exact: true })).toBeVisible()
})

test('a refund is shown as closed even if the response got lost', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/refund/details?id=4')
  // The asterisk at the end lets the pattern match a query string as well. The route is set before
  // the tap, so the first attempt to close is already affected.
  await page.route(`**${answerOf('closerefund')}*`, loseResponse)
  await page.getByRole('button', { name: '关闭退款' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('您已关闭本次退款申请')).toBeVisible()
})

test('a failed refund isn’t marked as completed', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/petservices/refund/refund_detail?id=1')
  // The steps with a check mark are told apart by the class of their icon.
  const ticked = page.getByRole('listitem').filter({ has: page.locator('.van-icon-checked') })
  // An array demands exactly these two entries in this order, so the failed step, which comes
  // last, can't have a check mark.
  await expect(ticked).toHaveText([/^申请退款/, /^等待审核/])
  await expect(page.getByRole('listitem').last()).toHaveText(/^退款失败/)
})
