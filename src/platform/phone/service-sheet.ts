/*
 * Shows a simulated service's request as a sheet and resolves with the value of the chosen button.
 */
import type { ServiceRequest } from './simulate'
import ServiceSheet from './service-sheet.vue'
import { showOverApp } from './over-app'

export const openServiceSheet = <Answer>({ service, lines, outcomes }: ServiceRequest<Answer>): Promise<Answer> =>
  new Promise((resolve) => {
    // Keys keep their written order, except that integer-like texts such as `1` would move to the
    // front.
    const texts = Object.keys(outcomes)
    const answer = (text: string) => {
      close()
      resolve(outcomes[text] as Answer)
    }
    const props = { service, lines, outcomes: texts, onAnswer: answer }
    // The back key answers like the last button: with `{ 允许: 'accept', 拒绝: 'reject' }` it gives
    // `reject`.
    const close = showOverApp(ServiceSheet, props, () => answer(texts.at(-1) ?? ''), 'phone-sheet')
  })
