// @vitest-environment node
import { expect, it } from 'vitest'
import { chenmo, logIn, send } from '../test-world'

const sources = 'chongwudangan'

/**
 * Without `user` the call is made by the default user, and an empty string makes it a guest's.
 */
const get = (call: string, data: object, user?: string) =>
  send('GET', `v1/rededa.templateinfo/${call}`, { sources, ...data }, user)
const post = (call: string, data: object, user?: string) =>
  send('POST', `v1/rededa.templateinfo/${call}`, { sources, ...data }, user)
const detail = (id: number, user?: string) => get('detail', { id }, user)
const edit = (data: object, user?: string) => post('edit', data, user)

it('accepts changes to a pet only from its owner, and only of the form’s fields', async () => {
  const otherToken = await logIn(chenmo)
  const { data: pet } = await detail(1)
  expect(await detail(1, otherToken)).toMatchObject({ code: 0 })
  expect(await edit({ ...pet, nickname: '我的' }, otherToken)).toMatchObject({ code: 0 })

  // Each of these edits spoils one field of a valid pet, so the refusal can only come from that
  // field: no weight, a picture that isn't the user's own upload, a future day and a day that
  // doesn't exist.
  expect(await edit({ ...pet, bodyweight: '' })).toMatchObject({ code: 0, msg: '请填写宠物体重' })
  expect(await edit({ ...pet, avatar: '/uploads/pet/dog-1.png' })).toMatchObject({ code: 0 })
  expect(await edit({ ...pet, birth: '2222-02-02' })).toMatchObject({ code: 0 })
  expect(await edit({ ...pet, birth: '2026-02-31' })).toMatchObject({ code: 0 })
  // Fields outside the form are ignored, not refused. The last comparison proves that only the
  // nickname has changed.
  expect(await edit({ ...pet, nickname: '小豆包', user_id: 2, deleted: 1, vip: 1 })).toMatchObject({ code: 1 })
  // Pet 4 is the caller's own and comes first. Code that deleted while it was still checking would
  // have lost it before pet 1 was refused.
  expect(await post('del', { ids: '4,1' }, otherToken)).toMatchObject({ code: 0, msg: '记录不存在' })
  expect(await detail(4, otherToken)).toMatchObject({ code: 1 })
  expect((await detail(1)).data).toEqual({ ...pet, nickname: '小豆包' })
})

it('shows others only the public data of a pet', async () => {
  const { data } = await get('index', { u: 1, user_id: 1, page: 1 }, '')
  expect(data.data[0]).toMatchObject({ id: 1, petprofiles: expect.any(String) })
  expect(data.data[0]).not.toHaveProperty('health')
  // Without `user_id` the list falls back to the caller's own pets, which a guest doesn't have.
  expect(await get('index', { u: 1 }, '')).toMatchObject({ code: 401 })
})
