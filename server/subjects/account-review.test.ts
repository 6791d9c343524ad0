// @vitest-environment node
import { expect, it } from 'vitest'
import { bcsub } from '../../src/common/decimal'
import { CreditRefund } from '../../src/types/cards'
import { OrderState } from '../../src/types/order'
import { RefundState } from '../../src/types/refund'
import { hurry } from '../base/world'
import { accounts, type Account } from '../records/account'
import { goodsRefunds } from '../records/goods-refund'
import { groupOrders } from '../records/groups'
import { payoutAccounts } from '../records/bank'
import { serviceCredits } from '../records/cards'
import { mergeAccounts } from '../records/account-merge'
import { notices } from '../records/notice'
import { orders } from '../records/order'
import { changeBalance } from '../records/wallet'
import { addWithdrawal, withdrawals } from '../records/wallet-withdrawal'
import { chenmo, here, logIn, send, shentang, token, zhouye } from '../test-world'

/**
 * Lets the tests see a decision at once instead of waiting out the 15 seconds that
 * `addApplication` sets.
 */
const decide = () => here(hurry)
/**
 * Returns the whole answer, so a test can check a refusal by its code and message.
 */
const apply = (token: string, remarks: string) => send('POST', 'v1/rededa.user.cancellation/add', { remarks }, token)
const close = (token: string) => send('POST', 'v1/rededa/kejcrmuser/cancellationAccount', {}, token)
const account = (token: string) => send('GET', 'v1/rededa/kejcrmuser/index', {}, token)

/** Empties the user's balance. */
const spend = (user: Account) =>
  changeBalance(user, bcsub('0', user.money), { type: 'sys', memo: '转账', service_ids: '' })

// Takes one account through each state of an application: none, waiting, rejected and approved.
// Only the last lets it close. The balance is emptied first, because `checkClosable` would
// otherwise refuse every application.
it('closes an account only with the platform’s approval', async () => {
  const token = await logIn(chenmo)
  here(() => spend(accounts()[1]!))
  const refused = { code: 0, msg: '注销申请还没有通过审核' }
  // There is no application yet, and a missing status counts as not approved.
  expect(await close(token)).toMatchObject(refused)
  // An application without a reason is refused and not stored, so the next one isn't blocked by
  // it.
  expect(await apply(token, '')).toMatchObject({ code: 0 })
  await apply(token, '请驳回')
  expect(await close(token)).toMatchObject(refused)
  // The application before it is still waiting, and a user can have only one waiting application
  // of a kind.
  expect(await apply(token, '再来一次')).toMatchObject({ code: 0 })
  await decide()
  // The text of the stored application contains 驳回, so the decision was a rejection, which doesn't
  // allow closing but does allow a new application.
  expect(await close(token)).toMatchObject(refused)

  await apply(token, '不再养宠物')
  await decide()
  expect(await close(token)).toMatchObject({ code: 1 })
  // Closing the account also ends the login, so the same token no longer works.
  expect(await account(token)).toMatchObject({ code: 401 })
})

// Both kinds of open order lead to the same message. Each case therefore empties one list, so that
// the refusal has to come from the other. No balance needs to be spent, since orders are checked
// before money.
it.each([
  ['services', groupOrders],
  ['goods', orders],
])('keeps an account open while it waits for %s', async (_, others) => {
  // Removes the rows from the stored array itself, which the server goes on using.
  here(() => others().splice(0))
  expect(await apply(token, '不再养宠物')).toMatchObject({ code: 0, msg: '您还有未完成的订单，请在订单完成后再试' })
})

// `hasPaidForOpenOrder` has to find the payer's orders whether or not the person who ordered has
// an account.
it('keeps an account open while its payment for a friend may be refunded', async () => {
  const token = await logIn(chenmo)
  here(() => spend(accounts()[1]!))
  // Order 11 belongs to a user with an account, 202 to a person without one.
  for (const id of [11, 202]) {
    const order = here(() => orders().find((order) => order.id === id)!)
    // Makes the user with id 2, whose token is used here, the payer of a paid order that is still
    // open.
    Object.assign(order, { payer_id: 2, paymenttime: 1, state: OrderState.Accepted })
    expect(await apply(token, '不再养宠物')).toMatchObject({ code: 0, msg: expect.stringContaining('代付') })
    // Completes this order before the next one is tried, so each refusal is caused by one order
    // alone, and none is left for the last application.
    order.state = OrderState.Completed
  }
  expect(await apply(token, '不再养宠物')).toMatchObject({ code: 1 })
})

// The first application is refused before it is stored, so `decide` has no application to settle
// here. It is called to let the shop's open orders run to their end.
it('closes the account of a shop owner only after all buyers have their goods', async () => {
  const token = await logIn(shentang)
  here(() => spend(accounts().find(({ nickname }) => nickname === '沈棠')!))
  const refusal = { code: 0, msg: '您的店铺还有未完成的订单，请在买家收到商品后再试' }
  expect(await apply(token, '不再开店')).toMatchObject(refusal)
  await decide()
  expect(await apply(token, '不再开店')).toMatchObject({ code: 1 })
})

// The checks run again when the account is closed, so an approval doesn't help if a payment has
// started since. Each step leaves one obstacle at a time, in order to tell the refusals apart.
it('closes no account with a balance or pending payments', async () => {
  const token = await logIn(chenmo)
  // The balance is the last check in `checkClosable`, so this message also shows that the earlier
  // checks passed.
  const refusal = { code: 0, msg: '您的账户还有余额35.00元，请先提现或用完' }
  expect(await apply(token, '不再养宠物')).toMatchObject(refusal)
  here(() => spend(accounts()[1]!))
  // Refunds and withdrawals that are done don't keep the account open.
  here(() => {
    goodsRefunds().find(({ state }) => state === RefundState.Done)!.user_id = 2
    withdrawals().find(({ status }) => status === 'successed')!.user_id = 2
    Object.assign(serviceCredits()[1]!, { user_id: 2, successfailure: CreditRefund.Done })
  })
  expect(await apply(token, '不再养宠物')).toMatchObject({ code: 1 })
  await decide()
  // This refund becomes the user's after the approval, which only the second check at closing can
  // notice.
  const refund = here(() => goodsRefunds().find(({ state }) => state === RefundState.Paying)!)
  refund.user_id = 2
  const isRefunding = { code: 0, msg: '您有退款正在处理，请在退款完成后再试' }
  expect(await close(token)).toMatchObject(isRefunding)
  // Gives the refund back, so that the next refusal can only come from the credit.
  refund.user_id = 1
  const credit = here(() => serviceCredits()[0]!)
  credit.user_id = 2
  await send('POST', 'v1/rededa.store.order.kejcrmorderrefundtemp/edit', { id: credit.id, autorefund: 4 }, token)
  expect(await close(token)).toMatchObject(isRefunding)
  credit.user_id = 1
  here(() => {
    const user = accounts()[1]!
    // The withdrawal is checked before the balance, so its message is the one expected.
    changeBalance(user, 20, { type: 'sys', memo: '退款', service_ids: '' })
    addWithdrawal(user, payoutAccounts()[0]!, '20.00')
  })
  expect(await close(token)).toMatchObject({ code: 0, msg: '您有提现正在处理，请在到账后再试' })
})

// The application is found by `account_id`, which merging leaves alone. The account that asks
// afterwards therefore gets code 0, meaning no application, and can't be closed by an approval
// meant for the other one.
it('keeps an application with its account when accounts are merged', async () => {
  const other = await logIn(chenmo)
  here(() => spend(accounts()[1]!))
  await apply(other, '不再养宠物')
  here(() => mergeAccounts(accounts()[0]!, accounts()[1]!, ''))
  expect(await send('GET', 'v1/rededa.user.cancellation/detail')).toMatchObject({ data: { code: 0 } })
})

it('lifts a ban after an appeal that the platform accepts', async () => {
  const token = await logIn(zhouye)
  const appeal = (remarks: string) => send('POST', 'v1/rededa.user.unlockuser/add', { remarks }, token)
  const status = async () => (await send('POST', 'v1/rededa/kejcrmuser/getUserInfo', {}, token)).data.userinfo.status
  // Returning an empty array from `flatMap` drops the notices of other users. The titles come
  // newest first.
  const news = () => here(() => notices().flatMap(({ user_id, item }) => (user_id === 3 ? item.title : [])))
  // The ban is the first check, so orders and balance don't matter here.
  expect(await apply(token, '不再养宠物')).toMatchObject({ code: 0, msg: '账号封禁期间不能注销' })

  await appeal('请驳回')
  await decide()
  expect(await send('GET', 'v1/rededa.user.unlockuser/detail', {}, token)).toMatchObject({
    data: { data: { status: 2 } },
  })
  // A rejected appeal leaves the ban in place but still sends a notice.
  expect(await status()).toBe('banned')
  expect(await news()).toEqual(['账号申诉未通过'])

  // Only a waiting appeal blocks another one, so the user can try again after a rejection.
  await appeal('评论是朋友用我的手机发的')
  await decide()
  expect(await status()).toBe('normal')
  expect(await news()).toEqual(['账号申诉已通过', '账号申诉未通过'])
})
