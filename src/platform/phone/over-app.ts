import { createApp, h, ref, Transition, type Component } from 'vue'
import { overlayOpened } from '@/platform/pages'
import './over-app.css'

/**
 * Shows a component over the whole app, inside the phone's frame. Returns a function that closes it. `onBack` handles
 * the back key while it is open. Reactive props stay reactive.
 */
export function showOverApp(
  component: Component,
  props: Record<string, unknown>,
  onBack?: () => void,
  transition = 'phone-fade',
): () => void {
  const isShown = ref(true)
  const host = document.createElement('div')
  host.className = 'phone-overlay'
  document.getElementById('app')?.append(host)

  const remove = () => {
    app.unmount()
    host.remove()
  }
  const app = createApp({
    setup: () => () =>
      h(Transition, { name: transition, appear: true, onAfterLeave: remove }, () =>
        isShown.value ? h(component, props) : undefined,
      ),
  })
  app.mount(host)

  const unregister = onBack && overlayOpened(onBack)
  return () => {
    unregister?.()
    isShown.value = false
  }
}
