import { chooseFile } from './files'

/** Lets the user take a video from the album or the camera; none when nothing was chosen. */
export async function chooseVideo({ source = 'both' }: { source?: 'both' | 'album' | 'camera' } = {}) {
  const [video] = await chooseFile({ accept: 'video/*', camera: source === 'camera' ? 'environment' : undefined })
  return video
}

/** Plays a video full screen. */
export async function playVideo(url: string, { poster = '' } = {}) {
  const { play } = await import('./phone/video-screen')
  play(url, poster)
}
