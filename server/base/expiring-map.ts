import { state } from './world'

/**
 * Values that last for some minutes. Old ones make room for new ones, and there are never more than `most`, so nobody
 * can fill the memory by asking again and again.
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
