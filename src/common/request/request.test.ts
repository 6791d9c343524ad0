/*
 * Runs `$api` against a replaced `fetch` and checks what becomes of a response: a value, a failure
 * with a message for the user, or a promise that never settles. Further tests cover when the login
 * token is sent and removed, how long the loading indicator stays, and what the log hides. The
 * tests share one `fetch` mock and the browser's storage, so both are reset before each of them.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { storage } from '@/platform/storage'
import { loading, toast } from '@/platform/ui'
import { paged } from '@/types/common'
import { list, needed, number, optional, orDefault, record, text, type Reader } from '@/types/reader'
import { RequestFailure } from './failure'
import { masked } from './masked'
import { $api, sessionKeys } from './request'

// Vitest moves this call above the imports, so `request.ts` gets the mocked `toast` and `loading`
// as well.
vi.mock('@/platform/ui')

const answer = (body: unknown, status = 200) => new Response(JSON.stringify(body), { status })

const send = vi.fn<typeof fetch>()
/**
 * Looks only at the latest call, so it has to be read before the next request is sent.
 */
const sentHeaders = () => send.mock.lastCall?.[1]?.headers as Record<string, string>

beforeEach(() => {
  localStorage.clear()
  vi.stubGlobal('fetch', send)
  send.mockReset()
})

describe('a response', () => {
  // Without `reads`, only null or a missing `data` falls back to `msg`. 0 and an empty list are
  // content and stay.
  it.each([
    [{ code: 1, msg: 'ok', data: null }, 'ok'],
    [{ code: 1, msg: 'ok' }, 'ok'],
    [{ code: 1, msg: 'ok', data: 0 }, 0],
    [{ code: 1, msg: 'ok', data: [] }, []],
  ])('of %j returns %j', async (body, value) => {
    send.mockResolvedValue(answer(body))
    await expect($api.get({ url: '/v1/some' })).resolves.toEqual(value)
  })

  const Person = record({ nickname: text })
  // The last row is a record, but it lacks the `id` that is declared as needed. The same data are
  // no failure if the declaration is optional or a page.
  it.each([
    [null, Person],
    [[], Person],
    [{}, Person],
    ['', Person],
    [{ nickname: '陈默' }, record({ ...Person.fields, id: needed(number) })],
  ])('with %j in place of a declared record is a failure', async (data, reads) => {
    vi.spyOn(console, 'warn').mockReturnValue()
    // The body of a `Response` can be read only once, so each of the three requests needs a new
    // one.
    send.mockImplementation(async () => answer({ code: 1, msg: 'ok', data }))
    await expect($api.get({ url: '/v1/some', reads })).rejects.toThrow('出了点问题，请稍后重试')
    await expect($api.get({ url: '/v1/some', reads: optional(reads) })).resolves.toBeUndefined()
    await expect($api.get({ url: '/v1/some', reads: paged(reads) })).resolves.toMatchObject({ total: 0, data: [] })
  })

  // These declarations turn empty content into an empty value instead of a failure, because
  // `unwrap` reads a declaration without `fields` through `orDefault`.
  it.each<[Reader<unknown>, unknown]>([
    [text, ''],
    [number, 0],
    [list(text), []],
    [orDefault(record({ msg: text })), { msg: '' }],
  ])('without content is read like a missing field', async (reads, nothing) => {
    send.mockImplementation(async () => answer({ code: 1, msg: 'ok', data: '' }))
    await expect($api.get({ url: '/v1/some', reads })).resolves.toEqual(nothing)
  })

  it('with a text for the user may have it in the message, unless that is “ok”', async () => {
    vi.spyOn(console, 'warn').mockReturnValue()
    // `needed` makes a missing text a failure. Otherwise it would count as empty, and the result
    // wouldn't show whether `msg` was used.
    const ask = (orMessage: boolean) => $api.get({ url: '/v1/some', reads: needed(text), orMessage })
    send.mockImplementation(async () => answer({ code: 1, msg: '对方暂时无法接听', data: null }))
    await expect(ask(true)).resolves.toBe('对方暂时无法接听')
    await expect(ask(false)).rejects.toThrow('出了点问题，请稍后重试')
    send.mockImplementation(async () => answer({ code: 1, msg: 'ok', data: null }))
    await expect(ask(true)).rejects.toThrow('出了点问题，请稍后重试')
  })

  const NO_NETWORK = '网络异常！请稍后重试！或返回重新打开！'
  // The server's own message is shown only for the plain refusal. The statuses 404 and 502 take
  // precedence over `msg`, and the HTML page is no envelope despite its status 200.
  it.each([
    ['a refusal', () => answer({ code: 0, msg: '库存不足', data: null }), '库存不足'],
    ['an unknown path', () => answer({ code: 0, msg: 'x', data: null }, 404), 'API接口不存在'],
    ['an error page', () => new Response('<html>', { status: 200 }), NO_NETWORK],
    ['a server in trouble', () => answer({ code: 0, msg: 'x', data: null }, 502), NO_NETWORK],
    ['no network', () => Promise.reject(new TypeError('Failed to fetch')), NO_NETWORK],
  ])('with %s is a failure with a message for the user, which isn’t shown automatically', async (_, reply, text) => {
    send.mockImplementation(async () => reply())
    // Turns the rejection into a value, so that its class and its message can be checked with a
    // single request.
    const failure = await $api.post({ url: '/v1/some' }).catch((error: unknown) => error)
    expect(failure).toBeInstanceOf(RequestFailure)
    expect((failure as RequestFailure).message).toBe(text)
    expect(toast).not.toHaveBeenCalled()
  })

  it('to a cancelled request never settles the promise', async () => {
    const cancel = new AbortController()
    const settled = vi.fn()
    // Aborts while the request is running, so the signal is already aborted when `fetch` rejects.
    send.mockImplementation(async () => {
      cancel.abort()
      throw new DOMException('', 'AbortError')
    })
    // The same mock handles both outcomes, so resolving and rejecting would each be noticed.
    void $api.get({ url: '/v1/some', signal: cancel.signal }).then(settled, settled)
    // A timer runs after the pending promise callbacks, so a promise that was going to settle
    // would have done so by now.
    await new Promise((resolve) => setTimeout(resolve))
    expect(settled).not.toHaveBeenCalled()
  })
})

describe('the login token', () => {
  // Fills every session key, so that the tests can see whether all of them are removed or kept.
  const store = (token: string) => sessionKeys.forEach((key) => storage.set(key, token))

  it('goes to the platform’s own host only', async () => {
    store('mine')
    send.mockImplementation(async () => answer({ code: 1, msg: 'ok' }))
    await $api.get({ url: '/v1/some' })
    expect(sentHeaders().token).toBe('mine')
    await $api.get({ url: 'https://storage.example.com/put' })
    expect(sentHeaders().token).toBeUndefined()
  })

  it.each([
    ['removes the stored session', 'old', []],
    ['keeps a session that has begun since', 'new', [...sessionKeys]],
  ])('of a request that fails with 401 %s', async (_, tokenByThen, kept) => {
    store('old')
    // Replaces the stored token while the request is under way. `unwrap` compares the token that
    // was sent with the one stored now: "old" still matches and the session is removed, whereas
    // "new" belongs to a later login and stays.
    send.mockImplementation(async () => {
      store(tokenByThen)
      return answer({ code: 401, msg: '请登录后操作', data: null })
    })
    await expect($api.get({ url: '/v1/some' })).rejects.toThrow('请登录后操作')
    expect(sessionKeys.filter((key) => storage.get(key) !== undefined)).toEqual(kept)
  })
})

// The indicator stays for at least 500 ms. After a response at 120 ms, 380 ms remain; after one at
// 900 ms, nothing remains and it closes at once.
it.each([
  [120, 500],
  [900, 900],
])('the loading indicator of a response after %i ms closes after %i ms', async (elapsed, shown) => {
  // The fake clock also drives `Date.now`, from which `run` calculates the elapsed time.
  vi.useFakeTimers()
  const done = vi.fn()
  vi.mocked(loading).mockReturnValue(done)
  send.mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, elapsed))
    return answer({ code: 1, msg: 'ok' })
  })
  void $api.get({ url: '/v1/some', loadingTip: '加载中' })
  await vi.advanceTimersByTimeAsync(shown - 1)
  expect(done).not.toHaveBeenCalled()
  // Goes one ms past the expected moment, which leaves room for the timer without delay that is
  // set at 900 ms.
  await vi.advanceTimersByTimeAsync(2)
  expect(done).toHaveBeenCalledOnce()
  vi.useRealTimers()
})

it('logs no secrets', () => {
  // As one string, the copy can be searched on all levels at once. `loginData` is replaced as a
  // whole, while `frontinfo` and `users` are searched for secret names inside.
  const logged = JSON.stringify(
    masked({
      url: '/v1/login',
      data: {
        password: 'maomao2026',
        newpassword: 'maomao2027',
        captcha: '123456',
        loginData: { code: 'abc' },
        image: 'iVBORw0KGgo',
        frontinfo: { idNumber: '310104199605201234' },
        users: [{ idcard: '310104199605201234', userinfo: { token: 'secret-token' } }],
        orderdata: { keydetails: '4711', otherkeyhandover: '4711' },
        invite: '7',
      },
    }),
  )
  expect(logged).not.toMatch(/maomao|123456|abc|iVBO|3101|secret-token|4711/)
  // An ordinary field must survive, or a copy without any content would pass too.
  expect(logged).toContain('"invite":"7"')
})
