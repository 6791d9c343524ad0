/*
 * Keeps a WebSocket connected until the caller closes it. A failed, slow or dropped connection
 * goes through `reconnect`, which discards the socket, waits and connects again. `currentSocket`
 * is the one whose events count, and `timer` holds either the time limit for opening or the wait
 * before a retry.
 */
import { networkTimeout } from '@/config'
import { onNetworkChange } from './network'

const RETRY_DELAY = 3000

interface SocketHandlers {
  /** Called when the connection opens. `isAgain`: after a drop. */
  onOpen: (isAgain: boolean) => void
  /**
   * Also called after each failed attempt, so it can come several times without an `onOpen`
   * between.
   */
  onDrop: () => void
  onText: (text: string) => void
}

export interface Socket {
  send(data: string | Blob): void
  close(): void
}

/** Opens a connection that reconnects after each drop until it is closed. */
export function openSocket(url: string, { onOpen, onDrop, onText }: SocketHandlers, retryDelay = RETRY_DELAY): Socket {
  let currentSocket: WebSocket | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  let isAgain = false

  function connect() {
    const socket = (currentSocket = new WebSocket(url))
    // A discarded socket still sends its close event later; without this check it would start a
    // second reconnection.
    const ifCurrent =
      <Args extends unknown[]>(handle: (...args: Args) => void) =>
      (...args: Args) =>
        socket === currentSocket && handle(...args)
    socket.onopen = ifCurrent(() => {
      clearTimeout(timer)
      onOpen(isAgain)
    })
    socket.onmessage = ifCurrent(({ data }: MessageEvent) => onText(String(data)))
    socket.onclose = ifCurrent(reconnect)
    timer = setTimeout(reconnect, networkTimeout.connectSocket)
  }

  function disconnect() {
    clearTimeout(timer)
    const lastSocket = currentSocket
    // Has to come before `close`, so that the socket's own close event is ignored.
    currentSocket = undefined
    lastSocket?.close()
  }

  function reconnect() {
    disconnect()
    // A failed first attempt sets this too, so even the first `onOpen` can receive `true`.
    isAgain = true
    timer = setTimeout(connect, retryDelay)
    // Comes last, so that a handler that closes the connection also clears the new timer.
    onDrop()
  }

  connect()
  // The browser may take minutes to notice a dead connection.
  const unwatch = onNetworkChange((type) => {
    // During the wait for a retry there is no current socket, and going offline doesn't restart
    // the wait.
    if (type === 'none' && currentSocket) reconnect()
  })

  return {
    // Between a drop and the next attempt the data is discarded, and the browser throws while a
    // socket is still connecting, so callers wait for `onOpen`.
    send: (data) => currentSocket?.send(data),
    close() {
      unwatch()
      disconnect()
    },
  }
}
