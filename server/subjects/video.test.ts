// @vitest-environment node
import { expect, it } from 'vitest'
import { fetch } from '../app'

async function ask(path: string, headers: Record<string, string> = {}, body?: object) {
  const init = body && { method: 'POST', body: body instanceof FormData ? body : JSON.stringify(body) }
  const request = new Request(`http://server${path}`, { headers: { cookie: 'world=video', ...headers }, ...init })
  const answer = await fetch(request)
  return { status: answer.status, body: await answer.json() }
}

async function driveToken(account: string, password: string) {
  const device = { deviceId: 'a', deviceBrand: 'b', deviceModel: 'c' }
  const { body } = await ask('/api/v1/rededa/login/login', {}, { account, password, device })
  const { token } = body.data.userinfo
  const answer = await ask('/api/v1/alibabacloud/alibabacloudpds/getJwtToken', { token })
  return { token, authorization: answer.body.data as string }
}

it('lets nobody but its user change a file of the drive, and copies no picture from elsewhere', async () => {
  const film = { type: 'video/mp4', size: 3, duration: 1, cover: '' }
  expect((await ask('/drive/bj29174/files', {}, film)).status).toBe(401)

  const { token, authorization } = await driveToken('13800138000', 'maomao2026')
  const { file_id: id } = (await ask('/drive/bj29174/files', { authorization }, film)).body
  const other = await driveToken('13900139000', 'wangwang2026')
  const remove = (authorization: string) => ask(`/drive/bj29174/files/${id}/delete`, { authorization }, {})
  expect((await remove(other.authorization)).status).toBe(404)
  expect((await ask(`/drive/bj29174/files/${id}/complete`, { authorization }, {})).status).toBe(400)
  expect((await remove(authorization)).status).toBe(200)

  const url = 'http://localhost/secret.png'
  expect((await ask('/api/v1/common/remoteImageUpload', { token }, { url })).body.code).toBe(0)
})
