// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { bcadd } from '../../src/common/number'
import type { MoneyLogEntry, WithdrawalRecord } from '../../src/types/wallet'
import { fetch } from '../app'

let world = 0
beforeEach(() => void (world += 1))

async function send(token: string, path: string, data: Record<string, unknown> = {}) {
  const headers = { cookie: `world=wallet-${world}`, 'content-type': 'application/json', token }
  const answer = await fetch(
    new Request(`http://server${path}`, { method: 'POST', headers, body: JSON.stringify(data) }),
  )
  return answer.status === 204 ? undefined : answer.json()
}

const call = (token: string, name: string, data?: Record<string, unknown>) =>
  send(token, `/api/v1/vururada/pay/${name}`, data)

async function logIn(account: string, password: string): Promise<string> {
  const device = { deviceId: 'test' }
  return (await send('', '/api/v1/rededa/login/login', { account, password, device })).data.userinfo.token
}

/** The balance, once as it is kept and once as the sum of its bills. */
async function balances(token: string) {
  const bills: MoneyLogEntry[] = (await call(token, 'moneyLog', { limit: 100 })).data.data
  return [(await call(token, 'getBalance')).data, bills.reduce((sum, { money }) => bcadd(sum, money), '0')]
}

const newest = async (token: string): Promise<WithdrawalRecord> => (await call(token, 'withdrawLog')).data.data[0]

it('pays withdrawals out to the own account alone, and gives back what it refuses', async () => {
  const xiaoman = await logIn('13800138000', 'maomao2026')
  const chenmo = await logIn('13900139000', 'wangwang2026')
  const [{ id: account_id }] = (await call(xiaoman, 'getPayAccount')).data
  expect(await balances(xiaoman)).toEqual(['268.50', '268.50'])

  for (const money of [268.51, 0, -5, 0.001, '5元'])
    expect(await call(xiaoman, 'withdraw', { money, account_id })).toMatchObject({ code: 0 })
  expect(await call(chenmo, 'withdraw', { money: 5, account_id })).toMatchObject({ code: 0 })
  expect(await call(chenmo, 'editPayAccount', { id: account_id, user_id: 1 })).toMatchObject({ code: 0 })

  await call(xiaoman, 'withdraw', { money: 100.05, account_id })
  expect(await balances(xiaoman)).toEqual(['168.45', '168.45'])
  expect(await newest(xiaoman)).toMatchObject({
    status: 'created',
    money: '99.45',
    handingfee: '0.60',
    before: '268.50',
    after: '168.45',
  })
  await send('', '/stand-in/hurry')
  expect(await newest(xiaoman)).toMatchObject({ status: 'successed' })

  const card = { bankCode: 'ICBC', cardCode: '6222021001123456789', username: '林阿姨', mobile: '13800138066' }
  await call(xiaoman, 'addPayAccount', card)
  const [added] = (await call(xiaoman, 'getPayAccount')).data
  await call(xiaoman, 'withdraw', { money: 68.45, account_id: added.id })
  expect(await balances(xiaoman)).toEqual(['100.00', '100.00'])
  await send('', '/stand-in/hurry')
  expect(await newest(xiaoman)).toMatchObject({ status: 'rejected', memo: '收款账户姓名与实名信息不一致' })
  expect(await balances(xiaoman)).toEqual(['168.45', '168.45'])
})

it('has bills that add up, to the cent, whatever moves the money', async () => {
  const xiaoman = await logIn('13800138000', 'maomao2026')
  const chenmo = await logIn('13900139000', 'wangwang2026')
  const pay = (name: string, data: Record<string, unknown>) =>
    send(xiaoman, `/api/v1/rededa.store.order.pay/${name}`, data)
  const byBalance = { type: 'balance', method: 'balance' }

  const { data: order } = await pay('userRecharge', { type: 'wechat', method: 'app', money: '300.05' })
  expect(await balances(xiaoman)).toEqual(['268.50', '268.50'])
  // The payment service reports it twice.
  await send('', '/cloud/pay', { order })
  await send('', '/cloud/pay', { order })
  expect(await balances(xiaoman)).toEqual(['568.55', '568.55'])

  const { token } = (await pay('getpay', { id: 1 })).data
  await pay('pay', { ...byBalance, order_id: 1, token })
  await send(xiaoman, '/api/v1.rededa.store.order.pay/transfer', { ...byBalance, money: '0.07', to_user_id: 2 })
  const [{ id: account_id }] = (await call(xiaoman, 'getPayAccount')).data
  await call(xiaoman, 'withdraw', { money: 10.01, account_id })
  expect(await balances(xiaoman)).toEqual(['442.47', '442.47'])
  expect(await balances(chenmo)).toEqual(['35.07', '35.07'])
})
