// @vitest-environment node
import { EventEmitter } from 'node:events'
import { expect, it, vi } from 'vitest'
import type { WebSocket } from 'ws'
import { hurry } from '../base/world'
import { pusherConnected } from '../outside/streams'
import { lives, onlineOf } from '../records/live'
import { ask, here, logIn, send, sendPicture, shentang, token } from '../test-world'

const LIVE = 'v1/vururada/live'

const WEBM = 'video/webm;codecs=vp8,opus'

/** The beginnings of films in the formats of cameras, each with a part that can be played on its own. */
const films = {
  [WEBM]: Buffer.from([1, 2, 0x1f, 0x43, 0xb6, 0x75, 3]),
  'video/mp4;codecs=avc1.42E01E,mp4a.40.2': Buffer.from('\0\0\0\x0cftyp\0\0\0\x0cmoof\0\0\0\0'),
}
type FilmType = keyof typeof films

/** Connects a phone to the streaming provider, as the broadcaster. */
function phone(pushurl: string, type = WEBM) {
  // Collects what the server sends to the phone, such as the `over` at the end of a broadcast.
  const heard: string[] = []
  const drop = () => line.emit('close')
  const send = (text: string) => heard.push(text)
  // Stands in for a WebSocket: tests emit its events themselves, and `terminate` emits `close`
  // just as a lost connection does.
  const line = Object.assign(new EventEmitter(), { send, close: () => {}, pause: () => {}, terminate: drop })
  // The last part of the push address tells the server which broadcast the phone belongs to.
  here(() => pusherConnected(new URL(pushurl).pathname.split('/').at(-1)!, line as unknown as WebSocket))
  // The first message is text and names the film type. Chunks follow as binary messages, which the
  // last argument marks.
  line.emit('message', Buffer.from(type), false)
  return { heard, push: (chunk: Buffer = films[WEBM]) => line.emit('message', chunk, true), drop }
}

/**
 * Starts a broadcast of a shop with two of its own goods, the least that `startLive` accepts.
 * Returns the owner's token and the request as well, so that tests can repeat it with changes.
 */
async function start() {
  const owner = await logIn(shentang)
  const ready = { content: '新品', image: (await sendPicture(owner)).fullurl, goods_ids: [13, 14] }
  return { owner, ready, ...(await send('POST', `${LIVE}/startLive`, ready, owner)).data }
}

const enter = (id: number) => send('POST', `${LIVE}/enter`, { id })
/**
 * The first entry of the feed, where a running broadcast shows up with its `live_id`.
 */
const newest = async () =>
  (await send('GET', 'v1/vururada/find/find/getList', { type: 'works', search: '', page: 1 })).data.data[0]

it('lets only shops broadcast, and only with their own goods', async () => {
  expect(await send('GET', `${LIVE}/getIsLive`)).toMatchObject({ code: 0, msg: expect.stringContaining('店铺') })
  const { owner, ready, id } = await start()
  // Each case spoils one field: too few goods, a foreign one among the shop's own, a title of only
  // a zero-width space, and a picture that the owner didn't upload.
  for (const wrong of [
    { goods_ids: [1] },
    { goods_ids: [1, 13] },
    { content: '\u200b' },
    { image: '/uploads/shop/2.png' },
  ]) {
    expect((await send('POST', `${LIVE}/startLive`, { ...ready, ...wrong }, owner)).code).toBe(0)
  }
  expect((await send('GET', `${LIVE}/cloud`, { id, goods_ids: '15' })).code).toBe(0)
  // One item is enough during a broadcast, unlike at its start. The new list replaces goods 13 and
  // 14 instead of adding to them.
  expect((await send('GET', `${LIVE}/cloud`, { id, goods_ids: '15' }, owner)).code).toBe(1)
  expect((await enter(id)).data.goods).toMatchObject([{ id: 15 }])
})

it.each(Object.keys(films) as FilmType[])('streams a film as %s, from its beginning', async (type) => {
  const { id, pushurl } = await start()
  phone(pushurl, type).push(films[type])
  const { data: room } = await enter(id)
  const response = await ask(new URL(room.playurl).pathname)
  expect(response.headers.get('content-type')).toBe(type)
  const player = response.body!.getReader()
  // The head of the film and its first playable part arrive as two reads, and together they must
  // give the bytes that were sent.
  expect(Buffer.concat([(await player.read()).value!, (await player.read()).value!])).toEqual(films[type])
})

it('limits the memory for an oversized film', async () => {
  const { id, pushurl } = await start()
  const { push } = phone(pushurl)
  // This sends a little over 20 MiB in chunks of about 1 MiB, while a new player may get less than
  // 3 MiB.
  for (let count = 0; count < 20; count++) push(Buffer.concat([films[WEBM], Buffer.alloc(2 ** 20)]))
  const { playurl } = (await enter(id)).data
  const watch = async () => {
    const player = (await ask(new URL(playurl).pathname)).body!.getReader()
    return [(await player.read()).value!, (await player.read()).value!] as const
  }
  const [head, recent] = await watch()
  expect(head.length + recent.length).toBeLessThan(3 * 2 ** 20)
  // All players share one copy, so any number of them may leave it unread.
  expect((await watch())[1].buffer).toBe(recent.buffer)
})

it('shows a broadcast once its stream starts, and waits a while if it is interrupted', async () => {
  const { id, pushurl } = await start()
  // A broadcast that has been started but has no film yet stays out of the feed.
  expect((await newest()).live_id).not.toBe(id)

  const first = phone(pushurl)
  // Data that isn't a film is dropped.
  first.push(Buffer.alloc(2 ** 21))
  // The default chunk is the beginning of a real film, which brings the broadcast up.
  first.push()
  expect(await newest()).toMatchObject({ live_id: id, type: 'live', state: 'normal' })
  const { data: room } = await enter(id)
  expect(room).toMatchObject({ state: 1, online: 1, shop: { id: 2 } })

  // Losing the phone sets the state to 0, but viewers can still enter.
  first.drop()
  expect((await enter(id)).data.state).toBe(0)
  const second = phone(pushurl)
  second.push()
  // The wait that began with the first interruption must not end the broadcast now that a second
  // phone is streaming.
  here(hurry)
  expect((await enter(id)).data.state).toBe(1)

  second.drop()
  // This time no phone comes back, so the end of the wait is the end of the broadcast.
  here(hurry)
  expect(await enter(id)).toMatchObject({ code: 0, msg: '直播已结束' })
  expect((await newest()).live_id).not.toBe(id)
  // A phone that connects after the end is told so.
  expect(phone(pushurl).heard).toEqual(['over'])
})

it('refuses types that no camera records, and handles tiny chunks efficiently', async () => {
  const { id, pushurl } = await start()
  for (const type of ['text/html', '']) {
    // The phone is asked to disconnect, but goes on sending.
    phone(pushurl, type).push(Buffer.from('<h1>请登录</h1>moof'))
    // The chunk contains `moof` like the MP4 film above, so it is the type that keeps the
    // broadcast down.
    expect((await enter(id)).data.state).toBe(0)
  }
  const concat = vi.spyOn(Buffer, 'concat')
  const { push } = phone(pushurl)
  for (let crumbs = 0; crumbs < 1000; crumbs++) push(Buffer.alloc(1))
  // Joining all earlier chunks again at each arrival would pass up to 1000 buffers to one call.
  // The limit of 100 proves that crumbs are merged along the way.
  expect(Math.max(...concat.mock.calls.map(([chunks]) => chunks.length))).toBeLessThan(100)
  concat.mockRestore()
})

it('detects that a phone has lost its network, also during a reconnect', async () => {
  const { id, pushurl } = await start()
  // Only the timeouts are faked, and nothing is awaited until they are real again.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  // The first case is a phone that falls silent after a chunk. In the second, another phone
  // connects after that chunk but sends no film. Neither emits `close`, so silence is the only
  // sign.
  const states = [() => phone(pushurl).push(), () => (phone(pushurl).push(), phone(pushurl))].map((connect) => {
    connect()
    vi.advanceTimersByTime(6000)
    return here(() => lives().find((live) => live.id === id)!.isUp)
  })
  // Comes before the expectation, so that a failure doesn't leave fake timers to the next test.
  vi.useRealTimers()
  expect(states).toEqual([false, false])
})

it('counts a viewer with two windows once, until both are closed', async () => {
  // Returns the number of viewers right after the call.
  const watch = async (call: 'enter' | 'leave', window: string) => {
    await send('POST', `${LIVE}/${call}`, { id: 1, window })
    return here(() => onlineOf(lives()[0]!))
  }
  const one = await watch('enter', 'a')
  // The calls run in this order: the same window again, a second window, then closing the first.
  // None of them may change the count, since window `b` is still open.
  expect([await watch('enter', 'a'), await watch('enter', 'b'), await watch('leave', 'a')]).toEqual([one, one, one])
  expect(await watch('leave', 'b')).toBe(one - 1)
})

it('lets only the owner end a broadcast', async () => {
  const { owner, id, liveid } = await start()
  const end = (user: string) => send('GET', `${LIVE}/unload`, { group: liveid, type: 'rtmp' }, user)
  // A request by someone else gets no refusal but is ignored, so the test checks its effect by
  // entering.
  await end(token)
  expect((await enter(id)).code).toBe(1)
  await end(owner)
  expect((await enter(id)).code).toBe(0)
})
