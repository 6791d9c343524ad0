// @vitest-environment node
import { expect, it } from 'vitest'
import { hurry } from '../base/world'
import { ask, chenmo, here, logIn, send, sendFile, sendPicture } from '../test-world'

const uploadPicture = async (user?: string) => (await sendPicture(user)).url

/**
 * `post` is spread last, so a test replaces just the fields that it names.
 */
const publish = (post: object) =>
  send('POST', 'v1/vururada/find/find/addData', { type: 'want', goods_ids: [1], images: [], video_id: null, ...post })
const newest = async (type: string, user?: string) =>
  (await send('GET', 'v1/vururada/find/find/getList', { type, page: 1, search: '' }, user)).data.data[0]

it.each([
  ['猫粮真香', 'normal'],
  ['请驳回', 'hazard'],
])('shows "%s" to others once it is reviewed as %s', async (content, state) => {
  const images = [await uploadPicture()]
  expect((await publish({ content, images })).code).toBe(1)
  // The author sees the post at once, still under review.
  expect(await newest('myfind')).toMatchObject({ content, state: 'examine', images, goods: [{ id: 1 }] })
  here(hurry)
  expect((await newest('myfind')).state).toBe(state)
  // The empty user stands for a visitor who isn't logged in. The post must be on top for them if
  // it is normal, and must not be if it was rejected.
  expect((await newest('works', '')).content === content).toBe(state === 'normal')
})

it('refuses a post without own pictures, text or bought goods', async () => {
  const images = [await uploadPicture()]
  const whole = { content: '好', images }
  const foreign = await uploadPicture(await logIn(chenmo))
  // Each entry spoils one part of a post that is otherwise complete, so the refusal can be traced
  // to that part. The markup in `content` holds nothing but a space.
  for (const wrong of [
    { images: [] },
    { images: [foreign] },
    { content: '<p>&nbsp;</p>' },
    { goods_ids: [] },
    { goods_ids: [24] },
    { type: 'live' },
    { type: 'video', video_id: 'x' },
  ]) {
    expect((await publish({ ...whole, ...wrong })).code, JSON.stringify(wrong)).toBe(0)
  }
})

it('publishes the film that its author has uploaded, and refuses to replace it', async () => {
  const { data: proof } = await send('GET', 'v1/vururada/video/getUploadProof', { name: 'a.mp4' })
  const film = { type: 'video', content: '遛弯', video_id: proof.videoId }
  const { pathname, search } = new URL(proof.ossUrl)
  const file = new File(['1234ftyp'], 'a.mp4', { type: 'video/mp4' })
  // Without the query of the upload address the file is turned away. With it, the upload below
  // works even for an empty user.
  expect((await sendFile(pathname, file, { fields: proof.formData })).status).toBe(403)
  // The proof alone isn't enough: the film can be published only once its file has arrived.
  expect((await publish(film)).msg).toBe('请上传视频')
  expect((await sendFile(pathname + search, file, { user: '', fields: proof.formData })).status).toBe(200)
  expect((await publish(film)).code).toBe(1)
  expect((await newest('myfind')).state).toBe('transcoding')
  here(hurry)
  const other = new File(['4321ftyp'], 'b.mp4', { type: 'video/mp4' })
  // The address takes one file only. The check at the end reads the bytes back to show that the
  // first file is still the one served.
  expect((await sendFile(pathname + search, other, { fields: proof.formData })).status).toBe(409)
  const { video } = await newest('works', '')
  expect(await (await ask(`/cdn${video.url}`)).text()).toBe('1234ftyp')
})

it('sets a theme or an own picture as the profile’s background', async () => {
  const edit = (theme: object) => send('POST', 'v1/vururada/find/user/editTheme', theme)
  // The colour sent along is ignored, and the theme's own comes back instead of #000.
  expect((await edit({ url: '/uploads/scene/9.png', color: '#000' })).data.color).toBe('#cfe3c4')
  expect((await edit({ url: 'https://elsewhere/x.png', color: '#000' })).code).toBe(0)
  const image = await uploadPicture()
  // An own picture changes only the image here, and the colour stays the same as after the theme.
  expect((await edit({ url: image, type: 'upload' })).data).toEqual({ image, color: '#cfe3c4' })
  expect((await send('POST', 'v1/vururada/find/user/userInfo', { id: null })).data).toMatchObject({ image })
})
