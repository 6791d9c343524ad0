import { computed, ref, shallowReactive, shallowRef } from 'vue'
import { getHomeIndex, getHomeServices, getServiceCategories, type CityId } from '@/api/catalogue'
import { failureMessage, tellRefusal } from '@/common/request/failure'
import { groupServices, hotCategory, tickerLines, type ServiceGroup } from '@/models/catalogue'
import { useGetlocation } from '@/store/modules/getlocation'
import type { HomeIndexData, ServiceCategory } from '@/types/catalogue'

const HOT = hotCategory.id

/**
 * What the server has for the home page of the current city. Its parts load each for itself; what is shown
 * stays until newer content has arrived, but for the services of another city, whose prices differ.
 */
export function useHome() {
  const location = useGetlocation()
  const cityid = (): CityId => location.sitecity.cid ?? ''

  const index = shallowRef<HomeIndexData>()
  const categories = shallowRef<ServiceCategory[]>()
  const currentTab = ref(HOT)
  /** Each opened category's services, or that they could not be loaded. */
  const goods = shallowReactive(new Map<number, ServiceGroup[] | 'failed'>())
  /** Why the other parts could not be loaded. */
  const failures = shallowReactive<{ index?: string; categories?: string }>({})

  const noticelist = computed(() => (index.value ? tickerLines(index.value) : []))
  const navlist = computed(() => index.value?.nav ?? [])
  const servicelist = computed(() =>
    categories.value || failures.categories ? [hotCategory, ...(categories.value ?? [])] : [],
  )
  /** Why there is nothing to show at all. */
  const error = computed(() => (goods.get(HOT) === 'failed' && failures.categories && failures.index) || '')

  let shownCity = cityid()
  let running: { city: CityId; done: Promise<unknown> } | undefined

  /** News of the city come close together at the start; one request answers them all. */
  function loadInfo(): Promise<unknown> {
    const city = cityid()
    if (running?.city === city) return running.done
    if (city !== shownCity) goods.clear()
    shownCity = city
    currentTab.value = HOT
    const done = Promise.all([
      loadPart('index', index, getHomeIndex),
      loadPart('categories', categories, getServiceCategories),
      getgoodslist(HOT),
    ]).finally(() => {
      if (running?.done === done) running = undefined
    })
    running = { city, done }
    return done
  }

  /** An answer for a city that no longer applies is dropped. */
  async function loadPart<Part>(
    name: keyof typeof failures,
    part: { value: Part | undefined },
    ask: (city: CityId) => Promise<Part>,
  ) {
    const city = cityid()
    failures[name] = undefined
    try {
      const answer = await ask(city)
      if (city === cityid()) part.value = answer
    } catch (failure) {
      if (city !== cityid()) return
      if (part.value) tellRefusal(failure)
      else failures[name] = failureMessage(failure)
    }
  }

  async function getgoodslist(id: number) {
    const city = cityid()
    if (goods.get(id) === 'failed') goods.delete(id)
    try {
      const { data } = await getHomeServices(city, id === HOT ? 'hot' : id)
      const category = id === HOT ? hotCategory : categories.value?.find((known) => known.id === id)
      if (city === cityid() && category) goods.set(id, groupServices(category, data))
    } catch (failure) {
      if (city !== cityid()) return
      if (goods.has(id)) tellRefusal(failure)
      else goods.set(id, 'failed')
    }
  }

  function itemclick(id: number) {
    currentTab.value = id
    void getgoodslist(id)
  }

  return {
    index,
    noticelist,
    navlist,
    servicelist,
    currentTab,
    goods,
    failures,
    error,
    loadInfo,
    getgoodslist,
    itemclick,
  }
}
