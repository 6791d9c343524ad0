import { useLoad } from '@/composables/use-load'
import { position } from '@/platform/location'
import type { MapPoint } from '@/types/map'
import { destination, start } from '../query'

async function devicePosition(): Promise<MapPoint> {
  const { latitude, longitude } = await position()
  return { lat: latitude, lng: longitude }
}

/** Loads the route to the page's destination, from its start or from the position of the device. */
export const useDirections = <Route>(find: (from: MapPoint, to: MapPoint) => Promise<Route | undefined>) =>
  useLoad(async () => {
    const route = destination && (await find(start ?? (await devicePosition()), destination))
    if (!route) throw new Error('There is no way')
    return route
  })
