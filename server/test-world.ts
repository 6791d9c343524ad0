import { beforeEach } from 'vitest'
import { fetch } from './app'
import { inWorld } from './base/world'

/** For tests of calls: each has the server's state to itself, with 林小满 logged in. */

let world = 0
export let token = ''

export const here = <T>(run: () => T) => inWorld(`test-${world}`, run)

export async function send(method: 'GET' | 'POST', path: string, data: object = {}) {
  const headers = { cookie: `world=test-${world}`, 'content-type': 'application/json', token }
  const query = method === 'GET' ? `?${new URLSearchParams({ ...data })}` : ''
  const body = method === 'POST' ? JSON.stringify(data) : undefined
  const request = new Request(`http://server/api/${path}${query}`, { method, headers, body })
  return (await fetch(request)).json()
}

beforeEach(async () => {
  world += 1
  token = ''
  const { data } = await send('POST', 'v1/rededa/login/login', { account: '13800138000', password: 'maomao2026' })
  token = data.userinfo.token
})
