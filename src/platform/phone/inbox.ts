/** A message that the phone shows outside the app: an SMS, an e-mail, a notification. */
export interface PhoneMessage {
  /** The phone's app that shows the message. */
  from: string
  title?: string
  text: string
  /** Called when the user taps the message. */
  open?: () => void
}

/** Returns the verification code in a message, if any. */
export const codeIn = (text: string) => /(?<!\d)\d{6}(?!\d)/.exec(text)?.[0]

export async function showPhoneMessage(message: PhoneMessage) {
  const { addBanner } = await import('./banners')
  addBanner(message)
}

/** Shows the messages that the stand-in server adds to a response in a header, separated by commas. */
export function showArrivedMessages(header: string | null) {
  for (const message of header?.split(',') ?? []) {
    const [from = '', text = ''] = message.trim().split(';').map(decodeURIComponent)
    void showPhoneMessage({ from, text })
  }
}
