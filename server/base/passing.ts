import { state } from './world'

/**
 * What lasts for some minutes. What is over makes room for the new, so that nobody fills the memory by asking again and
 * again. There are `most` and no more, even if they come within a minute.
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
