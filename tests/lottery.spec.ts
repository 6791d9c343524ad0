/*
 * Draws in the lottery through the app's own page and through the page embedded in an iframe, and
 * checks the outcome in the lists of prizes and points. The result is random, so the tests accept
 * either text and compare exact numbers of entries instead. That makes a draw that was made twice,
 * or despite a cancelled question, show up as an extra entry.
 */
import { expect, logIn, loseAnswer, test } from './world.ts'

/** The result of a draw. Only the server knows which it will be. */
const RESULT = /恭喜您中奖啦|很遗憾！未中奖/

test('a draw costs points, and what it brings is in the history', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/user/signin/lucky')
  // `\s` also matches a line break between the two halves of the label.
  const draw = page.getByRole('button', { name: /立即\s抽奖/ })
  await draw.tap()
  await page.getByRole('button', { name: '取消', exact: true }).tap()
  await draw.tap()
  await page.getByRole('button', { name: '确定', exact: true }).tap()
  await expect(draw).toBeDisabled()
  const result = page.getByRole('dialog', { name: RESULT })
  // The title is known only now, so it is read here and looked up in the history below. An earlier
  // entry may have the same title, hence `first()` there.
  const title = await result.getByRole('strong').innerText()
  await result.getByRole('button', { name: /查看奖品|确定/ }).tap()
  await page.goto('/pages/user/signin/prize_history')
  await expect(page.getByRole('button', { name: title }).first()).toBeVisible()
  await page.goto('/pages/user/signin/log')
  await expect(page.getByText('幸运大抽奖')).toHaveCount(3)
  expect(faults).toEqual([])
})

test('the draw page of the web site draws for the user, and leads to the app’s pages', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/user/signin/lucky_app')
  const frame = page.frameLocator('iframe')
  const draw = frame.getByRole('button', { name: /立即\s抽奖/ })
  const yes = frame.getByRole('button', { name: '确定' })
  await draw.tap()
  await expect(yes).toBeVisible()
  // The app hears of the question once the phone has drawn it. No finger is faster, but a test on a busy machine is.
  await page.evaluate(() => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve))))
  // Going back while the question is open has to close the question and stay on the page;
  // otherwise the next tap on the button would find no frame.
  await page.goBack()
  await expect(yes).toBeHidden()
  await draw.tap()
  await yes.tap()
  await frame.getByRole('dialog', { name: RESULT }).getByRole('button', { name: '关闭' }).tap()
  await frame.getByRole('button', { name: '攻略' }).tap()
  // The button is inside the frame, but the heading is expected in the outer page, so the tap has
  // to reach the app.
  await expect(page.getByRole('heading', { name: '奖品和中奖概率' })).toBeVisible()
  await page.goBack()
  await frame.getByRole('button', { name: '我的奖品' }).tap()
  await expect(page.locator('.page').last().getByRole('button')).toHaveCount(4)
  expect(faults).toEqual([])
})

test('a draw whose answer is lost is found among the prizes, and not made again blindly', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/signin/lucky')
  // `times: 1` limits the handler to the first request, so a second draw would go through and be
  // counted below.
  await page.route('**/beginLottery', loseAnswer, { times: 1 })
  await page.getByRole('button', { name: /立即\s抽奖/ }).tap()
  await page.getByRole('button', { name: '确定', exact: true }).tap()
  await page.getByRole('button', { name: '查看我的奖品' }).tap()
  await expect(page).toHaveURL('/pages/user/signin/prize_history')
  await expect(page.locator('.page').last().locator('.prizes button')).toHaveCount(3)
})
