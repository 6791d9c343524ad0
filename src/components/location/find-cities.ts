import type { ServiceCityRow } from '@/types/location'

const matchesPattern =
  (pattern: RegExp) =>
  ({ name, pinyin }: ServiceCityRow) =>
    pattern.test(name) || pattern.test(pinyin)

/** The cities whose name or pinyin matches the text, which is read as a pattern. Those that begin with it come first. */
export function findCities(cities: ServiceCityRow[], text: string): ServiceCityRow[] {
  if (!text) return []
  try {
    const found = cities.filter(matchesPattern(new RegExp(text)))
    const first = found.filter(matchesPattern(new RegExp(`^(?:${text})`)))
    return [...new Set([...first, ...found])]
  } catch {
    return []
  }
}
