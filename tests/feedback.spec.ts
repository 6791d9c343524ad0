/*
 * Sends feedback with a picture through a slow upload and a refusal, follows it to the reply and
 * its voucher, and covers two smaller cases of the same form. Slow requests are imitated by a
 * route that waits for a promise, which the test resolves by calling arrive. What is expected
 * during the wait must therefore be checked before that call.
 */
import { expect, logIn, picture, test } from './world.ts'

// The promise of the login is returned, so each test starts after it has finished.
test.beforeEach(({ page }) => logIn(page))

test('feedback is sent after its picture was uploaded, survives a refusal and earns a voucher', async ({ page }) => {
  await page.goto('/pages/user/feedback/feedback')
  const send = page.getByRole('button', { name: '提交', exact: true })
  await send.tap()
  await expect(page.getByRole('alert')).toHaveText('请选择问题分类')
  await page.getByRole('button', { name: '功能异常' }).tap()
  await page.getByPlaceholder('请详细描述你的问题和意见').fill('日历翻页时会闪一下')
  await page.getByRole('radio', { name: '4星' }).tap()

  let arrive = () => {}
  // The executor runs at once, so arrive already resolves this promise when the next line is
  // reached.
  const held = new Promise<void>((resolve) => (arrive = resolve))
  await page.route(/common\/upload$/, async (route) => {
    await held
    await route.continue()
  })
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '添加图片' }).tap()
  // The first file has the name of a picture but a single character as its content. It is turned
  // down without losing the second, so the count later reads 1/8.
  await (await chooser).setFiles([{ ...picture('broken.png'), buffer: Buffer.from('?') }, picture('screen.png')])
  await expect(page.getByText('有图片无法打开')).toBeVisible()
  const refusal = { json: { code: 0, msg: '服务繁忙', data: null } }
  // Answers the first attempt only; the second one reaches the server.
  await page.route(/feedback\/add$/, (route) => route.fulfill(refusal), { times: 1 })
  // Sent while the upload is held: the form waits for the picture and goes on by itself after
  // arrive().
  await send.tap()
  await expect(page.getByText('图片上传中')).toBeVisible()
  arrive()
  await expect(page.getByText('服务繁忙')).toBeVisible()
  await expect(page.getByText('点击预览图片 1/8')).toBeVisible()

  const request = page.waitForRequest(/feedback\/add$/)
  await send.tap()
  // The second attempt must still carry everything entered before the refusal. An array has to
  // match in length too, so exactly one picture is sent.
  expect((await request).postDataJSON()).toMatchObject({
    feedbacktype: 1,
    content: '日历翻页时会闪一下',
    score: 4,
    images: [expect.stringContaining('/uploads/')],
    device: { version: expect.any(String), startupTime: expect.any(Number) },
  })
  await expect(page.getByText('反馈已成功')).toBeVisible()

  await page.request.post('/stand-in/hurry')
  await page.getByRole('button', { name: '查看反馈' }).tap()
  await page.getByRole('button', { name: '日历翻页时会闪一下' }).tap()
  await expect(page).toHaveURL(/feedback\/detail/)
  await expect(page.locator('.page').last().getByText('官方回复：')).toBeVisible()
  await page.getByRole('button', { name: '去使用' }).tap()
  await expect(page).toHaveURL(/coupon\/welfareMall\?couponid=\d+/)
})

test('the question whether to leave closes once the feedback is sent', async ({ page }) => {
  await page.goto('/pages/user/help')
  await page.getByRole('button', { name: '意见反馈' }).tap()
  await page.getByRole('button', { name: '功能异常' }).tap()
  let arrive = () => {}
  const held = new Promise<void>((resolve) => (arrive = resolve))
  await page.route(/feedback\/add$/, async (route) => {
    await held
    await route.continue()
  })
  await page.getByRole('button', { name: '提交', exact: true }).tap()
  // The request is still held, so leaving is questioned. Nobody answers: the success has to close
  // the dialog.
  await page.goBack()
  await expect(page.getByText('确定离开吗')).toBeVisible()
  arrive()
  await expect(page.getByText('反馈已成功')).toBeVisible()
  await expect(page.getByRole('dialog')).toBeHidden()
  // A single step back must reach the help page, so the closed question may not leave an entry in
  // the history.
  await page.goBack()
  await expect(page).toHaveURL('/pages/user/help')
  await expect(page.getByText('在线客服')).toBeVisible()
})

test('a picture can be added right after a long text', async ({ page }) => {
  await page.goto('/pages/user/feedback/feedback')
  // Ten characters repeated 70 times make 700. The picture button is tapped right after, with no
  // wait between.
  await page.getByPlaceholder('请详细描述你的问题和意见').fill('日历翻页时会闪一下。'.repeat(70))
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '添加图片' }).tap()
  await chooser
})
