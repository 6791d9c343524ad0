/*
 * Checks how the API functions read unusual responses, by replacing `fetch` and letting the real
 * request code and readers run. The first table lists sparse or oddly typed data that must still
 * give a usable answer. The second lists calls that must fail without data, and the third lists
 * calls for which an empty list is a valid answer but `null` and an empty text are not. Each row
 * holds a function instead of a promise, so that the request starts only after the stub is in
 * place.
 */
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
import { claimShopCoupon } from './coupon'
import { followGoods } from './groups'
import { getHomepage } from './homepage'
import { compareFace } from './identity'
import { bindMobile } from './login'
import { getSitterProgramLink } from './jobs'
import { getRawWinners } from './lottery'
import { getOrder } from './order'
import { editTheme } from './post-publishing'
import { getRecording } from './private-call'
import { saveAvatar } from './profile'
import { getCouponActivity } from './promote'
import { getReferralIncome } from './referral'
import { applyForRefund } from './refund'
import { getReviews } from './review'
import { checkMobile } from './security'
import { emptyApplication, sendShopApplication } from './shop'
import { getPriceDifference, getTransport } from './transport'
import { getAveragePrice, getRouteOrders } from './transport-hall'
import { getDriveToken } from './video'
import { getBillRefund, getBills, topUp } from './wallet'
import { getMiniProgramLink } from './wechat'

/**
 * Shared by both payment calls: `payOrders` takes it merged with `wechat` into one object,
 * `payGroupOrders` takes the two as separate arguments. They have no key in common, so the merge
 * overwrites nothing.
 */
const due = { order_ids: [1], token: 't', price: '58.00', order_type: 'groups', title: '', pay_no: '' }
/**
 * `as const` keeps the literal types "wechat" and "app", which would otherwise widen to `string`.
 */
const wechat = { type: 'wechat', method: 'app' } as const
/**
 * Serves as both the response and the expected answer. The numeric title and the `null` entry must
 * therefore come through unchanged, without conversion to text or removal.
 */
const winners = [{ title: 5, user: null, level: 3 }, null]
/**
 * Also both sent and expected. The number, the nested object and the empty text in `sign` show
 * that payment data is passed on as it came, whatever its shape.
 */
const payment = { appid: 'wx1', timestamp: 1798761600, package: { sign: ['A1', ''] } }

/** Responses that the real platform may send: minimal ones, and ones in another format than the stand-in server's. */
it.each<[name: string, ask: () => Promise<unknown>, data: unknown, known: unknown, code?: number]>([
  ['the data for a payment service', () => payOrders({ ...wechat, ...due }), payment, payment],
  ['the same data for a purchase in a group', () => payGroupOrders(due, wechat), payment, payment],
  ['a payment from the balance', () => payOrders({ ...wechat, ...due }), '', ''],
  [
    'options of a transport that only have a name',
    () => getTransport(1),
    { id: 1, state: 1, addedservices_idlist: [{ title: '上门接宠' }], basketsizelist: [{ title: '2号笼' }] },
    { addedservices_idlist: [{ title: '上门接宠' }], basketsizelist: [{ title: '2号笼' }] },
  ],
  [
    'requests on a route without their ids',
    () => getRouteOrders({ spoint: 1, epoint: 2 }),
    { orders: [{ petnum: 2, fake: true }] },
    { orders: [{ petnum: 2, fake: 1 }] },
  ],
  ['a sitter’s service with another success code', () => getSitterGoods(7), { id: 7 }, { id: 7, status: 1 }, 200],
  ['the unparsed winners for the draw page', getRawWinners, winners, winners],
  [
    'the price of a cart without the details of an item',
    () => getCartQuote([], {} as CartOrderRequest),
    { list: [{ price: '85.00' }, null], priceList: { price_total: '255.00' } },
    { total: '255.00', details: [{ price: '85.00' }, { price: '' }] },
  ],
  [
    'a pet with an empty sex, and visits with only a date',
    () => getOrder(1),
    { id: 1, state: 3, pet: [{ id: 3, sex: '' }], servicechedule: [{ servicedate: '2026-08-01', doortime: '' }] },
    { pet: [{ sex: '' }], servicechedule: [{ servicedate: '2026-08-01', doortime: '' }] },
  ],
  ['an announcement without adverts', getAdverts, { syspopup: '春节服务安排' }, { syspopup: '春节服务安排' }],
  ['an activity without a coupon', getCouponActivity, { status: 0 }, { status: 0 }],
  [
    'a job application without a status',
    getPlatformConfig,
    { appConfig: { jobList: [{ id: 1, certification: 1, jobstatus: '' }] } },
    { appConfig: { jobList: [{ id: 1, certification: 1, jobstatus: -1 }] } },
  ],
  [
    'an empty result of a face comparison',
    () => compareFace({ id_number: '', name: '' }, { image: '' }),
    '',
    { result_code: 0 },
  ],
  ['region codes that begin with 0', () => getAddress(1), { id: 1, citycode: '0755' }, { citycode: '0755' }],
  [
    'the ids behind a bill in their own type',
    () => getBills(1),
    { data: [{ id: 1, service_ids: [21, 22] }] },
    { data: [{ service_ids: [21, 22] }] },
  ],
  [
    'an order line without the id of a card',
    () => getOrder(1),
    { id: 1, state: 3, goods: [{ id: 4 }] },
    { goods: [{ id: 4, usercardid: -1 }] },
  ],
  ['an empty response to a refund application', () => applyForRefund({} as RefundApplication), '', { refund_id: 0 }],
  [
    'an empty response after two accounts were merged',
    () => bindMobile({ mobile: '', captcha: '' }),
    null,
    { isLogin: 0 },
  ],
  ['the average of no offers', () => getAveragePrice({ spoint: 1, epoint: 2 }), [], { offerNum: 0, freight: '' }],
  ['the home page of an unknown user', () => getHomepage(1, { long: '', lat: '' }), null, { id: 0 }],
  ['an empty response to a changed address', () => saveAddress(newAddress(), 'edit'), null, 'ok'],
  ['an empty response to a new address', () => addAddress(newAddress()), null, undefined],
  ['an empty response to an application for a shop', () => sendShopApplication(emptyApplication), null, undefined],
  ['an empty response to a favourite', () => followGoods(1), null, undefined],
  ['an empty response to a claimed coupon', () => claimShopCoupon(1), null, { id: 0 }],
  ['an empty response to a new profile picture', () => saveAvatar('/cat.png'), null, { avatar: '/cat.png' }],
  [
    'an empty response to a new theme',
    () => editTheme({ url: '/sea.png', color: '#fff' }),
    null,
    { image: '/sea.png', color: '#fff' },
  ],
  [
    'an empty response to an uploaded theme picture, which keeps the colour',
    async () => ({ color: '#fff', ...(await editTheme({ url: '/cat.png', type: 'upload' })) }),
    null,
    { image: '/cat.png', color: '#fff' },
  ],
])('reads %s', async (_, ask, data, known, code = 1) => {
  // The stub ignores its arguments, so each request that `ask` makes gets the same data.
  // `getCartQuote` makes two, and its row must be readable both as a checkout and as a price. A
  // new `Response` is built per call because a body can be read only once. `code` is 1 unless the
  // row ends with another one: the sitter's service sends 200 and still expects `status: 1`.
  vi.stubGlobal('fetch', async () => Response.json({ code, msg: 'ok', data }))
  // `toMatchObject` needs an object, and some answers are plain texts or `undefined`, hence the
  // wrapper. Fields that a row doesn't list are ignored, but arrays must have the same length: in
  // the cart row, the `null` item has to appear as a second detail with the price ''.
  expect({ answer: await ask() }).toMatchObject({ answer: known })
})

// For these calls a default would pass for a real answer, such as a balance of nothing. Their
// readers must insist on a value, as `getBalance` does with `needed(amount)`. A new call of this
// kind belongs in this table.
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
  ['difference in price', () => getPriceDifference({ id: 1, order_offer_id: 1, shippingway_id: 1 })],
  ['code to pay with', () => topUp({ type: 'alipay', method: 'scan' }, '5')],
])('rejects a response without data for a %s', async (_, ask) => {
  // Keeps warnings about the provoked failures out of the test output. The loop then calls `ask`
  // once for each form of missing data, including an empty list, which the next table accepts.
  vi.spyOn(console, 'warn').mockReturnValue()
  for (const data of [null, '', []]) {
    vi.stubGlobal('fetch', async () => Response.json({ code: 1, msg: 'ok', data }))
    await expect(ask()).rejects.toThrow('出了点问题，请稍后重试')
  }
})

// Here an empty list means that there is nothing to show, even where the answer is normally a
// record: `[]` for the bills becomes `{ data: [] }`. `null` and '' remain failures, so that a
// broken response isn't shown as an empty page.
it.each<[name: string, ask: () => Promise<unknown>, none: unknown]>([
  ['bills', () => getBills(1), { data: [] }],
  ['messages', () => getHistory(1, false, 1), { data: [] }],
  ['chats', () => getSessions(1), { chat: [] }],
  ['appeals', getAppeal, undefined],
  ['activities for a coupon', getCouponActivity, { userlist: [] }],
  ['reviews', () => getReviews({ id: 1 }), { comment: { data: [] }, statistics: { total: 0 } }],
  ['earnings from friends', () => getReferralIncome(1), { list: { data: [] } }],
])('reads an empty list as no %s, and rejects a response without data', async (_, ask, none) => {
  vi.spyOn(console, 'warn').mockReturnValue()
  let data: unknown = []
  vi.stubGlobal('fetch', async () => Response.json({ code: 1, msg: 'ok', data }))
  // An expected `[]` matches only an empty array, so a reader that invents an entry would fail
  // here.
  expect({ answer: await ask() }).toMatchObject({ answer: none })
  // The loop assigns to the outer `data`, which the stub reads at each request. Declaring a new
  // variable in the loop would leave the stub answering with `[]`, and the calls would no longer
  // be rejected.
  for (data of [null, '']) await expect(ask()).rejects.toThrow('出了点问题，请稍后重试')
})
