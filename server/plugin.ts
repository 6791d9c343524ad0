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

/** The platform uses China's time zone, wherever the server runs. */
process.env.TZ = 'Asia/Shanghai'

const pathOf = (name: string) => fileURLToPath(new URL(name, import.meta.url))
const alias = { '@': pathOf('../src') }

/** The last error in the terminal. */
let shownFailure = ''

async function load() {
  // Stack traces of the server show the original lines.
  process.setSourceMapsEnabled(true)
  try {
    const platform = await runnerImport<typeof Platform>(pathOf('./app.ts'), { resolve: { alias } })
    shownFailure = ''
    return platform
  } catch (error) {
    const { stack, runnerError } = error as Error & { runnerError?: Error }
    // Removes the loader's own frames. The others show the imports that lead to the error.
    const trace = `${stack}\n${runnerError?.stack ?? ''}`.replace(
      /^( +at .*node_modules|Error: RunnerError).*\n?/gm,
      '',
    )
    if (trace !== shownFailure) console.error(`The stand-in server can't be loaded\n${(shownFailure = trace)}`)
    return undefined
  }
}

/** Returns whether the request comes from a page of another site, which must not act on behalf of its visitor. */
const isForeign = ({ headers: { host, origin } }: IncomingMessage) =>
  origin !== undefined && origin.replace(/^\w+:\/\//, '') !== host

/** Disables the compression of event streams, which would delay their events. */
const filter: compression.CompressionFilter = (request, response) =>
  response.getHeader('Content-Type') !== 'text/event-stream' && compression.filter(request, response)

/** The maximum number of sockets per IP address. Browser tests open several for each page, all from one address. */
const MOST_SOCKETS = 1000

/**
 * The maximum number of open responses per connection. A client may have read a response before the server has closed
 * it.
 */
const MOST_RESPONSES = 10

/** Adds the stand-in server to Vite's development and preview servers. */
export function standIn(): Plugin {
  let platform: ReturnType<typeof load> | undefined
  const loadedModule = async () => {
    const loading = (platform ??= load())
    const { module } = (await loading) ?? {}
    // After a failure, the next request tries again.
    if (!module && platform === loading) platform = undefined
    return module
  }

  const listen = getRequestListener(
    async (request, { incoming }) =>
      (await loadedModule())?.fetchOverNetwork(request, incoming.socket.remoteAddress) ??
      Response.json({ code: 0, msg: '服务器无法启动，原因见终端', data: null }, { status: 500 }),
  )
  /** The number of open responses per connection. */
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
      // Pictures are public: web pages in a sandboxed frame, whose origin is "null", load them as well.
      else if (!request.url?.startsWith('/cdn/') && isForeign(request)) response.writeHead(403).end()
      // Browsers declare the length of a body. Without it, a million small chunks could block other requests.
      else if (request.headers['transfer-encoding']) response.writeHead(411, { Connection: 'close' }).end()
      else void listen(request, response)
    })
  }

  const messageServer = new WebSocketServer({ noServer: true, maxPayload: 64 * 1024 })
  // The largest frames are parts of a broadcast, which a slow phone sends late and in large pieces.
  const broadcastServer = new WebSocketServer({ noServer: true, maxPayload: 8 * 1024 * 1024 })
  const serverFor = ({ url = '' }: IncomingMessage) =>
    /^\/(socket|push)(\?|$)/.test(url) ? messageServer : url.startsWith('/live/push/') ? broadcastServer : undefined

  /** The number of open sockets per IP address. */
  const openSockets = new Map<string, number>()

  const upgrade = (request: IncomingMessage, stream: Duplex, head: Buffer) => {
    // Vite's own socket for hot reload.
    if (request.headers['sec-websocket-protocol']?.startsWith('vite-')) return
    const server = serverFor(request)
    const { remoteAddress = '' } = request.socket
    const otherConnections = openSockets.get(remoteAddress) ?? 0
    if (!server || isForeign(request) || otherConnections >= MOST_SOCKETS) return void stream.destroy()
    openSockets.set(remoteAddress, otherConnections + 1)
    stream.on('close', () => openSockets.set(remoteAddress, openSockets.get(remoteAddress)! - 1))
    server.handleUpgrade(request, stream, head, (socket) => {
      // An invalid frame only closes the socket of its sender.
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
      // Restarts the stand-in server from its seed when one of its files changes, including modules that it shares with
      // the app.
      server.watcher.on('all', async (_, changed) => {
        const path = normalizePath(changed)
        const { dependencies = [] } = (await platform) ?? {}
        if (path.startsWith(normalizePath(pathOf('./'))) || dependencies.includes(path)) platform = undefined
      })
    },
    configurePreviewServer(server) {
      // Compression for phones that open the app over the network. The package's types are made for Express.
      server.middlewares.use(compression({ filter }) as Connect.HandleFunction)
      // The names of built files contain a hash of their content, so browsers may cache them forever. The page that
      // replaces a missing file must not be cached.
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
