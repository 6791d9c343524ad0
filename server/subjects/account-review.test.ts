// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { fetch } from '../app'

let world = 0
beforeEach(() => {
  world += 1
})

async function send(path: string, token: string, data?: Record<string, unknown>) {
  const headers = { cookie: `world=review-${world}`, 'content-type': 'application/json', token }
  const init = data ? { method: 'POST', headers, body: JSON.stringify(data) } : { headers }
  const answer = await fetch(new Request(`http://server${path}`, init))
  return answer.status === 204 ? undefined : answer.json()
}

async function logIn(account: string, password: string): Promise<string> {
  const { data } = await send('/api/v1/rededa/login/login', '', { account, password, device: { deviceId: 'phone' } })
  return data.userinfo.token
}

const decide = () => send('/stand-in/hurry', '', {})
const apply = (token: string, remarks: string) => send('/api/v1/rededa.user.cancellation/add', token, { remarks })
const close = (token: string) => send('/api/v1/rededa/kejcrmuser/cancellationAccount', token, {})
const account = (token: string) => send('/api/v1/rededa/kejcrmuser/index', token)

it('closes an account only with the platform’s approval', async () => {
  const token = await logIn('13900139000', 'wangwang2026')
  const refused = { code: 0, msg: '注销申请还没有通过审核' }
  expect(await close(token)).toMatchObject(refused)
  expect(await apply(token, '')).toMatchObject({ code: 0 })
  await apply(token, '请驳回')
  expect(await close(token)).toMatchObject(refused)
  expect(await apply(token, '再来一次')).toMatchObject({ code: 0 })
  await decide()
  expect(await close(token)).toMatchObject(refused)

  await apply(token, '不再养宠物')
  await decide()
  expect(await close(token)).toMatchObject({ code: 1 })
  expect(await account(token)).toMatchObject({ code: 401 })
})

it('keeps an account open while it has open orders', async () => {
  const token = await logIn('13800138000', 'maomao2026')
  expect(await apply(token, '不再养宠物')).toMatchObject({ code: 0, msg: '您还有未完成的订单，请在订单完成后再试' })
})

it('lifts a ban after an appeal that the platform accepts', async () => {
  const token = await logIn('13700137000', 'miaomiao2026')
  const appeal = (remarks: string) => send('/api/v1/rededa.user.unlockuser/add', token, { remarks })
  const status = async () => (await send('/api/v1/rededa/kejcrmuser/getUserInfo', token)).data.userinfo.status
  expect(await apply(token, '不再养宠物')).toMatchObject({ code: 0, msg: '账号封禁期间不能注销' })

  await appeal('请驳回')
  await decide()
  expect(await send('/api/v1/rededa.user.unlockuser/detail', token)).toMatchObject({ data: { data: { status: 2 } } })
  expect(await status()).toBe('banned')

  await appeal('评论是朋友用我的手机发的')
  await decide()
  expect(await status()).toBe('normal')
})
