/** From here on, in ms, a phone's clock is wrong. What is less has gone by on the way of an answer. */
const NOTICED = 5 * 60_000

/** How far the phone's clock is ahead of the server's. */
let ahead = 0

/** Learns from the `Date` of an answer. A server with a host of its own has to let the app read it. */
export function readClock(date: string | null) {
  const difference = Date.now() - Date.parse(date ?? '')
  if (!Number.isNaN(difference)) ahead = Math.abs(difference) < NOTICED ? 0 : difference
}

/** The time that it is for the server, in ms: what is over is its word, also on a phone whose clock is wrong. */
export const serverTime = () => Date.now() - ahead
