import { readFileSync } from 'node:fs'
import { refuse } from './call'
import { draw } from '../pictures/draw'
import { state } from './world'

/** Files that users have sent, by their path on the CDN. */
export const uploads = state(() => new Map<string, File>())

/** The path of a picture that a user has sent, from whatever address the app knows it by. */
export function uploadedPicture(address: string): string {
  const path = /\/uploads\/[^?#]+/.exec(address)?.[0] ?? ''
  return uploads().get(path)?.type.startsWith('image/') ? path : refuse('图片不存在，请重新上传')
}

/** The sounds of the app: one for messages, one for notices. */
const sounds: Record<string, string> = { chat: 'message', service: 'message', order: 'notice', notice: 'notice' }

function sound(path: string): Response | undefined {
  const name = sounds[/^\/assets\/addons\/vururada\/voice\/(\w+)\.mp3$/.exec(path)?.[1] ?? '']
  if (!name) return undefined
  const headers = { 'Content-Type': 'audio/mpeg', 'Cache-Control': 'max-age=3600' }
  return new Response(readFileSync(new URL(`../sounds/${name}.mp3`, import.meta.url)), { headers })
}

export function file(path: string): Response {
  const upload = uploads().get(path)
  if (upload) {
    // Only media is shown in place; anything else could run as a page of this host.
    const isMedia = /^(image\/(png|jpeg|gif|webp)|video\/|audio\/)/.test(upload.type)
    return new Response(upload, {
      headers: isMedia
        ? { 'Content-Type': upload.type }
        : { 'Content-Type': 'application/octet-stream', 'Content-Disposition': 'attachment' },
    })
  }
  const audio = sound(path)
  if (audio) return audio
  const picture = draw(path)
  if (!picture) {
    console.error(`There is no file ${path}`)
    return new Response('', { status: 404 })
  }
  return new Response(picture, { headers: { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=3600' } })
}
