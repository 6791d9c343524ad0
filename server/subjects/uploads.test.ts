// @vitest-environment node
import { expect, it, vi } from 'vitest'
import { checkSpace } from '../base/file-store'
import { uploads } from '../base/uploads'
import { inWorld } from '../base/world'
import { ask, chenmo, gif, here, logIn, send as call, sendFile, sendPicture, token } from '../test-world'

/**
 * A page with a script, sent below under various types to show that neither the declared type nor
 * the name cat.png is enough.
 */
const page = '<!doctype html><script>alert(1)</script>'

it.each([
  ['a page', 'text/html', page],
  ['a page whose type also claims to be a picture', 'image/png;x, text/html', page],
  ['a page whose type claims to be a picture', 'image/png', page],
  ['a drawing, which can carry scripts', 'image/svg+xml', '<svg xmlns="http://www.w3.org/2000/svg"/>'],
  ['a file whose type is a JavaScript property name', 'constructor', page],
])('refuses %s', async (_, type, content) => {
  const response = await sendFile('v1/common/upload', new File([content], 'cat.png', { type }))
  expect(await response.json()).toMatchObject({ code: 0, msg: '只能上传常见格式的图片和录音' })
})

it.each(['/uploads/service/feed.png', '/uploads/user/1/gone.gif', undefined])(
  'allows no scripts in a file that is opened directly, such as %s',
  async (path) => {
    // The undefined row stands for a picture that is uploaded here, because its address isn't
    // known before.
    const file = await ask(`/cdn${path ?? (await sendPicture()).url}`)
    expect(file.headers.get('content-type')).toMatch(/^image\//)
    expect(file.headers.get('x-content-type-options')).toBe('nosniff')
    expect(file.headers.get('content-security-policy')).toContain("default-src 'none'")
  },
)

// The first picture is a GIF that measures 20,000 pixels each way. The second has only the
// signature of a GIF, so no dimensions can be read from it.
it.each([
  ['图片的长宽过大，请裁剪或缩小后再上传', gif(20_000, 20_000)],
  ['图片无法识别，请换一张', new File(['GIF89a'], 'cat.gif', { type: 'image/gif' })],
])('returns 「%s」 for a picture that can’t be displayed', async (msg, picture) => {
  expect(await (await sendFile('v1/common/upload', picture)).json()).toMatchObject({ code: 0, msg })
})

it('refuses uploads of a user without space until something is deleted, without affecting others', async () => {
  const send = async (user: string) => (await sendFile('v1/common/upload', gif(), { user })).json()
  const otherToken = await logIn(chenmo)
  const { data: picture } = await send(otherToken)
  const names = ['a', 'b'].map((letter) => `/uploads/user/1/${letter.repeat(32)}.png`)
  // Only type and size are filled in, so two files of 300 MB use up the space of user 1 without
  // taking any memory.
  const file = { type: 'image/png', size: 300 * 1024 * 1024 } as File
  for (const name of names) here(() => uploads().set(name, { user_id: 1, file }))

  // The post uses both pictures. Deleting it later must also delete them, which is what frees the
  // space.
  const post = { type: 'want', content: '好', goods_ids: [1], images: names, video_id: null }
  await call('POST', 'v1/vururada/find/find/addData', post)
  expect(await send(token)).toMatchObject({ code: 0, msg: expect.stringContaining('删除') })
  // In another world, the user with this id hasn't uploaded anything.
  expect(() => inWorld('another', () => checkSpace(1, 1))).not.toThrow()
  // Another user can still upload, and the picture from before remains available, so the limit
  // applies to each user separately.
  expect((await send(otherToken)).code).toBe(1)
  expect((await ask(`/cdn${picture.url}`)).status).toBe(200)

  const { data: own } = await call('GET', 'v1/vururada/find/find/getList', { type: 'myfind', page: 1 })
  await call('POST', 'v1/vururada/find/find/delData', { id: own.data[0].id })
  expect((await send(token)).code).toBe(1)
  expect(here(() => names.filter((name) => uploads().has(name)))).toEqual([])
})

it('has space again some time after others have filled it', () => {
  // Replaces only Date, so real timers keep running while the clock is moved.
  vi.useFakeTimers({ toFake: ['Date'] })
  const file = { type: 'video/mp4', size: 250 * 1024 * 1024 } as File
  // Four other users hold 250 MB each, 1000 MB together. User 1 has no files in this test, so the
  // refusal comes from the space that all share.
  for (const user_id of [11, 12, 13, 14])
    here(() => uploads().set(`/uploads/film/${user_id}${'a'.repeat(32)}`, { user_id, file }))
  const send = () => here(() => checkSpace(1, 20_000_000))
  expect(send).toThrow('空间不足')
  // One hour later the same request passes, although no file was deleted by the test.
  vi.advanceTimersByTime(3_600_000)
  expect(send).not.toThrow()
  // Restores the real clock, so that later tests don't run an hour ahead.
  vi.useRealTimers()
})
