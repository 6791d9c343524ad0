import { useLoad } from '@/components/use-load'
import type { MapPoint } from '@/types/map'
import { destination, start } from '../query'

/** The way from the start to the destination of this page. */
export const useRoute = <Route>(find: (from: MapPoint, to: MapPoint) => Promise<Route | undefined>) =>
  useLoad(async () => {
    const route = start && destination && (await find(start, destination))
    if (!route) throw new Error('There is no way')
    return route
  })
