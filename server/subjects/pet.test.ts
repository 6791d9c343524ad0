// @vitest-environment node
import { expect, it } from 'vitest'
import { fetch } from '../app'

const sources = 'chongwudangan'

async function send(token: string, path: string, data?: Record<string, unknown>) {
  const headers = { cookie: 'world=pet', 'content-type': 'application/json', token }
  const init = data ? { method: 'POST', headers, body: JSON.stringify({ sources, ...data }) } : { headers }
  return (await fetch(new Request(`http://server/api/v1/${path}`, init))).json()
}

async function logIn(account: string, password: string): Promise<string> {
  return (await send('', 'rededa/login/login', { account, password })).data.userinfo.token
}

const detail = (token: string, id: number) => send(token, `rededa.templateinfo/detail?sources=${sources}&id=${id}`)
const edit = (token: string, data: Record<string, unknown>) => send(token, 'rededa.templateinfo/edit', data)

it('takes changes of a pet from its owner only, and only what its form has', async () => {
  const [owner, other] = [await logIn('13800138000', 'maomao2026'), await logIn('13900139000', 'wangwang2026')]
  const { data: pet } = await detail(owner, 1)
  expect(await detail(other, 1)).toMatchObject({ code: 0 })
  expect(await edit(other, { ...pet, nickname: '我的' })).toMatchObject({ code: 0 })

  expect(await edit(owner, { ...pet, bodyweight: '' })).toMatchObject({ code: 0, msg: '请填写的宠物体重' })
  expect(await edit(owner, { ...pet, avatar: '/uploads/pet/dog-1.png' })).toMatchObject({ code: 0 })
  expect(await edit(owner, { ...pet, birth: '2222-02-02' })).toMatchObject({ code: 0 })
  expect(await edit(owner, { ...pet, birth: '2026-02-31' })).toMatchObject({ code: 0 })
  expect(await edit(owner, { ...pet, nickname: '小豆包', user_id: 2, deleted: 1, vip: 1 })).toMatchObject({ code: 1 })
  expect(await send(other, 'rededa.templateinfo/del', { ids: '4,1' })).toMatchObject({ code: 0, msg: '记录不存在' })
  expect(await detail(other, 4)).toMatchObject({ code: 1 })
  expect((await detail(owner, 1)).data).toEqual({ ...pet, nickname: '小豆包' })
})

it('tells others of a pet what a home page shows, and not how to get on with it', async () => {
  const { data } = await send('', `rededa.templateinfo/index?sources=${sources}&u=1&user_id=1&page=1`)
  expect(data.data[0]).toMatchObject({ id: 1, petprofiles: expect.any(String) })
  expect(data.data[0]).not.toHaveProperty('health')
  expect(await send('', `rededa.templateinfo/index?sources=${sources}&u=1`)).toMatchObject({ code: 401 })
})
