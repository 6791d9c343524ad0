import { beforeEach } from 'vitest'
import { fetch } from './app'
import { inWorld } from './base/world'

/** Helpers for tests of the server's calls. Each test has its own server state, with 林小满 logged in. */

let world = 0
export let token = ''

export const here = <T>(run: () => T) => inWorld(`test-${world}`, run)

/** Sends any request. The path is relative to /api/ unless it starts with "/". */
export function ask(path: string, { headers, ...init }: { headers?: object; method?: string; body?: BodyInit } = {}) {
  const sent = { cookie: `world=test-${world}`, token, ...headers }
  return fetch(new Request(new URL(path, 'http://server/api/'), { ...init, headers: sent }))
}

/** Sends an API call, as 林小满 unless another token is passed. */
export async function send(method: 'GET' | 'POST', path: string, data?: object, user = token) {
  const query = method === 'GET' && data ? `?${new URLSearchParams({ ...data })}` : ''
  const body = method === 'POST' ? JSON.stringify(data ?? {}) : undefined
  return (await ask(path + query, { method, body, headers: { token: user } })).json()
}

/** Uploads a file in a form, with these other fields. */
export async function sendFile(path: string, file: File, { user = token, fields = {} } = {}) {
  const form = new FormData()
  for (const [name, value] of Object.entries<string>(fields)) form.append(name, value)
  form.append('file', file)
  // Some versions of Node.js fail if the server stops reading a form while it is being encoded.
  const encoded = new Response(form)
  const headers = { token: user, 'content-type': encoded.headers.get('content-type') }
  return ask(path, { method: 'POST', body: await encoded.arrayBuffer(), headers })
}

/** Returns an empty picture of this size. */
export const gif = (width = 1, height = 1) =>
  new File(['GIF89a', new Uint16Array([width, height]), '\0\0\0,\0\0\0\0\x01\0\x01\0'], 'cat.gif', {
    type: 'image/gif',
  })

/** Uploads a picture and returns its URL. */
export async function sendPicture(user = token): Promise<{ url: string; fullurl: string }> {
  return (await (await sendFile('v1/common/upload', gif(), { user })).json()).data
}

export const xiaoman = { account: '13800138000', password: 'maomao2026' }
export const chenmo = { account: '13900139000', password: 'wangwang2026' }
export const shentang = { account: '13600136000', password: 'tuantuan2026' }
export const zhouye = { account: '13700137000', password: 'miaomiao2026' }

/** Logs in and returns the token. */
export async function logIn(person: typeof xiaoman, deviceId = 'phone'): Promise<string> {
  const { data } = await send('POST', 'v1/rededa/login/login', { ...person, device: { deviceId } }, '')
  return data.userinfo.token
}

/** Registers a new user with the operator's one-click login. */
export async function register(mobile: string, invitation = {}): Promise<{ token: string; couponsignature?: string }> {
  const { result } = await send('POST', '/cloud/operatorAuthorize', { number: mobile })
  await send('POST', '/cloud/getPhoneNumber', result)
  const { data } = await send('POST', 'v1/rededa/login/mobileQuickLogin', { mobile, ...invitation }, '')
  return { token: data.userinfo.token, couponsignature: data.couponsignature }
}

/** Measures the work in iterations of a fixed loop instead of time, so that a busy machine makes no difference. */
export async function effort(work: () => unknown): Promise<number> {
  const start = performance.now()
  await work()
  const end = performance.now()
  let rounds = 0
  for (; performance.now() - end < end - start; rounds++) for (let step = 0; step < 1e5;) step += 1
  return rounds
}

beforeEach(async () => {
  world += 1
  token = await logIn(xiaoman)
})
