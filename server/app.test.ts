// @vitest-environment node
import { expect, it, vi } from 'vitest'
import { fetch, routes } from './app'
import { Input, Refusal } from './base/call'
import { accounts } from './records/account'
import { ask, effort, gif, here, logIn, send, sendFile, xiaoman } from './test-world'

/** Invalid values that no page sends. */
const odd: unknown[] = [undefined, null, '', 'x', -1, 0.5, 1e9, [null], {}, { toString: 1 }]

/** Texts that make a careless regular expression run for minutes, are too long to store, or can't be encoded. */
const hostile = [
  ' '.repeat(1e6),
  '<'.repeat(1e5),
  `${'/uploads/'.repeat(1e4)}\n`,
  `a@${'a.'.repeat(5e4)}!`,
  '1,'.repeat(5e4),
  '\ud800',
]

type Body = Record<string, unknown>

/** Yields copies of the record in which one field, also a nested one, has an invalid value. */
function* spoilt(record: Body): Generator<Body> {
  for (const [name, value] of Object.entries(record)) {
    for (const other of odd) yield { ...record, [name]: other }
    // Lists are entered by index, and the spread turns their copy into a plain object with keys
    // such as 0. For `message`, this gives ten copies with an odd `type`, ten with an odd
    // `content` and ten with an odd `text` inside it.
    if (typeof value === 'object') for (const inner of spoilt(value as Body)) yield { ...record, [name]: inner }
  }
}

it('responds to every call even if all its fields are invalid or hostile', { timeout: 300_000 }, () =>
  here(async () => {
    const [user] = accounts()
    for (const value of [...odd, ...hostile]) {
      // Whatever field an answer reads, it gets this same value.
      const input = new Input(new Proxy({}, { get: () => value }))
      // Calling the answers directly skips the check for missing fields in `respond`, so they have
      // to cope with absent values themselves.
      for (const [route, answer] of routes) {
        const call = { input, user: user!, visitor: user, token: '', origin: 'http://server', notify: () => {} }
        // The async wrapper turns an error thrown synchronously into a rejection, so that `catch`
        // below sees both kinds.
        const answered = async () => answer(call)
        const name = `${route} with ${JSON.stringify(value)?.slice(0, 20)}`
        // A refusal is a valid response. Any other error fails the test under the name of the
        // route and the value.
        const rounds = await effort(() => answered().catch((error) => expect(error, name).toBeInstanceOf(Refusal)))
        expect(rounds, name).toBeLessThan(15_000)
      }
    }
  }),
)

const device = { deviceId: 'a', deviceBrand: 'b', deviceModel: 'c' }
const message = { type: 'text', content: { text: '你好' } }
const orderdata = { servicedate: '2027-01-01', doortime: '10:00-12:00', goodsaddedidjson: [{ id: 1, num: 2 }] }
const data = { goods_id: 1, sku_id: '', title: '上门喂猫', number: 1, sum: '58.00', orderdata }

it.each([
  ['v1/rededa/login/login', { device }, 'v1/rededa/user/userdevices/index'],
  ['v1/rededa.store.order.cart/storage', { type: 'add', data }, 'v1/rededa.store.order.cart/getCarServicedateIsLate'],
  ['v1/vururada/chat/send', { message, oldmessage: message, to_id: 1001 }, 'v2/im/chat/userlist?page=1'],
])('handles %s with an invalid field, and the later call that reads it', async (path, body, later) => {
  // `respond` logs unknown routes and unexpected errors with `console.error`, so silence shows
  // that no spoilt body ended in either.
  const failed = vi.spyOn(console, 'error')
  for (const odd of spoilt(body)) await send('POST', path, { ...xiaoman, ...odd })
  // Some spoilt values may have been accepted and stored, so a call that reads them back has to
  // succeed as well.
  expect(await send('GET', later, {}, await logIn(xiaoman))).toMatchObject({ code: 1 })
  expect(failed).not.toHaveBeenCalled()
})

it('refuses lists that are nested too deeply, also in a JSON text', async () => {
  const deep = `${'['.repeat(4100)}${']'.repeat(4100)}`
  // The nested list comes once as real JSON and once as a text that contains it; `orderdata` is
  // such a text in both rounds.
  for (const more of [JSON.parse(deep), deep]) {
    const item = { ...data, orderdata: `{"more":${deep}}`, more }
    expect(await send('POST', 'v1/rededa.store.order.cart/storage', { type: 'add', data: item })).toMatchObject({
      code: 0,
      msg: '内容层级过多，请精简后再试',
    })
  }
})

it('warns once about unread fields of a call in development', async () => {
  const input = new Input({
    id: 1,
    rows: [{ id: 1, size: 3 }, '', { id: 2, size: 3 }],
    address: '{"city":1}',
    none: '',
  })
  input.number('id')
  // The empty text between the two rows gives no record, so only the ids 1 and 2 remain.
  expect(input.records('rows').map((row) => row.number('id'))).toEqual([1, 2])
  // `size` is unread in both rows but is named once, and the empty `none` isn't reported.
  expect(input.unreadNames()).toEqual(['rows[].size', 'address'])

  // `respond` only looks for unread fields in this mode.
  vi.stubEnv('NODE_ENV', 'development')
  const named = vi.spyOn(console, 'warn').mockReturnValue()
  // The second call sends the same unread field to the same route, which `warnUnread` remembers,
  // so one warning is expected.
  for (const title of ['遛狗', '喂猫']) await send('GET', 'v1/search/searchAdd', { title, type: 0, colour: 'red' })
  vi.unstubAllEnvs()
  expect(named.mock.calls).toEqual([["GET /v1/search/searchAdd doesn't read colour"]])
})

it('removes control characters that would show a forbidden name backwards', async () => {
  // After U+202E, these characters would be displayed from right to left, as 在线客服.
  await send('POST', 'v1/rededa/kejcrmuser/updateUserData', { nickname: '\u202e服客线在' })
  expect((await send('POST', 'v1/rededa/kejcrmuser/getUserInfo')).data.userinfo.nickname).toBe('服客线在')
})

const form = new FormData()
form.append('file', new File(['x'], 'cat.png', { type: 'image/png' }))

it.each([
  ['the file of a guest', 401, 'api/v1/common/upload', form],
  ['a video without a permission', 403, 'films/upload', form],
  ['a part of an unknown video', 401, 'drive/bj29174/files/1/parts/0', form],
  ['a large call of a guest', 403, 'api/v1/rededa/login/login', 'a=1&'.repeat(1e5)],
])('refuses %s without reading it', async (_, status, path, body) => {
  // The text has 400,000 bytes, far above `GUEST_MB`. Its length is stated here because a
  // `Request` doesn't add this header itself.
  const headers = typeof body === 'string' ? { 'content-length': String(body.length) } : undefined
  const upload = new Request(`http://server/${path}`, { method: 'POST', body, headers })
  expect((await fetch(upload)).status).toBe(status)
  // The status alone wouldn't show that the refusal came before the body was read.
  expect(upload.bodyUsed).toBe(false)
})

it('rejects a form with too many fields, and a body that isn’t a form', async () => {
  const fields = Object.fromEntries(Array.from({ length: 30 }, (_, at) => [`a${at}`, '1']))
  const picture = gif()
  for (const sent of [
    sendFile('v1/common/upload', picture, { fields }),
    ask('v1/common/upload', { method: 'POST', body: new URLSearchParams({ file: 'x' }) }),
  ])
    expect(await (await sent).json()).toMatchObject({ code: 0, msg: '没有收到文件' })
  // The same picture with a single extra field is accepted, so the refusal above comes from the
  // number of fields.
  expect((await (await sendFile('v1/common/upload', picture, { fields: { a: '1' } })).json()).code).toBe(1)
})
