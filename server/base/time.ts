import { DAY, platformDay, timeFormat } from '../../src/common/time'

export { DAY, HOUR, MINUTE } from '../../src/common/time'

/** Records keep moments in seconds, and 0 for none. */

export const now = () => Math.floor(Date.now() / 1000)

export const momentText = (seconds = 0) => (seconds ? timeFormat(seconds, 'yyyy-mm-dd hh:MM:ss') : '')

/** The day that many days from now, or before it: 2026-12-25. */
export const dayFromNow = (days: number) => timeFormat(now() + days * DAY)

/** Moments as the app reads them: each once more as a text. */
export function withTexts<Name extends string>(moments: Record<Name, number>) {
  const texts = Object.entries<number>(moments).map(([name, seconds]) => [`${name}_text`, momentText(seconds)])
  return { ...moments, ...(Object.fromEntries(texts) as Record<`${Name}_text`, string>) }
}

/** Whether the text is a day of the calendar, such as 2026-02-28. */
export const isDay = (text: string) => /^\d{4}-\d{2}-\d{2}$/.test(text) && timeFormat(text) === text

/** When this month of the platform's is over, or the one so many months later. */
export function endOfMonth(moment = now(), later = 0): number {
  const [year = 0, month = 0] = platformDay(moment).split('-').map(Number)
  return Date.parse(new Date(Date.UTC(year, month + later)).toISOString().replace('Z', '+08:00')) / 1000
}
