import { refuse } from '../base/call'
import type { Routes } from '../records/call'
import { driveFile } from '../records/video'

export const routes: Routes = {
  'GET /v1/alibabacloud/alibabacloudpds/getFile': ({ input, origin }) => {
    const path = driveFile(input.text('driveId'), input.text('fileId')) ?? refuse('视频不存在或已删除')
    return { downloadUrl: `${origin}/cdn${path}` }
  },
}
