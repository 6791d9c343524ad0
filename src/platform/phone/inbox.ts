/** Messages that reach the phone beside the app: an SMS, an e-mail, a push. */
export interface PhoneMessage {
  from: string
  text: string
}

const listeners = new Set<(message: PhoneMessage) => void>()

export function onPhoneMessage(listener: (message: PhoneMessage) => void) {
  listeners.add(listener)
}

export const showPhoneMessage = (message: PhoneMessage) => listeners.forEach((listener) => listener(message))

/** A message that the stand-in server sends along with an answer. */
export function arrived(header: string | null) {
  if (header) showPhoneMessage({ from: '短信', text: decodeURIComponent(header) })
}
