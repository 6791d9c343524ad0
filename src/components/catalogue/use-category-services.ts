import { computed, reactive, ref, shallowReactive } from 'vue'
import { getServiceCategories, getServices } from '@/api/catalogue'
import { groupServices, hotCategory, type ServiceGroup } from '@/models/catalogue'
import { useGetlocation } from '@/store/modules/getlocation'
import { useCityData, type CityData } from './use-city-data'

const HOT = hotCategory.id

/**
 * The services of the current city by category, for `<category-services>`. The first category has the services that the
 * platform has marked as hot or recommended. `start` is the category to open first, if the city has it.
 */
export function useCategoryServices(mark: 'hot' | 'rec', start = HOT) {
  const location = useGetlocation()
  const categories = useCityData(getServiceCategories)
  const currentTab = ref(HOT)
  /** The services of the categories that were opened, by the category's id. */
  const goods = shallowReactive(new Map<number, CityData<ServiceGroup[]>>())

  const servicelist = computed(() =>
    categories.data || categories.error ? [hotCategory, ...(categories.data ?? [])] : [],
  )
  /** Whether the categories have failed to load. Only the hot services can then be shown. */
  const isPartial = computed(() => Boolean(categories.error))
  /** The error message if neither categories nor services have loaded. */
  const error = computed(() => (goods.get(HOT)?.error && categories.error) || '')

  function dataOf(id: number): CityData<ServiceGroup[]> {
    const knownData = goods.get(id)
    if (knownData) return knownData
    const categoryData = useCityData(async (cityid) => {
      const { data } = await getServices({
        cityid,
        category: id || '',
        [mark]: id === HOT ? 1 : 0,
        courierscreening: 0,
      })
      const category = id === HOT ? hotCategory : categories.data?.find((row) => row.id === id)
      return category ? groupServices(category, data) : []
    })
    goods.set(id, categoryData)
    return categoryData
  }

  function choose(id: number): Promise<void> {
    currentTab.value = id
    return dataOf(id).load()
  }

  const openFirstCategory = () => choose(categories.data?.some(({ id }) => id === start) ? start : HOT)

  let shownCity = location.sitecity.cid

  async function load() {
    // Prices differ between cities.
    if (location.sitecity.cid !== shownCity) goods.clear()
    shownCity = location.sitecity.cid
    // `load` may run again for the same city while the user looks at a category.
    const isOpen = goods.size > 0
    await Promise.all([isOpen ? choose(currentTab.value) : openFirstCategory(), categories.load()])
    if (!isOpen && start !== HOT && currentTab.value === HOT) await openFirstCategory()
  }

  return reactive({ servicelist, currentTab, goods, isPartial, error, choose, load })
}

export type CategoryServices = ReturnType<typeof useCategoryServices>
