/*
 * Answers input tips, reverse geocoding and driving routes in AMap's response format. A middleware
 * checks for a key, then each handler parses its query, asks the shared place, ground or route
 * functions and renames the results. Counts, distances and durations go out as texts. Both answer
 * helpers leave the HTTP status at 200, so callers have to read `status` in the body.
 */
import { Hono } from 'hono'
import { groundAt } from './ground'
import { findPlaces, readPoint, regionName } from './places'
import { findRoute } from './routes'

/** The web API of AMap. Positions are texts with the longitude first. */

const success = (answer: object) => Response.json({ status: '1', info: 'OK', infocode: '10000', ...answer })
const failure = (infocode: string, info: string) => Response.json({ status: '0', info, infocode })

export const amap = new Hono()

// Stays above the routes, because Hono runs handlers in the order of registration.
amap.use(async (context, next) => (context.req.query('key') ? next() : failure('10001', 'INVALID_USER_KEY')))

amap.get('/v3/assistant/inputtips', (context) => {
  const { keywords = '', location } = context.req.query()
  // Without a readable location, the search starts at the first region of the list. An empty
  // keyword gives no tips.
  const tips = findPlaces(keywords.trim(), { near: readPoint(location, true) }).map(
    ({ title, region, house, location: { lng, lat } }) => ({
      id: `${region.adcode}${title}`,
      name: title,
      district: regionName(region),
      adcode: region.adcode,
      location: `${lng},${lat}`,
      address: house,
    }),
  )
  return success({ count: String(tips.length), tips })
})

amap.get('/v3/geocode/regeo', (context) => {
  const ground = groundAt(readPoint(context.req.query('location'), true) ?? { lng: 0, lat: 0 })
  // Without a region, the address is an empty list instead of a text, and the request still counts
  // as a success.
  if (!ground) return success({ regeocode: { formatted_address: [], addressComponent: {} } })
  const { region, house, place } = ground
  const { province, city, district, adcode } = region
  return success({
    regeocode: {
      formatted_address: regionName(region) + house + place,
      addressComponent: { country: '中国', province, city, district, adcode },
    },
  })
})

amap.get('/v3/direction/driving', (context) => {
  const { origin, destination } = context.req.query()
  const [start, end] = [readPoint(origin, true), readPoint(destination, true)]
  // An unreadable position ends in the same failure as a missing route.
  const route = start && end && findRoute(start, end)
  if (!route) return failure('20803', 'OVER_DIRECTION_RANGE')
  const steps = route.steps.map((step) => ({
    instruction: step.instruction,
    road: step.street,
    distance: String(Math.round(step.metres)),
    polyline: step.points.map(({ lng, lat }) => `${lng.toFixed(6)},${lat.toFixed(6)}`).join(';'),
  }))
  return success({
    route: { paths: [{ distance: String(route.metres), duration: String(Math.round(route.metres / 8)), steps }] },
  })
})
