import { crc32, deflateSync } from 'node:zlib'
import { encode } from 'uqr'

const SCALE = 8

function chunk(type: string, data: Buffer): Buffer<ArrayBuffer> {
  const body = Buffer.concat([Buffer.from(type), data])
  const [length, check] = [Buffer.alloc(4), Buffer.alloc(4)]
  length.writeUInt32BE(data.length)
  check.writeUInt32BE(crc32(body))
  return Buffer.concat([length, body, check])
}

/** The QR code of a text as a PNG file in grey. One that is round can be cut to a circle. */
export function drawCode(text: string, { isRound = false } = {}): Buffer<ArrayBuffer> {
  const border = isRound ? Math.ceil(encode(text, { ecc: 'M', border: 0 }).size * 0.22) : 2
  const { data, size } = encode(text, { ecc: 'M', border })
  const lines = data.flatMap((row) => {
    const pixels = row.flatMap((isDark) => Array<number>(SCALE).fill(isDark ? 0 : 255))
    // Each line says first how it is packed.
    return Array.from({ length: SCALE }, () => Buffer.from([0, ...pixels]))
  })
  const head = Buffer.alloc(13)
  head.writeUInt32BE(size * SCALE, 0)
  head.writeUInt32BE(size * SCALE, 4)
  head[8] = 8
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', head),
    chunk('IDAT', deflateSync(Buffer.concat(lines))),
    chunk('IEND', Buffer.alloc(0)),
  ])
}
