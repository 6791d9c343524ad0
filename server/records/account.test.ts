// @vitest-environment node
import { expect, it } from 'vitest'
import { nextId } from '../base/call'
import { effort, here, send } from '../test-world'
import { createAccount } from './account'
import { follows } from './follow'
import { pointsChanges } from './points'

it('stays fast with many registered users', async () => {
  here(() => {
    const [change] = pointsChanges()
    // Lets accounts, follows and points changes grow together. A list that searched all accounts
    // for each of its rows would need up to 50,000 × 50,000 steps here, which the map behind
    // accountById avoids.
    for (let count = 0; count < 50_000; count++) {
      const { id: user_id } = createAccount({})
      follows().push({ id: nextId(), user_id, to_id: 1 })
      pointsChanges().push({ ...change!, id: nextId(), user_id })
    }
  })
  for (const [method, path, data] of [
    ['GET', 'vururada/find/find/getList', { type: 'works', page: 1, search: 'quite unheard of' }],
    ['GET', 'vururada/find/find/getList', { type: 'user', page: 1, search: '' }],
    ['POST', 'vururada/find/user/getList', { type: 'fans', page: 1, id: 'TVM100001' }],
    ['GET', 'rededa/user/userfollow/index', { type: 'fans', page: 1, user_id: 1, petdivision: '1' }],
    ['POST', 'rededa.user.signin/rank', {}],
    ['POST', 'rededa/promoteorder/rank', {}],
  ] as const) {
    // The code is checked too, so that a request that is refused early doesn't pass as a fast one.
    const call = async () => expect(await send(method, `v1/${path}`, data)).toMatchObject({ code: 1 })
    // The path is the failure message, as one test covers six requests.
    expect(await effort(call), path).toBeLessThan(40_000)
  }
})
