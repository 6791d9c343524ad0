/** The longest plausible delay of a response, in ms. A longer one means that the phone's clock was changed. */
const MAX_DELAY = 5 * 60_000

/** How far the phone's clock is ahead of the server's, in ms. */
let clockLead: number | undefined

/** Compares the clocks using the `Date` header of a response. A server on another host has to expose that header. */
export function syncClock(date: string | null) {
  const difference = Date.now() - Date.parse(date ?? '')
  // The difference includes the response's delay, so the smallest difference is the most accurate.
  const bestLead = clockLead ?? Infinity
  if (difference < bestLead || difference > bestLead + MAX_DELAY) clockLead = difference
}

/**
 * Returns the server's time in ms. Use it to check whether something has expired, because the phone's clock may be
 * wrong.
 */
export const serverTime = () => Date.now() - (clockLead ?? 0)
