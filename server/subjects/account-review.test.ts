// @vitest-environment node
import { expect, it } from 'vitest'
import { hurry } from '../base/world'
import { chenmo, here, logIn, send, token, zhouye } from '../test-world'

const decide = () => here(hurry)
const apply = (token: string, remarks: string) => send('POST', 'v1/rededa.user.cancellation/add', { remarks }, token)
const close = (token: string) => send('POST', 'v1/rededa/kejcrmuser/cancellationAccount', {}, token)
const account = (token: string) => send('GET', 'v1/rededa/kejcrmuser/index', {}, token)

it('closes an account only with the platform’s approval', async () => {
  const token = await logIn(chenmo)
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
  expect(await apply(token, '不再养宠物')).toMatchObject({ code: 0, msg: '您还有未完成的订单，请在订单完成后再试' })
})

it('lifts a ban after an appeal that the platform accepts', async () => {
  const token = await logIn(zhouye)
  const appeal = (remarks: string) => send('POST', 'v1/rededa.user.unlockuser/add', { remarks }, token)
  const status = async () => (await send('POST', 'v1/rededa/kejcrmuser/getUserInfo', {}, token)).data.userinfo.status
  expect(await apply(token, '不再养宠物')).toMatchObject({ code: 0, msg: '账号封禁期间不能注销' })

  await appeal('请驳回')
  await decide()
  expect(await send('GET', 'v1/rededa.user.unlockuser/detail', {}, token)).toMatchObject({
    data: { data: { status: 2 } },
  })
  expect(await status()).toBe('banned')

  await appeal('评论是朋友用我的手机发的')
  await decide()
  expect(await status()).toBe('normal')
})
