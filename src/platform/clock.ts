/** An answer that seems to have been on its way for longer, in ms, shows that the phone's clock was set meanwhile. */
const LONGEST_WAY = 5 * 60_000

/** How far the phone's clock is ahead of the server's, in ms. */
let ahead: number | undefined

/** Compares the clocks by the `Date` of an answer. A server on another host has to let the app read that. */
export function readClock(date: string | null) {
  const difference = Date.now() - Date.parse(date ?? '')
  // The way of the answer counts as well, so the quickest one is the most exact.
  const known = ahead ?? Infinity
  if (difference < known || difference > known + LONGEST_WAY) ahead = difference
}

/** The server's time in ms. It decides what is over, also on a phone whose clock is wrong. */
export const serverTime = () => Date.now() - (ahead ?? 0)
