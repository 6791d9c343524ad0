import type { AddedService, PriceDetail, ServiceMode, ServiceRemarks } from '../../src/types/booking'
import { CommentState, OrderState, OrderType } from '../../src/types/order'
import { DAY, MINUTE } from '../base/time'

/** Orders in all states and of all types. Days count from today. Ids count from 1, so new orders go to the end. */

const { Demand, Transport, Sitter } = OrderType

export interface SeededOrder {
  /** Set for orders that other seeds refer to. */
  id?: number
  user_id: number
  state: OrderState
  goods_id: number
  /** The day of the first visit, and the number of days. */
  day: number
  days?: number
  /** The times of the visits on each day. */
  times?: string[]
  ordertype?: OrderType
  sku_id?: number
  title?: string
  /** The price, if it differs from today's price. */
  price?: string
  pet_ids?: number[]
  /** Id of the assigned sitter's account, if it isn't the default sitter. */
  sitter?: number
  /** Id of the assigned carrier's account. */
  carrier?: number
  /** Id of the account of a sitter or carrier who cancelled after accepting the order. */
  former?: number
  /** The sitter has proposed other times. */
  hasProposals?: boolean
  /** Id of one of the user's addresses, or the code of a district for other addresses. */
  address?: number
  /** The destination of a transport, in the same form as `address`. */
  destination?: number
  cityid?: number
  /** Age of the order in seconds, if it wasn't created the day before. */
  ago?: number
  iscomment?: CommentState
  remarks?: string
  keydetails?: string
  /** Further remarks and options for the visits. */
  options?: Partial<ServiceRemarks & ServiceMode> & { added?: AddedService[] }
  /** The parts of the price, if there are more than the service's price. */
  detail?: PriceDetail & { couponprice: string }
  /** The order to which this one was added. */
  extra?: { order_id: number; kind: 'service' }
  needorder?: { voice: string; specific: string }
  /** Nobody has accepted the order yet, and the user can add a tip. */
  lacksTip?: boolean
  /** The platform is looking for another sitter. */
  isRedispatched?: boolean
}

const CODE = '密码锁 2580#，进门后请反锁'
const CARRIER = 3001
const SHY = '年糕怕生，会躲在床底，请不要硬抱。'

const xiaoman = (state: OrderState, goods_id: number, day: number, fields: Partial<SeededOrder> = {}): SeededOrder => ({
  user_id: 1,
  state,
  goods_id,
  day,
  keydetails: CODE,
  address: 1,
  ...fields,
})
const transport = (state: OrderState, day: number, more: Partial<SeededOrder> = {}) =>
  xiaoman(state, 31, day, { ordertype: Transport, destination: 510107, pet_ids: [3], keydetails: '', ...more })
const chenmo = (state: OrderState, goods_id: number, day: number, fields: Partial<SeededOrder> = {}): SeededOrder => ({
  user_id: 2,
  state,
  goods_id,
  day,
  pet_ids: [4],
  ...fields,
})

export const seededOrders: SeededOrder[] = [
  xiaoman(OrderState.Unpaid, 1, 3, { sku_id: 101, days: 2 }),
  xiaoman(OrderState.Dispatching, 11, 2, { sku_id: 1101, pet_ids: [3] }),
  xiaoman(OrderState.Serving, 1, 0, { sku_id: 101, pet_ids: [1, 2], price: '58.00', remarks: SHY }),
  xiaoman(OrderState.Completed, 15, -6, { price: '128.00', pet_ids: [3], sitter: 1002 }),
  xiaoman(OrderState.Completed, 1, -20, { sku_id: 101, iscomment: CommentState.Changeable }),
  xiaoman(OrderState.Refunding, 12, -1, { price: '68.00', pet_ids: [3] }),
  xiaoman(OrderState.WaitingForSitter, 10001, 5, { ordertype: Sitter, sku_id: 1000101 }),
  xiaoman(OrderState.Cancelled, 26, -30, { price: '88.00' }),
  chenmo(OrderState.Completed, 11, -12, { sku_id: 1101, iscomment: CommentState.Changeable }),
  chenmo(OrderState.Cancelled, 1, -15, { sku_id: 101 }),
  xiaoman(OrderState.Accepted, 1, 4, { sku_id: 101 }),
  xiaoman(OrderState.Completed, 1, -48, { sku_id: 101, sitter: 1003, iscomment: CommentState.Changeable }),
  xiaoman(OrderState.Completed, 4, -75, {
    sku_id: 401,
    pet_ids: [3],
    sitter: 1005,
    iscomment: CommentState.Changeable,
  }),
  xiaoman(OrderState.Completed, 4, -110, {
    sku_id: 401,
    pet_ids: [3],
    sitter: 1006,
    address: 2,
    cityid: 3,
    iscomment: CommentState.Changeable,
  }),

  xiaoman(OrderState.Paid, 17, 3, { sku_id: 1702, pet_ids: [3], address: 3, keydetails: '' }),
  xiaoman(OrderState.Paid, 20, 1, { lacksTip: true }),
  xiaoman(OrderState.Assigned, 13, 2, { sku_id: 1301, remarks: '逗猫棒在电视柜第二个抽屉。' }),
  xiaoman(OrderState.Accepted, 27, 1, { sku_id: 2701, days: 3, sitter: 1004, isRedispatched: true }),
  xiaoman(OrderState.OnTheWay, 11, -2, {
    sku_id: 1102,
    days: 7,
    pet_ids: [3],
    sitter: 1002,
    options: { servicemode: 1, usetools: 1, added: [{ id: 5, title: '擦脚洗脚', price: '12.00', number: 7 }] },
    price: '531.30',
    detail: {
      price: '531.30',
      order_price: '601.00',
      serviceprice: '497.00',
      serviceurgentprice: '20.00',
      doorserviceprice: '0.00',
      doorserviceurgentprice: '0.00',
      goodsaddedprice: '84.00',
      discount_price: '69.70',
      couponprice: '20.00',
      orderrefundtempprice: '0.00',
      holidayprice: '0.00',
    },
  }),
  xiaoman(OrderState.Serving, 15, -6, {
    sku_id: 1505,
    days: 28,
    times: ['08:00-10:00', '18:00-20:00'],
    pet_ids: [1, 2],
    sitter: 1003,
    options: {
      keyreturntype: 1,
      pettype: 2,
      petfeeding: '每只每顿 40 克，罐头隔天开一罐',
      petthumb: '/uploads/scene/1.png,/uploads/scene/8.png',
      watertype: 1,
      waterfeeding: '饮水机加满，每天换一次',
      waterthumb: '/uploads/scene/7.png',
    },
    remarks: `出差一个月，两只猫都在家。豆包肠胃敏感，不能喂牛奶。${SHY}`,
  }),
  xiaoman(OrderState.Served, 4, -3, { sku_id: 402, days: 3, pet_ids: [3], sitter: 1005 }),
  xiaoman(OrderState.Refunded, 28, -8, { sku_id: 2801 }),
  xiaoman(OrderState.Completed, 25, -64, { sku_id: 2501, pet_ids: [] }),

  xiaoman(OrderState.Accepted, 16, -2, { sku_id: 1601, days: 5, pet_ids: [1, 3], sitter: 1004, former: 1006 }),
  xiaoman(OrderState.Accepted, 6, 2, { sku_id: 601, days: 3, pet_ids: [5], sitter: 1003, hasProposals: true }),

  xiaoman(OrderState.Paid, 14, 6, {
    ordertype: Demand,
    price: '320.00',
    needorder: {
      voice: '/assets/addons/vururada/voice/chat.mp3',
      specific: '晚上十点到早上七点在家陪伴，猫咪半夜会叫，需要起来摸摸它。',
    },
  }),
  xiaoman(OrderState.Completed, 29, -16, {
    ordertype: Demand,
    price: '190.00',
    sitter: 1004,
    needorder: { voice: '', specific: '带豆包去复查肠胃，医院已经约好，病历在玄关的文件袋里。' },
  }),

  xiaoman(OrderState.Accepted, 10002, 2, { ordertype: Sitter, sku_id: 1000201, pet_ids: [3] }),
  xiaoman(OrderState.Serving, 10003, -1, { ordertype: Sitter, days: 4 }),
  xiaoman(OrderState.SitterCancels, 10002, 1, { ordertype: Sitter, sku_id: 1000202, pet_ids: [3] }),
  xiaoman(OrderState.Refunding, 10001, 2, { ordertype: Sitter, sku_id: 1000103 }),
  xiaoman(OrderState.Completed, 10001, -33, { ordertype: Sitter, sku_id: 1000102, iscomment: CommentState.Changeable }),

  transport(OrderState.Serving, 0, { destination: 2, carrier: CARRIER }),
  transport(OrderState.Completed, -90, {
    destination: 2,
    carrier: CARRIER,
    pet_ids: [1],
    iscomment: CommentState.Changeable,
  }),

  xiaoman(OrderState.Completed, 35, 4, { extra: { order_id: 11, kind: 'service' } }),

  // The first one needs the choice of a carrier, the second one is used by a payment link for a friend.
  transport(OrderState.Unpaid, 9, { id: 201 }),
  { id: 202, user_id: 2004, state: OrderState.Unpaid, goods_id: 11, day: 2, sku_id: 1101 },

  xiaoman(OrderState.Accepted, 2, 1, { sku_id: 201 }),
  xiaoman(OrderState.Refunded, 5, 1, { sku_id: 501, pet_ids: [3] }),
  xiaoman(OrderState.Refunding, 10003, 1, { ordertype: Sitter }),

  // No carrier serves this destination.
  transport(OrderState.Unpaid, 12, { id: 211, destination: 540102, ago: 700 * MINUTE }),
  transport(OrderState.Assigned, 10, { id: 212, destination: 440106, pet_ids: [1], ago: 900 * MINUTE }),
  transport(OrderState.Paid, 6, { id: 213, address: 3, destination: 110105, carrier: 3002, ago: 2 * DAY }),
  // The carrier has cancelled.
  transport(OrderState.Paid, 5, { id: 214, former: 3003, pet_ids: [1], ago: 3 * DAY }),
  transport(OrderState.Accepted, 2, { id: 215, address: 2, destination: 3, carrier: 3003, ago: 4 * DAY }),
  transport(OrderState.OnTheWay, 0, { id: 216, destination: 430104, carrier: 3002, pet_ids: [1, 2], ago: 5 * DAY }),
  transport(OrderState.Served, -1, { id: 217, destination: 350203, carrier: 3004, ago: 6 * DAY }),
  transport(OrderState.Completed, -14, { id: 218, destination: 610113, carrier: 3003, pet_ids: [2] }),
  transport(OrderState.Refunding, 3, { id: 219, destination: 500103, carrier: 3004, ago: 7 * DAY }),
  transport(OrderState.Refunded, -25, { id: 220, destination: 420106, carrier: 3002 }),
  transport(OrderState.Cancelled, -40, { id: 221, destination: 210202 }),
]
