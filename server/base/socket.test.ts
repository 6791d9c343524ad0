// @vitest-environment node
import { EventEmitter } from 'node:events'
import { expect, it, vi } from 'vitest'
import type { WebSocket } from 'ws'
import { appConnected } from './socket'
import { inWorld } from './world'

it('disconnects a phone that doesn’t read, instead of buffering all its messages', () => {
  // Ten times the 200,000 bytes that may wait, so the first `init` frame already terminates the
  // socket.
  const phone = Object.assign(new EventEmitter(), { bufferedAmount: 2_000_000, send: vi.fn(), terminate: vi.fn() })
  // The open connections are state of a world, so the call needs one.
  inWorld('deaf', () => appConnected(phone as unknown as WebSocket, 'http://server'))
  expect(phone.terminate).toHaveBeenCalled()
  expect(phone.send).not.toHaveBeenCalled()
})
