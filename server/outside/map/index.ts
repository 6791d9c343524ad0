/*
 * Answers geocoding, place suggestions, driving routes and map tiles, and mounts the two other
 * APIs below their own prefixes. The handlers for data compare the key with the one for their kind
 * of call, then parse the query and reshape what the shared search, ground and route functions
 * return. Their errors are a non-zero `status` in the body, while a missing tile is a real HTTP
 * 404.
 */
import { Hono } from 'hono'
import type { MapApi } from '../../../src/types/location'
import type { MapPoint } from '../../../src/types/map'
import { amap } from './amap'
import { bmap } from './bmap'
import { groundAt } from './ground'
import { findPlaces, readPoint, regionName, regionNamed } from './places'
import { findRoute } from './routes'
import { mapTile } from './tiles'

/** The web API of the map service. The APIs of two other map services use the same map data. */

/** The platform's API keys, one for each kind of call. */
export const mapKeys: Record<MapApi, string> = {
  address: 'GEOBZ-TOVIM-ADDRS-4T7QK-9WXPA-L2BFM',
  location: 'LOCBZ-TOVIM-PLACE-8R3NC-5HJDE-Q7BFV',
  suggestion: 'SUGBZ-TOVIM-TYPED-2M6YS-3KLGU-Z9BFX',
  driving: 'DRVBZ-TOVIM-ROUTE-7C1PW-6VTRI-N4BFO',
}
/** The key for web pages, which is valid for all calls. */
export const mapWebKey = 'WEBBZ-TOVIM-PAGES-5D8HN-2SZQR-K6BFT'

function addressAt(location: MapPoint) {
  const ground = groundAt(location)
  if (!ground) return { address: '', address_component: { nation: '' }, ad_info: {}, location }
  const { region, street, house, place } = ground
  const { province, city, district, adcode } = region
  const address = regionName(region) + house
  // Blocks without a name have an empty `place`, so the recommended text falls back to the
  // district with the house.
  return {
    address,
    address_component: { nation: '中国', province, city, district, street: street?.name ?? '', street_number: house },
    formatted_addresses: { recommend: place || district + house, standard_address: address + place },
    ad_info: { adcode },
    location,
  }
}

/**
 * Resolves an address no further than its region: the position is that of the region, whatever
 * street follows in the text.
 */
function positionOf(address: string) {
  const region = regionNamed(address)
  if (!region) return undefined
  const { province, city, district, adcode, lat, lng } = region
  return {
    address: regionName(region),
    address_components: { province, city, district },
    ad_info: { adcode },
    location: { lat, lng },
  }
}

/**
 * Encodes a route: the first point as it is, then the difference of each coordinate from the point before, in
 * millionths of a degree.
 */
function encode(points: MapPoint[]): number[] {
  // Rounds before subtracting, so that rounding errors don't add up along the route.
  const millionths = points.flatMap(({ lat, lng }) => [lat, lng].map((degrees) => Math.round(degrees * 1e6)))
  // Latitudes and longitudes alternate, so the same coordinate of the previous point is two places
  // back. The points 30.1, 120.2 and 30.10015, 120.1998 become 30.1, 120.2, 150, -200.
  return millionths.map((value, at) => (at < 2 ? value / 1e6 : value - millionths[at - 2]!))
}

const success = (answer: object) => Response.json({ status: 0, message: 'Success', ...answer })
const failure = (status: number, message: string) => Response.json({ status, message })
const wrongKey = () => failure(190, '无效的KEY')
const isKey = (key: string | undefined, api: MapApi) => key === mapKeys[api] || key === mapWebKey

export const map = new Hono()

map.get('/ws/geocoder/v1/', (context) => {
  const { key, location, address = '' } = context.req.query()
  // The mere presence of `location` decides which key is needed, even if its text is unreadable
  // and the address is used after all.
  if (!isKey(key, location === undefined ? 'address' : 'location')) return wrongKey()
  const point = readPoint(location)
  const result = point ? addressAt(point) : positionOf(address)
  // Only the search by address can end here without a result; a position outside all regions still
  // succeeds, with empty texts.
  return result ? success({ result }) : failure(347, '查询无结果')
})

map.get('/ws/place/v1/suggestion', (context) => {
  const { key, keyword = '', region, location, region_fix } = context.req.query()
  if (!isKey(key, 'suggestion')) return wrongKey()
  // `location` chooses among the regions that `region` allows, and only the text "1" keeps results
  // from elsewhere out.
  const places = findPlaces(keyword.trim(), { near: readPoint(location), region, isFixed: region_fix === '1' })
  const data = places.map(({ title, region, house, location }) => ({
    id: `${region.adcode}${title}`,
    title,
    address: regionName(region) + house,
    province: region.province,
    city: region.city,
    district: region.district,
    adcode: Number(region.adcode),
    location,
  }))
  return success({ count: data.length, data })
})

map.get('/ws/direction/v1/driving/', (context) => {
  const { key, from, to } = context.req.query()
  if (!isKey(key, 'driving')) return wrongKey()
  const [start, end] = [readPoint(from), readPoint(to)]
  const route = start && end && findRoute(start, end)
  if (!route) return failure(373, '起终点之间没有可行的路线')
  const polyline = encode(route.steps.flatMap(({ points }) => points))
  return success({
    result: { routes: [{ mode: 'DRIVING', distance: route.metres, duration: route.metres / 500, polyline }] },
  })
})

map.get('/tiles/:zoom/:column/:row{\\d+\\.svg}', (context) => {
  const { zoom, column, row } = context.req.param()
  // `row` still has its ending: `parseInt` reads "13.svg" as 13, where `Number` would give `NaN`.
  const picture = mapTile(Number(zoom), Number(column), parseInt(row))
  if (!picture) return context.body(null, 404)
  return context.body(picture, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=86400' })
})

// Each mounted app brings its own key check, which applies below its prefix only.
map.route('/amap', amap)
map.route('/bmap', bmap)
