import { expiringMap } from './expiring-map'

/** Limits how often something may happen within some minutes. Each name has its own count. */
export function limit(times: number, minutes: number) {
  const pastTimes = expiringMap<number[]>()
  const recentTimes = (name: string) => (pastTimes.get(name) ?? []).filter((at) => at > Date.now() - minutes * 60_000)

  return {
    isReached: (name: string) => recentTimes(name).length >= times,
    count: (name: string) => pastTimes.set(name, [...recentTimes(name), Date.now()], minutes),
    forget: pastTimes.delete,
  }
}
