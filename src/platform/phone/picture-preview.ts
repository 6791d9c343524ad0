import 'vant/es/image-preview/style'
import { showImagePreview } from 'vant'
import { overlayOpened } from '@/platform/pages'

export function preview(urls: string[], start: number) {
  const closed = overlayOpened(() => instance?.close())
  const instance = showImagePreview({
    images: urls,
    startPosition: start,
    teleport: '#app',
    overlayStyle: { background: '#000' },
    closeOnPopstate: false,
    onClose: closed,
  })
}
