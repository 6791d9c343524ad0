import { DAY, platformTime, timeFormat, toTimestamp } from '@/common/time'

export interface VisitTime {
  label: string
  /** The time slot for the request. */
  value: string
}

export const ANY_TIME = '以下时间都可以'
const [FIRST, LAST] = [6, 22]

const clock = (hour: number) => `${String(hour).padStart(2, '0')}:00`

const dayAfter = (day: string) => timeFormat(toTimestamp(`${day} 12:00`) + DAY * 1000)

/** Returns a text line for each day in `dates`, joined by ",". More than two consecutive days become a range. */
export function dayLines(dates: string): string[] {
  const rows: string[][] = []
  for (const day of dates.split(',').filter(Boolean)) {
    const row = rows.at(-1)
    if (row && dayAfter(row.at(-1)!) === day) row.push(day)
    else rows.push([day])
  }
  return rows.flatMap((row) => (row.length > 2 ? `${row[0]} 至 ${row.at(-1)!.slice(5)}` : row))
}

/* All times are in the platform's time zone, because users often book while they are away from home. */

/** Returns the first day that can be booked: today until 21:30, then tomorrow. */
export function firstDay(now = platformTime()): string {
  const [today = '', time = ''] = now.split(' ')
  return time.slice(0, 5) > `${LAST - 1}:30` ? dayAfter(today) : today
}

/**
 * Returns the available times for these days (joined by ","): "any time", and time slots of some hours. If today is one
 * of the days, past times are left out.
 */
export function visitTimes(dates: string, hours: 1 | 2, now = platformTime()): VisitTime[] {
  const [today = '', time = ''] = now.split(' ')
  const isToday = dates.includes(today)
  if (isToday && firstDay(now) > today) return []
  const [hour = 0, minute = 0] = time.split(':').map(Number)
  const isLate = minute > 30

  // "Any time" starts at an even hour, so that it contains complete slots.
  const even = hour % 2 ? hour + 1 : hour + (isLate ? 2 : 0)
  const start = Math.min(Math.max(even, FIRST), LAST - 1)
  const anyTime = isToday ? `${clock(start)} - ${clock(LAST)}` : `${clock(FIRST)}-${clock(LAST)}`

  const windows: VisitTime[] = []
  for (let from = FIRST; from < LAST; from += hours) {
    if (isToday && (from < hour || (from === hour && isLate))) continue
    const value = `${clock(from)}-${clock(from + hours)}`
    windows.push({ label: value, value })
  }
  return [{ label: ANY_TIME, value: anyTime }, ...windows]
}

/** Returns a message why no time can be chosen, if there is a reason. */
export function timeFault(dates: string, hours: 1 | 2): string | undefined {
  if (!dates) return '请先选择上门日期'
  return visitTimes(dates, hours).length ? undefined : '今天已经不能预约，请选择其他日期'
}
