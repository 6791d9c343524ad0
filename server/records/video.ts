import type { DriveVideo } from '../../src/types/video'

/** The platform's drive and the videos in it, with cover and length in seconds. One has no preview yet. */
const DRIVE = '100231'

const videos: Record<string, { cover: string; duration?: number }> = {
  'feed-cat': { cover: '/uploads/scene/1.png', duration: 5.97 },
  'play-cat': { cover: '/uploads/scene/4.png' },
  'walk-dog': { cover: '/uploads/scene/2.png', duration: 5.97 },
}

export function driveVideo(fileId: string): DriveVideo {
  const { cover = '', duration } = videos[fileId] ?? {}
  return {
    thumb_url: cover,
    driveId: DRIVE,
    fileId,
    ...(duration && { videoinfo: { videoPreviewPlayMeta: { meta: { duration } } } }),
  }
}

/** Path of a file in the drive. */
export const driveFile = (driveId: string, fileId: string): string | undefined =>
  driveId === DRIVE && Object.hasOwn(videos, fileId) ? `/uploads/video/${fileId}.mp4` : undefined
