import type { ServiceCityRow } from '@/types/location'

/** Returns the cities whose name or pinyin matches the text, which is used as a regular expression. */
export function findCities(cities: ServiceCityRow[], text: string): ServiceCityRow[] {
  if (!text) return []
  try {
    const pattern = new RegExp(text)
    return cities.filter(({ name, pinyin }) => pattern.test(name) || pattern.test(pinyin))
  } catch {
    return []
  }
}
