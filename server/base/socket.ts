import { AsyncResource } from 'node:async_hooks'
import { randomUUID } from 'node:crypto'
import type { WebSocket } from 'ws'
import type { SocketFrame } from '../../src/types/chat'
import { numbersAsTexts, sendsNumbersAsTexts } from './call'
import { state } from './world'

interface Connection {
  socket: WebSocket
  /** The server's origin as the phone sees it. */
  origin: string
  userId?: number
  deviceId?: string
}

/** The open chat connections by client id. */
const connections = state(() => new Map<string, Connection>())

/**
 * The maximum size of unsent data in bytes. A phone that doesn't read is disconnected; it reconnects and loads the
 * messages that it has missed.
 */
const MOST_WAITING = 200_000

function sendFrame(socket: WebSocket, frame: SocketFrame) {
  if (socket.bufferedAmount > MOST_WAITING) socket.terminate()
  else socket.send(JSON.stringify(frame, sendsNumbersAsTexts ? numbersAsTexts : undefined))
}

const offlineHandlers: ((userId: number) => void)[] = []

/** Calls `follow` each time a user's last connection has closed. */
export const onUserOffline = (follow: (userId: number) => void) => void offlineHandlers.push(follow)

export function appConnected(socket: WebSocket, origin: string) {
  const openSockets = connections()
  const id = randomUUID()
  openSockets.set(id, { socket, origin })
  sendFrame(socket, { type: 'init', client_id: id })
  const ping = setInterval(() => sendFrame(socket, { type: 'ping' }), 25_000)
  const notifyOffline = AsyncResource.bind((userId: number) => offlineHandlers.forEach((follow) => follow(userId)))
  socket.on('close', () => {
    clearInterval(ping)
    const userId = openSockets.get(id)?.userId
    openSockets.delete(id)
    if (userId && ![...openSockets.values()].some((other) => other.userId === userId)) notifyOffline(userId)
  })
}

/** Assigns a connection to a user's device. */
export function assignDevice(clientId: string, userId: number, deviceId: string) {
  const connection = connections().get(clientId)
  if (connection) Object.assign(connection, { userId, deviceId })
}

/** Sends a frame to one connection, regardless of its user. */
export function replyToClient(clientId: string, frame: SocketFrame) {
  const connection = connections().get(clientId)
  if (connection) sendFrame(connection.socket, frame)
}

/** Removes the user from the connections of a device after a logout. */
export function releaseDevice(userId: number, deviceId: string) {
  for (const connection of connections().values()) {
    if (connection.userId === userId && connection.deviceId === deviceId) connection.userId = undefined
  }
}

/** Sends a frame to all of the user's devices, or to those that `isSelected` selects. */
export function sendToUser(
  userId: number,
  frame: SocketFrame | ((origin: string) => SocketFrame),
  isSelected: (deviceId?: string) => boolean = () => true,
) {
  for (const { socket, origin, ...owner } of connections().values()) {
    if (owner.userId !== userId || !isSelected(owner.deviceId)) continue
    sendFrame(socket, typeof frame === 'function' ? frame(origin) : frame)
  }
}
