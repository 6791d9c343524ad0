import { computed, onScopeDispose, shallowRef } from 'vue'
import { showRefusal } from '@/common/request/failure'
import { onNetworkChange } from '@/platform/network'
import type { MapPoint } from '@/types/map'
import type { Found, MapProvider, Suggestion } from './providers'

/** A point with its address. It is always replaced as a whole, so that no data of an earlier point remains. */
export interface PinnedPlace {
  point: MapPoint
  /** The suggestion that the user chose. */
  suggestion?: Suggestion
  found?: Found
  state: 'asking' | 'failed' | 'known'
}

/** Holds the place below the pin of a map, and looks up its address. */
export function usePlace(provider: MapProvider, start: MapPoint) {
  const place = shallowRef<PinnedPlace>({ point: start, state: 'asking' })
  let runningSearch: Promise<void>

  /** Looks up the address. Ignores the response if the pin has moved meanwhile. */
  async function ask() {
    const asked = (place.value = { ...place.value, state: 'asking' })
    const found = await provider.find(asked.point).catch(showRefusal)
    if (place.value === asked) place.value = { ...asked, found: found || undefined, state: found ? 'known' : 'failed' }
  }
  const askAgain = () => void (runningSearch = ask())

  function moveTo(point: MapPoint, suggestion?: Suggestion) {
    place.value = { point, suggestion, state: 'asking' }
    askAgain()
  }
  askAgain()
  onScopeDispose(onNetworkChange((type) => type !== 'none' && place.value.state === 'failed' && askAgain()))

  const address = computed(() => place.value.found?.address || place.value.suggestion?.address || '')
  /** The text below the map. */
  const line = computed(() => place.value.suggestion?.line ?? place.value.found?.line ?? address.value)

  /** Resolves once the address is known or can't be found. A suggestion already has an address. */
  async function settle() {
    if (!address.value && place.value.state === 'failed') askAgain()
    while (!address.value && place.value.state === 'asking') await runningSearch
  }

  return { place, address, line, moveTo, askAgain, settle }
}
