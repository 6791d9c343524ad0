import type { IncomingMessage } from 'node:http'
import { Hono, type Context } from 'hono'
import { HTTPException } from 'hono/http-exception'
import type { WebSocket } from 'ws'
import { Input, MessageOnly, numbersAsTexts, Refusal, sendsNumbersAsTexts } from './base/call'
import { isForm, isLarger } from './base/form'
import { appConnected } from './base/socket'
import { inWorld, trackSocket, worldName } from './base/world'
import { cdn } from './cdn'
import { callFunction } from './cloud'
import { drive } from './outside/drive'
import { films } from './outside/films'
import { map } from './outside/map'
import { ocr } from './outside/ocr'
import { weixin } from './outside/official-account'
import { alipay } from './outside/payments'
import { phoneConnected } from './outside/push'
import { speech } from './outside/speech'
import { pusherConnected, streaming } from './outside/streams'
import type { Account } from './records/account'
import type { Call, Needs, Routes } from './records/call'
import { accountOf } from './records/login'
import { removeExpiredPoints } from './records/points'
import { addCounter, type Counter } from './records/statistics'
import { switches } from './switches'

/**
 * The stand-in server: its API under /api, its web pages under /index, its pictures under /cdn, and its socket under
 * /socket. The simulated services of other companies have their own paths, such as /push and /live.
 */

const subjects = import.meta.glob<{ routes?: Routes; needs?: Needs; counters?: Counter }>(
  ['./subjects/*.ts', '!**/*.test.ts'],
  { eager: true },
)

export const routes = new Map<string, Routes[keyof Routes]>()
const neededFields = new Map<string, string[]>()
for (const [name, { routes: subjectRoutes = {}, needs = {}, counters }] of Object.entries(subjects)) {
  if (counters) addCounter(counters)
  for (const [route, answer] of Object.entries(subjectRoutes)) {
    if (routes.has(route)) throw new Error(`${name}: ${route} is answered twice`)
    routes.set(route, answer)
  }
  for (const [route, fields = ''] of Object.entries(needs)) {
    if (!(route in subjectRoutes)) throw new Error(`${name}: ${route} has needs, but no answer`)
    neededFields.set(route, fields.split(' '))
  }
}

const LOGIN_FIRST = '请登录后操作'

/** Forbids all scripts. The server's own pages don't have any either. */
const POLICY =
  "default-src 'none'; img-src 'self' data:; media-src 'self'; style-src 'unsafe-inline'; form-action 'self'"

interface Network {
  Bindings: Pick<Call, 'address'>
}

/** The size limit for requests of guests. */
const GUEST_MB = 0.05

const failure = (msg: string, code: number, init: ResponseInit) => Response.json({ code, msg, data: null }, init)

const tokenOf = (request: Request) => request.headers.get('token') ?? ''

/** Parses the query and the JSON body. Forms are parsed by the endpoints that accept uploads. */
async function readInput(request: Request): Promise<Pick<Call, 'input' | 'form'>> {
  if (isForm(request)) return { input: new Input({}), form: request }
  const query = Object.fromEntries(new URL(request.url).searchParams)
  const body: unknown = request.method === 'POST' ? await request.json().catch(() => ({})) : {}
  return { input: new Input({ ...query, ...Object(body) }) }
}

const reportedFields = new Set<string>()

/**
 * Warns once about each field that the app sends and the endpoint doesn't read. Such data is lost, although the user is
 * told that it was saved.
 */
function warnUnread(route: string, names: string[]) {
  const unread = names.filter((name) => !reportedFields.has(`${route} ${name}`))
  for (const name of unread) reportedFields.add(`${route} ${name}`)
  if (unread.length) console.warn(`${route} doesn't read ${unread.join(', ')}`)
}

async function respond({ env: { address }, req: { raw: request } }: Context<Network>): Promise<Response> {
  const { pathname, origin } = new URL(request.url)
  const path = pathname.replace(/^\/api/, '')
  // HEAD requests are handled like GET requests.
  const name = `${request.method === 'HEAD' ? 'GET' : request.method} ${path}`
  const route = routes.get(name)
  if (!route) {
    console.error(`The server has no ${name}`)
    return failure('API接口不存在', 0, { status: 404 })
  }

  const token = tokenOf(request)
  const visitor = accountOf(token)
  if (visitor) removeExpiredPoints(visitor)
  const headers = new Headers()
  try {
    const call: Call = {
      ...(await readInput(request)),
      visitor,
      token,
      address,
      origin,
      get user() {
        if (!visitor) throw new Refusal(LOGIN_FIRST, 401)
        return visitor
      },
      notify(text, from = '短信') {
        console.info(`[${from}] ${text}`)
        headers.append('phone-message', [from, text].map(encodeURIComponent).join(';'))
      },
    }
    const missingFields = neededFields.get(name)?.filter((field) => !call.input.has(field)) ?? []
    if (missingFields.length) throw new Refusal(`请求缺少参数：${missingFields.join('、')}`)
    const result = await route(call)
    if (process.env.NODE_ENV === 'development') warnUnread(name, call.input.unreadNames())
    if (result instanceof Response) return result
    const body = result instanceof MessageOnly ? { msg: result.text, data: null } : { msg: 'ok', data: result ?? null }
    return Response.json({ code: 1, ...body }, { headers })
  } catch (error) {
    if (error instanceof Refusal) return failure(error.message, error.code, { headers })
    if (error instanceof HTTPException) return failure(error.message, 0, { status: 403 })
    console.error(`${name} failed`, error)
    return failure('服务器开小差了，请稍后重试', 0, { status: 500 })
  }
}

const app = new Hono<Network>()
// A response may contain content from other users. These headers keep the browser from running it as a script if it is
// opened as a page.
app.use(async (context, next) => {
  await next()
  context.res.headers.set('X-Content-Type-Options', 'nosniff')
  context.res.headers.set('Content-Security-Policy', POLICY)
})
app.onError((error, context) => {
  if (error instanceof Refusal) return context.json({ message: error.message }, 400)
  if (error instanceof HTTPException) return error.getResponse()
  console.error(`${context.req.method} ${context.req.path} failed`, error)
  return context.body(null, 500)
})
/**
 * The number of large requests that may arrive at the same time, each of up to a megabyte. Forms are counted by
 * `withReservedSpace` instead.
 */
const MOST_ARRIVING = 500
/** The number of large requests that may come from one user at the same time. */
const MAX_LARGE_REQUESTS_OF_USER = 50
/** The senders of the large requests that are arriving. */
const senders: (Account | undefined)[] = []
app.use(async ({ req: { raw } }, next) => {
  if (isForm(raw) || !isLarger(raw, GUEST_MB)) return next()
  const sender = accountOf(tokenOf(raw))
  const isTooMuch = sender && senders.filter((other) => other === sender).length >= MAX_LARGE_REQUESTS_OF_USER
  if (isTooMuch || senders.length >= MOST_ARRIVING) return failure('服务器繁忙，请稍后再试', 0, { status: 503 })
  senders.push(sender)
  await next().finally(() => senders.splice(senders.indexOf(sender), 1))
})
// These simulated services check the size and the sender themselves.
app.route('/drive', drive)
app.route('/films', films)
app.route('/speech', speech)
// Refuses large requests, and uploads of guests, before their body is read.
app.use(async (context, next) => {
  const { raw } = context.req
  const isUser = accountOf(tokenOf(raw)) !== undefined
  if (isForm(raw)) return isUser ? next() : failure(LOGIN_FIRST, 401, { status: 401 })
  return isLarger(raw, isUser ? 1 : GUEST_MB) ? failure('内容过大，无法提交', 0, { status: 403 }) : next()
})
app.all('/api/*', respond)
app.get('/index/*', respond)
app.post('/cloud/:name', (context) => callFunction(context.req.param('name'), context.req.raw))
app.route('/cdn', cdn)
app.route('/map', map)
app.route('/ocr', ocr)
app.route('/live', streaming)
app.route('/alipay', alipay)
app.route('/weixin', weixin)
app.route('/stand-in', switches)

export const fetch = (request: Request, address?: string) =>
  inWorld(worldName(request.headers.get('cookie') ?? undefined), () => app.fetch(request, { address }))

/** Like `fetch`, but can send numbers as texts, as a real server may do. */
export async function fetchOverNetwork(request: Request, address?: string) {
  const response = await fetch(request, address)
  const { pathname } = new URL(request.url)
  const isAsText = pathname.startsWith('/api/') && sendsNumbersAsTexts
  const isJson = response.headers.get('content-type')?.startsWith('application/json')
  if (!isAsText || !isJson || !response.body) return response
  return new Response(JSON.stringify(await response.json(), numbersAsTexts), response)
}

export const connect = (socket: WebSocket, request: IncomingMessage) =>
  inWorld(worldName(request.headers.cookie), () => {
    const { pathname, searchParams } = new URL(request.url ?? '', 'ws://host')
    const { host, origin = `http://${host}` } = request.headers
    trackSocket(socket)
    if (pathname === '/socket') appConnected(socket, origin)
    else if (pathname === '/push') phoneConnected(searchParams.get('cid') ?? '', socket)
    else pusherConnected(pathname.slice('/live/push/'.length), socket)
  })
