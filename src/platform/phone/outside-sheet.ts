/*
 * Shows a request as a sheet with one button per outcome, and resolves with the value of the
 * chosen text.
 */
import type { OutsideRequest } from './outside'
import OutsideSheet from './outside-sheet.vue'
import { overApp } from './over-app'

export const askOutside = <Answer>({ service, asked, outcomes }: OutsideRequest<Answer>): Promise<Answer> =>
  new Promise((resolve) => {
    const texts = Object.keys(outcomes)
    const answer = (text: string) => {
      close()
      resolve(outcomes[text] as Answer)
    }
    const props = { service, asked, outcomes: texts, onAnswer: answer }
    // This callback picks the last text, so the answer for closing belongs at the end of
    // `outcomes`.
    const close = overApp(OutsideSheet, props, () => answer(texts.at(-1) ?? ''), 'phone-sheet')
  })
