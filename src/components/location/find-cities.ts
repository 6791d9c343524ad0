import type { ServiceCityRow } from '@/types/location'

/** The cities whose name or pinyin matches the text, which is read as a pattern. */
export function findCities(cities: ServiceCityRow[], text: string): ServiceCityRow[] {
  if (!text) return []
  try {
    const pattern = new RegExp(text)
    return cities.filter(({ name, pinyin }) => pattern.test(name) || pattern.test(pinyin))
  } catch {
    return []
  }
}
