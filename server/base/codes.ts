import { randomInt } from 'node:crypto'
import { refuse } from './call'
import { limit } from './limit'
import { passing } from './passing'

/** One-time codes: who brings one has the phone number or the mailbox that it went to. */

const MINUTES = 5
const TRIES = 5

interface Code {
  text: string
  /** Wrong tries by the phone that made them; those of strangers count together, as "". */
  wrong: Map<string, number>
}

const codes = passing<Code>()

/** Without it a phone could be flooded with messages, and a code guessed by asking for more tries. */
const sent = limit(10, 60)

const keyOf = (event: string, target: string) => `${event}:${target}`

const newText = () => String(randomInt(1_000_000)).padStart(6, '0')

/**
 * Sends the code for this purpose. Asked for again it is the same: the first message may come after the second. Whoever
 * asks, it goes to its owner, so that too many strangers who ask leave her with one that holds.
 */
export function sendCode(event: string, target: string, show: (code: string) => void, minutes = MINUTES) {
  const key = keyOf(event, target)
  const last = codes.get(key)
  if (last && sent.isReached(key)) {
    // No other message goes out, but a phone shows the last one however often it is looked at.
    show(last.text)
    refuse(`验证码获取过于频繁，请使用最近收到的一条，或${minutes}分钟后再试`)
  }
  const text = last?.text ?? newText()
  sent.count(key)
  codes.set(key, { text, wrong: new Map() }, minutes)
  show(text)
}

/** Refuses a code that isn't the one sent. A right one is used up. A `phone` of the owner's has tries of its own. */
export function spendCode(event: string, target: string, text: string, phone = '') {
  const key = keyOf(event, target)
  const code = codes.get(key) ?? refuse('验证码已失效，请重新获取')
  const wrong = code.wrong.get(phone) ?? 0
  if (wrong < TRIES && code.text === text) {
    codes.delete(key)
    return
  }
  code.wrong.set(phone, wrong + 1)
  refuse(wrong + 1 < TRIES ? '验证码不正确' : '验证码错误次数过多，请重新获取')
}
