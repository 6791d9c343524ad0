import { DOOR_PICKUP, type RecentTransport } from '../../src/types/transport'
import { timeFormat } from '../../src/common/time'
import { refuse, type Input } from '../base/call'
import { DAY, isDay, now } from '../base/time'
import { ownPictures } from '../base/uploads'
import { checkTimes, readAddress, readNote, readPets } from '../records/booking-form'
import type { Call, Needs, Routes } from '../records/call'
import { bookableGoods } from '../records/catalogue'
import { cityNamed } from '../records/location'
import { isTransport, orders } from '../records/order'
import { faceOf, personOf } from '../records/people'
import { publish } from '../records/transport'
import { addedServices, basketSizes, shippingWays } from '../seeds/transport'

/** Who has published a transport since yesterday, newest first. */
const recent = ({ input }: Call): RecentTransport[] =>
  orders()
    .filter((order) => isTransport(order) && !order.extra && order.createtime > now() - DAY)
    .filter(({ cityid }) => !input.number('cityid') || cityid === input.number('cityid'))
    .sort((one, other) => other.createtime - one.createtime)
    .slice(0, input.count('orderInfoLimit', 20))
    .flatMap(({ user_id, createtime }) => {
      const user = personOf(user_id)
      return user ? { user: faceOf(user), createtime } : []
    })

/* ---- publishing ---- */

/** Ids of what is offered, each once. */
function readOptions(input: Input, name: string, offered: readonly { id: number }[]): number[] {
  const ids = [...new Set(input.list(name).map(Number))]
  return ids.every((id) => offered.some((option) => option.id === id)) ? ids : refuse('所选项目已停用，请重新选择')
}

function readPickup(input: Input, departuredate: string) {
  const [servicedate, doortime] = [input.text('servicedate'), input.text('doortime')]
  if (!isDay(servicedate) || !doortime) refuse('请选择上门接宠日期和时间')
  if (servicedate < timeFormat() || servicedate > departuredate) refuse('上门接宠日期应在今天和出发日期之间')
  checkTimes([doortime], [servicedate])
  return { servicedate, doortime }
}

function addOrder({ input, user }: Call) {
  const goods = bookableGoods(input.number('goods_id'), input.number('cityid'))
  if (!goods?.istow) refuse('该托运服务已下架')
  const pet_ids = readPets(user, input, { goods, pets: input.list('pet_id').length })
  const quarantinecertificate = ([0, 1] as const).find((is) => input.text('quarantinecertificate') === String(is))
  if (quarantinecertificate === undefined) refuse('请填写检疫证明')
  const departuredate = input.text('departuredate')
  if (!isDay(departuredate) || departuredate < timeFormat()) refuse('请选择今天或以后的出发日期')
  const shippingway = readOptions(input, 'shippingway', shippingWays)
  if (!shippingway.length) refuse('请选择托运方式')
  const [basketsize] = readOptions(input, 'basketsize', basketSizes)
  if (!basketsize) refuse('请选择笼具大小')
  const addedservices = readOptions(input, 'addedservices_id', addedServices)
  const start = readAddress(user, input.number('startingpoint'))
  const end = readAddress(user, input.number('endpoint'))
  if (start.id === end.id) refuse('起点和终点不能是同一个地址')

  publish(user, {
    ...{ start, end, pet_ids, quarantinecertificate, departuredate, shippingway, basketsize, addedservices },
    ...(addedservices.includes(DOOR_PICKUP) ? readPickup(input, departuredate) : { servicedate: '', doortime: '' }),
    images: ownPictures(user, input.list('images')),
    goods_id: goods.id,
    title: goods.title,
    remarks: readNote(input),
    cityid: input.number('cityid') || (cityNamed(start.city)?.cityid ?? 0),
  })
}

export const needs: Needs = {
  'POST /v1/rededa/pet/toworder/addOrder':
    'quarantinecertificate departuredate servicedate doortime shippingway basketsize addedservices_id images ' +
    'startingpoint endpoint goods_id pet_id remarks cityid',
}

export const routes: Routes = {
  'POST /v2/rededa.tow.toworder/towTodayOrder': recent,

  'POST /v1/rededa/pet/toworder/addOrder': addOrder,
}
