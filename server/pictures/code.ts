import { crc32, deflateSync } from 'node:zlib'
import { encode } from 'uqr'
import { refuse } from '../base/call'

/** Width of a module of the QR code in pixels. With 8 pixels, one byte has one row of a module. */
const SCALE = 8

/** Maximum length in bytes. The platform's links are shorter. Very long links would block the server. */
const LONGEST_LINK = 200

function chunk(type: string, data: Buffer): Buffer<ArrayBuffer> {
  const body = Buffer.concat([Buffer.from(type), data])
  const [length, check] = [Buffer.alloc(4), Buffer.alloc(4)]
  length.writeUInt32BE(data.length)
  check.writeUInt32BE(crc32(body))
  return Buffer.concat([length, body, check])
}

/** Returns the QR code of a link as a black and white PNG file. `isRound` adds a border for cropping to a circle. */
export function drawCode(link: string, { isRound = false } = {}): Buffer<ArrayBuffer> {
  if (Buffer.byteLength(link) > LONGEST_LINK) refuse('链接过长，无法生成二维码')
  const border = isRound ? Math.ceil(encode(link, { ecc: 'M', border: 0 }).size * 0.22) : 2
  const { data, size } = encode(link, { ecc: 'M', border })
  const lines = data.flatMap((row) => {
    // Each row of a PNG file begins with the number of its filter. 0 means no filter.
    const line = Buffer.from([0, ...row.map((isDark) => (isDark ? 0 : 255))])
    return Array<Buffer>(SCALE).fill(line)
  })
  const head = Buffer.alloc(13)
  head.writeUInt32BE(size * SCALE, 0)
  head.writeUInt32BE(size * SCALE, 4)
  head[8] = 1
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', head),
    chunk('IDAT', deflateSync(Buffer.concat(lines))),
    chunk('IEND', Buffer.alloc(0)),
  ])
}
