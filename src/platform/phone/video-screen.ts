import { overApp } from './over-app'
import VideoScreen from './video-screen.vue'

let close: (() => void) | undefined

export function play(url: string, poster: string) {
  close?.()
  const onClose = () => close?.()
  close = overApp(VideoScreen, { url, poster, onClose }, onClose)
}
