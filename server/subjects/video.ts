import { refuse } from '../base/call'
import { driveFilm, issueDriveToken } from '../outside/drive'
import type { Call, Needs, Routes } from '../records/call'
import { visitFilm } from '../records/video'

/**
 * Finds a film on the cloud drive. Everybody may see films of visits, but only logged-in users may see films that users
 * have sent.
 */
function filmOf(call: Call) {
  const place = [call.input.text('driveId'), call.input.text('fileId'), call.origin] as const
  return visitFilm(...place) ?? (call.user && driveFilm(...place)) ?? refuse('视频不存在或已删除')
}

export const needs: Needs = {
  'GET /v1/alibabacloud/alibabacloudpds/getFile': 'fields driveId fileId',
  'GET /v1/alibabacloud/alibabacloudpds/getVideoPreviewPlayMeta': 'driveId fileId category',
}

export const routes: Routes = {
  /** The upload page of the platform's website is part of the app's own build. */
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
