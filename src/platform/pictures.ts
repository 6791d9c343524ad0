import { chooseFile, openFile } from './files'
import { PhoneFailure } from './phone-failure'
import { toast } from './ui'

interface ImageChoice {
  count?: number
  source?: 'both' | 'album' | 'camera'
}

async function isValidPicture(file: File): Promise<boolean> {
  const picture = new Image()
  picture.src = URL.createObjectURL(file)
  const isOpen = await new Promise<boolean>((resolve) => {
    picture.onload = () => resolve(true)
    picture.onerror = () => resolve(false)
  })
  URL.revokeObjectURL(picture.src)
  return isOpen
}

/**
 * Lets the user choose pictures from the album or take one with the camera. Returns an empty list if the user cancels.
 */
export async function chooseImages({ count = 9, source = 'both' }: ImageChoice = {}): Promise<File[]> {
  const camera = source === 'camera' ? 'environment' : undefined
  const files = await chooseFile({ accept: 'image/*', count, camera })
  const areValid = await Promise.all(files.map(isValidPicture))
  // A picture that can't be opened here can't be opened elsewhere either.
  if (areValid.includes(false)) toast(files.length > 1 ? '有图片无法打开，已略过' : '图片无法打开，请换一张')
  return files.filter((_, at) => areValid[at])
}

/** The maximum width and height of an uploaded picture in px. */
const MAX_SIDE = 2400
const SMALL_FILE = 300_000

let lastCompressed: Promise<unknown> = Promise.resolve()

/**
 * Compresses a picture before the upload. Returns the original if it is small or the copy would be larger. Pictures are
 * compressed one at a time, because a decoded photo takes much of a phone's memory.
 */
export function compressImage(file: File, quality = 80): Promise<File> {
  if (file.size <= SMALL_FILE || file.type === 'image/gif') return Promise.resolve(file)
  const smaller = lastCompressed.then(() => compress(file, quality))
  lastCompressed = smaller.catch(() => undefined)
  return smaller
}

async function compress(file: File, quality: number): Promise<File> {
  // This applies the photo's EXIF orientation, which the copy doesn't contain.
  const picture = await createImageBitmap(file).catch(() => {
    throw new PhoneFailure('图片无法识别，请换一张')
  })
  const scale = Math.min(1, MAX_SIDE / Math.max(picture.width, picture.height))
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(picture.width * scale)
  canvas.height = Math.round(picture.height * scale)
  const context = canvas.getContext('2d')
  if (!context) return file
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(picture, 0, 0, canvas.width, canvas.height)
  picture.close()
  const smaller = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', quality / 100))
  if (!smaller || smaller.size >= file.size) return file
  return new File([smaller], file.name.replace(/\.\w+$/, '') + '.jpg', { type: 'image/jpeg' })
}

/** Shows pictures in full screen, starting at index `start`. */
export async function previewImages(urls: string[], start = 0) {
  const { preview } = await import('./phone/picture-preview')
  preview(urls, start)
}

/** Lets the user crop a picture. Returns `undefined` if the user cancels. */
export async function cropImage(file: File, { max = 500 } = {}): Promise<File | undefined> {
  const { crop } = await import('./phone/picture-crop')
  return crop(file, max)
}

/** Saves a picture to the phone's album. */
export const saveToAlbum = (picture: Blob) =>
  openFile(picture, `tovimo-${Date.now()}.${picture.type === 'image/png' ? 'png' : 'jpg'}`)
