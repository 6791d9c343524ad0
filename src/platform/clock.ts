/** A phone's clock is wrong from this difference on, in ms. A smaller one is the time that an answer took. */
const NOTICED = 5 * 60_000

/** How far the phone's clock is ahead of the server's. */
let ahead = 0

/** Compares the clocks by the `Date` of an answer. A server on another host has to let the app read that. */
export function readClock(date: string | null) {
  const difference = Date.now() - Date.parse(date ?? '')
  if (!Number.isNaN(difference)) ahead = Math.abs(difference) < NOTICED ? 0 : difference
}

/** The server's time in ms. It decides what is over, also on a phone whose clock is wrong. */
export const serverTime = () => Date.now() - ahead
