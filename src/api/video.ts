import { $api } from '@/common/request/request'
import type { DriveVideo } from '@/types/video'

/** Where a video can be played for a while; every playing asks anew. */
export const getVideoAddress = async ({ driveId, fileId }: Pick<DriveVideo, 'driveId' | 'fileId'>) =>
  (
    await $api.get<{ downloadUrl: string }>({
      url: '/v1/alibabacloud/alibabacloudpds/getFile',
      shape: ['downloadUrl'],
      data: { fields: '*', driveId, fileId },
    })
  ).downloadUrl
