import { Readable } from 'node:stream'

/** The size of a chunk in bytes. */
const PIECE = 64 * 1024

async function* piecesOf(file: Blob) {
  for (let at = 0; at < file.size; at += PIECE) yield new Uint8Array(await file.slice(at, at + PIECE).arrayBuffer())
}

/** Streams a file in chunks. Copying a whole video at once would fill the memory and block other requests. */
export const streamOf = (file: Blob) => Readable.toWeb(Readable.from(piecesOf(file))) as ReadableStream<Uint8Array>

/** Returns the response for a file. Video players request ranges of it, and some can't play without them. */
export function fileResponse(file: Blob, headers: Record<string, string>, range = ''): Response {
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(range) ?? []
  if (!from) return new Response(file, { headers })
  const firstByte = Number(from)
  const lastByte = Math.min(Number(to || Infinity), file.size - 1)
  if (firstByte > lastByte)
    return new Response('', { status: 416, headers: { 'Content-Range': `bytes */${file.size}` } })
  const part = file.slice(firstByte, lastByte + 1)
  return new Response(streamOf(part), {
    status: 206,
    headers: {
      ...headers,
      'Content-Length': String(part.size),
      'Content-Range': `bytes ${firstByte}-${lastByte}/${file.size}`,
    },
  })
}
