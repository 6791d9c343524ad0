import { statSync } from 'node:fs'
import type { IncomingMessage, Server } from 'node:http'
import { join } from 'node:path'
import type { Duplex } from 'node:stream'
import { fileURLToPath } from 'node:url'
import { getRequestListener } from '@hono/node-server'
import compression from 'compression'
import { normalizePath, runnerImport, type Connect, type Plugin } from 'vite'
import { WebSocketServer } from 'ws'
import type * as Platform from './app.ts'

/** The platform's days and times are those of its users, wherever its machine stands. */
process.env.TZ = 'Asia/Shanghai'

const pathOf = (name: string) => fileURLToPath(new URL(name, import.meta.url))
const alias = { '@': pathOf('../src') }

/** The failure that the terminal shows last. */
let shownFailure = ''

async function load() {
  // Faults of the server name their lines as written, also later.
  process.setSourceMapsEnabled(true)
  try {
    const platform = await runnerImport<typeof Platform>(pathOf('./app.ts'), { resolve: { alias } })
    shownFailure = ''
    return platform
  } catch (error) {
    const { stack, runnerError } = error as Error & { runnerError?: Error }
    // Leaves out the loader's own steps. The others name the files on the way to the fault.
    const trace = `${stack}\n${runnerError?.stack ?? ''}`.replace(
      /^( +at .*node_modules|Error: RunnerError).*\n?/gm,
      '',
    )
    if (trace !== shownFailure) console.error(`The stand-in server can't be loaded\n${(shownFailure = trace)}`)
    return undefined
  }
}

/** Whether a page of another site asks: it must not act in the world of whoever looks at it. */
const isForeign = ({ headers: { host, origin } }: IncomingMessage) =>
  origin !== undefined && origin.replace(/^\w+:\/\//, '') !== host

/** An event of a stream goes out at once, not when enough has gathered to be packed. */
const filter: compression.CompressionFilter = (request, response) =>
  response.getHeader('Content-Type') !== 'text/event-stream' && compression.filter(request, response)

/** Browser tests open several for each page, all from one address. */
const MOST_SOCKETS = 1000

/** Responses that may be open on a connection. A client can have read one before the server has closed it. */
const MOST_RESPONSES = 10

/** Puts the stand-in platform server into the app's own development and preview servers. */
export function standIn(): Plugin {
  let platform: ReturnType<typeof load> | undefined
  const loadedModule = async () => {
    const loading = (platform ??= load())
    const { module } = (await loading) ?? {}
    // The next call tries again.
    if (!module && platform === loading) platform = undefined
    return module
  }

  const listen = getRequestListener(
    async (request, { incoming }) =>
      (await loadedModule())?.fetchOverNetwork(request, incoming.socket.remoteAddress) ??
      Response.json({ code: 0, msg: '服务器无法启动，原因见终端', data: null }, { status: 500 }),
  )
  /** The number of open responses by their connection. */
  const openResponses = new WeakMap<Duplex, number>()
  const serve = (middlewares: Connect.Server) => {
    middlewares.use(({ socket }, response, next) => {
      // Browsers read a response before they send the next request. Other clients could leave thousands unread.
      const count = openResponses.get(socket) ?? 0
      if (count >= MOST_RESPONSES) return void socket.destroy()
      openResponses.set(socket, count + 1)
      response.on('close', () => openResponses.set(socket, openResponses.get(socket)! - 1))
      next()
    })
    middlewares.use((request, response, next) => {
      if (!/^\/(alipay|api|cdn|cloud|drive|films|index|live|map|ocr|speech|stand-in|weixin)\//.test(request.url ?? ''))
        next()
      // Pictures are for everybody, also for our own pages of the web in their frame.
      else if (!request.url?.startsWith('/cdn/') && isForeign(request)) response.writeHead(403).end()
      // Browsers say how much they send. In a million pieces it would keep all others waiting.
      else if (request.headers['transfer-encoding']) response.writeHead(411, { Connection: 'close' }).end()
      else void listen(request, response)
    })
  }

  const lines = new WebSocketServer({ noServer: true, maxPayload: 64 * 1024 })
  // The largest frame is a moment of a broadcast, which a busy phone sends late and long.
  const broadcasts = new WebSocketServer({ noServer: true, maxPayload: 8 * 1024 * 1024 })
  const serverFor = ({ url = '' }: IncomingMessage) =>
    /^\/(socket|push)(\?|$)/.test(url) ? lines : url.startsWith('/live/push/') ? broadcasts : undefined

  /** Open sockets by the address that they come from. */
  const openSockets = new Map<string, number>()

  const upgrade = (request: IncomingMessage, stream: Duplex, head: Buffer) => {
    // The development server's own.
    if (request.headers['sec-websocket-protocol']?.startsWith('vite-')) return
    const server = serverFor(request)
    const { remoteAddress = '' } = request.socket
    const otherConnections = openSockets.get(remoteAddress) ?? 0
    if (!server || isForeign(request) || otherConnections >= MOST_SOCKETS) return void stream.destroy()
    openSockets.set(remoteAddress, otherConnections + 1)
    stream.on('close', () => openSockets.set(remoteAddress, openSockets.get(remoteAddress)! - 1))
    server.handleUpgrade(request, stream, head, (socket) => {
      // A broken frame is a fault of who sends it, and ends that socket alone.
      socket.on('error', () => socket.terminate())
      loadedModule()
        .then((module) => (module ? module.connect(socket, request) : socket.terminate()))
        .catch((error: unknown) => {
          console.error(String(error))
          socket.terminate()
        })
    })
  }

  return {
    name: 'stand-in-platform',
    configureServer(server) {
      serve(server.middlewares)
      server.httpServer?.on('upgrade', upgrade)
      // A changed server starts again from its seed, also when only a rule that it shares with the app is new.
      server.watcher.on('all', async (_, changed) => {
        const path = normalizePath(changed)
        const { dependencies = [] } = (await platform) ?? {}
        if (path.startsWith(normalizePath(pathOf('./'))) || dependencies.includes(path)) platform = undefined
      })
    },
    configurePreviewServer(server) {
      // Phones open the app over the network. The package's types know it from another framework.
      server.middlewares.use(compression({ filter }) as Connect.HandleFunction)
      // The name of a built file changes with its content. A page in the place of a missing one mustn't stay.
      server.middlewares.use('/assets', ({ url = '' }, response, next) => {
        if (statSync(join(server.config.build.outDir, 'assets', url), { throwIfNoEntry: false })?.isFile())
          response.setHeader('Cache-Control', 'public, max-age=31536000, immutable')
        next()
      })
      serve(server.middlewares)
      ;(server.httpServer as Server).on('upgrade', upgrade)
    },
  }
}
