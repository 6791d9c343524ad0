import { computed, ref } from 'vue'
import type { CityId } from '@/api/catalogue'
import { useKept } from '@/platform/pages'
import type { BookingOpener, SitterChoiceLists } from '@/types/booking'

/**
 * The sitters whom the user wants to be asked first, and those never to be asked. The page offers `opener` to their
 * list. Sitters to be asked first count only in the city for which they were chosen.
 */
export function useSitterWishes(cityid: () => CityId = () => '') {
  const chosenSitters = ref({ dispatch: '', notdispatch: '', cityid: cityid() })
  useKept('sitters', chosenSitters)

  const sitters = computed((): SitterChoiceLists => {
    const { dispatch, notdispatch, cityid: city } = chosenSitters.value
    return { dispatch: city === cityid() ? dispatch : '', notdispatch }
  })

  const opener: Pick<BookingOpener, 'chooseCourier'> = {
    chooseCourier({ type, list }) {
      chosenSitters.value = { ...sitters.value, [type === 1 ? 'dispatch' : 'notdispatch']: list, cityid: cityid() }
    },
  }

  return { sitters, opener }
}
