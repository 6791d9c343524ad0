import { randomUUID } from 'node:crypto'
import type { UploadedFile, UploadTarget } from '../../src/types/common'
import { refuse } from '../base/call'
import { uploads } from '../base/uploads'
import { coverAt } from '../outside/drive'
import type { Call, Routes } from '../records/call'

const MB = 1024 * 1024

/** What users may send: by media type the ending of its file. SVG is left out, since it can carry scripts. */
const endings: Record<string, string> = {
  'image/jpeg': 'jpg',
  'image/png': 'png',
  'image/gif': 'gif',
  'image/webp': 'webp',
  'video/mp4': 'mp4',
  'video/quicktime': 'mov',
  'video/webm': 'webm',
  'audio/mpeg': 'mp3',
  'audio/mp4': 'm4a',
  'audio/aac': 'aac',
  'audio/wav': 'wav',
  'audio/ogg': 'ogg',
  'audio/webm': 'weba',
}

const target = ({ origin }: Call): UploadTarget => ({
  uploadurl: `${origin}/api/v1/common/upload`,
  storage: 'local',
  multipart: {},
})

/** Keeps a file under an address of the CDN that nobody can guess. */
function keep({ user, origin }: Call, file: File, ending: string): UploadedFile {
  const url = `/uploads/user/${user.id}/${randomUUID().replaceAll('-', '')}.${ending}`
  uploads().set(url, { user_id: user.id, file })
  return { url, fullurl: `${origin}/cdn${url}` }
}

export const routes: Routes = {
  'GET /v1/common/uploadData': target,
  'GET /v1/vururada/common/uploadData': target,

  'POST /v1/common/upload': (call) => {
    const { file } = call
    if (!file?.size) refuse('没有收到文件')
    const ending = endings[file.type.split(';')[0] ?? ''] ?? refuse('只能上传图片、视频和录音')
    const limit = file.type.startsWith('image/') ? 10 : 100
    if (file.size > limit * MB) refuse(`文件不能超过${limit}MB`)
    return keep(call, file, ending)
  },
  /** Copies the cover of a film. No address but the drive's is ever asked. */
  'POST /v1/common/remoteImageUpload': (call) => {
    const cover = coverAt(call.input.text('url'), call.origin) ?? refuse('只能保存云盘中的视频封面')
    return keep(call, new File([cover], 'cover.jpg', { type: cover.type }), 'jpg')
  },
}
