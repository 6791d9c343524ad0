import { AsyncResource } from 'node:async_hooks'
import { randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import type { WebSocket } from 'ws'
import { state } from '../base/world'

/** The streaming company: it passes on sound and picture from whoever broadcasts to whoever watches. */

interface Stream {
  /** The secret with which a phone broadcasts here. */
  pushKey: string
  source?: WebSocket
  /** The format of the film; "" until the phone has named it. */
  type: string
  /** The beginning of the film, which players need first, whenever they come. */
  head?: Buffer
  /** The last seconds, so that a new player needn't wait for its first picture. */
  recent: Buffer[]
  players: Set<ReadableStreamDefaultController<Uint8Array>>
  changed: (isUp: boolean) => void
}

/** Streams by the key that plays them. */
const streams = state(() => new Map<string, Stream>())

/** The formats in which phones film. */
const TYPES = /^video\/(webm|mp4);codecs=[\w.,]+$/
/** Begins each part of a WebM film that can be played without the others. */
const CLUSTER = Buffer.from([0x1f, 0x43, 0xb6, 0x75])
/** In bytes. What sends more before its first part is no film. */
const LONGEST_HEAD = 1024 * 1024
/** Chunks of the last five seconds: browsers begin to play once they have three. */
const KEPT = 20
/** A busy phone sends long chunks, which count for several. */
const weightOf = ({ length }: Uint8Array) => Math.max(1, length / 100_000)
/** So many chunks a player may fall behind, as a paused one does. */
const PATIENCE = 60
/** In ms. A phone that sends nothing for so long has lost its network. */
const SILENCE = 5000

/** `changed` hears when the stream is up, and when it has broken off. */
export function openStream(changed: (isUp: boolean) => void) {
  const playKey = randomUUID()
  const pushKey = randomUUID()
  streams().set(playKey, { pushKey, type: '', recent: [], players: new Set(), changed: AsyncResource.bind(changed) })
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
  if (source) dismiss(source)
}

/** Takes nothing more from a phone, whatever it still sends. */
function hangUp(phone: WebSocket) {
  phone.close()
  phone.pause()
}

/** Tells a phone that the stream is over, so that it doesn't try again. */
function dismiss(phone: WebSocket) {
  phone.send('over')
  hangUp(phone)
}

/** Another film begins. Players ask for it anew. */
function restart(stream: Stream, type = '') {
  for (const player of stream.players) player.close()
  stream.players.clear()
  stream.type = type
  stream.head = undefined
  stream.recent = []
}

/** The place in the film of the first part that can be played by itself; -1 when there is none. */
function findPart({ type }: Stream, film: Buffer): number {
  if (type.startsWith('video/webm')) return film.indexOf(CLUSTER)
  // In MP4 the length of a part comes before its name.
  return Math.max(-1, film.indexOf('moof') - 4)
}

function take(stream: Stream, chunk: Buffer) {
  stream.recent.push(chunk)
  if (!stream.head) {
    const film = Buffer.concat(stream.recent)
    const at = findPart(stream, film)
    if (at < 0) {
      if (film.length > LONGEST_HEAD || stream.recent.length > KEPT) stream.recent = []
      return
    }
    stream.head = film.subarray(0, at)
    stream.changed(true)
  }
  const { recent } = stream
  while (recent.length > 1 && recent.reduce((sum, part) => sum + weightOf(part), 0) > KEPT) recent.shift()

  for (const player of stream.players) {
    player.enqueue(chunk)
    if ((player.desiredSize ?? 0) > -PATIENCE) continue
    player.close()
    stream.players.delete(player)
  }
}

/** A phone that broadcasts. Its text frames say that the camera begins a new film, and of which type. */
export function pusherConnected(key: string, socket: WebSocket) {
  const stream = [...streams().values()].find(({ pushKey }) => pushKey === key)
  if (!stream) return dismiss(socket)
  if (stream.source) hangUp(stream.source)
  stream.source = socket
  restart(stream)
  const silence = setTimeout(() => socket.terminate(), SILENCE)
  socket.on('message', (data: Buffer, isBinary) => {
    if (socket !== stream.source) return
    if (!isBinary) return restart(stream, TYPES.exec(String(data))?.[0])
    // Without a known type nothing is passed on to the players.
    if (!stream.type) return hangUp(socket)
    silence.refresh()
    take(stream, data)
  })
  socket.on('close', () => {
    clearTimeout(silence)
    if (socket !== stream.source) return
    stream.source = undefined
    restart(stream)
    stream.changed(false)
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
        // A copy for each player would fill the memory.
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
