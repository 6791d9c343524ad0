// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { hurry } from '../base/world'
import * as phone from '../test-world'

/**
 * `send` reads this variable at each call, so a test that empties it goes on as a guest.
 */
let token = ''
let id = 0

/**
 * A request with a body goes out as POST, one without as GET.
 */
const send = (path: string, data?: object) => phone.send(data ? 'POST' : 'GET', path, data, token)

/** Registers a new user, who has nothing but the account. */
beforeEach(async () => {
  // The quick login accepts a number only after the operator has confirmed it, so these two calls
  // must come first.
  const { result } = await send('/cloud/operatorAuthorize', { number: '16611112222' })
  await send('/cloud/getPhoneNumber', result)
  const { data } = await send('v1/rededa/login/mobileQuickLogin', { mobile: '16611112222' })
  ;({ token, id } = data.userinfo)
})

/**
 * Saves an address first, since an application refers to it by id. The `exam` of 100 is a claim
 * that `readApplication` never reads.
 */
async function register(jobid: number) {
  const home = {
    name: '小周',
    mobile: '16611112222',
    city: '上海市',
    adcode: 310104,
    address: '天平路168号',
    default: 1,
  }
  const { data } = await send('v1/rededa/courier/address/address', { data: home, type: 'add' })
  const application = { jobid, address: data.id, intro: '时间充裕', exam: 100 }
  return send('v1/rededa.jiedanrenguanli/register', application)
}

it('accepts an application of a new user, and shows the work address to customers', async () => {
  expect(await register(5)).toMatchObject({ code: 1, data: { msg: '提交成功，请等待审核' } })
  expect(await register(5)).toMatchObject({ code: 0, msg: '您已申请过该职业，请勿重复提交' })
  // Job 4 needs no exam and is new to this user, so the refusal comes from the address id.
  const others = { jobid: 4, address: 1, intro: '时间充裕' }
  expect(await send('v1/rededa.jiedanrenguanli/register', others)).toMatchObject({ code: 0 })
  // Job 5 has no exam, so its approval comes from a delayed review that must finish before the
  // profile is checked.
  phone.here(hurry)
  token = ''
  const profile = await send(`v1/rededa/user/user/index?user_id=${id}&platform=1`)
  expect(profile.data).toMatchObject({ address: { district: '徐汇区' } })
})

it('uses the score of its own answer sheet instead of the one in the request', async () => {
  expect(await register(1)).toMatchObject({ code: 0, msg: '请先完成岗位考试' })
  // An existing score gets the application past `readApplication`, whether or not it is enough to
  // pass.
  await send('qts/Common/qtsResult?id=28&data={}&type=1')
  expect(await register(1)).toMatchObject({ code: 1, data: { status: 2 } })
})
