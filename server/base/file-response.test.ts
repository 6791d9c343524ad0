// @vitest-environment node
import { expect, it } from 'vitest'
import { fileResponse } from './file-response'

/**
 * The repeating four letters make neighbouring bytes differ, so a range shifted by one byte fails
 * the comparison below.
 */
const film = new Blob([Buffer.alloc(2_500_000, 'film')])

// Both ends are inclusive, so 5-6 is two bytes. An end past the file is cut to the last byte,
// 2,499,999.
it.each([
  ['bytes=0-', 0, 2_499_999],
  ['bytes=5-6', 5, 6],
  ['bytes=2000001-9999999', 2_000_001, 2_499_999],
])('sends the existing part of %s', async (range, first, last) => {
  const response = fileResponse(film, { 'Content-Type': 'video/mp4' }, range)
  expect(response.status).toBe(206)
  expect(Object.fromEntries(response.headers)).toEqual({
    'content-type': 'video/mp4',
    'content-length': String(last - first + 1),
    'content-range': `bytes ${first}-${last}/2500000`,
  })
  const bytes = Buffer.from(await response.arrayBuffer())
  expect(bytes.equals(Buffer.from(await film.slice(first, last + 1).arrayBuffer()))).toBe(true)
})

it('copies no more of a video than the client reads', async () => {
  // The range matters: without one, the file is returned without `streamOf`, which yields at most
  // 64 KiB per piece.
  const { value } = await fileResponse(film, {}, 'bytes=0-').body!.getReader().read()
  expect(value!.length).toBeLessThan(film.size / 2)
})
