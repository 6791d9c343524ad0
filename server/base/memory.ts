import { constants, PerformanceObserver } from 'node:perf_hooks'
import { getHeapStatistics } from 'node:v8'

/**
 * Measures the memory in use after each major garbage collection. Before a collection, the number would include
 * garbage.
 */

let inUse = 0

type Collection = PerformanceEntry & { detail: { kind: number } }

new PerformanceObserver((list) => {
  const collections = list.getEntries() as Collection[]
  if (!collections.some(({ detail }) => detail.kind === constants.NODE_PERFORMANCE_GC_MAJOR)) return
  const { used_heap_size, heap_size_limit } = getHeapStatistics()
  inUse = used_heap_size / heap_size_limit
}).observe({ entryTypes: ['gc'] })

/**
 * Returns the share of the memory in use, from 0 to 1. Returns each measurement only once, because it doesn't reflect
 * memory that was freed since.
 */
export function memoryInUse(): number {
  const last = inUse
  inUse = 0
  return last
}
