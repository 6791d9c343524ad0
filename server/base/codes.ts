import { randomInt } from 'node:crypto'
import { refuse } from './call'
import { limit } from './limit'
import { passing } from './passing'

/** One-time codes: who brings one has the phone number or the mailbox that it went to. */

const MINUTES = 5
const TRIES = 5

const codes = passing<{ text: string; tries: number }>()

/** Without it a code could be guessed by asking for new ones, and a phone flooded with messages. */
const sent = limit(10, 60)

const keyOf = (event: string, target: string) => `${event}:${target}`

const newCode = () => ({ text: String(randomInt(1_000_000)).padStart(6, '0'), tries: TRIES })

/** The code for this purpose. Asked for again it is the same: the first message may come after the second. */
export function createCode(event: string, target: string, minutes = MINUTES): string {
  const key = keyOf(event, target)
  if (sent.isReached(key)) refuse('验证码获取过于频繁，请稍后再试')
  sent.count(key)
  const code = codes.get(key) ?? newCode()
  codes.set(key, code, minutes)
  return code.text
}

/** Refuses a code that isn't the one sent. A right one is used up. */
export function spendCode(event: string, target: string, text: string) {
  const key = keyOf(event, target)
  const code = codes.get(key) ?? refuse('验证码已失效，请重新获取')
  if (code.text === text) {
    codes.delete(key)
    return
  }
  code.tries -= 1
  if (code.tries > 0) refuse('验证码不正确')
  codes.delete(key)
  refuse('验证码错误次数过多，请重新获取')
}
