/*
 * Pins down which buttons a result page offers, in which order, and where the order button leads.
 * Each row of the table gives the kind of result, the page's query, the user's state and the
 * expected buttons as one line of text.
 */
import { expect, test } from 'vitest'
import type { PaidOrderQuery } from '@/components/cashier/paid-order'
import type { SuccessMessage } from '@/types/given'
import { resultButtons, resultTexts } from './result'

const orders = '/pages/petservices/servicesorder/order?state=0'
/**
 * The state that allows the most buttons: cashback is on offer, and the official account isn't
 * bound yet.
 */
const everything = { hasCashback: true, isBound: false }
const bound = { hasCashback: true, isBound: true }

test.each<[SuccessMessage | undefined, Partial<PaidOrderQuery>, typeof everything, string]>([
  ['pay', { ordertype: '0', isyearcard: '0' }, everything, `领订单返现 查看订单>${orders} 绑定公众号 返回首页`],
  ['pay', { ordertype: '1', isyearcard: '1' }, bound, `查看订单>${orders} 返回首页`],
  ['pay', { ordertype: '3', isyearcard: '0' }, bound, `查看订单>${orders}&ordertype=courier_order 返回首页`],
  ['pay', {}, bound, `查看订单>${orders} 返回首页`],
  ['pay', { order_type: 'groups' }, bound, '查看订单>/pages/apps/groups/order/order 返回首页'],
  ['pay', { isIntegral: '1' }, bound, '查看订单>/pages/user/signin/order 返回首页'],
  ['pay', { ordertype: '0', isyearcard: '0' }, { ...bound, hasCashback: false }, `查看订单>${orders} 返回首页`],
  ['payReplace', {}, everything, '返回首页'],
  ['transport', {}, everything, `查看订单>${orders} 返回首页`],
  [undefined, { ordertype: '0', isyearcard: '0' }, everything, '返回首页'],
])('the result of %s with %o has its own buttons', (done, query, state, expected) => {
  // Keeps the text up to its first space, because spaces separate the buttons in the expected
  // line. Only a `relaunch` button shows its address, so the addresses of the others aren't
  // checked here.
  const seen = resultButtons(done, query, state).map(({ text, action, url }) => {
    const [name] = text.split(' ')
    return action === 'relaunch' ? `${name}>${url}` : name
  })
  expect(seen.join(' ')).toBe(expected)
})

test('a withdrawal shows the message of the server', () => {
  const serverMessage = '提现申请已提交'
  expect(resultTexts('withdraw', serverMessage)).toEqual({ header: serverMessage, body: serverMessage })
})
