type Size = [width: number, height: number]

/** Read the size of a picture from its file, by media type. They throw if the file is incomplete. */
const readers: Record<string, (picture: Buffer) => Size | undefined> = {
  'image/png': (picture) =>
    picture.toString('latin1', 12, 16) === 'IHDR' ? [picture.readUInt32BE(16), picture.readUInt32BE(20)] : undefined,

  /** Browsers enlarge a GIF to the size of its first frame, which comes after the colour table and any comments. */
  'image/gif'(picture) {
    const colours = picture.readUInt8(10)
    let at = 13 + (colours & 0x80 && 3 * 2 ** ((colours & 7) + 1))
    for (; picture.readUInt8(at) === 0x21; at++) for (at += 2; picture.readUInt8(at);) at += picture.readUInt8(at) + 1
    const larger = (one: number, other: number) => Math.max(picture.readUInt16LE(one), picture.readUInt16LE(other))
    return [larger(6, at + 5), larger(8, at + 7)]
  },

  /** Skips the segments with metadata, each of which starts with its length. */
  'image/jpeg'(picture) {
    for (let at = 2; ;) {
      // Browsers skip any other bytes between two segments.
      while (picture.readUInt8(at) !== 0xff || [0, 0xff].includes(picture.readUInt8(at + 1))) at++
      const mark = picture.readUInt8(at + 1)
      at += 2
      if (mark >= 0xc0 && mark <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(mark))
        return [picture.readUInt16BE(at + 5), picture.readUInt16BE(at + 3)]
      const isBare = mark === 1 || (mark >= 0xd0 && mark <= 0xd7)
      if (!isBare) at += picture.readUInt16BE(at)
    }
  },

  'image/webp'(picture) {
    const kind = picture.toString('latin1', 12, 16)
    if (kind === 'VP8X') return [picture.readUIntLE(24, 3) + 1, picture.readUIntLE(27, 3) + 1]
    if (kind === 'VP8 ') return [picture.readUInt16LE(26) & 0x3fff, picture.readUInt16LE(28) & 0x3fff]
    const bits = picture.readUInt32LE(21)
    return kind === 'VP8L' ? [(bits & 0x3fff) + 1, ((bits >> 14) & 0x3fff) + 1] : undefined
  },
}

/** Returns the number of pixels according to the file's header; 0 if the file is invalid. */
export function pixelsOf(picture: Buffer, type: string): number {
  try {
    const [width, height] = readers[type]!(picture) ?? [0, 0]
    return width * height
  } catch {
    return 0
  }
}
