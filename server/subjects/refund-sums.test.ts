// @vitest-environment node
import { expect, it, vi } from 'vitest'
import { OrderState } from '../../src/types/order'
import { VisitStatus } from '../../src/types/visit'
import { bcsum } from '../../src/common/decimal'
import { seededRandom } from '../base/seeded-random'
import { dayFromNow } from '../base/time'
import { countCards, creditsOf } from '../records/cards'
import { coupons } from '../records/coupon'
import { orders, type Order } from '../records/order'
import { markPaid } from '../records/order-life'
import { isRunning, refundsOf } from '../records/refund'
import { payRefund, refuseRefund } from '../records/refund-life'
import { paidParts } from '../records/refund-price'
import { here, send } from '../test-world'

// Two weeks before the National Day, when visits cost more. Nothing happens by itself.
vi.useFakeTimers({ now: new Date('2027-09-20T09:10:00'), toFake: ['Date', 'setTimeout', 'clearTimeout'] })

const sum = (amounts: (string | number)[]) => Number(bcsum(amounts))
/**
 * What an order can use up besides money: visits left on the first count card, credits of account
 * 1 and the state of the first coupon.
 */
const means = () => here(() => [countCards()[0]!.num, creditsOf({ id: 1 }).length, coupons()[0]!.status])

it.each([1, 2, 3, 4, 5, 6, 7, 8])('refunds exactly what was paid, in any sequence of refunds (%i)', async (seed) => {
  const roll = seededRandom(seed)
  const pick = <T>(rows: readonly T[]) => rows[roll(rows.length)]!
  const call = (name: string, data: object) => send('POST', `v1/rededa.store.order.${name}`, data)
  const before = means()

  async function book(): Promise<Order> {
    // Nine days ahead is 29 September, so a booking of three or more visits from there reaches 1
    // October, when they cost more.
    const start = pick([0, 1, 9])
    const number = 1 + roll(5)
    const [sku_id, doortime] = pick([
      [101, '10:00-12:00'],
      [104, '10:00-12:00,18:00-20:00'],
    ] as const)
    const goods = { goods_id: 1, sku_id, number, petnum: 1 }
    const { token } = (await call('order/makeappointment', { ...goods, cityid: 1, address_id: '' })).data
    // The cards and the credit are tried with sku 101 alone, while the coupon can join any of
    // these choices. It is listed twice so that about two of three orders have it.
    const { data } = await call('order/addorder', {
      token,
      cityid: 1,
      servicedate: Array.from({ length: number }, (_, at) => dayFromNow(start + at)).join(','),
      doortime,
      pet_id: '1',
      keydetails: '门锁密码 2580#',
      order: { lists: [{ products: [goods] }], address_id: 1 },
      goodsaddedidjson: JSON.stringify([1, 2].map((id) => ({ id, num: roll(number + 1) }))),
      ...pick([{}, { doordeliverytime: dayFromNow(0), deliverydoortime: '10:00-12:00' }]),
      ...(sku_id === 101 ? pick([{}, { yearcard: 1, isyearcard: 1 }, { numcard: 101 }, { orderrefundtempid: 1 }]) : {}),
      ...pick([{}, { couponid: 1 }, { couponid: 1 }]),
    })
    // The later steps change this record and watch its state, so it must be the stored one and not
    // a copy.
    const order = here(() => orders().find(({ id }) => id === data.list[0].order_id)!)
    // Account 1 or 2 pays, and the tip below picks its payer separately, so the refunds may have
    // to be split between two people.
    here(() => markPaid(order, { id: pick([1, 2]) }, pick([0, 2])))
    if (roll(2)) {
      const tip = await call('order/orderAddTip', { order_id: order.id, price: '13.37' })
      here(() =>
        markPaid(
          orders().find(({ id }) => id === tip.data.order_id)!,
          { id: pick([1, 2]) },
        ),
      )
    }
    return order
  }

  const order = await book()
  const hasStarted = !roll(3)
  if (hasStarted) {
    order.state = OrderState.Serving
    pick(order.visits).status = VisitStatus.AtHome
  }
  const running = () => refundsOf(order).filter(isRunning)
  const shown = new Map<number, string>()

  // The limit of 100 steps ends a run that doesn't get to the refunded state. The sums below
  // expect that everything has been returned by then.
  for (let step = 0; order.state !== OrderState.Refunded && step < 100; step++) {
    const move = { id: pick(order.visits).id, servicedate: dayFromNow(roll(20)), doortime: '18:00-20:00' }
    if (!roll(3)) await send('POST', 'v1/rededa.user.servicechedule/multi', { order_id: order.id, data: [move] })
    const open = order.visits.filter(({ status }) => status < VisitStatus.Served)
    const chosen = open.filter(() => roll(2)).map(({ id }) => id)
    // Without a chosen visit, and on half of the other steps, an open refund is decided instead.
    // Three times out of four it is paid, otherwise refused, so that its visits can be asked for
    // again. The length is checked first because pick needs at least one row.
    if (chosen.length && roll(2)) {
      const asked = { order_id: order.id, servicecheduleid: chosen.join(',') }
      const { data } = await call('refund/calculatePriceBeforeRefund', asked)
      const wish = { reason: 2, refund_content: '提前回家了', images: [], money: data.pricetotal }
      const response = await call('refund/addapply', { ...asked, ...wish })
      expect(response).toMatchObject({ code: 1 })
      shown.set(response.data.refund_id, data.pricetotal)
    } else if (roll(4)) {
      here(() => running().length && payRefund(pick(running())))
    } else here(() => running().length && refuseRefund(pick(running()), '请补充说明'))
  }

  const done = here(() => refundsOf(order).filter(({ agreetime }) => agreetime))
  const parts = here(() => paidParts(order))
  expect(sum(done.map(({ worth }) => worth))).toBe(sum(parts.map(({ price }) => price)))
  // A refund may pay more than its quote, since money that other refunds leave over can be added
  // to it, but not less. The part that goes to the balance is subtracted because the quote doesn't
  // include it.
  for (const { id, price, toBalance } of done)
    expect(sum([price, `-${toBalance}`])).toBeGreaterThanOrEqual(Number(shown.get(id)))
  // Once a sitter has started, a part of the price may be kept. So full repayment, and the return
  // of card visits, credits and coupon, are expected just for the other orders.
  if (!hasStarted) {
    expect(parts.map(({ repaid }) => repaid)).toEqual(parts.map(({ price }) => price))
    expect(means()).toEqual(before)
  }

  // The parts of the single visits add up to the refund.
  for (const { visits, price, payouts } of done) {
    const answers = visits.map((servicechedule_id) =>
      send('GET', 'v2/rededa.store.order.refund/getRefundDetailByServicecheduleId', { servicechedule_id }),
    )
    const shownVisits = (await Promise.all(answers)).map(({ data }) => data)
    expect(sum(shownVisits.map((visit) => visit.price))).toBe(Number(price))
    // A negative part could hide in a correct sum, so the smallest one is checked as well.
    expect(Math.min(...shownVisits.map((visit) => Number(visit.price)))).toBeGreaterThanOrEqual(0)
    for (const [at, payout] of payouts.entries())
      expect(sum(shownVisits.map((visit) => visit.newRefundInfo[at].price))).toBe(Number(payout.price))
  }
})
