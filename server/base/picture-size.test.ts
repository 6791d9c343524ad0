// @vitest-environment node
import { expect, it } from 'vitest'
import { pixelsOf } from './picture-size'

const SOI = '\xff\xd8'
/** 300 × 200 pixels. */
const frame = '\xff\xc2\0\x11\x08\0\xc8\x01\x2c'
/** A thumbnail inside the picture, which has a size of its own. */
const exif = '\xff\xe1\0\x0dExif\xff\xc0\0\x11\x08\0\x01'
const small = '\xff\xc0\0\x11\x08\0\x01\0\x01'

it.each([
  ['png', 60_000, '\x89PNG\r\n\x1a\n\0\0\0\x0dIHDR\0\0\x01\x2c\0\0\0\xc8'],
  ['png', 0, '\x89PNG\r\n\x1a\n\0\0\0\x04CgBI\0\0\0\x01\0\0\0\x01'],
  ['gif', 60_000, 'GIF89a\x2c\x01\xc8\0\0\0\0,\0\0\0\0\x01\0\x01\0'],
  // The first frame is larger than the picture, and comes after two colours and a comment.
  ['gif', 60_000, 'GIF89a\x01\0\x01\0\x80\0\0......!\xfe\x02hi\x01!\0,\0\0\0\0\x2c\x01\xc8\0'],
  ['jpeg', 60_000, SOI + exif + '..\xff' + frame],
  ['jpeg', 60_000, `${SOI}\xff\x01${frame}${small}`],
  ['webp', 60_000, 'RIFF....WEBPVP8X....\0\0\0\0\x2b\x01\0\xc7\0\0'],
  ['webp', 60_000, 'RIFF....WEBPVP8 ....\0\0\0\x9d\x01\x2a\x2c\x01\xc8\0'],
  ['webp', 60_000, 'RIFF....WEBPVP8L....\x2f\x2b\xc1\x31\0'],
  ['webp', 0, 'RIFF....WEBPICCP....\x2f\x2b\xc1\x31\0'],
  ['jpeg', 0, SOI + exif],
])('reads the size of a %s of %i pixels', (type, pixels, picture) => {
  expect(pixelsOf(Buffer.from(picture, 'latin1'), `image/${type}`)).toBe(pixels)
})
