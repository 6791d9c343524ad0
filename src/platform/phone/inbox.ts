/** A message that reaches the phone beside the app: an SMS, an e-mail, a notification. */
export interface PhoneMessage {
  /** The app of the phone that shows it. */
  from: string
  title?: string
  text: string
  /** Runs when the message is tapped. */
  open?: () => void
}

/** The code that a message carries for the user to type, if any. */
export const codeIn = (text: string) => /(?<!\d)\d{6}(?!\d)/.exec(text)?.[0]

export async function showPhoneMessage(message: PhoneMessage) {
  const { addBanner } = await import('./banners')
  addBanner(message)
}

/** Messages that the stand-in server sends along with an answer, joined by commas. */
export function arrived(header: string | null) {
  for (const message of header?.split(',') ?? []) {
    const [from = '', text = ''] = message.trim().split(';').map(decodeURIComponent)
    void showPhoneMessage({ from, text })
  }
}
