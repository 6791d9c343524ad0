import { constants, PerformanceObserver } from 'node:perf_hooks'
import { getHeapStatistics } from 'node:v8'

/** Measures how full the memory of this process is, after each garbage collection: before it nobody can know. */

let inUse = 0

type Collection = PerformanceEntry & { detail: { kind: number } }

new PerformanceObserver((list) => {
  const collections = list.getEntries() as Collection[]
  if (!collections.some(({ detail }) => detail.kind === constants.NODE_PERFORMANCE_GC_MAJOR)) return
  const { used_heap_size, heap_size_limit } = getHeapStatistics()
  inUse = used_heap_size / heap_size_limit
}).observe({ entryTypes: ['gc'] })

/** From 0 to 1. Answers each measurement only once: memory that was freed since then still counts in it. */
export function memoryInUse(): number {
  const last = inUse
  inUse = 0
  return last
}
