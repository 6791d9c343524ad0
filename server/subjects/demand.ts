/*
 * Turns a request for a custom service into an unpaid order and returns what the cashier needs.
 * The input is read in steps that build on each other: the days decide whether the time has
 * passed, and the address decides the city in which the service is looked up. Each step refuses
 * bad input, so the order is created after the last check. The result is compared with the user's
 * unpaid orders first, which makes sending it twice harmless.
 */
import { LONGEST_TEXT } from '../../src/common/limits'
import { isDeepStrictEqual } from 'node:util'
import { OrderState, OrderType } from '../../src/types/order'
import { timeFormat } from '../../src/common/time'
import { ownRecord, refuse } from '../base/call'
import { isDay } from '../base/time'
import { ownFile, ownPictures } from '../base/uploads'
import { addresses } from '../records/address'
import type { Call, Routes } from '../records/call'
import { payableOrders } from '../records/cashier'
import { serviceGoods } from '../records/catalogue'
import { cityNamed } from '../records/location'
import { createOrder, ordersOf } from '../records/order'
import { checkVisits } from '../records/unpaid'

function readDays({ input }: Call): string[] {
  // Duplicates go first, because the number of days is later passed to checkVisits and the days
  // are stored with the order.
  const days = [...new Set(input.list('visiting_date'))]
  if (!days.length || !days.every(isDay)) refuse('请选择上门日期')
  // Days are compared as text, and today is still accepted.
  if (days.some((day) => day < timeFormat())) refuse('上门日期已过，请重新选择')
  return days
}

/** Reads the time of the visits. It has to be between 6:00 and 22:00, and must not have passed. */
function readTime({ input }: Call, days: string[]): string {
  const time = input.text('time_quantum')
  // Text that doesn't match leaves both hours empty, and an empty string sorts before '06', so the
  // next line refuses it. Two-digit hours can be compared as text: '06:00-22:00' gives '06' and
  // '22', which just passes.
  const [, from = '', to = ''] = /^(\d{2}):00 ?- ?(\d{2}):00$/.exec(time) ?? []
  if (from < '06' || to > '22' || from >= to) refuse('请选择上门时段')
  // For today, the end of the period counts, not its start. At 14:30 a period of 12 to 14 is
  // refused, but 12 to 15 is accepted.
  if (days.includes(timeFormat()) && to <= timeFormat(undefined, 'hh')) refuse('上门时段已过，请重新选择')
  return time
}

/** Reads the service and its bounty, in the city of the address. */
function readGoods({ input }: Call, city: string) {
  const cityid = cityNamed(city)?.cityid ?? refuse(`${city}暂未开通服务`)
  const goods = serviceGoods(input.number('service_items'), cityid) ?? refuse('服务地址所在城市暂无该服务，请重新选择')
  // A service without a minimum bounty can't be requested this way.
  if (!Number(goods.needlimitprice)) refuse('请选择分类、服务')
  const price = input.text('price')
  if (!/^\d{1,6}(\.\d{1,2})?$/.test(price)) refuse('请输入正确的赏金金额')
  if (Number(price) < Number(goods.needlimitprice)) refuse(`该服务赏金不能低于${goods.needlimitprice}元`)
  // Two decimals give equal amounts the same text: '12.5' and '12.50' both become '12.50'. The
  // search for a known order relies on this.
  return { cityid, goods, price: Number(price).toFixed(2) }
}

function addDemand(call: Call) {
  const { input, user } = call
  const specific = input.text('specific', LONGEST_TEXT) || refuse('请输入具体需求')
  const days = readDays(call)
  const doortime = readTime(call, days)
  const place = ownRecord(addresses(), input.number('addressid'), user)
  const { cityid, goods, price } = readGoods(call, place.city)
  const voice = input.text('voice')
  const needorder = {
    specific,
    voice: voice && ownFile(user, voice),
    need_describe: ownPictures(user, input.list('need_describe')).join(','),
  }

  // Holds just the fields that follow from the request, because an unpaid order counts as the same
  // demand when overwriting it with these fields changes nothing. A value that differs at each
  // call, such as a time stamp, would defeat that comparison. The address is copied into the
  // booking.
  const demand = {
    user_id: user.id,
    ordertype: OrderType.Demand,
    goods_id: goods.id,
    title: goods.title,
    // The bounty is for all days together.
    number: 1,
    price,
    cityid,
    servicedate: days.join(','),
    doortime,
    booking: { address: { ...place } },
    needorder,
  }
  // The app may send the same demand again after a lost response. This must not create a second order.
  const knownOrder = ordersOf(user).find(
    (order) => order.state === OrderState.Unpaid && isDeepStrictEqual({ ...order, ...demand }, order),
  )
  // A repeated demand adds no visits, so it skips the check and gets its existing order back.
  if (!knownOrder) checkVisits(user, days.length)
  return payableOrders(user, [knownOrder ?? createOrder(demand)])
}

export const routes: Routes = { 'POST /v1/rededa.store.order.order/addneedorder': addDemand }
