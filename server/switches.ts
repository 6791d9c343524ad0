import { Hono } from 'hono'
import { CourierServiceStatus } from '../src/types/catalogue-goods'
import { hurry, setPatience } from './base/world'
import { vuruRadaConfig } from './records/config'
import { accountOf } from './records/login'
import { sitterMood, type SitterMood } from './records/order-plan'
import { allGoods } from './records/shop-goods'
import { sitterServices } from './records/sitter-services'

/** Controls what happens outside the app, for tests and manual use: POST /stand-in/… */
export const switches = new Hono()

/** Runs all planned steps immediately. */
switches.post('/hurry', (context) => {
  hurry()
  return context.body(null, 204)
})

/** Sets the longest delay of planned steps in seconds. Steps with a longer delay wait for `hurry`. */
switches.post('/patience/:seconds{\\d+}', (context) => {
  setPatience(Number(context.req.param('seconds')))
  return context.body(null, 204)
})

/** Makes the user of the header `token` follow Tovimo's official WeChat account, or unfollow it. */
switches.post('/official-account', (context) => {
  const user = accountOf(context.req.header('token') ?? '')
  if (!user) return context.text('请登录后操作', 401)
  user.officialAccount = !user.officialAccount
  return context.body(null, 204)
})

/** Sets whether real names are verified with a photo (0) or with a recording of the face (1). */
switches.post('/face-check/:way{[01]}', (context) => {
  vuruRadaConfig().config.verifyways = Number(context.req.param('way'))
  return context.body(null, 204)
})

/** Makes sitters and carriers accept orders, ignore them, ask for other times, or cancel them. */
switches.post('/sitters/:mood{accept|ignore|reschedule|cancel}', (context) => {
  sitterMood().now = context.req.param('mood') as SitterMood
  return context.body(null, 204)
})

/** Takes a sitter's service off the shelf, or puts it back. */
switches.post('/services/:id{\\d+}/:way{off|on}', (context) => {
  const service = sitterServices().find(({ id }) => id === Number(context.req.param('id')))
  if (!service) return context.notFound()
  service.status = context.req.param('way') === 'on' ? CourierServiceStatus.Bookable : CourierServiceStatus.OffShelf
  return context.body(null, 204)
})

/** Takes goods of a shop off the shelf, or puts them back. */
switches.post('/goods/:id{\\d+}/:way{off|on}', (context) => {
  const goods = allGoods().find(({ id }) => id === Number(context.req.param('id')))
  if (!goods) return context.notFound()
  goods.isGone = context.req.param('way') === 'off'
  return context.body(null, 204)
})
