import { timeFormat } from './time'

const daysFromNow = (days: number) => {
  const date = new Date()
  date.setDate(date.getDate() + days)
  return date
}

const twoDigits = (value: number) => String(value).padStart(2, '0')

function describe(date: Date) {
  const halfYearOn = new Date(date.getFullYear(), date.getMonth() + 6, 1)
  return {
    nowDate: timeFormat(date),
    /** The same day of the month six months later, even if that month is shorter. */
    halfyearDate: `${timeFormat(halfYearOn, 'yyyy-mm')}-${twoDigits(date.getDate())}`,
    st: date.getTime(),
    time: timeFormat(date, 'hh:MM'),
  }
}

export const getNowDate = () => describe(new Date())

/** Returns the day of the month of each of the next six days, with at least two digits. */
export const getWeekFunLast = (): (string | number)[] =>
  [1, 2, 3, 4, 5, 6].map((days) => {
    const day = daysFromNow(days).getDate()
    return day < 10 ? twoDigits(day) : day
  })

export function getTomorrowDate() {
  const date = daysFromNow(1)
  return {
    ...describe(date),
    yyyy: date.getFullYear(),
    mm: twoDigits(date.getMonth() + 1),
    dd: twoDigits(date.getDate()),
  }
}
