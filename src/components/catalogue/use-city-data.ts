import { shallowReactive } from 'vue'
import type { CityId } from '@/api/catalogue'
import { failureMessage, showRefusal } from '@/common/request/failure'
import { useGetlocation } from '@/store/modules/getlocation'

export interface CityData<Data> {
  /** Kept until newer data has loaded. */
  data: Data | undefined
  /** Why there is no data. */
  error: string
  load: () => Promise<void>
}

/** Loads data for the current city. Drops the response if the city has changed meanwhile. */
export function useCityData<Data>(request: (city: CityId) => Promise<Data>): CityData<Data> {
  const location = useGetlocation()
  const cityid = (): CityId => location.sitecity.cid ?? ''
  let runningRequest: { city: CityId; done: Promise<void> } | undefined

  async function loadFor(city: CityId) {
    result.error = ''
    try {
      const response = await request(city)
      if (city === cityid()) result.data = response
    } catch (failure) {
      if (city !== cityid()) return
      if (result.data) showRefusal(failure)
      else result.error = failureMessage(failure)
    }
  }

  const result: CityData<Data> = shallowReactive({
    data: undefined,
    error: '',
    /** Several events at the start call `load`. Calls for the same city share one request. */
    load: () => {
      const city = cityid()
      if (runningRequest?.city === city) return runningRequest.done
      const done = loadFor(city).finally(() => {
        if (runningRequest?.done === done) runningRequest = undefined
      })
      runningRequest = { city, done }
      return done
    },
  })
  return result
}
