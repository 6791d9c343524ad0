/*
 * Checks that addresses, search, routes and tiles agree with one another, partly through requests
 * to the Hono app, which need no running server, and partly through the functions behind it. The
 * tests share the state of the modules: the home added by the first one is searched for again
 * later.
 */
import { expect, it } from 'vitest'
import { map, mapWebKey } from '.'
import { decodeRoute } from '../../../src/models/map'
import { groundAt, putOnMap } from './ground'
import { regionName, regionNamed } from './places'
import { regions } from './regions'
import { mapTile } from './tiles'

const ask = async (path: string, query: Record<string, string>) =>
  (await map.request(`${path}?${new URLSearchParams({ key: mapWebKey, ...query })}`)).json()

const addressAt = async (location: string) =>
  (await ask('/ws/geocoder/v1/', { location })).result.formatted_addresses.standard_address as string

const home = { city: '杭州市', address: '文三路298号', address_name: '翠苑新村', location: '120.13,30.279' }

it('returns the known address of a home', async () => {
  // Has to come before the first lookup in this city, because a `Plan` takes in the homes only
  // when it is created.
  putOnMap([home])
  expect(await addressAt('30.279,120.13')).toBe('浙江省杭州市西湖区文三路298号翠苑新村')
})

it('draws the street at the place of its address', () => {
  const { street, plan, spot } = groundAt({ lat: 31.2, lng: 121.45 })!
  // Moves the spot onto the street's line. The world map has a width of 1, so multiplying by 2 **
  // 16 gives tile numbers at zoom 16.
  const [x, y] = plan
    .project(street!.upright ? [street!.at, spot[1]] : [spot[0], street!.at])
    .map((part) => part * 2 ** 16)
  // Includes the neighbouring tiles, as the label may stand beside the tile of this point.
  const around = [-1, 0, 1].flatMap((right) =>
    [-1, 0, 1].map((down) => mapTile(16, Math.floor(x!) + right, Math.floor(y!) + down)),
  )
  expect(around.join()).toContain(`>${street!.name}<`)
})

it('finds places whose position has the same address', async () => {
  const { data } = await ask('/ws/place/v1/suggestion', { keyword: '翠苑', location: '30.279,120.13' })
  expect(data[0]).toMatchObject({ title: '翠苑新村', city: '杭州市' })
  for (const { address, location } of data)
    expect(await addressAt(`${location.lat},${location.lng}`)).toContain(address)
})

it('finds a route from door to door along the streets', async () => {
  const [from, to] = ['31.201,121.437', '31.375,121.265']
  const { result } = await ask('/ws/direction/v1/driving/', { from, to })
  const points = decodeRoute(result.routes[0].polyline)
  const ends = [points[0]!, points.at(-1)!].map(({ lat, lng }) => groundAt({ lat, lng })!.street!.name)
  expect(ends).toEqual(
    [from, to].map((place) => {
      const [lat, lng] = place.split(',').map(Number)
      return groundAt({ lat: lat!, lng: lng! })!.street!.name
    }),
  )
  // `slice(1)` shifts the list, so `points[at]` is the previous point. The limit is in degrees and
  // catches jumps between steps.
  const steps = points.slice(1).map(({ lat, lng }, at) => Math.hypot(lat - points[at]!.lat, lng - points[at]!.lng))
  expect(Math.max(...steps)).toBeLessThan(0.002)
})

it('finds every region by its full name', async () => {
  const wrong = regions.filter((region) => regionNamed(regionName(region)) !== region)
  expect(wrong.map(regionName)).toEqual([])
})
