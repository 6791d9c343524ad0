import type { DriveVideo } from '../../src/types/video'

/** Films of visits, which sitters have sent to the platform's cloud drive. */

/** The id of the drive with these films. */
const VISITS_DRIVE = '100231'

/** Films by file id, with their length in seconds. The one without a length has no preview yet. */
const films: Record<string, { cover: string; duration?: number }> = {
  'feed-cat': { cover: '/uploads/scene/1.png', duration: 5.97 },
  'play-cat': { cover: '/uploads/scene/4.png' },
  'walk-dog': { cover: '/uploads/scene/2.png', duration: 5.97 },
}

export function driveVideo(fileId: string): DriveVideo {
  const { cover = '', duration } = films[fileId] ?? {}
  return {
    thumb_url: cover,
    driveId: VISITS_DRIVE,
    fileId,
    ...(duration && { videoinfo: { videoPreviewPlayMeta: { meta: { duration } } } }),
  }
}

/** Returns the addresses and the length of a film. */
export function visitFilm(driveId: string, fileId: string, origin: string) {
  if (driveId !== VISITS_DRIVE || !Object.hasOwn(films, fileId)) return undefined
  const { cover, duration } = films[fileId]!
  return { downloadUrl: `${origin}/cdn/uploads/video/${fileId}.mp4`, thumbnail: `${origin}/cdn${cover}`, duration }
}
