import { overApp } from './over-app'
import type { OutsideRequest } from './outside'
import OutsideSheet from './outside-sheet.vue'

export function askOutside<Answer>({ service, asked, outcomes }: OutsideRequest<Answer>): Promise<Answer> {
  const texts = Object.keys(outcomes)
  const { answer } = overApp(OutsideSheet, { service, asked, outcomes: texts }, texts.at(-1) ?? '', 'phone-sheet')
  return answer.then((text) => outcomes[text] as Answer)
}
