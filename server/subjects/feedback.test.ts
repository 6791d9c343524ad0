// @vitest-environment node
import { expect, it } from 'vitest'
import { hurry } from '../base/world'
import { chenmo, here, logIn, send } from '../test-world'

it('rewards useful feedback, but not each of many reports', async () => {
  const user = await logIn(chenmo)
  const say = async (content: string) => {
    await send('POST', 'v1/vururada/feedback/add', { feedbacktype: 1, score: 5, content }, user)
    // The staff's answer is delayed, so it is hurried before the next step looks at its result.
    here(hurry)
  }
  const vouchers = async () => (await send('GET', 'v1/rededa.coupon/index', { type: 0 }, user)).data.total
  await say('驳回')
  await say('')
  // Neither a rejected nor an empty description is adopted, so neither earns a voucher.
  expect(await vouchers()).toBe(0)
  for (let time = 0; time < 5; time++) await say(`日历翻页时会闪 ${time} 下`)
  expect(await vouchers()).toBe(1)
  const { data } = (await send('GET', 'v1/vururada/feedback/lists', { page: 1 }, user)).data
  // The newest feedback comes first. It is adopted like the others, but mentions the limit.
  expect(data[0]).toMatchObject({ status: 'adopt', receipt: expect.stringContaining('最多赠送一张') })
})
