import { shallowReactive } from 'vue'
import type { CityId } from '@/api/catalogue'
import { failureMessage, showRefusal } from '@/common/request/failure'
import { useGetlocation } from '@/store/modules/getlocation'

export interface CityPart<Part> {
  /** Stays until newer content has arrived. */
  data: Part | undefined
  /** Why there is none. */
  error: string
  load: () => Promise<void>
}

/** A part of a page that the server has for the current city. An answer for a city that no longer applies is dropped. */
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
    /** News of the city come close together at the start; one request answers them all. */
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
