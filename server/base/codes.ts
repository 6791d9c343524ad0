import { randomInt } from 'node:crypto'
import { refuse } from './call'
import { limit } from './limit'
import { expiringMap } from './expiring-map'

/** One-time codes by SMS or e-mail, which verify that a phone number or an e-mail address belongs to the user. */

const MINUTES = 5
const TRIES = 5

interface Code {
  text: string
  /** The number of wrong attempts of each phone that the account knows. All other phones share one count, under "". */
  wrongTries: Map<string, number>
}

const codes = expiringMap<Code>()

/** Keeps anybody from flooding a phone with messages, and from getting new attempts by requesting another code. */
const sendLimit = limit(10, 60)

const keyOf = (event: string, target: string) => `${event}:${target}`

const newText = () => String(randomInt(1_000_000)).padStart(6, '0')

/**
 * Sends a code for this purpose. While a code is valid, the same one is sent again, because messages may arrive in a
 * different order. After too many requests no new message is sent, but the last code stays valid, so that strangers
 * can't lock out the owner by requesting codes.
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
  codes.set(key, { text, wrongTries: new Map() }, minutes)
  show(text)
}

/**
 * Refuses a wrong code, and invalidates the right one. `phone` is the id of a phone that the account knows, which has
 * its own attempts.
 */
export function spendCode(event: string, target: string, text: string, phone = '') {
  const key = keyOf(event, target)
  const code = codes.get(key) ?? refuse('验证码已失效，请重新获取')
  const wrongTries = code.wrongTries.get(phone) ?? 0
  if (wrongTries < TRIES && code.text === text) {
    codes.delete(key)
    return
  }
  code.wrongTries.set(phone, wrongTries + 1)
  refuse(wrongTries + 1 < TRIES ? '验证码不正确' : '验证码错误次数过多，请重新获取')
}
