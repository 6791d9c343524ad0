import { randomInt } from 'node:crypto'
import { refuse } from './call'
import { state } from './world'

/** One-time codes: who brings one has the phone number or the mailbox that it went to. */

const MINUTES = 5
const TRIES = 5

const codes = state(() => new Map<string, { text: string; until: number; tries: number }>())

const keyOf = (event: string, target: string) => `${event}:${target}`

/** A new code for this purpose; an older one no longer counts. */
export function createCode(event: string, target: string, minutes = MINUTES): string {
  const text = String(randomInt(1_000_000)).padStart(6, '0')
  codes().set(keyOf(event, target), { text, until: Date.now() + minutes * 60_000, tries: TRIES })
  return text
}

/** Refuses a code that isn't the one sent. A right one is used up. */
export function spendCode(event: string, target: string, text: string) {
  const key = keyOf(event, target)
  const code = codes().get(key)
  if (!code || code.until < Date.now()) refuse('验证码已失效，请重新获取')
  if (code.text === text) {
    codes().delete(key)
    return
  }
  code.tries -= 1
  if (code.tries > 0) refuse('验证码不正确')
  codes().delete(key)
  refuse('验证码错误次数过多，请重新获取')
}
