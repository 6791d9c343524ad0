import { computed, reactive, ref, shallowReactive } from 'vue'
import { getServiceCategories, getServices } from '@/api/catalogue'
import { groupServices, hotCategory, type ServiceGroup } from '@/models/catalogue'
import { useGetlocation } from '@/store/modules/getlocation'
import { useCityPart, type CityPart } from './use-city-part'

const HOT = hotCategory.id

/**
 * The services of the current city by their categories, for `<category-services>`. The first category shows those
 * with a mark of the platform. `start` is the category that is open at first, where the city has it.
 */
export function useCategoryServices(mark: 'hot' | 'rec', start = HOT) {
  const location = useGetlocation()
  const categories = useCityPart(getServiceCategories)
  const currentTab = ref(HOT)
  /** The services of each category that was opened. */
  const goods = shallowReactive(new Map<number, CityPart<ServiceGroup[]>>())

  const servicelist = computed(() =>
    categories.data || categories.error ? [hotCategory, ...(categories.data ?? [])] : [],
  )
  /** The categories haven't loaded: only the hot services can be shown. */
  const isPartial = computed(() => Boolean(categories.error))
  /** Why there is nothing to show at all. */
  const error = computed(() => (goods.get(HOT)?.error && categories.error) || '')

  function partOf(id: number): CityPart<ServiceGroup[]> {
    const knownPart = goods.get(id)
    if (knownPart) return knownPart
    const part = useCityPart(async (cityid) => {
      const { data } = await getServices({
        cityid,
        category: id || '',
        [mark]: id === HOT ? 1 : 0,
        courierscreening: 0,
      })
      const category = id === HOT ? hotCategory : categories.data?.find((known) => known.id === id)
      return category ? groupServices(category, data) : []
    })
    goods.set(id, part)
    return part
  }

  function choose(id: number): Promise<void> {
    currentTab.value = id
    return partOf(id).load()
  }

  const begin = () => choose(categories.data?.some(({ id }) => id === start) ? start : HOT)

  let shownCity = location.sitecity.cid

  async function load() {
    // Prices differ between cities.
    if (location.sitecity.cid !== shownCity) goods.clear()
    shownCity = location.sitecity.cid
    // The same city may be announced again while the user looks at a category.
    const isOpen = goods.size > 0
    await Promise.all([isOpen ? choose(currentTab.value) : begin(), categories.load()])
    if (!isOpen && start !== HOT && currentTab.value === HOT) await begin()
  }

  return reactive({ servicelist, currentTab, goods, isPartial, error, choose, load })
}

export type CategoryServices = ReturnType<typeof useCategoryServices>
