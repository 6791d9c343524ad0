import { useLoad } from '@/composables/use-load'
import { position } from '@/platform/location'
import type { MapPoint } from '@/types/map'
import { destination, start } from '../query'

async function here(): Promise<MapPoint> {
  const { latitude, longitude } = await position()
  return { lat: latitude, lng: longitude }
}

/** The way to the destination of this page, from its start or from where the device is. */
export const useDirections = <Route>(find: (from: MapPoint, to: MapPoint) => Promise<Route | undefined>) =>
  useLoad(async () => {
    const route = destination && (await find(start ?? (await here()), destination))
    if (!route) throw new Error('There is no way')
    return route
  })
