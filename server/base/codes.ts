import { randomInt } from 'node:crypto'
import { refuse } from './call'
import { limit } from './limit'
import { expiringMap } from './expiring-map'

/** One-time codes by SMS or e-mail. They prove that a phone number or a mailbox is the user's. */

const MINUTES = 5
const TRIES = 5

interface Code {
  text: string
  /** Wrong tries of each phone that the account knows. All other phones share one count, under "". */
  wrong: Map<string, number>
}

const codes = expiringMap<Code>()

/** Otherwise anybody could flood a phone with messages, or get new tries by asking for another code. */
const sendLimit = limit(10, 60)

const keyOf = (event: string, target: string) => `${event}:${target}`

const newText = () => String(randomInt(1_000_000)).padStart(6, '0')

/**
 * Sends a code for this purpose. While it is valid the same one is sent again, since messages may arrive in another
 * order. After too many requests no new message goes out, but the last code stays valid: strangers who keep asking can't
 * lock the owner out.
 */
export function sendCode(event: string, target: string, show: (code: string) => void, minutes = MINUTES) {
  const key = keyOf(event, target)
  const lastCode = codes.get(key)
  if (lastCode && sendLimit.isReached(key)) {
    // The phone still shows the last message.
    show(lastCode.text)
    refuse(`验证码获取过于频繁，请使用最近收到的一条，或${minutes}分钟后再试`)
  }
  const text = lastCode?.text ?? newText()
  sendLimit.count(key)
  codes.set(key, { text, wrong: new Map() }, minutes)
  show(text)
}

/** Refuses a wrong code, and uses up the right one. A phone that the account knows is named, and has its own tries. */
export function spendCode(event: string, target: string, text: string, phone = '') {
  const key = keyOf(event, target)
  const code = codes.get(key) ?? refuse('验证码已失效，请重新获取')
  const wrongTries = code.wrong.get(phone) ?? 0
  if (wrongTries < TRIES && code.text === text) {
    codes.delete(key)
    return
  }
  code.wrong.set(phone, wrongTries + 1)
  refuse(wrongTries + 1 < TRIES ? '验证码不正确' : '验证码错误次数过多，请重新获取')
}
