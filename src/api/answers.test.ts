import { expect, it, vi } from 'vitest'
import { newAddress } from '@/models/address'
import type { CartOrderRequest } from '@/types/cart'
import type { RefundApplication } from '@/types/refund'
import type { MoneyLogEntry } from '@/types/wallet'
import { getBalance } from './account'
import { addAddress, getAddress, saveAddress } from './address'
import { getAdverts, getPlatformConfig } from './common'
import { getAppeal } from './account-review'
import { getCartQuote } from './cart'
import { getServicePrice, getSitterGoods } from './catalogue-goods'
import { payGroupOrders, payOrders } from './cashier'
import { getHistory, getPrivateNumber } from './chat'
import { getSessions } from './chat-list'
import { takeShopCoupon } from './coupon'
import { followGoods } from './groups'
import { getHomepage } from './homepage'
import { compareFace } from './identity'
import { bindMobile } from './login'
import { getSitterProgramLink } from './jobs'
import { getWinnersUnread } from './lottery'
import { getOrder } from './order'
import { editTheme } from './post-publishing'
import { getRecording } from './private-call'
import { saveAvatar } from './profile'
import { getCouponActivity } from './promote'
import { getReferralIncome } from './referral'
import { applyForRefund } from './refund'
import { getReviews } from './review'
import { checkMobile } from './security'
import { noApplication, sendShopApplication } from './shop'
import { getTransport, tellDifference } from './transport'
import { getAveragePrice, getRouteOrders } from './transport-hall'
import { getDriveToken } from './video'
import { getBillRefund, getBills, topUp } from './wallet'
import { getMiniProgramLink } from './wechat'

const due = { order_ids: [1], token: 't', price: '58.00', order_type: 'groups', title: '', pay_no: '' }
const wechat = { type: 'wechat', method: 'app' } as const
const winners = [{ title: 5, user: null, level: 3 }, null]
const payment = { appid: 'wx1', timestamp: 1798761600, package: { sign: ['A1', ''] } }

/** Answers as the platform may give them: with no more than it promises, and in other forms than the stand-in's. */
it.each<[name: string, ask: () => Promise<unknown>, data: unknown, known: unknown, code?: number]>([
  ['what the payment service gets', () => payOrders({ ...wechat, ...due }), payment, payment],
  ['the same for a purchase in a group', () => payGroupOrders(due, wechat), payment, payment],
  ['a payment from the balance', () => payOrders({ ...wechat, ...due }), '', ''],
  [
    'what was chosen for a transport, by its names alone',
    () => getTransport(1),
    { id: 1, state: 1, addedservices_idlist: [{ title: '上门接宠' }], basketsizelist: [{ title: '2号笼' }] },
    { addedservices_idlist: [{ title: '上门接宠' }], basketsizelist: [{ title: '2号笼' }] },
  ],
  [
    'requests between two places, which nobody opens',
    () => getRouteOrders({ spoint: 1, epoint: 2 }),
    { orders: [{ petnum: 2, fake: true }] },
    { orders: [{ petnum: 2, fake: 1 }] },
  ],
  ['a service of a sitter with a yes of its own', () => getSitterGoods(7), { id: 7 }, { id: 7, status: 1 }, 200],
  ['who has won, for the draw page', getWinnersUnread, winners, winners],
  [
    'what the cart costs, though it says nothing of an item',
    () => getCartQuote([], {} as CartOrderRequest),
    { list: [{ price: '85.00' }, null], priceList: { price_total: '255.00' } },
    { total: '255.00', details: [{ price: '85.00' }, { price: '' }] },
  ],
  [
    'a male pet, and visits given back that say only when',
    () => getOrder(1),
    { id: 1, state: 3, pet: [{ id: 3, sex: '' }], servicechedule: [{ servicedate: '2026-08-01', doortime: '' }] },
    { pet: [{ sex: '' }], servicechedule: [{ servicedate: '2026-08-01', doortime: '' }] },
  ],
  [
    'what the platform tells everybody, without adverts',
    getAdverts,
    { syspopup: '春节服务安排' },
    { syspopup: '春节服务安排' },
  ],
  ['an activity without a coupon, which shows the rules alone', getCouponActivity, { status: 0 }, { status: 0 }],
  [
    'an application that says nothing of its review, which isn’t over then',
    getPlatformConfig,
    { appConfig: { jobList: [{ id: 1, certification: 1, jobstatus: '' }] } },
    { appConfig: { jobList: [{ id: 1, certification: 1, jobstatus: -1 }] } },
  ],
  [
    'a comparison of faces that finds nothing, which is reported like any',
    () => compareFace({ id_number: '', name: '' }, { image: '' }),
    '',
    { result_code: 0 },
  ],
  ['region codes that begin with 0', () => getAddress(1), { id: 1, citycode: '0755' }, { citycode: '0755' }],
  [
    'what is behind a bill, which goes back',
    () => getBills(1),
    { data: [{ id: 1, service_ids: [21, 22] }] },
    { data: [{ service_ids: [21, 22] }] },
  ],
  [
    'a line that doesn’t say what has paid for it, which counts as a card',
    () => getOrder(1),
    { id: 1, state: 3, goods: [{ id: 4 }] },
    { goods: [{ id: 4, usercardid: -1 }] },
  ],
  [
    'a refund that is asked for, of which nothing more is said',
    () => applyForRefund({} as RefundApplication),
    '',
    { refund_id: 0 },
  ],
  ['two accounts that are one from now on', () => bindMobile({ mobile: '', captcha: '' }), null, { isLogin: 0 }],
  ['the average of no offers', () => getAveragePrice({ spoint: 1, epoint: 2 }), [], { offerNum: 0, freight: '' }],
  ['the home page of nobody', () => getHomepage(1, { long: '', lat: '' }), null, { id: 0 }],
  ['an address that is changed, of which nothing more is said', () => saveAddress(newAddress(), 'edit'), null, 'ok'],
  ['the same of a new one', () => addAddress(newAddress()), null, undefined],
  ['the same of an application for a shop', () => sendShopApplication(noApplication), null, undefined],
  ['the same of goods that are followed, or no longer', () => followGoods(1), null, undefined],
  ['the same of a shop’s coupon', () => takeShopCoupon(1), null, { id: 0 }],
  ['the same of a picture of the user', () => saveAvatar('/cat.png'), null, { avatar: '/cat.png' }],
  [
    'the same of a theme',
    () => editTheme({ url: '/sea.png', color: '#fff' }),
    null,
    { image: '/sea.png', color: '#fff' },
  ],
  [
    'the same of an own picture, which leaves the colour',
    async () => ({ color: '#fff', ...(await editTheme({ url: '/cat.png', type: 'upload' })) }),
    null,
    { image: '/cat.png', color: '#fff' },
  ],
])('%s is known as it came', async (_, ask, data, known, code = 1) => {
  vi.stubGlobal('fetch', async () => Response.json({ code, msg: 'ok', data }))
  expect({ answer: await ask() }).toMatchObject({ answer: known })
})

it.each([
  ['price', () => getServicePrice({ goods_id: 1, sku_id: 101, cityid: '', number: 1, petnum: 1 })],
  ['balance', getBalance],
  ['refund of ¥0.00', () => getBillRefund({ service_ids: 1, type: 'refund' } as MoneyLogEntry)],
  ['number without an account', () => checkMobile('13800138000')],
  ['link', () => getMiniProgramLink('/pages/index', '')],
  ['link for sitters', () => getSitterProgramLink()],
  ['recording', () => getRecording(1)],
  ['token', getDriveToken],
  ['number to call', () => getPrivateNumber(1)],
  ['difference in price', () => tellDifference({ id: 1, order_offer_id: 1, shippingway_id: 1 })],
  ['code to pay with', () => topUp({ type: 'alipay', method: 'scan' }, '5')],
])('an answer without data is no %s', async (_, ask) => {
  vi.spyOn(console, 'warn').mockReturnValue()
  for (const data of [null, '', []]) {
    vi.stubGlobal('fetch', async () => Response.json({ code: 1, msg: 'ok', data }))
    await expect(ask()).rejects.toThrow('出了点问题，请稍后重试')
  }
})

it.each<[name: string, ask: () => Promise<unknown>, none: unknown]>([
  ['bills', () => getBills(1), { data: [] }],
  ['messages', () => getHistory(1, false, 1), { data: [] }],
  ['chats', () => getSessions(1), { chat: [] }],
  ['appeals', getAppeal, undefined],
  ['activities for a coupon', getCouponActivity, { userlist: [] }],
  ['reviews', () => getReviews({ id: 1 }), { comment: { data: [] }, statistics: { total: 0 } }],
  ['earnings from friends', () => getReferralIncome(1), { list: { data: [] } }],
])('an empty list says that there are no %s, and an answer without data doesn’t', async (_, ask, none) => {
  vi.spyOn(console, 'warn').mockReturnValue()
  let data: unknown = []
  vi.stubGlobal('fetch', async () => Response.json({ code: 1, msg: 'ok', data }))
  expect({ answer: await ask() }).toMatchObject({ answer: none })
  for (data of [null, '']) await expect(ask()).rejects.toThrow('出了点问题，请稍后重试')
})
