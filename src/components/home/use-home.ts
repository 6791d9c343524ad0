import { ref, shallowReactive, shallowRef } from 'vue'
import { getHomeIndex, getHomeServices, getServiceCategories, type CityId } from '@/api/catalogue'
import { failureMessage, tellRefusal } from '@/common/request/failure'
import { groupServices, hotCategory, tickerLines, type ServiceGroup } from '@/models/catalogue'
import { useGetlocation } from '@/store/modules/getlocation'
import type { ServiceCategory, ServiceGoodsRow, Shortcut } from '@/types/catalogue'

const HOT = hotCategory.id

/** What the server has for the home page of the current city. What is shown stays until newer content has arrived. */
export function useHome() {
  const location = useGetlocation()
  const cityid = (): CityId => location.sitecity.cid ?? ''

  const noticelist = shallowRef<string[]>([])
  const navlist = shallowRef<Shortcut[]>([])
  const servicelist = shallowRef<ServiceCategory[]>([])
  const currentTab = ref(HOT)
  /** Each opened category's services, or that they could not be loaded. */
  const goods = shallowReactive(new Map<number, ServiceGroup[] | 'failed'>())
  /** Why there is nothing to show. */
  const error = ref('')
  let running: { city: CityId; done: Promise<void> } | undefined

  /** News of the city come close together at the start; one request answers them all. */
  function loadInfo(): Promise<void> {
    const city = cityid()
    if (running?.city === city) return running.done
    const done = load(city).finally(() => {
      if (running?.done === done) running = undefined
    })
    running = { city, done }
    return done
  }

  /** An answer for a city that no longer applies is dropped. */
  async function load(city: CityId) {
    error.value = ''
    try {
      const [index, categories, hot] = await Promise.all([
        getHomeIndex(city),
        getServiceCategories(city),
        getHomeServices(city, 'hot'),
      ])
      if (city !== cityid()) return
      noticelist.value = tickerLines(index)
      navlist.value = index.nav ?? []
      servicelist.value = [hotCategory, ...categories]
      currentTab.value = HOT
      goods.clear()
      place(hotCategory, hot.data)
    } catch (failure) {
      if (city !== cityid()) return
      if (servicelist.value.length) tellRefusal(failure)
      else error.value = failureMessage(failure)
    }
  }

  async function getgoodslist(id: number) {
    const categories = servicelist.value
    const category = categories.find((known) => known.id === id)
    if (!category) return
    if (goods.get(id) === 'failed') goods.delete(id)
    try {
      const { data } = await getHomeServices(cityid(), id === HOT ? 'hot' : id)
      if (categories === servicelist.value) place(category, data)
    } catch (failure) {
      if (categories !== servicelist.value) return
      if (goods.has(id)) tellRefusal(failure)
      else goods.set(id, 'failed')
    }
  }

  const place = (category: ServiceCategory, rows: ServiceGoodsRow[]) =>
    goods.set(category.id, groupServices(category, rows))

  function itemclick(id: number) {
    currentTab.value = id
    void getgoodslist(id)
  }

  return { noticelist, navlist, servicelist, currentTab, goods, error, loadInfo, getgoodslist, itemclick }
}
