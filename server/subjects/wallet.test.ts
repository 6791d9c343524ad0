// @vitest-environment node
import { expect, it } from 'vitest'
import { bcadd } from '../../src/common/decimal'
import type { MoneyLogEntry, WithdrawalRecord } from '../../src/types/wallet'
import { hurry } from '../base/world'
import { chenmo, here, logIn, send, zhouye } from '../test-world'

const call = (name: string, data?: object, user?: string) => send('POST', `v1/vururada/pay/${name}`, data, user)

/** Returns the stored balance, and the sum of its bills. */
async function balances(user?: string) {
  // The sum covers a single page of bills, so the limit has to be at least the number of bills
  // that a test's user has.
  const bills: MoneyLogEntry[] = (await call('moneyLog', { limit: 100 }, user)).data.data
  return [(await call('getBalance', {}, user)).data, bills.reduce((sum, { money }) => bcadd(sum, money), '0')]
}

/**
 * Relies on the log listing the newest withdrawal first.
 */
const newest = async (): Promise<WithdrawalRecord> => (await call('withdrawLog')).data.data[0]

it('pays withdrawals only to the user’s own account, and returns refused amounts', async () => {
  const otherToken = await logIn(chenmo)
  const [, { id: account_id, bankCode }] = (await call('getPayAccount')).data
  expect(await balances()).toEqual(['268.50', '268.50'])

  // 268.51 is one cent more than the balance, and 0.001 is less than a cent. None of these may
  // touch the balance, since the withdrawal below expects 268.50 as `before`.
  for (const money of [268.51, 0, -5, 0.001, '5元'])
    expect(await call('withdraw', { money, account_id })).toMatchObject({ code: 0 })
  expect(await call('withdraw', { money: 5, account_id }, otherToken)).toMatchObject({ msg: '请先完成实名认证' })
  const banned = await logIn(zhouye)
  expect(await call('withdraw', { money: 5, account_id }, banned)).toMatchObject({ msg: '账号封禁期间不能提现' })
  expect(await call('editPayAccount', { id: account_id, user_id: 1 }, otherToken)).toMatchObject({ code: 0 })

  // The fee comes out of the amount, not on top of it: the balance falls by 100.05 to 168.45, and
  // 100.05 − 0.60 = 99.45 is paid out.
  await call('withdraw', { money: 100.05, account_id })
  expect(await balances()).toEqual(['168.45', '168.45'])
  expect(await newest()).toMatchObject({
    status: 'created',
    type: bankCode,
    money: '99.45',
    handingfee: '0.60',
    before: '268.50',
    after: '168.45',
  })
  here(hurry)
  expect(await newest()).toMatchObject({ status: 'successed' })

  // The name on this card isn't the user's verified one. The withdrawal is still accepted at
  // first, which leaves 168.45 − 68.45 = 100.00, and is rejected when `hurry` runs the planned
  // steps, which brings the 68.45 back.
  const card = { bankCode: 'ICBC', cardCode: '6222021001123456789', username: '林阿姨', mobile: '13800138066' }
  await call('addPayAccount', card)
  const [added] = (await call('getPayAccount')).data
  await call('withdraw', { money: 68.45, account_id: added.id })
  expect(await balances()).toEqual(['100.00', '100.00'])
  here(hurry)
  expect(await newest()).toMatchObject({ status: 'rejected', memo: '收款账户姓名与实名信息不一致' })
  expect(await balances()).toEqual(['168.45', '168.45'])
})

it('has bills that add up exactly after all kinds of payments', async () => {
  const pay = (name: string, data: object) => send('POST', `v1/rededa.store.order.pay/${name}`, data)
  const byBalance = { type: 'balance', method: 'balance' }

  const { data: order } = await pay('userRecharge', { type: 'wechat', method: 'app', money: '300.05' })
  // The balance stays the same until the payment is reported. The first report makes it 268.50 +
  // 300.05 = 568.55, and the second must add nothing.
  expect(await balances()).toEqual(['268.50', '268.50'])
  // The payment service reports the payment twice.
  await send('POST', '/cloud/pay', { order })
  await send('POST', '/cloud/pay', { order })
  expect(await balances()).toEqual(['568.55', '568.55'])

  const { token } = (await pay('getpay', { id: 1 })).data
  await pay('pay', { ...byBalance, order_id: 1, token })
  await send('POST', 'v1.rededa.store.order.pay/transfer', { ...byBalance, money: '0.07', to_user_id: 2 })
  const [{ id: account_id }] = (await call('getPayAccount')).data
  await call('withdraw', { money: 10.01, account_id })
  // 568.55 less 116.00 for the order, 0.07 for the transfer and 10.01 for the withdrawal leaves
  // 442.47. The 0.07 has to show up in the receiver's balance and bills.
  expect(await balances()).toEqual(['442.47', '442.47'])
  expect(await balances(await logIn(chenmo))).toEqual(['35.07', '35.07'])
})
