import { refuse } from './call'
import { pixelsOf } from './picture-size'

/** Photos of phone cameras are smaller. Every phone that shows a picture has to decode all its pixels. */
const MOST_PIXELS = 8192 * 6144

/**
 * The files that users may upload, by media type: the extension, and how the content starts. SVG isn't allowed, because
 * it can contain scripts.
 */
const formats: Record<string, [ending: string, beginning: RegExp]> = {
  'image/jpeg': ['jpg', /^\xff\xd8\xff/],
  'image/png': ['png', /^\x89PNG/],
  'image/gif': ['gif', /^GIF8/],
  'image/webp': ['webp', /^RIFF.{4}WEBP/s],
  'video/mp4': ['mp4', /^.{4}ftyp/s],
  'video/quicktime': ['mov', /^.{4}(ftyp|moov|mdat|wide|free|skip)/s],
  'video/webm': ['webm', /^\x1aE\xdf\xa3/],
  'audio/mpeg': ['mp3', /^(ID3|\xff[\xe0-\xff])/],
  'audio/mp4': ['m4a', /^.{4}ftyp/s],
  'audio/aac': ['aac', /^\xff[\xf0-\xff]/],
  'audio/wav': ['wav', /^RIFF.{4}WAVE/s],
  'audio/ogg': ['ogg', /^OggS/],
  'audio/webm': ['weba', /^\x1aE\xdf\xa3/],
}

type Kind = 'image' | 'video' | 'audio'

export const isOfKind = (type: string, ...kinds: Kind[]) =>
  Object.hasOwn(formats, type) && kinds.some((kind) => type.startsWith(`${kind}/`))

async function checkPicture(file: Blob) {
  const pixels = pixelsOf(Buffer.from(await file.arrayBuffer()), file.type)
  if (!pixels) refuse('图片无法识别，请换一张')
  if (pixels > MOST_PIXELS) refuse('图片的长宽过大，请裁剪或缩小后再上传')
}

/** Returns the extension of a file if its type and its content match one of these kinds. */
export async function endingOf(file: Blob, ...kinds: Kind[]): Promise<string | undefined> {
  if (!isOfKind(file.type, ...kinds)) return undefined
  const [ending, beginning] = formats[file.type]!
  const start = Buffer.from(await file.slice(0, 12).arrayBuffer())
  if (!beginning.test(start.toString('latin1'))) return undefined
  if (isOfKind(file.type, 'image')) await checkPicture(file)
  return ending
}
