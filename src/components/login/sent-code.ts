import { storage } from '@/platform/storage'
import type { SmsCodeEvent } from '@/types/account'

/** How long the server takes a code. */
const LIFE = 5 * 60_000

const KEY = 'smscode'

interface SentCode {
  event: SmsCodeEvent
  mobile: string
  at: number
}

/** The last SMS code. It outlives its page, which a phone may close while the user reads the message. */
export const sentCode = {
  /** When a code that is still good went out for this purpose; 0 without one. */
  sentAt(event: SmsCodeEvent, mobile: string): number {
    const code = storage.get<SentCode>(KEY)
    // The phone's clock may have been put right since.
    const isGood = code?.event === event && code.mobile === mobile && Math.abs(Date.now() - code.at) < LIFE
    return isGood ? code.at : 0
  },
  keep: (event: SmsCodeEvent, mobile: string) => storage.setOfUser(KEY, { event, mobile, at: Date.now() }),
  /** For a code that has been used, or isn't wanted any more. */
  forget: () => storage.remove(KEY),
}
