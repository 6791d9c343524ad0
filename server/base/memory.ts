import { constants, PerformanceObserver } from 'node:perf_hooks'
import { getHeapStatistics } from 'node:v8'

/** How much of the memory that this process may take is in use. Only a collection of garbage tells, so each does. */

let inUse = 0

type Collection = PerformanceEntry & { detail: { kind: number } }

new PerformanceObserver((list) => {
  const collections = list.getEntries() as Collection[]
  if (!collections.some(({ detail }) => detail.kind === constants.NODE_PERFORMANCE_GC_MAJOR)) return
  const { used_heap_size, heap_size_limit } = getHeapStatistics()
  inUse = used_heap_size / heap_size_limit
}).observe({ entryTypes: ['gc'] })

/** From 0 to 1, once for each collection: what was let go since still counts until the next one. */
export function memoryInUse(): number {
  const last = inUse
  inUse = 0
  return last
}
