import { reactive } from 'vue'
import { onShow } from '@/platform/pages/index'

/**
 * Wraps the action of the buttons in a list's rows, so that it runs once at a time for each row. `isRunning` returns
 * whether it runs for a row. `renew` reloads a row after a failure, and when the user returns from the pages that the
 * action has opened.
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
      // The row may have changed in another window, or here with only the response lost.
      void renew?.(row.id)
      throw failure
    } finally {
      runningIds.delete(row.id)
    }
  }
  if (renew) onShow(() => lastId !== undefined && renew(lastId))

  return [run, ({ id }) => runningIds.has(id)]
}
