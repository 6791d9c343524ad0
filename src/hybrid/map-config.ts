import { config, networkTimeout } from '@/config'
import { http } from '@/platform/http'
import type { MapApi, MapConfig } from '@/types/location'

/** Packaged pages ask the platform on their own, without a login. */
async function ask<T>(path: string, query: Record<string, string> = {}): Promise<T> {
  const { data, errMsg } = await http({
    method: 'GET',
    url: `${config.appurl}/v1/rededa/mapconfig/${path}?${new URLSearchParams({ type: '0', ...query })}`,
    headers: {},
    timeout: networkTimeout.request,
  })
  const answer = (data as { data?: T } | undefined)?.data
  if (!answer) throw new Error(`The map has no key: ${errMsg}`)
  return answer
}

/** The configuration of a kind of call. */
export const getMapConfig = (apiUrl: MapApi) => ask<MapConfig>('getMapConfig', { platform: '2', apiUrl })

/** The configuration that holds for the platform's own choice of company. */
export async function getFirstMapConfig(): Promise<MapConfig> {
  const [first] = await ask<MapConfig[]>('index')
  if (!first) throw new Error('No map is configured')
  return first
}

/** Asks until there is an answer, which then holds for the life of the page. */
export function once<T>(ask: () => Promise<T>): () => Promise<T> {
  let answer: Promise<T> | undefined
  return () =>
    (answer ??= ask().catch((error: unknown) => {
      answer = undefined
      throw error
    }))
}
