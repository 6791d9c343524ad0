/** Sends a file. Players ask for a part at a time; some play nothing without. */
export function fileAnswer(file: Blob, headers: Record<string, string>, range = ''): Response {
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(range) ?? []
  if (!from) return new Response(file, { headers })
  const first = Number(from)
  const last = Math.min(Number(to || Infinity), file.size - 1)
  if (first > last) return new Response('', { status: 416, headers: { 'Content-Range': `bytes */${file.size}` } })
  return new Response(file.slice(first, last + 1), {
    status: 206,
    headers: { ...headers, 'Content-Range': `bytes ${first}-${last}/${file.size}` },
  })
}
