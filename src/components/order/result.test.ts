import { expect, test } from 'vitest'
import { resultButtons, resultTexts, type SuccessQuery } from './result'

const orders = '/pages/petservices/servicesorder/order?state=0'
const everything = { hasCashback: true, isBound: false }
const bound = { hasCashback: true, isBound: true }

test.each<[Partial<SuccessQuery>, typeof everything, string]>([
  [{ type: 'pay', ordertype: '0', isyearcard: '0' }, everything, `领订单返现 查看订单>${orders} 绑定公众号 返回首页`],
  [{ type: 'pay', ordertype: '1', isyearcard: '1' }, bound, `查看订单>${orders} 返回首页`],
  [{ type: 'pay', ordertype: '3', isyearcard: '0' }, bound, `查看订单>${orders}&ordertype=courier_order 返回首页`],
  [{ type: 'pay' }, bound, `查看订单>${orders} 返回首页`],
  [{ type: 'pay', order_type: 'groups' }, bound, '查看订单>/pages/apps/groups/order/order 返回首页'],
  [{ type: 'pay', isIntegral: '1' }, bound, '查看订单>/pages/user/signin/order 返回首页'],
  [{ type: 'pay', ordertype: '0', isyearcard: '0' }, { ...bound, hasCashback: false }, `查看订单>${orders} 返回首页`],
  [{ type: 'payReplace' }, everything, '返回首页'],
  [{ type: 'transport' }, everything, `查看订单>${orders} 返回首页`],
  [{}, everything, '返回首页'],
])('%o leads on to its own pages', (query, state, expected) => {
  const seen = resultButtons(query, state).map(({ text, action, url }) => {
    const [name] = text.split(' ')
    return action === 'relaunch' ? `${name}>${url}` : name
  })
  expect(seen.join(' ')).toBe(expected)
})

test('a withdrawal says what the server said, an unknown result only that it is done', () => {
  expect(resultTexts({ type: 'withdraw', msg: '提现申请已提交' })).toEqual({
    header: '提现申请已提交',
    body: '提现申请已提交',
  })
  expect(resultTexts({ type: 'other' as SuccessQuery['type'] })).toEqual({ header: '完成', body: '已成功' })
})
