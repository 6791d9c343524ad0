import type { IncomingMessage, Server } from 'node:http'
import type { Duplex } from 'node:stream'
import { getRequestListener } from '@hono/node-server'
import compression from 'compression'
import { runnerImport, type Connect, type Plugin } from 'vite'
import { WebSocketServer } from 'ws'
import type * as Platform from './app.ts'

const load = async () => (await runnerImport<typeof Platform>(new URL('./app.ts', import.meta.url).pathname)).module

/** An event of a stream goes out at once, not when enough has gathered to be packed. */
const filter: compression.CompressionFilter = (request, response) =>
  response.getHeader('Content-Type') !== 'text/event-stream' && compression.filter(request, response)

/** Puts the stand-in platform server into the app's own development and preview servers. */
export function standIn(): Plugin {
  let platform: Promise<typeof Platform> | undefined
  const loaded = () => (platform ??= load())

  const listen = getRequestListener(async (request) => (await loaded()).fetch(request))
  const serve = (middlewares: Connect.Server) =>
    middlewares.use((request, response, next) =>
      /^\/(api|cdn|cloud|map|ocr|stand-in)\//.test(request.url ?? '') ? void listen(request, response) : next(),
    )

  const sockets = new WebSocketServer({ noServer: true })
  const upgrade = (request: IncomingMessage, stream: Duplex, head: Buffer) => {
    if (!request.url?.startsWith('/socket')) return
    sockets.handleUpgrade(
      request,
      stream,
      head,
      (socket) =>
        void loaded().then(
          ({ connect }) => connect(socket, request),
          (error: unknown) => {
            console.error(error)
            socket.close()
          },
        ),
    )
  }

  return {
    name: 'stand-in-platform',
    configureServer(server) {
      serve(server.middlewares)
      server.httpServer?.on('upgrade', upgrade)
      // A changed server starts again from its seed.
      server.watcher.on('change', (path) => {
        if (path.includes('/server/')) platform = undefined
      })
    },
    configurePreviewServer(server) {
      // Phones open the app over the network. The package's types know it from another framework.
      server.middlewares.use(compression({ filter }) as Connect.HandleFunction)
      serve(server.middlewares)
      ;(server.httpServer as Server).on('upgrade', upgrade)
    },
  }
}
