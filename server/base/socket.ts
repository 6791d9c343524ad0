import { AsyncResource } from 'node:async_hooks'
import { randomUUID } from 'node:crypto'
import type { WebSocket } from 'ws'
import type { SocketFrame } from '../../src/types/chat'
import { isLoose, numbersAsTexts } from './call'
import { state } from './world'

interface Connection {
  socket: WebSocket
  /** Address of the server as the phone sees it. */
  origin: string
  userId?: number
  deviceId?: string
}

/** Open chat sockets by their client id. */
const connections = state(() => new Map<string, Connection>())

/** In bytes. A phone that takes no more comes back, and asks for what it has missed. */
const MOST_WAITING = 200_000

function send(socket: WebSocket, frame: SocketFrame) {
  if (socket.bufferedAmount > MOST_WAITING) socket.terminate()
  else socket.send(JSON.stringify(frame, isLoose ? numbersAsTexts : undefined))
}

const partings: ((userId: number) => void)[] = []

/** Runs each time that a user's last connection has ended. */
export const whenGone = (follow: (userId: number) => void) => void partings.push(follow)

export function appConnected(socket: WebSocket, origin: string) {
  const openSockets = connections()
  const id = randomUUID()
  openSockets.set(id, { socket, origin })
  send(socket, { type: 'init', client_id: id })
  const ping = setInterval(() => send(socket, { type: 'ping' }), 25_000)
  const tellParting = AsyncResource.bind((userId: number) => partings.forEach((follow) => follow(userId)))
  socket.on('close', () => {
    clearInterval(ping)
    const userId = openSockets.get(id)?.userId
    openSockets.delete(id)
    if (userId && ![...openSockets.values()].some((other) => other.userId === userId)) tellParting(userId)
  })
}

/** The connection belongs to this user's device from now on. */
export function bind(clientId: string, userId: number, deviceId: string) {
  const connection = connections().get(clientId)
  if (connection) Object.assign(connection, { userId, deviceId })
}

/** Answers on one connection, whoever it belongs to. */
export function replyToClient(clientId: string, frame: SocketFrame) {
  const connection = connections().get(clientId)
  if (connection) send(connection.socket, frame)
}

/** The user has left this device. */
export function release(userId: number, deviceId: string) {
  for (const connection of connections().values()) {
    if (connection.userId === userId && connection.deviceId === deviceId) connection.userId = undefined
  }
}

/** Sends a frame to the user's devices, or to some of them. */
export function tell(
  userId: number,
  frame: SocketFrame | ((origin: string) => SocketFrame),
  isMeant: (deviceId?: string) => boolean = () => true,
) {
  for (const { socket, origin, ...owner } of connections().values()) {
    if (owner.userId !== userId || !isMeant(owner.deviceId)) continue
    send(socket, typeof frame === 'function' ? frame(origin) : frame)
  }
}
