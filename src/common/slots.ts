import { toTimestamp } from './time'

/**
 * Exchanges every two entries that stand the wrong way round. Not `sort`, because entries without an
 * hour compare with nothing and have to keep their places.
 */
function exchange<Entry>(entries: readonly Entry[], isAfter: (one: Entry, other: Entry) => boolean): Entry[] {
  const sorted = [...entries]
  for (let at = 0; at < sorted.length; at++) {
    for (let later = at + 1; later < sorted.length; later++) {
      const [one, other] = [sorted[at] as Entry, sorted[later] as Entry]
      if (isAfter(one, other)) [sorted[at], sorted[later]] = [other, one]
    }
  }
  return sorted
}

/** Dates joined by commas, earliest first. */
export const sorttime = (dates: string): string =>
  exchange(dates.split(','), (one, other) => toTimestamp(one) > toTimestamp(other)).join(',')

// "以下时间都可以" stands for any time and has no hour.
const startHour = (slot: string | undefined) => Number.parseInt(slot ?? '', 10) || 0

const startsAfter = (one?: string, other?: string) => startHour(other) > 0 && startHour(one) > startHour(other)

/** Visit slots such as "10:00-12:00" by their start. */
export const sortDoortime = (slots: readonly string[]): string[] => exchange(slots, startsAfter)

/** Records by the start of the slot that they hold in `value`. */
export const sortchueduleDoortime = <Entry extends { value?: string }>(entries: readonly Entry[]): Entry[] =>
  exchange(entries, (one, other) => startsAfter(one.value, other.value))
