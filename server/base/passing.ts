import { state } from './world'

/**
 * Values that last for some minutes. Old ones make room for new ones, and there are never more than `most`, so nobody
 * can fill the memory by asking again and again.
 */
export function passing<Value>(most = 100_000) {
  const kept = state(() => new Map<string, { value: Value; until: number }>())

  return {
    get(name: string): Value | undefined {
      const known = kept().get(name)
      return known && known.until > Date.now() ? known.value : undefined
    },
    set(name: string, value: Value, minutes: number) {
      kept().delete(name)
      for (const [oldest, { until }] of kept()) {
        if (until > Date.now() && kept().size < most) break
        kept().delete(oldest)
      }
      kept().set(name, { value, until: Date.now() + minutes * 60_000 })
    },
    delete: (name: string) => void kept().delete(name),
  }
}
