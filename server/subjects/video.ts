import { refuse } from '../base/call'
import { driveFilm, issueDriveToken } from '../outside/drive'
import type { Call, Needs, Routes } from '../records/call'
import { visitFilm } from '../records/video'

/** Films of visits are shown to everybody, those that users send only to users. */
function filmOf(call: Call) {
  const place = [call.input.text('driveId'), call.input.text('fileId'), call.origin] as const
  return visitFilm(...place) ?? (call.user && driveFilm(...place)) ?? refuse('视频不存在或已删除')
}

export const needs: Needs = {
  'GET /v1/alibabacloud/alibabacloudpds/getFile': 'fields driveId fileId',
  'GET /v1/alibabacloud/alibabacloudpds/getVideoPreviewPlayMeta': 'driveId fileId category',
}

export const routes: Routes = {
  /** The platform's web site has the same page as the app's package. */
  'GET /index/rededa/upload/upload.html': ({ input }) => {
    const query = new URLSearchParams({ id: input.text('id') })
    return new Response(null, { status: 302, headers: { Location: `/hybrid/html/upload.html?${query}` } })
  },
  'GET /v1/alibabacloud/alibabacloudpds/getJwtToken': ({ user }) => issueDriveToken(user.id),
  'GET /v1/alibabacloud/alibabacloudpds/getFile': (call) => {
    const { downloadUrl, thumbnail } = filmOf(call)
    return { downloadUrl, thumbnail }
  },
  'GET /v1/alibabacloud/alibabacloudpds/getVideoPreviewPlayMeta': (call) => {
    const { duration } = filmOf(call)
    return duration === undefined ? {} : { videoPreviewPlayMeta: { meta: { duration } } }
  },
}
