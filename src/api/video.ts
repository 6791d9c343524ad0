import { $api } from '@/common/request/request'
import type { UploadedFile } from '@/types/common'
import type { DriveVideo } from '@/types/video'

const PDS = '/v1/alibabacloud/alibabacloudpds'

type DriveFile = Pick<DriveVideo, 'driveId' | 'fileId'>

const getFile = <Field extends 'downloadUrl' | 'thumbnail'>(field: Field, { driveId, fileId }: DriveFile) =>
  $api.get<Record<Field, string>>({ url: `${PDS}/getFile`, shape: [field], data: { fields: '*', driveId, fileId } })

/** Where a video can be played for a while; every playing asks anew. */
export const getVideoAddress = async (file: DriveFile) => (await getFile('downloadUrl', file)).downloadUrl

/** What a message tells of a video that has just been sent to the drive: its length, and a cover on the CDN. */
export async function getDriveVideo({ driveId, fileId }: DriveFile): Promise<DriveVideo> {
  const { thumbnail } = await getFile('thumbnail', { driveId, fileId })
  const { url } = await $api.post<UploadedFile>({
    url: '/v1/common/remoteImageUpload',
    shape: ['url'],
    data: { url: thumbnail },
  })
  const videoinfo = await $api.get<NonNullable<DriveVideo['videoinfo']>>({
    url: `${PDS}/getVideoPreviewPlayMeta`,
    shape: [],
    data: { driveId, fileId, category: 'live_transcoding' },
  })
  return { videoinfo, driveId, fileId, thumb_url: url }
}

/** Lets the user's phone talk to the drive for a while. */
export const getDriveToken = () => $api.get<string>({ url: `${PDS}/getJwtToken` })
