import { crc32, deflateSync } from 'node:zlib'
import { encode } from 'uqr'
import { refuse } from '../base/call'

/** In pixels: a square of the code is as wide as a byte has bits, so one byte draws a line of it. */
const SCALE = 8

/** In bytes. No link of the platform's is longer, and what is much longer would keep all others waiting. */
const LONGEST_LINK = 200

function chunk(type: string, data: Buffer): Buffer<ArrayBuffer> {
  const body = Buffer.concat([Buffer.from(type), data])
  const [length, check] = [Buffer.alloc(4), Buffer.alloc(4)]
  length.writeUInt32BE(data.length)
  check.writeUInt32BE(crc32(body))
  return Buffer.concat([length, body, check])
}

/** The QR code of a link as a PNG file in black and white. One that is round can be cut to a circle. */
export function drawCode(link: string, { isRound = false } = {}): Buffer<ArrayBuffer> {
  if (Buffer.byteLength(link) > LONGEST_LINK) refuse('链接过长，无法生成二维码')
  const border = isRound ? Math.ceil(encode(link, { ecc: 'M', border: 0 }).size * 0.22) : 2
  const { data, size } = encode(link, { ecc: 'M', border })
  const lines = data.flatMap((row) => {
    // In a PNG file each line of pixels begins with the number of its filter: 0 is none.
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
