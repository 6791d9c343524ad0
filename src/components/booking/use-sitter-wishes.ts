import { ref } from 'vue'
import { useSavedState } from '@/platform/pages'
import type { BookingOpener, SitterChoiceLists } from '@/types/booking'

/**
 * The sitters whom the user wants to be asked first, and those never to be asked. The page offers `opener` to their
 * list.
 */
export function useSitterWishes() {
  const sitters = ref<SitterChoiceLists>({ dispatch: '', notdispatch: '' })
  useSavedState('sitters', sitters)

  const opener: Pick<BookingOpener, 'chooseCourier'> = {
    chooseCourier({ type, list }) {
      sitters.value[type === 1 ? 'dispatch' : 'notdispatch'] = list
    },
  }

  return { sitters, opener }
}
