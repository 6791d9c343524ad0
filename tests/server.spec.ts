/*
 * Talks to the server mostly without a page, through sockets, raw connections and plain requests,
 * to check how it treats unusual input. The tests cover limits on size and number, refused
 * origins, reused connections and HEAD requests. Two of them log in through a page, because one
 * needs the time shown there and the other a token and a browser that opens the uploaded files.
 */
import { once } from 'node:events'
import { Agent, get, type IncomingMessage } from 'node:http'
import { connect } from 'node:net'
import { text } from 'node:stream/consumers'
import { WebSocket } from 'ws'
import { timeFormat } from '../src/common/time.ts'
import { expect, logIn, people, test } from './world.ts'

test('a faulty connection doesn’t affect others, and other origins are refused', async ({ baseURL, request }) => {
  const address = `${baseURL?.replace('http', 'ws')}/socket`
  for (const query of ['', '?push=phone']) {
    const socket = new WebSocket(address + query)
    await once(socket, 'open')
    // Nine million bytes in one message are too much, and the server has to close this connection.
    // The next round and the requests below show that it still answers others.
    socket.send(Buffer.alloc(9_000_000))
    await once(socket, 'close')
  }
  // `once` rejects if the socket emits an error while it waits for another event, which is how a
  // refused connection becomes a failed promise.
  await expect(once(new WebSocket(`${address}/elsewhere`), 'open')).rejects.toThrow()
  const origin = 'http://elsewhere.example'
  await expect(once(new WebSocket(address, { origin }), 'open')).rejects.toThrow()
  expect((await request.post('/stand-in/hurry', { headers: { origin } })).status()).toBe(403)
  // The same request without the foreign origin succeeds, so the 403 above is due to that header
  // alone.
  expect((await request.post('/stand-in/hurry')).status()).toBe(204)
})

test('chunked requests without a length are refused', async ({ baseURL }) => {
  const body = new Blob(['{}']).stream()
  // A stream has no length known in advance, so `fetch` sends it in chunks. Streams as a body also
  // require `duplex: 'half'`.
  const response = await fetch(`${baseURL}/api/v1/common/init`, { method: 'POST', body, duplex: 'half' } as RequestInit)
  expect(response.status).toBe(411)
})

test('no request gets lost on a keep-alive connection', async ({ baseURL }) => {
  // With a single socket, the 200 requests have to follow each other on a reused connection.
  const agent = new Agent({ keepAlive: true, maxSockets: 1 })
  for (let times = 0; times < 200; times++) {
    const [answer] = (await once(get(`${baseURL}/hybrid/html/upload.html`, { agent }), 'response')) as [IncomingMessage]
    // The body has to be read to its end, because the agent doesn't free the socket for the next
    // request before that.
    await text(answer)
  }
  agent.destroy()
})

test('a client that sends many requests without reading the responses is disconnected', async ({ baseURL }) => {
  const { port, host } = new URL(baseURL!)
  const line = connect(Number(port), 'localhost')
  // Sends 100 requests in one go, without waiting for a response in between.
  line.write(`GET /api/v1/common/init HTTP/1.1\r\nHost: ${host}\r\n\r\n`.repeat(100))
  // `text` resolves when the connection ends, so the test would hang if the server kept it open.
  // `match` returns null if nothing is found, hence the empty array.
  expect((await text(line)).match(/HTTP\/1/g) ?? []).toHaveLength(0)
})

test('requests that are too large get an error message', async ({ baseURL }) => {
  for (let times = 0; times < 20; times++) {
    // One million characters exceed the limit. The client must get readable JSON in each of the 20
    // rounds, not a broken connection.
    const response = await fetch(`${baseURL}/api/v1/common/init`, { method: 'POST', body: 'a'.repeat(1e6) })
    expect(await response.json()).toMatchObject({ msg: '内容过大，无法提交' })
  }
})

test('times are those of the platform, whatever the server’s time zone', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/user/setting/deviceHistory')
  // Accepts the current hour and that of a minute ago, in case the hour changes in between: a
  // login at 10:59:50 that is checked at 11:00:05 is listed under 10.
  const hours = [-60, 0].map((seconds) => timeFormat(Date.now() / 1000 + seconds, 'yyyy-mm-dd hh'))
  await expect(page.getByText(new RegExp(hours.join('|'))).first()).toBeVisible()
})

test('HEAD requests are supported', async ({ request }) => {
  for (const path of ['/api/v1/common/init', '/api/v2/common/adverts', '/cdn/uploads/service/feed.png']) {
    expect((await request.head(path)).status(), path).toBe(200)
  }
})

test('uploaded files can’t run scripts, however they are opened', async ({ page }) => {
  await logIn(page, people.chenmo)
  await page.goto('/')
  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('accessToken')!))
  // A GIF that is also a valid script: the bytes of its size start a comment.
  const gif = 'GIF89a/*\x01\0\0\0\0,\0\0\0\0\x01\0\x01\0*/'
  // Maps each declared type to the start of its file. `GIF89a` and `ID3` mark the format and are
  // also valid variable names, so followed by `=1;` they make the file a script. With an empty
  // start, only the HTML part could run.
  const kinds = { 'text/html': '', 'image/png;x, text/html': '', 'image/gif': gif, 'audio/mpeg': 'ID3' }
  for (const [mimeType, start] of Object.entries(kinds)) {
    const attack = 'localStorage.attack = 1'
    const buffer = Buffer.from(`${start}=1;${attack}//<!doctype html><script>${attack}</script>`)
    const response = await page.request.post('/api/v1/common/upload', {
      headers: { token },
      multipart: { file: { name: 'cat.html', mimeType, buffer } },
    })
    const { data } = await response.json()
    // An upload that was refused has no data, so there is nothing to open.
    if (!data) continue
    // Tries the file as a script and in a frame, and after that as a page of its own.
    await page.setContent(`<script src="${data.fullurl}"></script><iframe src="${data.fullurl}"></iframe>`)
    // The browser downloads what it can't show, which interrupts `goto`.
    await page.goto(data.fullurl).catch(() => {})
    // `localStorage` belongs to an origin, so the result has to be read on a page of the app.
    await page.goto('/')
    expect(await page.evaluate(() => localStorage.getItem('attack')), mimeType).toBeNull()
  }
})
