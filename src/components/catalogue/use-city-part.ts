import { shallowReactive } from 'vue'
import type { CityId } from '@/api/catalogue'
import { failureMessage, showRefusal } from '@/common/request/failure'
import { useGetlocation } from '@/store/modules/getlocation'

export interface CityPart<Part> {
  /** Kept until newer data has loaded. */
  data: Part | undefined
  /** Why there is no data. */
  error: string
  load: () => Promise<void>
}

/** Loads data for the current city. Drops the response if the city has changed meanwhile. */
export function useCityPart<Part>(ask: (city: CityId) => Promise<Part>): CityPart<Part> {
  const location = useGetlocation()
  const cityid = (): CityId => location.sitecity.cid ?? ''
  let runningRequest: { city: CityId; done: Promise<void> } | undefined

  async function askFor(city: CityId) {
    part.error = ''
    try {
      const answer = await ask(city)
      if (city === cityid()) part.data = answer
    } catch (failure) {
      if (city !== cityid()) return
      if (part.data) showRefusal(failure)
      else part.error = failureMessage(failure)
    }
  }

  const part: CityPart<Part> = shallowReactive({
    data: undefined,
    error: '',
    /** Several events at the start call `load`. Calls for the same city share one request. */
    load: () => {
      const city = cityid()
      if (runningRequest?.city === city) return runningRequest.done
      const done = askFor(city).finally(() => {
        if (runningRequest?.done === done) runningRequest = undefined
      })
      runningRequest = { city, done }
      return done
    },
  })
  return part
}
