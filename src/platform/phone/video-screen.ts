/*
 * Plays one video at a time over the app; a new one closes the previous one first.
 */
import { showOverApp } from './over-app'
import VideoScreen from './video-screen.vue'

let close: (() => void) | undefined

export function play(url: string, poster: string) {
  close?.()
  const onClose = () => close?.()
  close = showOverApp(VideoScreen, { url, poster, onClose }, onClose)
}
