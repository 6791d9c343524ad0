import { randomUUID } from 'node:crypto'
import type { UploadedFile, UploadTarget } from '../../src/types/common'
import { refuse } from '../base/call'
import { readForm } from '../base/form'
import { endingOf } from '../base/media'
import { checkSpace } from '../base/file-store'
import { uploads } from '../base/uploads'
import { coverAt } from '../outside/drive'
import type { Call, Routes } from '../records/call'

const MOST_MB = 10

const target = ({ origin }: Call): UploadTarget => ({
  uploadurl: `${origin}/api/v1/common/upload`,
  storage: 'local',
  multipart: {},
})

/** Stores a file on the CDN, at an address that nobody can guess. */
function storeFile({ user, origin }: Call, file: File, ending: string): UploadedFile {
  checkSpace(user.id, file.size)
  const url = `/uploads/user/${user.id}/${randomUUID().replaceAll('-', '')}.${ending}`
  uploads().set(url, { user_id: user.id, file })
  return { url, fullurl: `${origin}/cdn${url}` }
}

export const routes: Routes = {
  'GET /v1/common/uploadData': target,
  'GET /v1/vururada/common/uploadData': target,

  /** Accepts pictures and recordings. Films are uploaded elsewhere. */
  'POST /v1/common/upload': async (call) => {
    const { file } = (call.form && (await readForm(call.form, call.user.id, MOST_MB))) ?? {}
    if (!file?.size) refuse('没有收到文件')
    return storeFile(call, file, (await endingOf(file, 'image', 'audio')) ?? refuse('只能上传常见格式的图片和录音'))
  },
  /** Copies the cover of a film. Only addresses of the cloud drive are accepted. */
  'POST /v1/common/remoteImageUpload': (call) => {
    const cover = coverAt(call.input.text('url'), call.origin) ?? refuse('只能保存云盘中的视频封面')
    const { url } = storeFile(call, new File([cover], 'cover.jpg', { type: cover.type }), 'jpg')
    return { url }
  },
}
