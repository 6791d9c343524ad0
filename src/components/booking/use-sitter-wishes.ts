import { ref } from 'vue'
import { useSavedState } from '@/platform/pages'
import type { BookingOpener, SitterChoiceLists } from '@/types/booking'

/** Holds the user's preferred and excluded sitters. The page exposes `opener` to the page that selects them. */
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
