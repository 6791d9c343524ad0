import { chooseFile } from './files'

/** Lets the user choose a video from the album or record one. Returns `undefined` if the user cancels. */
export async function chooseVideo({ source = 'both' }: { source?: 'both' | 'album' | 'camera' } = {}) {
  const [video] = await chooseFile({ accept: 'video/*', camera: source === 'camera' ? 'environment' : undefined })
  return video
}

export interface VideoFacts {
  /** The length in seconds. */
  duration: number
  /** A thumbnail of the first frame: a JPEG in Base64. */
  cover: string
}

const COVER_SIZE = 640

/** Returns the length and a thumbnail of a video file, or `undefined` if the phone can't play it. */
export async function readVideo(file: File): Promise<VideoFacts | undefined> {
  const video = document.createElement('video')
  video.muted = true
  video.playsInline = true
  video.src = URL.createObjectURL(file)
  try {
    // Some phones don't load a frame before the video plays.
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

/** Plays a video in full screen. */
export async function playVideo(url: string, { poster = '' } = {}) {
  const { play } = await import('./phone/video-screen')
  play(url, poster)
}
