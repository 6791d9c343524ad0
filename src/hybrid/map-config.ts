import { config, networkTimeout } from '@/config'
import { http } from '@/platform/http'
import { MapConfig, type MapApi } from '@/types/location'
import { list, needed, read, record, type Reader } from '@/types/reader'

/** Requests a map configuration. Packaged pages do this without a login. */
async function requestConfig<T>(path: string, reads: Reader<T>, query: Record<string, string> = {}): Promise<T> {
  const { data, errMsg } = await http({
    method: 'GET',
    url: `${config.appurl}/v1/rededa/mapconfig/${path}?${new URLSearchParams({ type: '0', ...query })}`,
    headers: {},
    timeout: networkTimeout.request,
  })
  const response = read(record({ data: needed(reads) }), data)
  if (!response) throw new Error(`The map has no key: ${errMsg}`)
  return response.data
}

/** Returns the configuration for a kind of request. */
export const getMapConfig = (apiUrl: MapApi) => requestConfig('getMapConfig', MapConfig, { platform: '2', apiUrl })

/** Returns the configuration of the map company that the platform has chosen. */
export async function getFirstMapConfig(): Promise<MapConfig> {
  const [first] = await requestConfig('index', list(MapConfig))
  if (!first) throw new Error('No map is configured')
  return first
}

/** Caches the first successful response for the life of the page. */
export function once<T>(ask: () => Promise<T>): () => Promise<T> {
  let request: Promise<T> | undefined
  return () =>
    (request ??= ask().catch((error: unknown) => {
      request = undefined
      throw error
    }))
}
