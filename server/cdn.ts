import { existsSync, readFileSync } from 'node:fs'
import { Hono } from 'hono'
import { uploads } from './base/uploads'
import { draw } from './pictures/draw'

/** The CDN: what users have sent, films, sounds, and a drawing for every other picture. */

/** The sounds of the app: one for messages, one for notices. */
const sounds: Record<string, string> = { chat: 'message', service: 'message', order: 'notice', notice: 'notice' }

/** What can be heard or seen: the app's sounds, recordings of calls, films of visits. */
const recorded: [RegExp, (name: string) => string][] = [
  [/^\/assets\/addons\/vururada\/voice\/(\w+)\.mp3$/, (name) => `sounds/${sounds[name]}.mp3`],
  [/^\/uploads\/call\/([\w-]+)\.mp3$/, (name) => `sounds/call-${name}.mp3`],
  [/^\/uploads\/video\/([\w-]+)\.mp4$/, (name) => `videos/${name}.mp4`],
]

function recording(path: string): Response | undefined {
  for (const [address, fileOf] of recorded) {
    const [, name] = address.exec(path) ?? []
    const file = name && new URL(fileOf(name), import.meta.url)
    if (!file || !existsSync(file)) continue
    const type = path.endsWith('.mp4') ? 'video/mp4' : 'audio/mpeg'
    return new Response(readFileSync(file), { headers: { 'Content-Type': type, 'Cache-Control': 'max-age=3600' } })
  }
  return undefined
}

function upload(path: string): Response | undefined {
  const file = uploads().get(path)?.file
  if (!file) return undefined
  // Only media is shown in place; anything else could run as a page of this host.
  const isMedia = /^(image\/(png|jpeg|gif|webp)|video\/|audio\/)/.test(file.type)
  return new Response(file, {
    headers: isMedia
      ? { 'Content-Type': file.type }
      : { 'Content-Type': 'application/octet-stream', 'Content-Disposition': 'attachment' },
  })
}

function drawing(path: string): Response | undefined {
  const picture = draw(path)
  if (!picture) return undefined
  return new Response(picture, { headers: { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=3600' } })
}

/** Players ask for a part at a time; some play nothing without. */
async function part(whole: Response, range = ''): Promise<Response> {
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(range) ?? []
  if (!from) return whole
  const file = await whole.blob()
  const first = Number(from)
  const last = Math.min(Number(to || Infinity), file.size - 1)
  if (first > last) return new Response('', { status: 416, headers: { 'Content-Range': `bytes */${file.size}` } })
  const headers = new Headers(whole.headers)
  headers.set('Content-Range', `bytes ${first}-${last}/${file.size}`)
  return new Response(file.slice(first, last + 1), { status: 206, headers })
}

export const cdn = new Hono()

cdn.get('/*', ({ req }) => {
  const path = req.path.slice('/cdn'.length)
  const file = upload(path) ?? recording(path) ?? drawing(path)
  if (file) return part(file, req.header('range'))
  console.error(`There is no file ${path}`)
  return new Response('', { status: 404 })
})
