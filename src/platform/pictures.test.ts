/*
 * Checks which pictures `compressImage` returns unchanged, when it prefers the copy, and that it
 * decodes photos one at a time. Decoding and the canvas are stubbed, so byte counts alone decide
 * the results.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { compressImage } from './pictures'

afterEach(() => vi.unstubAllGlobals())

const file = (bytes: number, type = 'image/jpeg') => new File([new Uint8Array(bytes)], 'cat.png', { type })

// 20,000 bytes is below the limit of 300,000. The GIF is above it and comes back because of its
// type.
it.each([
  ['small', file(20_000)],
  ['animated', file(900_000, 'image/gif')],
])('doesn’t change a %s picture', async (_, picture) => expect(await compressImage(picture)).toBe(picture))

/**
 * Returns the `toBlob` spy, with which each test decides how large the copy is.
 */
function drawNothing() {
  const context = { fillRect() {}, drawImage() {} } as unknown as CanvasRenderingContext2D
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(context as never)
  return vi.spyOn(HTMLCanvasElement.prototype, 'toBlob')
}

it('keeps the original when the copy would be larger', async () => {
  vi.stubGlobal('createImageBitmap', async () => ({ width: 4000, height: 2000, close() {} }))
  const toBlob = drawNothing()

  const picture = file(400_000)
  // 500,000 bytes is more than the original's 400,000, so the original wins; the 90,000 below make
  // the copy win.
  toBlob.mockImplementation((done) => done(new Blob([new Uint8Array(500_000)])))
  expect(await compressImage(picture)).toBe(picture)
  toBlob.mockImplementation((done) => done(new Blob([new Uint8Array(90_000)])))
  expect(await compressImage(picture)).toMatchObject({ name: 'cat.jpg', size: 90_000, type: 'image/jpeg' })
})

it('compresses one photo after the other, even after a broken one', async () => {
  // Sizes of the photos being decoded. An overlapping decode would add a second entry and fail the
  // check inside the stub.
  const open: number[] = []
  vi.stubGlobal('createImageBitmap', async ({ size }: File) => {
    open.push(size)
    // Leaves time for another decode to start, if the queue allowed it.
    await new Promise((resolve) => setTimeout(resolve))
    expect(open).toEqual([size])
    open.pop()
    if (size === 400_001) throw new Error('No picture')
    return { width: 4000, height: 3000, close() {} }
  })
  drawNothing().mockImplementation((done) => done(new Blob(['small'])))
  const photos = [400_000, 400_001, 400_002].map((bytes) => compressImage(file(bytes)).then(({ size }) => size))
  // The text `small` has 5 bytes. The third photo shows that a rejection doesn't block the queue.
  expect(await Promise.allSettled(photos)).toMatchObject([{ value: 5 }, { status: 'rejected' }, { value: 5 }])
})
