import { DAY, HOUR } from '../base/time'

/** Calls of user 1, newest first: age in seconds, caller, callee, ringing time in seconds, and the recording. */
export const seededCalls: [ago: number, from: number, to: number, rings: number, recording: 'keys' | 'gate'][] = [
  [3 * HOUR, 1, 1001, 6, 'keys'],
  [21 * HOUR, 1002, 1, 9, 'gate'],
  [2 * DAY + 5 * HOUR, 1, 1002, 4, 'gate'],
  // This sitter has closed the account.
  [26 * DAY, 1, 1999, 12, 'keys'],
]
