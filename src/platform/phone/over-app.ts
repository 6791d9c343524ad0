import { createApp, h, ref, Transition, type Component } from 'vue'
import { overlayOpened } from '../pages/overlays'

export interface Overlay<Answer> {
  answer: Promise<Answer>
  close: () => void
}

/**
 * Lays a component over the whole app. It answers by its event `answer`; the back key answers
 * `closed` for it. The first answer takes it down, unless it `stays` until somebody closes it.
 */
export function overApp<Answer>(
  component: Component,
  props: Record<string, unknown>,
  closed: Answer,
  transition = 'phone-fade',
): Overlay<Answer> {
  const shown = ref(true)
  const host = document.createElement('div')
  host.className = 'phone-overlay'
  document.getElementById('app')?.append(host)

  let close = () => {}
  const answer = new Promise<Answer>((resolve) => {
    const settle = (value: Answer) => {
      resolve(value)
      close()
    }
    const offList = overlayOpened(() => settle(closed))
    close = () => {
      offList()
      shown.value = false
    }
    const app = createApp({
      setup: () => () =>
        h(Transition, { name: transition, appear: true, onAfterLeave: remove }, () =>
          shown.value ? h(component, { ...props, onAnswer: settle }) : undefined,
        ),
    })
    const remove = () => {
      app.unmount()
      host.remove()
    }
    app.mount(host)
  })
  return { answer, close: () => close() }
}
