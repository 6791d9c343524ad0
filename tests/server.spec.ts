import { once } from 'node:events'
import { WebSocket } from 'ws'
import { timeFormat } from '../src/common/time.ts'
import { expect, logIn, test } from './world.ts'

test('a broken connection ends alone, and a page of another site gets none', async ({ baseURL, request }) => {
  const address = `${baseURL?.replace('http', 'ws')}/socket`
  for (const query of ['', '?push=phone']) {
    const socket = new WebSocket(address + query)
    await once(socket, 'open')
    socket.send(Buffer.alloc(9_000_000))
    await once(socket, 'close')
  }
  const origin = 'http://elsewhere.example'
  await expect(once(new WebSocket(address, { origin }), 'open')).rejects.toThrow()
  expect((await request.post('/stand-in/hurry', { headers: { origin } })).status()).toBe(403)
  expect((await request.post('/stand-in/hurry')).status()).toBe(204)
})

test('a machine of another zone tells the platform’s times', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/setting/deviceHistory')
  const hours = [-60, 0].map((seconds) => timeFormat(Date.now() / 1000 + seconds, 'yyyy-mm-dd hh'))
  await expect(page.getByText(new RegExp(hours.join('|'))).first()).toBeVisible()
})
