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

/** Where a video can be played for a while; every playing asks anew. */
export const getVideoAddress = (file: DriveFile) => getLink('downloadUrl', file)

/** What a message tells of a video that has just been sent to the drive: its length, and a cover on the CDN. */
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

/** Lets the user's phone talk to the drive for a while. */
export const getDriveToken = () => $api.get({ url: `${PDS}/getJwtToken`, reads: needed(text) })
