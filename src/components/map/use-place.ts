import { computed, onScopeDispose, shallowRef } from 'vue'
import { showRefusal } from '@/common/request/failure'
import { onNetworkChange } from '@/platform/network'
import type { MapPoint } from '@/types/map'
import type { Found, MapProvider, Suggestion } from './providers'

/** A point with what is known of it. It changes as a whole, so that nothing of an older point stays. */
export interface PinnedPlace {
  point: MapPoint
  /** The suggestion by which the point was chosen. */
  suggestion?: Suggestion
  found?: Found
  state: 'asking' | 'failed' | 'known'
}

/** The place below the pin of a map, whose address the map's company tells. */
export function usePlace(provider: MapProvider, start: MapPoint) {
  const place = shallowRef<PinnedPlace>({ point: start, state: 'asking' })
  let runningSearch: Promise<void>

  /** An answer that comes when the pin is elsewhere is dropped. */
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
  /** The text about the place, below the map. */
  const line = computed(() => place.value.suggestion?.line ?? place.value.found?.line ?? address.value)

  /** Answers once the address is there, or can't be had. A suggestion brings one along. */
  async function settle() {
    if (!address.value && place.value.state === 'failed') askAgain()
    while (!address.value && place.value.state === 'asking') await runningSearch
  }

  return { place, address, line, moveTo, askAgain, settle }
}
