import { afterEach, expect, it, vi } from 'vitest'
import { compressImage } from './pictures'

afterEach(() => vi.unstubAllGlobals())

const file = (bytes: number, type = 'image/jpeg') => new File([new Uint8Array(bytes)], 'cat.png', { type })

it.each([
  ['small', file(20_000)],
  ['animated', file(900_000, 'image/gif')],
])('leaves a %s picture as it is', async (_, picture) => expect(await compressImage(picture)).toBe(picture))

it('keeps the original when the copy would be larger', async () => {
  vi.stubGlobal('createImageBitmap', async () => ({ width: 4000, height: 2000, close() {} }))
  const context = { fillRect() {}, drawImage() {} } as unknown as CanvasRenderingContext2D
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(context as never)
  const toBlob = vi.spyOn(HTMLCanvasElement.prototype, 'toBlob')

  const picture = file(400_000)
  toBlob.mockImplementation((done) => done(new Blob([new Uint8Array(500_000)])))
  expect(await compressImage(picture)).toBe(picture)
  toBlob.mockImplementation((done) => done(new Blob([new Uint8Array(90_000)])))
  expect(await compressImage(picture)).toMatchObject({ name: 'cat.jpg', size: 90_000, type: 'image/jpeg' })
})
