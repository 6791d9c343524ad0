/*
 * Answers place suggestions, reverse geocoding and routes in the format of Baidu Maps. Positions
 * in queries have the latitude first. Each routing request starts from a single route of
 * `findRoute`: the directionlite handler just applies a speed to it, while the transit handler
 * regroups its steps into alternative plans of walks and rides, then filters and sorts them by the
 * cost function of the requested policy.
 */
import { Hono } from 'hono'
import { groundAt } from './ground'
import { findPlaces, readPoint, regionName } from './places'
import { findRoute, type Route, type RouteStep } from './routes'

/** The web API of Baidu Maps. */

const success = (result: unknown) => Response.json({ status: 0, message: 'ok', result })
const failure = (status: number, message: string) => Response.json({ status, message })

export const bmap = new Hono()

bmap.use(async (context, next) => (context.req.query('ak') ? next() : failure(101, 'AK参数不存在')))

bmap.get('/place/v2/suggestion', (context) => {
  const { query = '', region } = context.req.query()
  // Without `isFixed`, the region decides where the search starts but doesn't limit the results:
  // towns whose name begins with the query may lie elsewhere. A region that matches nothing gives
  // an empty list.
  return success(
    findPlaces(query.trim(), { region }).map(({ title, region, house, location }) => ({
      uid: `${region.adcode}${title}`,
      name: title,
      province: region.province,
      city: region.city,
      district: region.district,
      adcode: region.adcode,
      address: `${region.city}-${region.district}-${house}`,
      location,
    })),
  )
})

bmap.get('/reverse_geocoding/v3/', (context) => {
  const location = readPoint(context.req.query('location'))
  if (!location) return failure(2, '参数错误')
  const ground = groundAt(location)
  if (!ground) return success({ location, formatted_address: '', formatted_address_poi: '', addressComponent: {} })
  const { region, street, house, place } = ground
  const { province, city, district, adcode } = region
  const address = regionName(region) + house
  return success({
    location,
    formatted_address: address,
    formatted_address_poi: address + place,
    addressComponent: { country: '中国', province, city, district, adcode, street: street?.name ?? '' },
  })
})

/* ---- routes ---- */

/** In metres per second. */
const speeds = { driving: 8, riding: 4.2, walking: 1.3, bus: 4.5, subway: 11 }

/**
 * Writes the longitude first, the reverse of the order in the queries.
 */
const pathOf = (steps: RouteStep[]) =>
  steps.flatMap(({ points }) => points.map(({ lng, lat }) => `${lng.toFixed(6)},${lat.toFixed(6)}`)).join(';')

/**
 * Gives `undefined` for an unreadable position as well as for a missing route, so callers need one
 * check.
 */
function routeOf(query: Record<string, string>) {
  const [start, end] = [readPoint(query.origin), readPoint(query.destination)]
  return start && end && findRoute(start, end)
}

bmap.get('/directionlite/v1/:way{driving|riding|walking}', (context) => {
  const route = routeOf(context.req.query())
  if (!route) return failure(1001, '没有可行的路线')
  // The path pattern admits just three ways, each a key of `speeds`; the cast only satisfies the
  // type checker. Walking 1300 metres takes 1000 seconds.
  const duration = Math.round(route.metres / speeds[context.req.param('way') as 'driving'])
  const steps = route.steps.map((step) => ({ instruction: step.instruction, path: pathOf([step]) }))
  return success({ routes: [{ distance: Math.round(route.metres), duration, steps }] })
})

interface Leg {
  /** The bus or subway line; missing for a walk. */
  line?: string
  steps: RouteStep[]
}

const metresOf = (steps: RouteStep[]) => steps.reduce((sum, { metres }) => sum + metres, 0)
const isSubway = (line = '') => line.startsWith('地铁')

/** Joins consecutive steps with the same line into one ride. */
function ride(steps: RouteStep[], lineOf: (step: RouteStep) => string | undefined): Leg[] {
  const legs: Leg[] = []
  for (const step of steps) {
    const line = lineOf(step)
    const lastLeg = legs.at(-1)
    // Walks have the line `undefined`, which equals itself, so consecutive walking steps are
    // joined too.
    if (lastLeg && lastLeg.line === line) lastLeg.steps.push(step)
    else legs.push({ line, steps: [step] })
  }
  return legs
}

/** Returns the possible trips. Buses run along every long street, and the subway below the longest one. */
function plansFor({ steps }: Route) {
  // Adds up the code points of a street's name, so that the same street has the same line numbers
  // in every request.
  const number = (street: string) => Array.from(street).reduce((sum, letter) => sum + letter.codePointAt(0)!, 0)
  // Needs at least one step, because `reduce` throws on an empty list without an initial value.
  // Among equally long steps, the first one wins.
  const longestStep = steps.reduce((one, other) => (other.metres > one.metres ? other : one))
  const longSteps = steps.filter(({ metres }) => metres > 600)
  // Both are -1 if no step is long, but then the plans built from them are dropped below.
  const [firstLong, lastLong] = [steps.indexOf(longSteps[0]!), steps.indexOf(longSteps.at(-1)!)]
  const plans = [
    ride(steps, (step) => (step === longestStep ? `地铁${(number(step.street) % 14) + 1}号线` : undefined)),
    ride(steps, (step) => (longSteps.includes(step) ? `${(number(step.street) % 180) + 1}路` : undefined)),
    ride(steps, (step) =>
      steps.indexOf(step) >= firstLong && steps.indexOf(step) <= lastLong
        ? `${(number(longestStep.street) % 90) + 801}路`
        : undefined,
    ),
  ]
  // A route without a step over 600 metres leaves a single plan, on foot all the way.
  return (longSteps.length ? plans : [ride(steps, () => undefined)]).map((legs) => {
    const rides = legs.filter(({ line }) => line)
    // Each ride costs 240 seconds on top of the travel time: 900 metres by bus take 200 + 240 =
    // 440 seconds.
    const timeOf = ({ line, steps }: Leg) =>
      metresOf(steps) / speeds[!line ? 'walking' : isSubway(line) ? 'subway' : 'bus'] + (line ? 240 : 0)
    return {
      legs,
      duration: legs.reduce((sum, leg) => sum + timeOf(leg), 0),
      transfers: Math.max(0, rides.length - 1),
      walking: legs.reduce((sum, { line, steps }) => sum + (line ? 0 : metresOf(steps)), 0),
      hasSubway: rides.some(({ line }) => isSubway(line)),
    }
  })
}
type TransitPlan = ReturnType<typeof plansFor>[number]

/**
 * The cost functions by policy: 0 recommended, 1 few transfers, 2 little walking, 3 no subway, 4 least time, 5 subway
 * first.
 */
const costs: ((plan: TransitPlan) => number)[] = [
  ({ duration, transfers }) => duration + 300 * transfers,
  ({ transfers, duration }) => transfers * 1e6 + duration,
  ({ walking }) => walking,
  ({ duration }) => duration,
  ({ duration }) => duration,
  ({ hasSubway, duration }) => duration - (hasSubway ? 1e6 : 0),
]

bmap.get('/direction/v2/transit', (context) => {
  const policy = Number(context.req.query('tactics_incity') ?? 0)
  const route = routeOf(context.req.query())
  if (!route) return failure(1001, '没有可行的路线')
  // An unknown or unreadable policy falls back to the recommended one.
  const cost = costs[policy] ?? costs[0]!
  // Policy 3 can't empty the list, since the plans with buses alone and the plan on foot have no
  // subway.
  const plans = plansFor(route)
    .filter(({ hasSubway }) => policy !== 3 || !hasSubway)
    .sort((one, other) => cost(one) - cost(other))
  return success({
    routes: plans.map(({ legs, duration }) => ({
      distance: Math.round(route.metres),
      duration: Math.round(duration),
      steps: legs.map(({ line, steps }) => [
        {
          distance: Math.round(metresOf(steps)),
          instructions: line ? `乘坐${line}` : `步行${Math.round(metresOf(steps))}米`,
          path: pathOf(steps),
        },
      ]),
    })),
  })
})
