import { DEFAULT_MAX_PICTURES } from '../../src/common/limits'
import { refuse } from './call'
import { fileStore, keepFile } from './file-store'

interface Upload {
  user_id: number
  file: File
}

/** Uploaded files by their path on the CDN. */
export const uploads = fileStore<Upload>(({ file }) => file.size)

/** Returns the path from any URL of an uploaded file. */
export const uploadPath = (address: string) => /\/uploads\/[^?#]+/.exec(address)?.[0] ?? ''

/** Returns a file that this user has uploaded. */
function findFile(user: { id: number }, address: string) {
  const path = uploadPath(address)
  const upload = uploads().get(path)
  if (upload?.user_id !== user.id) return undefined
  keepFile(path)
  return { path, ...upload }
}

export function findPicture(user: { id: number }, address: string) {
  const upload = findFile(user, address)
  return upload?.file.type.startsWith('image/') ? upload : undefined
}

/** Returns the path of a file that this user has uploaded. */
export const ownFile = (user: { id: number }, address: string): string =>
  findFile(user, address)?.path ?? refuse('文件不存在，请重新上传')

/** Returns the path of a picture that this user has uploaded. */
export const ownPicture = (user: { id: number }, address: string): string =>
  findPicture(user, address)?.path ?? refuse('图片不存在，请重新上传')

/** Returns the paths of a form's pictures. `kept` are the pictures that the record already has. */
export function ownPictures(
  user: { id: number },
  addresses: readonly string[],
  { most = DEFAULT_MAX_PICTURES, kept = [] }: { most?: number; kept?: readonly string[] } = {},
): string[] {
  if (addresses.length > most) refuse(`最多上传${most}张图片`)
  return addresses.map((address) => kept.find((path) => address.endsWith(path)) ?? ownPicture(user, address))
}
