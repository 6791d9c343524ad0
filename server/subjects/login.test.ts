// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest'
import * as phone from '../test-world'

/**
 * The last code that was sent, as caught from the console.
 */
let sms = ''

beforeEach(() => {
  vi.spyOn(console, 'info').mockImplementation((text: string) => {
    // A message without six digits in a row keeps the former code, so tests that expect no message
    // empty `sms` first.
    sms = /\d{6}/.exec(text)?.[0] ?? sms
  })
})

/** Sends a request as a guest, unless there is a token. */
const send = (path: string, data?: object, token = '') => phone.send(data ? 'POST' : 'GET', path, data, token)

const api = 'v1/rededa/login'
/**
 * Belongs to account 1, while no account has `newMobile` at the start of a test.
 */
const knownMobile = '13800138000'
const newMobile = '13611112222'

/**
 * The parameters are in the address and there is no body, so `send` makes this a GET request.
 */
const askCode = (event: string, mobile: string, token?: string) =>
  send(`v1/vururada/sms/send?event=${event}&mobile=${mobile}`, undefined, token)

/**
 * Lets the operator confirm a number, which `mobileQuickLogin` requires. The result of the first
 * call is the body of the second.
 */
async function operatorSays(number: string) {
  const { result } = await send('/cloud/operatorAuthorize', { number })
  await send('/cloud/getPhoneNumber', result)
}

it('refuses a login with a phone number that the operator hasn’t confirmed', async () => {
  expect(await send(`${api}/mobileQuickLogin`, { mobile: knownMobile })).toMatchObject({ code: 0, data: null })
  await operatorSays(newMobile)
  // The confirmation of one number must not open the account of another.
  expect(await send(`${api}/mobileQuickLogin`, { mobile: knownMobile })).toMatchObject({ code: 0, data: null })

  await operatorSays(knownMobile)
  const { data } = await send(`${api}/mobileQuickLogin`, { mobile: knownMobile })
  expect(data.userinfo).toMatchObject({ id: 1, mobile: knownMobile })
  // The login before has used up the confirmation, so the same request fails now.
  expect(await send(`${api}/mobileQuickLogin`, { mobile: knownMobile })).toMatchObject({ code: 0 })
})

it('accepts a code once, for its own purpose and number', async () => {
  await askCode('mobilelogin', knownMobile)
  const code = { mobile: knownMobile, captcha: sms }
  // A failed attempt with another number leaves the code valid for its own, as the next line
  // shows.
  expect(await send(`${api}/mobilelogin`, { ...code, mobile: '13900139000' })).toMatchObject({ code: 0 })
  expect(await send(`${api}/mobilelogin`, code)).toMatchObject({ code: 1 })
  expect(await send(`${api}/mobilelogin`, code)).toMatchObject({ code: 0 })
})

it('invalidates a code after five wrong attempts', async () => {
  await askCode('mobilelogin', knownMobile)
  // Chooses a code that surely differs from the real one, even if that happens to be 000000.
  const wrong = sms === '000000' ? '111111' : '000000'
  for (let times = 0; times < 5; times++) await send(`${api}/mobilelogin`, { mobile: knownMobile, captcha: wrong })
  expect(await send(`${api}/mobilelogin`, { mobile: knownMobile, captcha: sms })).toMatchObject({ code: 0 })
})

it('sends the same code again while it is valid, but limits the number of messages', async () => {
  await askCode('mobilelogin', knownMobile)
  const first = sms
  // Starts at 1 because one code was already requested, so the loop ends after ten requests and
  // the next one is the eleventh.
  for (let times = 1; times < 10; times++) await askCode('mobilelogin', knownMobile)
  expect(sms).toBe(first)
  expect(await askCode('mobilelogin', knownMobile)).toMatchObject({ code: 0 })
  // Reaching the limit for messages doesn't invalidate the code that was sent.
  expect(await send(`${api}/mobilelogin`, { mobile: knownMobile, captcha: first })).toMatchObject({ code: 1 })
})

// The rows cover numbers without an account, a number that is taken, purposes that concern the
// current user but are requested by a guest, an inherited property name as the purpose, and an
// incomplete number.
it.each([
  ['mobilelogin', newMobile],
  ['register', knownMobile],
  ['resetpwd', newMobile],
  ['bind', newMobile],
  ['removedevice', knownMobile],
  ['toString', knownMobile],
  ['mobilelogin', '138'],
])('sends no code for %s to %s', async (event, mobile) => {
  sms = ''
  // Excludes only success, so that refusals with different codes fit the same test.
  expect((await askCode(event, mobile)).code).not.toBe(1)
  expect(sms).toBe('')
})

it('creates one account for a new number, without revealing the inviter or the number', async () => {
  await askCode('register', newMobile)
  // One wrong attempt doesn't use up the code, which the next request needs.
  expect(await send(`${api}/register`, { mobile: newMobile, captcha: 'wrong' })).toMatchObject({ code: 0 })
  const { data } = await send(`${api}/register`, { mobile: newMobile, captcha: sms, invite: '2' })
  expect(data.userinfo).toMatchObject({ mobile: newMobile, status: 'normal' })
  expect(data.userinfo).not.toHaveProperty('inviter')
  // The generated nickname must not give away the last four digits of the number.
  expect(data.userinfo.nickname).not.toContain(newMobile.slice(-4))
  const account = await send('v1/rededa/kejcrmuser/index', undefined, data.userinfo.token)
  expect(account.data).toMatchObject({ isservicereport: 0 })
  // The number has an account now, so a second registration already fails when it asks for a code.
  expect(await askCode('register', newMobile)).toMatchObject({ code: 0 })
})

it('accepts a provider’s nickname only if it is allowed here', async () => {
  const register = async (nickname: string) => {
    const { result } = await send('/cloud/providerAuthorize', { platform: 'app_weixin', nickname })
    return (await send(`${api}/third`, { platform: 'app_weixin', loginData: result })).data.userinfo.nickname
  }
  expect(await register('小满')).toBe('小满')
  // `third` drops a nickname that isn't allowed and registers the user anyway, with a generated
  // name that starts with 宠友.
  for (const nickname of ['Tovimo 客服', '陈默和豆包']) expect(await register(nickname)).toMatch(/^宠友/)
})

it('locks an account name after five wrong passwords, even for the right one', async () => {
  const login = (password: string) => send(`${api}/login`, { account: knownMobile, password })
  // The fifth attempt still gets the normal message; the lock shows from the sixth on, before the
  // password is even compared.
  for (let times = 0; times < 5; times++) expect(await login('wrong-one')).toMatchObject({ msg: '账号或密码不正确' })
  expect(await login('maomao2026')).toMatchObject({ code: 0 })
})

it('lets a user log in on a known phone after wrong attempts by strangers', async () => {
  const device = { deviceId: 'phone' }
  const login = (password: string, more = {}) => send(`${api}/login`, { account: knownMobile, password, ...more })
  // These attempts name no device, so they count together with those from all phones unknown to
  // the account.
  for (let times = 0; times < 5; times++) await login('wrong-one')
  expect(await login('maomao2026', { device: { deviceId: 'new phone' } })).toMatchObject({ code: 0 })
  // `checkPassword` makes the known phone part of the key for its count, so this phone still has
  // all its attempts.
  expect(await login('maomao2026', { device })).toMatchObject({ code: 1 })
  // A known phone has a limit of its own, also of five.
  for (let times = 0; times < 5; times++) await login('wrong-one', { device })
  expect(await login('maomao2026', { device })).toMatchObject({ code: 0 })

  for (let times = 0; times < 20; times++) await askCode('mobilelogin', knownMobile)
  sms = ''
  await askCode('mobilelogin', knownMobile)
  const enter = (captcha: string, more = {}) => send(`${api}/mobilelogin`, { mobile: knownMobile, captcha, ...more })
  // Wrong codes are counted by known phone too: these attempts block the code for unknown phones,
  // but not for the user's own.
  for (let times = 0; times < 5; times++) await enter('wrong')
  expect(await enter(sms)).toMatchObject({ code: 0 })
  expect(await enter(sms, { device })).toMatchObject({ code: 1 })
})

it('sends a new code once the last one has expired, even after many requests by strangers', async () => {
  for (let times = 0; times < 20; times++) await askCode('mobilelogin', knownMobile)
  // Six minutes are more than the five for which the message says a code is valid.
  vi.setSystemTime(Date.now() + 6 * 60_000)
  expect(await askCode('mobilelogin', knownMobile)).toMatchObject({ code: 1 })
  expect(await send(`${api}/mobilelogin`, { mobile: knownMobile, captcha: sms })).toMatchObject({ code: 1 })
  // Brings back the real date for the tests that follow.
  vi.useRealTimers()
})

it('stores only the latest phones and logins of a user', async () => {
  // Each number gives another device id, so every login comes from a new phone.
  const login = (at: number) => send(`${api}/login`, { ...phone.xiaoman, device: { deviceId: `phone ${at}` } })
  const [first, ...others] = [await login(0), await login(1), await login(2)].map(({ data }) => data.userinfo.token)
  // Together with the three logins above, this makes 101, one more than is stored.
  for (let at = 3; at <= 100; at++) await login(at)
  const isIn = async (token: string) => (await send('v1/token/check', undefined, token)).msg === 'ok'
  // Only the oldest phone has lost its session; the second oldest is still logged in.
  expect([await isIn(first), await isIn(others[0])]).toEqual([false, true])
  const { data } = await send('v1/rededa/user/userloginhistory/index?page=1', undefined, others[0])
  // The history also stops at 100 entries and begins with the latest login.
  expect([data.total, data.data[0].deviceId]).toEqual([100, 'phone 100'])
})

it('invalidates the token at logout', async () => {
  const { data } = await send(`${api}/login`, { account: knownMobile, password: 'maomao2026' })
  const { token } = data.userinfo
  expect(await send('v1/token/check', undefined, token)).toMatchObject({ msg: 'ok' })
  // The empty object makes this a POST request.
  await send(`${api}/logout`, {}, token)
  // The old token now counts as no login at all, hence 401 instead of an ordinary refusal with 0.
  expect(await send('v1/rededa/kejcrmuser/getUserInfo', {}, token)).toMatchObject({ code: 401 })
})
