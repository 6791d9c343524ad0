/*
 * Registers each new socket under a random client id, tells the client that id and pings it every
 * 25 seconds until it closes. Frames for a user go to the registered connections with a matching
 * `userId`.
 */
import { randomUUID } from 'node:crypto'
import type { WebSocket } from 'ws'
import { state } from './world'

interface Connection {
  socket: WebSocket
  /**
   * Unset when the socket opens, so `sendFrame` skips the connection until this is filled in.
   */
  userId?: number
}

/** Open chat sockets by their client id. */
export const connections = state(() => new Map<string, Connection>())

export function connected(socket: WebSocket) {
  const open = connections()
  const id = randomUUID()
  open.set(id, { socket })
  socket.send(JSON.stringify({ type: 'init', client_id: id }))
  const ping = setInterval(() => socket.send(JSON.stringify({ type: 'ping' })), 25_000)
  socket.on('close', () => {
    clearInterval(ping)
    open.delete(id)
  })
}

/** Sends a frame to every device of a user. */
export function sendFrame(userId: number, frame: { type: string } & Record<string, unknown>) {
  for (const connection of connections().values()) {
    if (connection.userId === userId) connection.socket.send(JSON.stringify(frame))
  }
}
