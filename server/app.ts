import { Hono } from 'hono'
import type { IncomingMessage } from 'node:http'
import type { WebSocket } from 'ws'
import { Input, Refusal, Said, type Call, type Routes } from './base/call'
import { callFunction } from './cloud'
import { file } from './base/files'
import { map } from './outside/map'
import { ocr } from './outside/ocr'
import { phoneConnected } from './outside/push'
import { accountOf } from './records/session'
import { countWith, type Count } from './records/statistics'
import { connected } from './base/socket'
import { switches } from './switches'
import { inWorld, worldName } from './base/world'

/** The stand-in platform server: its calls under /api, its pictures under /cdn, its socket under /socket. */

const subjects = import.meta.glob<{ routes?: Routes; counters?: Count }>(['./subjects/*.ts', '!**/*.test.ts'], {
  eager: true,
})

const routes = new Map<string, Routes[keyof Routes]>()
for (const [name, { routes: own = {}, counters }] of Object.entries(subjects)) {
  if (counters) countWith(counters)
  for (const [route, answer] of Object.entries(own)) {
    if (routes.has(route)) throw new Error(`${name}: ${route} is answered twice`)
    routes.set(route, answer)
  }
}

async function readInput(request: Request): Promise<{ input: Input; file?: File }> {
  const query = Object.fromEntries(new URL(request.url).searchParams)
  const type = request.headers.get('content-type') ?? ''
  if (type.includes('multipart/form-data')) {
    const form = Object.fromEntries(await request.formData())
    return { input: new Input(form), file: form.file instanceof File ? form.file : undefined }
  }
  const body: unknown = request.method === 'POST' ? await request.json().catch(() => ({})) : {}
  return { input: new Input({ ...query, ...(body as Record<string, unknown>) }) }
}

async function answer(request: Request): Promise<Response> {
  const { pathname, origin } = new URL(request.url)
  const path = pathname.replace(/^\/api/, '')
  const route = routes.get(`${request.method} ${path}`)
  if (!route) {
    console.error(`The server has no ${request.method} ${path}`)
    return Response.json({ code: 0, msg: 'API接口不存在', data: null }, { status: 404 })
  }

  const token = request.headers.get('token') ?? ''
  const visitor = accountOf(token)
  const headers = new Headers()
  const call: Call = {
    ...(await readInput(request)),
    visitor,
    token,
    origin,
    get user() {
      return visitor ?? fail('请登录后操作', 401)
    },
    notify(text, from = '短信') {
      console.info(`[${from}] ${text}`)
      headers.append('phone-message', [from, text].map(encodeURIComponent).join(';'))
    },
  }
  try {
    const result = await route(call)
    if (result instanceof Response) return result
    const body = result instanceof Said ? { msg: result.text, data: null } : { msg: 'ok', data: result ?? null }
    return Response.json({ code: 1, ...body }, { headers })
  } catch (error) {
    if (error instanceof Refusal)
      return Response.json({ code: error.code, msg: error.message, data: null }, { headers })
    console.error(`${request.method} ${path} failed`, error)
    return Response.json({ code: 0, msg: '服务器开小差了，请稍后重试', data: null }, { status: 500 })
  }
}

function fail(text: string, code: number): never {
  throw new Refusal(text, code)
}

const app = new Hono()
app.all('/api/*', (context) => answer(context.req.raw))
app.post('/cloud/:name', (context) => callFunction(context.req.param('name'), context.req.raw))
app.get('/cdn/*', (context) => file(decodeURIComponent(new URL(context.req.url).pathname.slice('/cdn'.length))))
app.route('/map', map)
app.route('/ocr', ocr)
app.route('/stand-in', switches)

export const fetch = (request: Request) =>
  inWorld(worldName(request.headers.get('cookie') ?? undefined), () => app.fetch(request))

export const connect = (socket: WebSocket, request: IncomingMessage) =>
  inWorld(worldName(request.headers.cookie), () => {
    const cid = new URL(request.url ?? '', 'ws://host').searchParams.get('push')
    if (cid) phoneConnected(cid, socket)
    else connected(socket)
  })
