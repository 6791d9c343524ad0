// @vitest-environment node
import { expect, it } from 'vitest'
import { inWorld } from '../base/world'
import { accounts } from './account'
import { billsOf, changeBalance } from './wallet'

const bill = { type: 'sys', memo: '测试', service_ids: '' } as const

// The first user's bills add up to 268.50 beforehand. Adding 0.1 and 0.2 gives 268.80, so the next
// payment empties the balance exactly, which is allowed, and one more cent is refused.
it('has bills that add up to each balance', () =>
  inWorld('wallet', () => {
    const [user] = accounts()
    changeBalance(user!, '0.1', bill)
    changeBalance(user!, '0.2', bill)
    changeBalance(user!, '-268.80', bill)
    expect(() => changeBalance(user!, '-0.01', bill)).toThrow('余额不足')

    const sums = accounts().map((account) => [account.money, billsOf(account)[0]?.after ?? '0.00'])
    expect(sums).toEqual(['0.00', '35.00', '12.00', '0.00'].map((sum) => [sum, sum]))
  }))
