import { reactive } from 'vue'
import { onShow } from '@/platform/pages/index'

/**
 * What the buttons of a list's rows do, for each row once at a time; the second value says whether a row waits for
 * its answer. `renew` shows what has become of a row after a failure, and once the user is back from the pages that it
 * has led to.
 */
export function useRowAction<Row extends { id: number }, Args extends unknown[]>(
  action: (row: Row, ...args: Args) => unknown,
  renew?: (id: number) => unknown,
): [run: (row: Row, ...args: Args) => Promise<void>, isRunning: (row: Row) => boolean] {
  const runningIds = reactive(new Set<number>())
  let lastId: number | undefined

  async function run(row: Row, ...args: Args) {
    if (runningIds.has(row.id)) return
    lastId = row.id
    runningIds.add(row.id)
    try {
      await action(row, ...args)
    } catch (failure) {
      // The row may have changed elsewhere, or here with only the answer lost.
      void renew?.(row.id)
      throw failure
    } finally {
      runningIds.delete(row.id)
    }
  }
  if (renew) onShow(() => lastId !== undefined && renew(lastId))

  return [run, ({ id }) => runningIds.has(id)]
}
