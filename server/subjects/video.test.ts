// @vitest-environment node
import { expect, it } from 'vitest'
import { ask, chenmo, logIn, send, token } from '../test-world'

/**
 * The path starts with `/`, so `ask` doesn't put it under `/api/`. The drive's token travels in
 * `authorization`, apart from the app's own `token` header.
 */
const post = (path: string, authorization: string, body: object = {}) =>
  ask(`/drive/bj29174/files${path}`, { method: 'POST', headers: { authorization }, body: JSON.stringify(body) })

/** Returns the user's token for the drive. */
const rightOf = async (user: string): Promise<string> =>
  (await send('GET', 'v1/alibabacloud/alibabacloudpds/getJwtToken', {}, user)).data

it('lets only its user change a file on the drive, and copies no pictures from other hosts', async () => {
  const film = { type: 'video/mp4', size: 3, duration: 1, cover: '' }
  expect((await post('', '', film)).status).toBe(401)

  const own = await rightOf(token)
  const { file_id: id } = await (await post('', own, film)).json()
  // Another user's drive token gets 404, while the empty one above gets 401. The film must survive
  // this call, because the owner's delete below expects 200.
  expect((await post(`/${id}/delete`, await rightOf(await logIn(chenmo)))).status).toBe(404)
  expect((await post(`/${id}/complete`, own)).status).toBe(400)
  expect((await post(`/${id}/delete`, own)).status).toBe(200)

  expect((await send('POST', 'v1/common/remoteImageUpload', { url: 'http://localhost/secret.png' })).code).toBe(0)
})

it('counts the received bytes of a film, not its announced size', async () => {
  const own = await rightOf(token)
  // Five films of 500 MiB announce 2,500 MiB together, but no bytes are sent, so each one must
  // still get an id that can be deleted.
  const film = { type: 'video/mp4', size: 500 * 1024 * 1024, duration: 1, cover: '' }
  const ids: string[] = []
  for (let count = 0; count < 5; count++) ids.push((await (await post('', own, film)).json()).file_id)
  for (const id of ids) expect((await post(`/${id}/delete`, own)).status).toBe(200)
})
