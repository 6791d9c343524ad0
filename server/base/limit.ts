import { passing } from './passing'

/** What may happen only so many times within some minutes, counted for each name. */
export function limit(times: number, minutes: number) {
  const past = passing<number[]>()
  const recent = (name: string) => (past.get(name) ?? []).filter((at) => at > Date.now() - minutes * 60_000)

  return {
    isReached: (name: string) => recent(name).length >= times,
    count: (name: string) => past.set(name, [...recent(name), Date.now()], minutes),
    forget: past.delete,
  }
}
