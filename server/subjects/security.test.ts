// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest'
import { accounts } from '../records/account'
import { offeredCoupons } from '../records/coupon'
import { chenmo, here, logIn, register, send as call, shentang, xiaoman, zhouye } from '../test-world'

/**
 * The latest six-digit code that was written to the console, which is where these tests pick up
 * the codes for text messages.
 */
let code = ''

beforeEach(() => {
  vi.spyOn(console, 'info').mockImplementation((text: string) => {
    code = /\d{6}/.exec(text)?.[0] ?? code
  })
})

/**
 * The presence of data decides the method: with data the request is a POST, without it a GET.
 */
const send = (path: string, token: string, data?: object) => call(data ? 'POST' : 'GET', path, data, token)

/**
 * Gives undefined if the session has ended, which the tests use to tell whether a token still
 * works.
 */
const profile = async (token: string) => (await send('v1/rededa/kejcrmuser/getUserInfo', token)).data?.userinfo

async function bindNumber(token: string, mobile: string, captcha?: string) {
  await send(`v1/vururada/sms/send?event=bind&mobile=${mobile}`, token)
  // `code` is read only after the message was sent, so it is the new one. A test can pass a wrong
  // code instead.
  return send('v1/rededa/login/bindMobile', token, { mobile, captcha: captcha ?? code })
}

const search = (token: string) => send('v1/search/searchAdd?title=%E9%81%9B%E7%8B%97&type=0', token)
const searches = async (token: string) => (await send('v1/search/index?type=0', token)).data.data

it.each([
  ['absorbs the account of a number without a verified name', xiaoman, chenmo, 0],
  ['is merged into the account of a number with a verified name', chenmo, xiaoman, 1],
])('the user’s account %s', async (_, user, other, isLogin) => {
  const ownToken = await logIn(user)
  const otherToken = await logIn(other)
  // Both accounts store the same search. The two rows expected below show that merging keeps both
  // histories without removing duplicates.
  await search(ownToken)
  await search(otherToken)

  const check = await send('v1/rededa/login/validateOtherAccount', ownToken, { mobile: other.account })
  expect(check.data).toMatchObject({ isExist: 1, isReal: isLogin })
  // A wrong code comes first and must not merge anything, or the correct attempt after it would
  // have no second account to find.
  expect(await bindNumber(ownToken, other.account, 'wrong')).toMatchObject({ code: 0 })
  expect((await bindNumber(ownToken, other.account)).data).toEqual({ isLogin })

  // `isLogin` is 1 if the other account survives, so it also tells which of the two tokens must
  // stop working.
  const [kept, closed] = isLogin ? [otherToken, ownToken] : [ownToken, otherToken]
  expect(await profile(closed)).toBeUndefined()
  // The account with id 1 survives in both cases, hence the same totals. Only its phone number
  // differs, as it is that of `other`.
  expect(await profile(kept)).toMatchObject({ id: 1, mobile: other.account, money: '303.50', score: 1340 })
  expect(await searches(kept)).toHaveLength(2)
  // The merged account keeps all offered coupons except those for new users.
  expect(here(() => offeredCoupons({ id: 1 }))).toHaveLength(4)
})

it('recognises a returning user by a former phone number', async () => {
  const token = await logIn(xiaoman)
  // Moving to another number frees the old one, so that it can be registered again as a new
  // account. That account must still not get the offer for new users.
  await bindNumber(token, '13511112222')
  const { token: anew } = await register(xiaoman.account)
  expect(await send('v1/rededa.coupon/newUserExclusive', anew)).toMatchObject({ code: 0 })
})

it.each([
  ['a banned one', zhouye, '账号封禁期间不能合并'],
  ['one whose name is verified as well', shentang, '两个账号都已实名认证，无法合并'],
])('doesn’t merge an account with %s', async (_, { account }, msg) => {
  expect(await bindNumber(await logIn(xiaoman), account)).toMatchObject({ code: 0, msg })
})

it('logs out only the user’s own devices, and only with a code', async () => {
  const otherToken = await logIn(chenmo)
  const oldToken = await logIn(xiaoman, 'old')
  const ownToken = await logIn(xiaoman, 'new')
  const list = async (token: string): Promise<{ id: number; deviceId: string }[]> =>
    (await send('v1/rededa/user/userdevices/index', token)).data
  // Deliberately includes the device in use and that of another user. Both must survive the
  // removal below.
  const ids = [...(await list(ownToken)), ...(await list(otherToken))].map(({ id }) => id)

  const remove = (captcha: string) =>
    send(`v1/rededa/login/removeDeviceSession?isall=0&ids=${ids}&captcha=${captcha}`, ownToken)
  expect(await remove('000000')).toMatchObject({ code: 0 })
  expect(await profile(oldToken)).toBeDefined()

  await send('v1/vururada/sms/send?event=removedevice&mobile=13800138000', ownToken)
  expect(await remove(code)).toMatchObject({ code: 1 })
  expect(await profile(oldToken)).toBeUndefined()
  expect(await profile(otherToken)).toBeDefined()
  expect((await list(ownToken)).map(({ deviceId }) => deviceId)).toEqual(['new'])
})

it('accepts a new password at once after too many wrong ones, and ends all other sessions', async () => {
  const ownToken = await logIn(xiaoman, 'own')
  const intruder = await logIn(xiaoman, 'intruder')
  const other = await logIn(chenmo)
  // Five failed logins come before the reset, so the login at the end also proves that they no
  // longer count against the user.
  for (let times = 0; times < 5; times++) await send('v1/rededa/login/login', '', { ...xiaoman, password: 'wrong-one' })
  await send('v1/vururada/sms/send?event=resetpwd&mobile=13800138000', '')
  // The default is evaluated at each call, so it is the code that was sent last.
  const reset = (newpassword: string, captcha = code) =>
    send('v1/rededa/userinfo/resetpwd', ownToken, { mobile: xiaoman.account, captcha, newpassword })
  // Five emoji are ten UTF-16 units. A check of the plain string length would take them for ten
  // letters.
  for (const short of ['short', '🐱🐱🐱🐱🐱']) expect(await reset(short)).toMatchObject({ code: 0 })
  // The form counts an emoji as one letter, too.
  const password = 'doubao2027🐱🐱'
  // The failed attempts must not use up the code, since the next line succeeds with the same one.
  expect(await reset(password, 'wrong')).toMatchObject({ code: 0 })
  expect(await reset(password)).toMatchObject({ code: 1 })
  expect(await profile(intruder)).toBeUndefined()
  for (const user of [ownToken, other]) expect(await profile(user)).toBeDefined()
  expect(await logIn({ ...xiaoman, password })).toBeTruthy()
})

it('binds only a WeChat account that the user has proved, and never unbinds the only login', async () => {
  const token = await logIn(xiaoman)
  const person = { platform: 'app_weixin', nickname: '小满', onlyAuthorize: 'true' }
  // Goes through the authorization anew at each call and returns what the server then shows to the
  // user of `token`.
  const show = async () => {
    const { result } = await send('/cloud/providerAuthorize', '', person)
    return (await send('v1/rededa/login/validateOtherAccount', token, { mobile: '', loginData: result })).data
  }
  const bind = (user: string, { wechatInfo }: { wechatInfo: object }) =>
    send('v1/rededa/login/bindUserThird', user, { wechatInfo })
  const shown = await show()
  // Another user can't bind what was shown to this one. The attempt must not spoil it for the
  // rightful user, who binds it next.
  expect(await bind(await logIn(chenmo), shown)).toMatchObject({ code: 0 })
  expect(await bind(token, shown)).toMatchObject({ code: 1, data: { isLogin: 0 } })
  // Binding the same WeChat account again changes nothing.
  expect(await bind(token, await show())).toMatchObject({ code: 1, data: { isLogin: 0 } })
  expect((await send('v1/rededa/login/getThird', token)).data).toBe(1)
  // Without a phone number and a password, WeChat is the only way to log in, so unbinding must
  // fail. Once the number is back, it succeeds. The failing case has to come first, while the
  // account is still bound.
  for (const [mobile, code] of [
    ['', 0],
    [xiaoman.account, 1],
  ]) {
    here(() => Object.assign(accounts()[0]!, { mobile, password: undefined }))
    expect(await send('v1/rededa/kejcrmuser/unbundlingThird', token, { platform: 'wechat' })).toMatchObject({ code })
  }
})
