/*
 * Shows pictures in Vant's full-screen preview, registers it as an overlay for the back key, and
 * restores the focus afterwards.
 */
import 'vant/es/image-preview/style'
import { showImagePreview } from 'vant'
import { saveFocus } from '@/platform/focus'
import { overlayOpened } from '@/platform/pages'

let removeOverlay: (() => void) | undefined

export function preview(urls: string[], start: number) {
  // A second tap while the preview was loading replaces the first preview.
  removeOverlay?.()
  removeOverlay = overlayOpened(() => instance?.close())
  const restoreFocus = saveFocus()
  const instance = showImagePreview({
    images: urls,
    startPosition: start,
    teleport: '#app',
    overlayStyle: { background: '#000' },
    closeOnPopstate: false,
    // Runs after a tap as well as after the back key, so the cleanup is here.
    onClose() {
      removeOverlay?.()
      restoreFocus()
    },
  })
}
