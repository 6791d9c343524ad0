import { toTimestamp } from './time'

/**
 * Sorts by swapping every pair that is in the wrong order. `sort` doesn't work here: entries without an hour have no
 * order and must stay in place.
 */
function swapSort<Entry>(entries: readonly Entry[], isAfter: (one: Entry, other: Entry) => boolean): Entry[] {
  const sorted = [...entries]
  for (let at = 0; at < sorted.length; at++) {
    for (let later = at + 1; later < sorted.length; later++) {
      const [one, other] = [sorted[at] as Entry, sorted[later] as Entry]
      if (isAfter(one, other)) [sorted[at], sorted[later]] = [other, one]
    }
  }
  return sorted
}

/** Sorts dates that are joined by commas. */
export const sorttime = (dates: string): string =>
  swapSort(dates.split(','), (one, other) => toTimestamp(one) > toTimestamp(other)).join(',')

// "以下时间都可以" (any time) has no hour.
const startHour = (slot: string | undefined) => Number.parseInt(slot ?? '', 10) || 0

const startsAfter = (one?: string, other?: string) => startHour(other) > 0 && startHour(one) > startHour(other)

/** Sorts visit slots such as "10:00-12:00" by their start. */
export const sortDoortime = (slots: readonly string[]): string[] => swapSort(slots, startsAfter)

/** Sorts records by the start of the slot in their `value`. */
export const sortchueduleDoortime = <Entry extends { value?: string }>(entries: readonly Entry[]): Entry[] =>
  swapSort(entries, (one, other) => startsAfter(one.value, other.value))
