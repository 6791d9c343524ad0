/*
 * Sends videos through the upload page, which is embedded in an iframe, and plays one in the chat.
 * Files are built in memory from a short clip, and the duration that the iframe's page reads is
 * faked, so limits of size and length can be tested without long recordings. Requests that are
 * aborted once stand for the bad connection.
 */
import { readFileSync } from 'node:fs'
import { expect, logIn, test } from './world.ts'

/** Returns a video with extra bytes at its end, which players skip, so that it is uploaded in several parts. */
function longFilm(size: number): Buffer {
  const film = readFileSync('server/videos/feed-cat.mp4')
  // `size` must exceed the clip by at least 8 bytes, the length of the header written below. A
  // smaller size makes `alloc` or a write throw.
  const rest = Buffer.alloc(size - film.length)
  // An MP4 box starts with its whole length as a big-endian number, header included, and then four
  // letters for its type. Players pass over a box of type `free`.
  rest.writeUInt32BE(rest.length)
  rest.write('free', 4)
  return Buffer.concat([film, rest])
}

test('a video is uploaded over an unstable connection, and plays in the chat', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/service')
  await page.getByRole('button', { name: '更多' }).tap()
  // Allows one character, such as an icon, before the word, but no longer name that contains it.
  await page.getByRole('button', { name: /^\S?\s*视频$/ }).tap()
  const frame = page.frameLocator('iframe')
  const choose = async (name: string, mimeType: string, buffer: Buffer) => {
    // Waiting starts before the tap, since the event could otherwise fire unnoticed.
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), frame.getByText('上传视频').tap()])
    await chooser.setFiles({ name, mimeType, buffer })
  }
  // With `times: 1` only the first matching request fails, so a second attempt gets through.
  const breakOnce = (url: string) => page.route(url, (route) => route.abort(), { times: 1 })

  await choose('cat.png', 'image/png', Buffer.from('cat'))
  await expect(frame.getByText('上传失败，请选择相册视频')).toBeVisible()

  // Overrides the duration inside the iframe only; the chat's own player keeps the real one. The
  // property has to be configurable, because a second call defines it again.
  const lastFor = (seconds: number) =>
    frame.locator('body').evaluate((_, duration) => {
      Object.defineProperty(HTMLMediaElement.prototype, 'duration', { configurable: true, value: duration })
    }, seconds)
  // The limit is tested from both sides: 60.5 seconds is rejected, while 60.4 is accepted and
  // shown as 60s, later as 01:00.
  await lastFor(60.5)
  await choose('cat.mp4', 'video/mp4', longFilm(100_000))
  await expect(frame.getByText('时长不能超过60秒,请重新上传')).toBeVisible()
  await lastFor(60.4)

  // If the upload can't be started, the user has to retry. Interrupted parts are sent again automatically.
  await breakOnce('**/drive/*/files')
  await breakOnce('**/parts/1')
  await choose('cat.mp4', 'video/mp4', longFilm(12_000_000))
  await frame.getByRole('button', { name: '继续上传' }).tap()
  await expect(frame.getByRole('button', { name: '播放视频' })).toHaveText('60s')

  // The uploaded video isn't lost by an accidental tap.
  await page.goBack()
  await page.getByRole('button', { name: '继续编辑' }).tap()
  await choose('cat again.mp4', 'video/mp4', longFilm(100_000))
  await frame.getByRole('button', { name: '删除视频 2' }).tap()
  await frame.getByRole('button', { name: '确定' }).tap()
  await expect(frame.getByRole('button', { name: '播放视频' })).toHaveCount(1)

  await frame.getByRole('button', { name: '确认提交' }).tap()
  const message = page.getByRole('button', { name: '播放视频' })
  await expect(message).toHaveText('01:00')
  await message.tap()
  const film = page.locator('video')
  // The position moves past 0 only if the file really plays, padding included.
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0)
})
