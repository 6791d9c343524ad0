import type { MapPoint } from '@/types/map'

/** The centre of maps while the device's position is unknown. */
export const defaultPosition: MapPoint = { lat: 32, lng: 120 }

const readDegrees = (value: unknown, limit: number) => {
  const degrees = typeof value === 'string' && value.trim() ? Number(value) : value
  return typeof degrees === 'number' && Math.abs(degrees) <= limit ? degrees : undefined
}

/** Parses a position. Returns `undefined` unless both values are valid degrees. */
export function readPoint(longitude: unknown, latitude: unknown): MapPoint | undefined {
  const [lng, lat] = [readDegrees(longitude, 180), readDegrees(latitude, 90)]
  return lng === undefined || lat === undefined ? undefined : { lat, lng }
}

/** Parses longitude and latitude joined by a comma. */
export function readPosition(text: unknown): MapPoint | undefined {
  const parts = typeof text === 'string' ? text.split(',') : []
  return parts.length === 2 ? readPoint(...(parts as [string, string])) : undefined
}

export const positionText = ({ lng, lat }: MapPoint) => `${lng},${lat}`

/**
 * Returns the points of an encoded route. Its numbers alternate between latitude and longitude. The first point is in
 * degrees, each later number is the difference from the previous point in millionths of a degree.
 */
export function decodeRoute(encoded: readonly number[]): MapPoint[] {
  const degrees = [...encoded]
  for (let at = 2; at < degrees.length; at++) degrees[at] = degrees[at - 2]! + degrees[at]! / 1_000_000
  return Array.from({ length: Math.floor(degrees.length / 2) }, (_, at) => ({
    lat: degrees[at * 2]!,
    lng: degrees[at * 2 + 1]!,
  }))
}

/** Parses a route of positions joined by ";". */
export const readRoute = (text: string) => text.split(';').flatMap((position) => readPosition(position) ?? [])
