import { AsyncResource } from 'node:async_hooks'
import { randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import type { WebSocket } from 'ws'
import { state } from '../base/world'

/** The streaming service. It forwards broadcasts to their viewers. */

interface Stream {
  /** The secret key for broadcasting to this stream. */
  pushKey: string
  source?: WebSocket
  /** The media type of the video; "" until the phone has sent it. */
  type: string
  /** The beginning of the video, which every player needs first. */
  head?: Buffer
  /** The last seconds, so that a new player can start immediately. */
  recent: Buffer[]
  players: Set<ReadableStreamDefaultController<Uint8Array>>
  onChange: (isUp: boolean) => void
}

/** The streams by the key for watching them. */
const streams = state(() => new Map<string, Stream>())

/** The formats in which phones record. */
const TYPES = /^video\/(webm|mp4);codecs=[\w.,]+$/
/** The start of each independently playable part of a WebM video. */
const CLUSTER = Buffer.from([0x1f, 0x43, 0xb6, 0x75])
/** In bytes. Data that has no playable part within this length isn't a video. */
const LONGEST_HEAD = 1024 * 1024
/** The number of chunks in the last five seconds. Browsers start to play after three. */
const RECENT_CHUNKS = 20
/** Returns the weight of a chunk. Slow phones send long chunks, which count as several. */
const weightOf = ({ length }: Uint8Array) => Math.max(1, length / 100_000)
/** The number of chunks that a player may fall behind, for example while it is paused. */
const MAX_LAG = 60
/** In ms. A phone that sends nothing for this long has lost its connection. */
const TIMEOUT = 5000

/** Creates a stream. `onChange` is called when the broadcast starts and when it breaks off. */
export function openStream(onChange: (isUp: boolean) => void) {
  const playKey = randomUUID()
  const pushKey = randomUUID()
  streams().set(playKey, { pushKey, type: '', recent: [], players: new Set(), onChange: AsyncResource.bind(onChange) })
  return { pushPath: `/live/push/${pushKey}`, playPath: `/live/play/${playKey}` }
}

export function closeStream({ playPath }: { playPath: string }) {
  const key = playPath.split('/').at(-1)!
  const stream = streams().get(key)
  if (!stream) return
  streams().delete(key)
  const { source } = stream
  stream.source = undefined
  restart(stream)
  if (source) endBroadcast(source)
}

/** Closes the connection, and ignores further data from the phone. */
function disconnect(phone: WebSocket) {
  phone.close()
  phone.pause()
}

/** Informs a phone that the stream is over, so that it doesn't reconnect. */
function endBroadcast(phone: WebSocket) {
  phone.send('over')
  disconnect(phone)
}

/** Starts a new video. The players are disconnected and request it again. */
function restart(stream: Stream, type = '') {
  for (const player of stream.players) player.close()
  stream.players.clear()
  stream.type = type
  stream.head = undefined
  stream.recent = []
}

/** Returns the position of the first independently playable part; -1 if there is none. */
function findPart({ type }: Stream, film: Buffer): number {
  if (type.startsWith('video/webm')) return film.indexOf(CLUSTER)
  // In MP4, the length of a part comes before its name.
  return Math.max(-1, film.indexOf('moof') - 4)
}

function receiveChunk(stream: Stream, chunk: Buffer) {
  stream.recent.push(chunk)
  if (!stream.head) {
    const film = Buffer.concat(stream.recent)
    const at = findPart(stream, film)
    if (at < 0) {
      if (film.length > LONGEST_HEAD || stream.recent.length > RECENT_CHUNKS) stream.recent = []
      return
    }
    stream.head = film.subarray(0, at)
    stream.onChange(true)
  }
  const { recent } = stream
  while (recent.length > 1 && recent.reduce((sum, part) => sum + weightOf(part), 0) > RECENT_CHUNKS) recent.shift()

  for (const player of stream.players) {
    player.enqueue(chunk)
    if ((player.desiredSize ?? 0) > -MAX_LAG) continue
    player.close()
    stream.players.delete(player)
  }
}

/** Handles the connection of a broadcasting phone. A text frame announces a new video with its media type. */
export function pusherConnected(key: string, socket: WebSocket) {
  const stream = [...streams().values()].find(({ pushKey }) => pushKey === key)
  if (!stream) return endBroadcast(socket)
  if (stream.source) disconnect(stream.source)
  stream.source = socket
  restart(stream)
  const timer = setTimeout(() => socket.terminate(), TIMEOUT)
  socket.on('message', (data: Buffer, isBinary) => {
    if (socket !== stream.source) return
    if (!isBinary) return restart(stream, TYPES.exec(String(data))?.[0])
    // Data without a valid media type isn't forwarded.
    if (!stream.type) return disconnect(socket)
    timer.refresh()
    receiveChunk(stream, data)
  })
  socket.on('close', () => {
    clearTimeout(timer)
    if (socket !== stream.source) return
    stream.source = undefined
    restart(stream)
    stream.onChange(false)
  })
}

export const streaming = new Hono()

streaming.get('/play/:key', ({ req }) => {
  const stream = streams().get(req.param('key'))
  if (!stream?.head) return new Response('', { status: 404 })
  const { type, head, recent, players } = stream
  let ownPlayer: ReadableStreamDefaultController<Uint8Array>
  const film = new ReadableStream<Uint8Array>(
    {
      start(player) {
        ownPlayer = player
        player.enqueue(head)
        const start = findPart(stream, Buffer.concat(recent))
        let bytesToSkip = start < 0 ? Infinity : start
        // `subarray` doesn't copy. A copy for each player would fill the memory.
        for (const chunk of recent) {
          if (bytesToSkip < chunk.length) player.enqueue(chunk.subarray(bytesToSkip))
          bytesToSkip = Math.max(0, bytesToSkip - chunk.length)
        }
        players.add(player)
      },
      cancel: () => void players.delete(ownPlayer),
    },
    { size: weightOf },
  )
  return new Response(film, { headers: { 'Content-Type': type, 'Cache-Control': 'no-store' } })
})
