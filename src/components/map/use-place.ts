import { computed, onScopeDispose, shallowRef } from 'vue'
import { showRefusal } from '@/common/request/failure'
import { onNetworkChange } from '@/platform/network'
import type { MapPoint } from '@/types/map'
import type { FoundAddress, MapProvider, Suggestion } from './providers'

/** A point with its address. It is always replaced as a whole, so that no data of an earlier point remains. */
export interface PinnedPlace {
  point: MapPoint
  /** The suggestion that the user chose. */
  suggestion?: Suggestion
  found?: FoundAddress
  state: 'asking' | 'failed' | 'known'
}

/** Holds the place below the pin of a map, and looks up its address. */
export function usePlace(provider: MapProvider, start: MapPoint) {
  const place = shallowRef<PinnedPlace>({ point: start, state: 'asking' })
  let runningSearch: Promise<void>

  /** Looks up the address. Ignores the response if the pin has moved meanwhile. */
  async function findAddress() {
    const asked = (place.value = { ...place.value, state: 'asking' })
    const found = await provider.find(asked.point).catch(showRefusal)
    if (place.value === asked) place.value = { ...asked, found: found || undefined, state: found ? 'known' : 'failed' }
  }
  const retry = () => void (runningSearch = findAddress())

  function moveTo(point: MapPoint, suggestion?: Suggestion) {
    place.value = { point, suggestion, state: 'asking' }
    retry()
  }
  retry()
  onScopeDispose(onNetworkChange((type) => type !== 'none' && place.value.state === 'failed' && retry()))

  const address = computed(() => place.value.found?.address || place.value.suggestion?.address || '')
  /** The text below the map. */
  const caption = computed(() => place.value.suggestion?.caption ?? place.value.found?.caption ?? address.value)

  /** Resolves once the address is known or can't be found. A suggestion already has an address. */
  async function waitForAddress() {
    if (!address.value && place.value.state === 'failed') retry()
    while (!address.value && place.value.state === 'asking') await runningSearch
  }

  return { place, address, caption, moveTo, retry, waitForAddress }
}
