import { overApp } from './over-app'
import VideoScreen from './video-screen.vue'

export function play(url: string, poster: string) {
  const close = overApp(VideoScreen, { url, poster, onClose: () => close() }, () => close())
}
