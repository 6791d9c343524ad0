import { computed } from 'vue'
import { getHomeIndex } from '@/api/catalogue'
import { useCategoryServices } from '@/components/catalogue/use-category-services'
import { useCityData } from '@/components/catalogue/use-city-data'
import { tickerLines } from '@/models/catalogue'

/** Loads the home page of the current city. Its parts load independently. */
export function useHome() {
  const index = useCityData(getHomeIndex)
  const services = useCategoryServices('hot')

  const noticelist = computed(() => (index.data ? tickerLines(index.data) : []))
  const navlist = computed(() => index.data?.nav ?? [])
  /** The error, if no part of the page has loaded. */
  const error = computed(() => services.error && index.error)

  const loadInfo = () => Promise.all([index.load(), services.load()])

  return { index, services, noticelist, navlist, error, loadInfo }
}
