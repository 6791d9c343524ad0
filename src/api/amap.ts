import { config } from '@/config'
import { positionText } from '@/models/map'
import type { MapPoint } from '@/types/map'
import { askMap } from './map'

/** AMap's web service. Positions are texts, the longitude first. */

const ask = <Reply>(path: string, query: Record<string, string>) => askMap<Reply>(config.amapurl + path, query, '1')

interface AmapTip {
  name: string
  district: string
  /** Empty for what is no place, such as a bus line. */
  location: string | []
  address: string | []
}

export const suggestAmapPlaces = async (key: string, keywords: string, near: MapPoint) =>
  (await ask<{ tips?: AmapTip[] }>('/v3/assistant/inputtips', { key, keywords, location: positionText(near) }))?.tips

interface AmapAddress {
  regeocode: { formatted_address: string | [] }
}

export const findAmapAddress = (position: MapPoint) =>
  ask<AmapAddress>('/v3/geocode/regeo', { key: config.amapkey, location: positionText(position), output: 'JSON' })

interface AmapStep {
  instruction: string
  /** Points of longitude and latitude, joined by ";". */
  polyline: string
}

export const findAmapDrive = async (from: MapPoint, to: MapPoint) =>
  (
    await ask<{ route?: { paths?: { steps: AmapStep[] }[] } }>('/v3/direction/driving', {
      key: config.amapkey,
      origin: positionText(from),
      destination: positionText(to),
    })
  )?.route?.paths?.[0]?.steps
