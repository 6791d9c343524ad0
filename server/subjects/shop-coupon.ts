import { ShopCouponState, type ShopCoupon } from '../../src/types/coupon'
import { timeFormat } from '../../src/common/time'
import { nextId, paged, refuse, type Input } from '../base/call'
import { DAY, now } from '../base/time'
import { state } from '../base/world'
import type { Call, Routes } from '../records/call'
import { shopOf } from '../records/shop'
import { shopGoods } from '../records/shop-goods'
import type { Count } from '../records/statistics'

/** Coupons of the shops, for their own goods. */

interface Issued extends Omit<ShopCoupon, 'state' | 'shop' | 'createtime'> {
  /** The shelves that it is for; none for all of the shop. */
  shelves: number[]
}

const dayFromNow = (days: number) => timeFormat(now() + days * DAY)
const typeTexts = { reduction: '满减券', discount: '折扣券', shipping: '包邮券', vip: '会员券' }

const issue = (id: number, shop_id: number, type: Issued['type'], name: string, more: Partial<Issued>): Issued => ({
  id,
  shop_id,
  type,
  type_text: typeTexts[type],
  name,
  price: '0.00',
  limit: '0.00',
  discount: 0,
  pretype: 'appoint',
  startdate: '',
  enddate: '',
  validity: 0,
  shelves: [],
  ...more,
})

const fixed = (from: number, to: number) =>
  ({ pretype: 'fixed', startdate: dayFromNow(from), enddate: dayFromNow(to) }) as const

const issued = state((): Issued[] => [
  issue(1, 1, 'reduction', '主粮满减', { price: '20.00', limit: '150.00', shelves: [1, 2], ...fixed(-10, 20) }),
  issue(2, 3, 'vip', '年卡会员洗护折扣', { usertype: 'discount', discount: 8.5, limit: '100.00', validity: 30 }),
  issue(3, 1, 'shipping', '全店包邮', {}),
  issue(4, 2, 'reduction', '玩具牵引立减', { price: '10.00', limit: '59.00', validity: 15 }),
  issue(5, 4, 'discount', '营养保健折扣', { discount: 9, limit: '99.00', ...fixed(-40, -2) }),
  issue(6, 1, 'vip', '会员猫砂立减', {
    usertype: 'reduction',
    price: '15.00',
    limit: '99.00',
    shelves: [3],
    ...fixed(-1, 25),
  }),
  issue(7, 2, 'discount', '出行牵引折扣', { discount: 8.8, limit: '50.00', validity: 7 }),
])

interface Held {
  id: number
  user_id: number
  coupon_id: number
  createtime: number
  isUsed: boolean
}

const held = state((): Held[] =>
  [1, 2, 3, 4, 5].map((coupon_id) => ({
    id: coupon_id,
    user_id: 1,
    coupon_id,
    createtime: now() - 6 * DAY,
    isUsed: coupon_id === 4,
  })),
)

const isOver = ({ pretype, enddate, validity }: Issued, createtime = now()) =>
  pretype === 'fixed' ? enddate < timeFormat() : validity > 0 && createtime + validity * DAY <= now()

const heldBy = (user: { id: number } | undefined, coupon: Issued) =>
  held().find(({ user_id, coupon_id }) => user_id === user?.id && coupon_id === coupon.id)

const record = ({ shelves: _, ...coupon }: Issued, state: ShopCoupon['state'], createtime = 0): ShopCoupon => ({
  ...coupon,
  state,
  shop: { shopname: shopOf(coupon).shopname },
  createtime,
})

const ownCoupons = (user: { id: number }) =>
  issued().flatMap((coupon) => {
    const own = heldBy(user, coupon)
    if (!own) return []
    const { Unused, Used, Expired } = ShopCouponState
    return record(coupon, own.isUsed ? Used : isOver(coupon, own.createtime) ? Expired : Unused, own.createtime)
  })

const ofState = (user: { id: number }, state: number) => ownCoupons(user).filter((coupon) => coupon.state === state)

export const counters: Count = (user) => ({ dynamic: { coupon: ofState(user, ShopCouponState.Unused).length } })

const named = (input: Input) => issued().find(({ id }) => id === input.number('id')) ?? refuse('优惠券不存在')

function show({ input, visitor }: Call) {
  const coupon = named(input)
  const { shop_id, shelves } = coupon
  const goods = shopGoods.filter(
    (goods) => goods.shop_id === shop_id && (!shelves.length || shelves.includes(goods.shop_category_id)),
  )
  return { coupon: record(coupon, Boolean(heldBy(visitor, coupon))), goods: paged(goods, input) }
}

function take({ input, user }: Call) {
  const coupon = named(input)
  if (heldBy(user, coupon)) refuse('您已经领取过这张优惠券')
  if (isOver(coupon)) refuse('优惠券已过期')
  const id = nextId()
  held().push({ id, user_id: user.id, coupon_id: coupon.id, createtime: now(), isUsed: false })
  return { id, msg: '领取成功' }
}

export const routes: Routes = {
  'GET /v1/vururada/coupon/getMyList': ({ user, input }) => paged(ofState(user, input.number('state')), input),
  'GET /v1/vururada/coupon/apply': show,
  'POST /v1/vururada/coupon/receive': take,
}
