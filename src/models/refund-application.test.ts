import { expect, test } from 'vitest'
import type { RefundApplyInput, RefundPreview } from '@/types/refund'
import type { VisitStatus } from '@/types/visit'
import { amountTip, refundQuestions, refundTip } from './refund-application'

const nothing: RefundPreview = {
  pricetotal: '58.00',
  platformprice: '0.00',
  pricetoamount: '0.00',
  timecardnum: 0,
  forServiceTimes: 0,
}
const one = { order_type: 'rededa_order', isoneservicechedule: 1, state: 3, goods: { usercardid: 0 } }

test.each<[what: string, order: object, preview: Partial<RefundPreview>, money: string, questions: string[]]>([
  ['one visit', {}, {}, '58.00', ['退款金额为58.00元，服务将取消，您确定要退款吗']],
  [
    'one of a kind that the app doesn’t know',
    { goods: { usercardid: 0, yearcard: 3 } },
    {},
    '58.00',
    ['退款金额为58.00元，服务将取消，您确定要退款吗'],
  ],
  ['a part of its price', {}, {}, '30', ['退款金额为30元，服务将取消，其余￥28.00不退，您确定要退款吗']],
  [
    'a part of a card',
    { state: 8, goods: { usercardid: 0, yearcard: 2 } },
    { pricetotal: '490.00' },
    '49',
    ['退款金额为49元，卡内剩余次数将作废，其余￥441.00不退，您确定要退款吗'],
  ],
  ['a visit that was served', { state: 6 }, {}, '30', ['退款金额为30元，其余￥28.00不退，您确定要退款吗']],
  ['what has cost nothing', {}, { pricetotal: '0.00' }, '', ['退款金额为0元，服务将取消，您确定要退款吗']],
  [
    'a sitter who is there',
    {},
    { pricetotal: '40.60', platformprice: '17.40' },
    '40.60',
    ['扣除17.40元来弥补伴宠师的损失,退款金额为40.60元，服务将取消，您确定要退款吗'],
  ],
  [
    'a transport',
    { order_type: 'tow_order', isoneservicechedule: undefined },
    { pricetotal: '602.00', platformprice: '258.00' },
    '602',
    ['扣除258.00元来弥补商家的损失,退款金额为602元，托运将取消，您确定要退款吗'],
  ],
  [
    'a transport, while its carrier has the pet',
    { order_type: 'tow_order', isoneservicechedule: undefined, state: 5 },
    {},
    '58.00',
    ['退款金额为58.00元，托运将取消，宠物由商家送回起点，您确定要退款吗'],
  ],
  [
    'a visit, while the sitter may be out with the pet',
    { state: 5 },
    {},
    '58.00',
    ['退款金额为58.00元，服务将取消，宠物若不在家，由伴宠师送回，您确定要退款吗'],
  ],
  [
    'a transport that says nothing of cards, once the pet has arrived',
    { order_type: 'tow_order', isoneservicechedule: undefined, state: 6, goods: { usercardid: -1 } },
    { pricetotal: '602.00', platformprice: '258.00' },
    '602',
    ['扣除258.00元来弥补商家的损失,退款金额为602元，您确定要退款吗'],
  ],
  [
    'some of several visits',
    { isoneservicechedule: 0 },
    { pricetotal: '0.00', forServiceTimes: 2, timecardnum: 2 },
    '',
    ['您确定要退订所选服务日期吗？', '退还次卡使用次数2次,所选服务将取消，您确定要退款吗'],
  ],
  [
    'some visits of a card, to one of which the sitter has set out',
    { isoneservicechedule: 0, goods: { usercardid: 101 } },
    { pricetotal: '0.00', platformprice: '14.70', pricetoamount: '34.30', forServiceTimes: 2, timecardnum: 1 },
    '',
    [
      '您确定要退订所选服务日期吗？',
      '扣除14.70元来弥补伴宠师的损失,退34.30元到您的余额中,退还次卡使用次数1次,伴宠师已前往的服务不退还使用次数，所选服务将取消，您确定要退款吗',
    ],
  ],
  [
    'a card whose sitter has set out',
    { goods: { usercardid: 101 } },
    { pricetotal: '0.00', platformprice: '14.70', pricetoamount: '34.30' },
    '',
    [
      '伴宠师已经开始前往宠主家，需扣除该笔订单单次服务费的30%来弥补伴宠师的损失。由于您使用了次卡，本次使用次数不返还，扣除14.70元来弥补伴宠师的损失，退34.30元到您的余额中,您确定要退款吗？',
      '扣除14.70元来弥补伴宠师的损失,退34.30元到您的余额中,服务将取消，您确定要退款吗',
    ],
  ],
  [
    'a sitter who hasn’t answered',
    { order_type: 'courier_order', state: 13 },
    {},
    '58',
    [
      '亲，您可以到Tovimo平台首页下单，同时派单给多个伴宠师，接单率高达99%。若6小时无人接单，自动全额退款。',
      '退款金额为58元，服务将取消，您确定要退款吗',
    ],
  ],
])('asks what the refund of %s means', (_, order, preview, money, questions) => {
  const input = { ...one, ...order } as RefundApplyInput
  const asked = refundQuestions(input, { ...nothing, ...preview }, money, 0.3)
  expect(asked.map(({ content }) => content)).toEqual(questions)
})

test.each([
  [[3, 3], ''],
  [[3, 0], '所选未完成的服务将取消，'],
  [[0, 2], '所选服务将取消，宠物若不在家，由伴宠师送回，'],
])('calls off no visit that has taken place: %j', (statuses, end) => {
  const input = { ...one, order_type: 'courier_order', isoneservicechedule: 0, state: 5 } as RefundApplyInput
  const visits = statuses.map((status) => ({ status: status as VisitStatus }))
  const [question] = refundQuestions(input, nothing, '58', 0.3, visits)
  expect(question!.content).toBe(`退款金额为58元，${end}您确定要退款吗`)
})

test.each([
  ['tow_order', 0, '商家', '伴宠师'],
  ['rededa_order', 0, '已到宠主家', '商家'],
  ['rededa_order', 101, '已经开始前往宠主家', '已到宠主家'],
])('tells of a %s with the card %s who keeps what', (order_type, usercardid, holder, other) => {
  const input = { ...one, order_type, goods: { usercardid } } as RefundApplyInput
  for (const text of [refundTip(input, 0.3), amountTip(input, 0.3)]) {
    expect(text).toContain(`30%来弥补`)
    expect(text).toContain(holder)
    expect(text).not.toContain(other)
  }
})
