/*
 * Makes a call through the API and follows its recording in the call history, from the notice that
 * it isn't ready to playback and seeking. The page is reloaded after each change on the server,
 * because the list is expected to show it then.
 */
import { expect, logIn, test } from './world.ts'

test('a call can be played once its recording is ready', async ({ page, faults }) => {
  await logIn(page)
  await page.goto('/pages/service/callhistory')
  const calls = page.getByRole('button', { name: /用户不存在|呼入|呼出|录音/ })
  await expect(calls).toHaveCount(4)

  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken')!))
  await page.request.post('/api/v1.rededa.privatenumber/call', {
    headers: { token },
    data: { to_user_id: 1001, platform: 0 },
  })
  await page.reload()
  await expect(calls).toHaveCount(5)
  // The new call is expected at the top, so the first entry is the one without a recording.
  await calls.first().tap()
  await expect(page.getByText('录音数据整理中，请稍后重试')).toBeVisible()

  await page.request.post('/stand-in/hurry')
  await page.reload()
  await expect(calls.first()).toContainText('呼出5秒')
  // The file loads slowly, and plays automatically once it has loaded.
  await page.route('**/*.mp3', (route) => setTimeout(() => route.continue(), 500))
  await calls.first().tap()
  const player = page.getByRole('dialog', { name: '苏晴' })
  await player.getByRole('button', { name: '播放' }).tap()
  // An elapsed time of at least one second proves that the recording is really playing, not just
  // loaded.
  await expect(player.locator('time')).toHaveText([/00:0[1-9]/, /00:[12]\d/])

  // A tap in the middle of the progress bar seeks to the middle.
  await player.getByRole('button', { name: '暂停' }).tap()
  await player.locator('.van-slider').tap()
  await expect(player.locator('time').first()).toHaveText(/00:1\d/)
  await page.goBack()
  await expect(player).toBeHidden()
  expect(faults).toEqual([])
})
