import { $api } from '@/common/request/request'
import { needed, optional, record, text } from '@/types/reader'
import { VideoInfo, type DriveVideo } from '@/types/video'

const PDS = '/v1/alibabacloud/alibabacloudpds'

type DriveFile = Pick<DriveVideo, 'driveId' | 'fileId'>

const links = { downloadUrl: text, thumbnail: text }

async function getLink(name: keyof typeof links, { driveId, fileId }: DriveFile) {
  const reads = record({ ...links, [name]: needed(text) })
  return (await $api.get({ url: `${PDS}/getFile`, reads, data: { fields: '*', driveId, fileId } }))[name]
}

/** Returns an address to play a video. It expires, so it has to be requested for each playback. */
export const getVideoAddress = (file: DriveFile) => getLink('downloadUrl', file)

/** Returns the message content for a video in the drive: its length, and the path of a cover picture on the CDN. */
export async function getDriveVideo({ driveId, fileId }: DriveFile): Promise<DriveVideo> {
  const { url } = await $api.post({
    url: '/v1/common/remoteImageUpload',
    reads: record({ url: needed(text) }),
    data: { url: await getLink('thumbnail', { driveId, fileId }) },
  })
  const videoinfo = await $api.get({
    url: `${PDS}/getVideoPreviewPlayMeta`,
    reads: optional(VideoInfo),
    data: { driveId, fileId, category: 'live_transcoding' },
  })
  return { videoinfo, driveId, fileId, thumb_url: url }
}

/** Returns a temporary token for the cloud drive. */
export const getDriveToken = () => $api.get({ url: `${PDS}/getJwtToken`, reads: needed(text) })
