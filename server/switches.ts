import { Hono } from 'hono'
import { accountOf } from './session'
import { hurry } from './world'

/** What happens outside the app, for tests and the impatient: POST /stand-in/… */
export const switches = new Hono()

/** What is planned for later happens now. */
switches.post('/hurry', (context) => {
  hurry()
  return context.body(null, 204)
})

/** The user of the header `token` follows Tovimo's official WeChat account, or leaves it again. */
switches.post('/official-account', (context) => {
  const user = accountOf(context.req.header('token') ?? '')
  if (!user) return context.text('请登录后操作', 401)
  user.officialAccount = !user.officialAccount
  return context.body(null, 204)
})
