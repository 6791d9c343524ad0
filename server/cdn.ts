/*
 * Answers GET requests below /cdn with a file and its headers. The path without that prefix goes
 * to three finders in turn, and the first that returns something wins: the stored uploads, then
 * the audio and video files on disk, then a picture drawn from the path. The find goes out through
 * fileResponse together with the request's range header; without one, the path is logged and the
 * answer is a 404.
 */
import { existsSync, readFileSync } from 'node:fs'
import { Hono } from 'hono'
import { fileResponse } from './base/file-response'
import { uploads } from './base/uploads'
import { draw } from './pictures/draw'
import { links } from './records/private-call'

/** The CDN: uploaded files, videos, sounds, and a drawing for every other picture. */

/** The app's sounds: one for messages, one for notices. */
const sounds: Record<string, string> = { chat: 'message', service: 'message', order: 'notice', notice: 'notice' }

/** The audio and video files: the app's sounds, recordings of calls, videos of visits. */
const soundsAndFilms: [RegExp, (name: string) => string][] = [
  [/^\/assets\/addons\/vururada\/voice\/(\w+)\.mp3$/, (name) => `sounds/${sounds[name]}.mp3`],
  [/^\/uploads\/voice\/(\w+)\.mp3$/, (name) => `sounds/call-${name}.mp3`],
  [/^\/uploads\/call\/([\w-]+)\.mp3$/, (key) => `sounds/call-${links.read(key)}.mp3`],
  [/^\/uploads\/video\/([\w-]+)\.mp4$/, (name) => `videos/${name}.mp4`],
]

type Found = [file: Blob, headers: Record<string, string>]

const cacheHeaders = { 'Cache-Control': 'max-age=3600' }

function recording(path: string): Found | undefined {
  for (const [address, fileOf] of soundsAndFilms) {
    const [, name] = address.exec(path) ?? []
    const file = name && new URL(fileOf(name), import.meta.url)
    // A path that fits a pattern but has no file on disk moves on to the next pattern, and in the
    // end to the drawing. The captured part itself can hold no slash and no dot.
    if (!file || !existsSync(file)) continue
    const type = path.endsWith('.mp4') ? 'video/mp4' : 'audio/mpeg'
    return [new Blob([readFileSync(file)]), { 'Content-Type': type, ...cacheHeaders }]
  }
  return undefined
}

function upload(path: string): Found | undefined {
  const file = uploads().get(path)?.file
  // Uploads go out without the hour of caching that the other two kinds get.
  return file && [file, { 'Content-Type': file.type }]
}

function drawing(path: string): Found | undefined {
  const picture = draw(path)
  return picture ? [new Blob([picture]), { 'Content-Type': 'image/svg+xml', ...cacheHeaders }] : undefined
}

export const cdn = new Hono()

cdn.get('/*', ({ req }) => {
  const path = req.path.slice('/cdn'.length)
  const foundFile = upload(path) ?? recording(path) ?? drawing(path)
  if (foundFile) return fileResponse(...foundFile, req.header('range'))
  console.error(`There is no file ${path}`)
  return new Response('', { status: 404 })
})
