/*
 * Asks AMap for place suggestions, the address at a position and the steps of a drive. Each call
 * goes through `request`, which adds the base URL and passes the reader to `requestMap`. A missing
 * reply comes back as `undefined`, so callers must handle that.
 */
import { config } from '@/config'
import { positionText } from '@/models/map'
import { AmapAddress, AmapDrive, AmapTip } from '@/types/amap'
import type { MapPoint } from '@/types/map'
import { list, optional, record, type Reader } from '@/types/reader'
import { requestMap } from './map'

/** AMap's web service. Positions are texts with the longitude first. */

const request = <Reply>(path: string, reads: Reader<Reply>, query: Record<string, string>) =>
  requestMap(config.amapurl + path, query, reads, '1')

/**
 * The caller supplies the key here, while the other two calls take it from `config`.
 */
export const suggestAmapPlaces = async (key: string, keywords: string, near: MapPoint) =>
  (
    await request('/v3/assistant/inputtips', record({ tips: optional(list(AmapTip)) }), {
      key,
      keywords,
      location: positionText(near),
    })
  )?.tips

export const findAmapAddress = (position: MapPoint) =>
  request('/v3/geocode/regeo', AmapAddress, { key: config.amapkey, location: positionText(position), output: 'JSON' })

/**
 * Only the first path counts. With an empty `paths`, `[0]?.steps` gives `undefined` instead of
 * throwing.
 */
export const findAmapDrive = async (from: MapPoint, to: MapPoint) =>
  (
    await request('/v3/direction/driving', AmapDrive, {
      key: config.amapkey,
      origin: positionText(from),
      destination: positionText(to),
    })
  )?.route.paths[0]?.steps
