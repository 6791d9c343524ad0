/*
 * Checks the texts shown before a service refund: the questions confirmed in turn, and the tips
 * about what is kept. Each case overrides a few fields of a plain order for one visit and of a
 * preview without deductions.
 */
import { expect, test } from 'vitest'
import type { RefundApplyInput, RefundPreview } from '@/types/refund'
import { amountTips, refundQuestions, refundTip } from './refund-application'

const nothing: RefundPreview = {
  pricetotal: '58.00',
  platformprice: '0.00',
  pricetoamount: '0.00',
  timecardnum: 0,
  forServiceTimes: 0,
}
const one = { order_type: 'rededa_order', isoneservicechedule: 1, state: 3, goods: { usercardid: 0 } }

// The typed money alone decides whether the amount is mentioned; pricetotal has no influence. The
// transport's card id of -1 is truthy, yet it gets no card question because transports are
// excluded first.
test.each<[what: string, order: object, preview: Partial<RefundPreview>, money: string, questions: string[]]>([
  ['one visit', {}, {}, '58.00', ['退款金额为58.00元，您确定要退款吗']],
  ['a free service', {}, { pricetotal: '0.00' }, '', ['您确定要退款吗']],
  [
    'a visit whose sitter has arrived',
    {},
    { platformprice: '17.40' },
    '40.60',
    ['扣除17.40元来弥补伴宠师的损失,退款金额为40.60元，您确定要退款吗'],
  ],
  [
    'a transport without a card field',
    { order_type: 'tow_order', isoneservicechedule: undefined, goods: { usercardid: -1 } },
    { platformprice: '258.00' },
    '602',
    ['扣除258.00元来弥补商家的损失,退款金额为602元，您确定要退款吗'],
  ],
  [
    'some of several visits',
    { isoneservicechedule: 0 },
    { pricetotal: '0.00', forServiceTimes: 2, timecardnum: 2 },
    '',
    ['您确定要退订所选服务日期吗？', '退还次卡使用次数2次,您确定要退款吗'],
  ],
  [
    'a visit paid with a card whose sitter has set out',
    { goods: { usercardid: 101 } },
    { pricetotal: '0.00', platformprice: '14.70', pricetoamount: '34.30' },
    '',
    [
      '伴宠师已经开始前往宠主家，需扣除该笔订单单次服务费的30%来弥补伴宠师的损失。由于您使用了次卡，本次使用次数不返还，扣除14.70元来弥补伴宠师的损失，退34.30元到您的余额中,您确定要退款吗？',
      '扣除14.70元来弥补伴宠师的损失,您确定要退款吗',
    ],
  ],
  [
    'an order that the sitter hasn’t accepted',
    { order_type: 'courier_order', state: 13 },
    {},
    '58',
    [
      '亲，您可以到Tovimo平台首页下单，同时派单给多个伴宠师，接单率高达99%。若6小时无人接单，自动全额退款。',
      '退款金额为58元，您确定要退款吗',
    ],
  ],
])('asks before the refund of %s', (_, order, preview, money, questions) => {
  const input = { ...one, ...order } as RefundApplyInput
  // The share only fills in the percentage of the card question. The sums, such as 14.70 and
  // 34.30, are taken from the preview as they are.
  const asked = refundQuestions(input, { ...nothing, ...preview }, money, 0.3)
  expect(asked.map(({ content }) => content)).toEqual(questions)
})

/**
 * The first fragment occurs only in the tip for visits, the second only in the one for cards, so
 * they tell which was chosen.
 */
const [atHome, onTheWay] = ['伴宠师操作已到宠主家', '单次服务费的70%将转入您的余额']

// A transport shows the visit tip on its form, but its own terms come first beside the amount. For
// courier_order, the sitter's terms replace the visit tip.
test.each([
  ['tow_order', -1, atHome, ['30%来弥补商家的损失', atHome]],
  ['rededa_order', 0, atHome, [atHome]],
  ['rededa_order', 101, onTheWay, [onTheWay, atHome]],
  ['courier_order', 0, atHome, ['需与接单人协商一致']],
])('explains the refund of a %s with the card %s', (order_type, usercardid, tip, tips) => {
  const input = { ...one, order_type, goods: { usercardid } } as RefundApplyInput
  expect(refundTip(input, 0.3)).toContain(tip)
  // Comparing whole arrays also checks the number and order of the tips.
  expect(amountTips(input, 0.3)).toEqual(tips.map((text) => expect.stringContaining(text)))
})
