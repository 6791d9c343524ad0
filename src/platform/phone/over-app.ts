import { createApp, h, ref, Transition, type Component } from 'vue'
import { overlayOpened } from '@/platform/pages'
import './over-app.css'

/**
 * Lays a component over the whole app, inside the phone's frame; answers how to take it down.
 * `onBack` is what the back key does while it is up. Reactive props stay live.
 */
export function overApp(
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

  const closed = onBack && overlayOpened(onBack)
  return () => {
    closed?.()
    isShown.value = false
  }
}
