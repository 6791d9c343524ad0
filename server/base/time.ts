import { DAY, platformDay, timeFormat } from '../../src/common/time'

export { DAY, HOUR, MINUTE } from '../../src/common/time'

/** Records store times in seconds, and 0 for no time. */

export const now = () => Math.floor(Date.now() / 1000)

export const momentText = (seconds = 0) => (seconds ? timeFormat(seconds, 'yyyy-mm-dd hh:MM:ss') : '')

/** Returns the date this many days from now, or ago if negative: 2026-12-25. */
export const dayFromNow = (days: number) => timeFormat(now() + days * DAY)

/** Adds each time once more as a text, as the app expects it. */
export function withTexts<Name extends string>(moments: Record<Name, number>) {
  const texts = Object.entries<number>(moments).map(([name, seconds]) => [`${name}_text`, momentText(seconds)])
  return { ...moments, ...(Object.fromEntries(texts) as Record<`${Name}_text`, string>) }
}

/** Returns whether the text is an existing date, such as 2026-02-28. */
export const isDay = (text: string) => /^\d{4}-\d{2}-\d{2}$/.test(text) && timeFormat(text) === text

/** Returns the end of the month in China's time zone, or of the month `later` months after it. */
export function endOfMonth(moment = now(), later = 0): number {
  const [year = 0, month = 0] = platformDay(moment).split('-').map(Number)
  return Date.parse(new Date(Date.UTC(year, month + later)).toISOString().replace('Z', '+08:00')) / 1000
}
