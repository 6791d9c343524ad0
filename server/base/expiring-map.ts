import { state } from './world'

/**
 * A map whose values expire after some minutes. The oldest entries are removed when there are more than `most`, so that
 * repeated requests can't fill the memory.
 */
export function expiringMap<Value>(most = 100_000) {
  const entries = state(() => new Map<string, { value: Value; until: number }>())

  return {
    get(name: string): Value | undefined {
      const entry = entries().get(name)
      return entry && entry.until > Date.now() ? entry.value : undefined
    },
    set(name: string, value: Value, minutes: number) {
      entries().delete(name)
      for (const [oldest, { until }] of entries()) {
        if (until > Date.now() && entries().size < most) break
        entries().delete(oldest)
      }
      entries().set(name, { value, until: Date.now() + minutes * 60_000 })
    },
    delete: (name: string) => void entries().delete(name),
  }
}
