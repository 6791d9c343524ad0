import { chooseFile } from './files'

/** Lets the user take a video from the album or the camera; none when nothing was chosen. */
export async function chooseVideo({ source = 'both' }: { source?: 'both' | 'album' | 'camera' } = {}) {
  const [video] = await chooseFile({ accept: 'video/*', camera: source === 'camera' ? 'environment' : undefined })
  return video
}

export interface VideoFacts {
  /** The length in seconds. */
  duration: number
  /** A small picture of its beginning: a JPEG in Base64. */
  cover: string
}

const COVER_SIZE = 640

/** Reads the facts of a video file; answers nothing if the phone can't play it. */
export async function readVideo(file: File): Promise<VideoFacts | undefined> {
  const video = document.createElement('video')
  video.muted = true
  video.playsInline = true
  video.src = URL.createObjectURL(file)
  try {
    // Some phones load no picture before the video plays.
    await video.play()
    video.pause()
    const { duration, videoWidth, videoHeight } = video
    if (!videoWidth || !Number.isFinite(duration)) return undefined
    const scale = Math.min(1, COVER_SIZE / Math.max(videoWidth, videoHeight))
    const canvas = document.createElement('canvas')
    canvas.width = videoWidth * scale
    canvas.height = videoHeight * scale
    canvas.getContext('2d')?.drawImage(video, 0, 0, canvas.width, canvas.height)
    return { duration, cover: canvas.toDataURL('image/jpeg', 0.8).replace(/^.*,/, '') }
  } catch (error) {
    console.info(file.name, error)
    return undefined
  } finally {
    URL.revokeObjectURL(video.src)
  }
}

/** Plays a video full screen. */
export async function playVideo(url: string, { poster = '' } = {}) {
  const { play } = await import('./phone/video-screen')
  play(url, poster)
}
