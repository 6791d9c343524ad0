import { Readable } from 'node:stream'

/** In bytes. */
const PIECE = 64 * 1024

async function* piecesOf(file: Blob) {
  for (let at = 0; at < file.size; at += PIECE) yield new Uint8Array(await file.slice(at, at + PIECE).arrayBuffer())
}

/** Copies a file as it goes out. A whole film at once would fill the memory, and keep all others waiting. */
export const streamOf = (file: Blob) => Readable.toWeb(Readable.from(piecesOf(file))) as ReadableStream<Uint8Array>

/** Sends a file. Players ask for a part at a time; some play nothing without. */
export function fileAnswer(file: Blob, headers: Record<string, string>, range = ''): Response {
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
