import { browserPermission, withExplanation } from './permissions'
import { PhoneFailure } from './phone-failure'
import { simulateService } from './phone/simulate'

export interface Position {
  longitude: number
  latitude: number
}

export type PositionRefusal = 'denied' | 'unavailable' | 'timeout'

export class PositionFailure extends PhoneFailure {
  constructor(readonly kind: PositionRefusal) {
    super(kind === 'denied' ? '定位权限未开启' : '定位失败，请稍后重试')
  }
}

const refusals: Record<number, PositionRefusal> = { 1: 'denied', 2: 'unavailable', 3: 'timeout' }

/** Returns the position of the device. Asks the user for the permission if necessary. */
export const position = (): Promise<Position> =>
  withExplanation(
    'ACCESS_FINE_LOCATION',
    () =>
      new Promise((resolve, reject) => {
        if (!('geolocation' in navigator)) return reject(new PositionFailure('unavailable'))
        navigator.geolocation.getCurrentPosition(
          ({ coords: { longitude, latitude } }) => resolve({ longitude, latitude }),
          ({ code }) => reject(new PositionFailure(refusals[code] ?? 'unavailable')),
          { timeout: 10_000, maximumAge: 60_000 },
        )
      }),
  )

/** Returns the state of the location permission without asking the user. */
export const locationPermission = () => browserPermission('ACCESS_FINE_LOCATION')

/** Asks for the location permission. Returns 1 if granted, 0 if denied, -1 if the user couldn't be asked. */
export async function requestLocationPermission(): Promise<1 | 0 | -1> {
  try {
    await position()
    return 1
  } catch (failure) {
    if ((failure as PositionFailure).kind === 'denied') return 0
    return (await locationPermission()) === 'granted' ? 1 : -1
  }
}

export interface Place extends Position {
  name?: string
  address?: string
}

/** Shows a place in the phone's map app. */
export async function openLocation({ longitude, latitude, name = '位置', address = '' }: Place) {
  const showsMap = await simulateService({
    service: '地图',
    lines: [name, address || `${longitude}, ${latitude}`],
    outcomes: { 打开地图: true, 返回: false },
  })
  if (!showsMap) return
  const query = new URLSearchParams({ position: `${longitude},${latitude}`, name })
  window.open(`https://uri.amap.com/marker?${query}`, '_blank', 'noopener')
}
