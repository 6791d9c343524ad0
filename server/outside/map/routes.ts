import type { MapPoint } from '../../../src/types/map'
import { groundAt } from './ground'
import { splitLine, type Plan, type Spot, type Street } from './plan'

/** Finds a route between two places along the streets of a city. */

interface Crossing {
  spot: Spot
  /** The neighbouring crossings, with the streets that lead there. */
  next: { to: Crossing; street: Street }[]
}

export interface RouteStep {
  street: string
  metres: number
  points: MapPoint[]
  instruction: string
}

export interface Route {
  metres: number
  steps: RouteStep[]
}

const placeAlong = ({ upright }: Street, [u, v]: Spot) => (upright ? v : u)
const spotOn = ({ upright, at }: Street, place: number): Spot => (upright ? [at, place] : [place, at])
const nearestOn = (street: Street, spot: Spot) =>
  spotOn(street, Math.min(Math.max(placeAlong(street, spot), street.from), street.to))
const isSame = (one: Street, other: Street) =>
  one.upright === other.upright && one.at === other.at && one.from === other.from
const metresBetween = ([u, v]: Spot, [toU, toV]: Spot) => Math.abs(toU - u) + Math.abs(toV - v)

/**
 * How far a route may leave the direct way, in metres. The roads between a town and its outer districts are six cells
 * apart.
 */
const DETOUR = 6500

/** Returns the main streets around both places, and the side streets near them. */
function streetsAround(plan: Plan, places: [Spot, Spot]): Street[] {
  const numbers = places.map(plan.numbersAt)
  const corners = places.flatMap(([u, v]): Spot[] => [
    [u - DETOUR, v - DETOUR],
    [u + DETOUR, v + DETOUR],
  ])
  return plan.cellsBetween(corners).flatMap((cell) => {
    const isNear = numbers.some(([x, y]) => Math.abs(x - cell.across) + Math.abs(y - cell.down) < 2)
    return [...plan.mainStreets(cell.across, cell.down), ...(isNear ? cell.inside.streets : [])]
  })
}

/** Connects the streets where they meet. Returns the crossings for the start and the end. */
function connect(streets: Street[], places: [Spot, Spot], ends: [Street, Street]): [Crossing, Crossing] {
  const crossings = new Map<Street, Crossing[]>(streets.map((street) => [street, []]))
  const meets = (street: Street, at: number) => street.from - 1 < at && at < street.to + 1
  const flat = streets.filter(({ upright }) => !upright)
  // Adjacent pieces of a main street share a crossing.
  const knownCrossings = new Map<string, Crossing>()
  const add = (spot: Spot, on: Street[]) => {
    const key = spot.map(Math.round).join()
    const crossing = knownCrossings.get(key) ?? { spot, next: [] }
    knownCrossings.set(key, crossing)
    for (const street of on) if (!crossings.get(street)!.includes(crossing)) crossings.get(street)!.push(crossing)
    return crossing
  }
  for (const one of streets.filter(({ upright }) => upright))
    for (const other of flat) if (meets(one, other.at) && meets(other, one.at)) add([one.at, other.at], [one, other])
  // The pieces of a main street are as long as a cell.
  for (const street of streets) for (const place of [street.from, street.to]) add(spotOn(street, place), [street])
  const [start, end] = places.map((place, at) => add(nearestOn(ends[at]!, place), [ends[at]!])) as [Crossing, Crossing]

  for (const [street, streetCrossings] of crossings) {
    streetCrossings.sort((one, other) => placeAlong(street, one.spot) - placeAlong(street, other.spot))
    for (const [at, crossing] of streetCrossings.entries()) {
      const to = streetCrossings[at + 1]
      if (!to) break
      crossing.next.push({ to, street })
      to.next.push({ to: crossing, street })
    }
  }
  return [start, end]
}

/** Returns the cost of a street. Larger streets are faster, and each turn takes time. */
const cost = (from: Spot, to: Spot, street: Street, lastStreet?: Street) =>
  metresBetween(from, to) * [1.6, 1, 0.9][street.rank]! +
  (lastStreet && lastStreet.upright !== street.upright ? 120 : 0)

/** Returns the streets of the shortest route, each with the crossing that it leads to. */
function findShortestPath(start: Crossing, end: Crossing): { to: Crossing; street: Street }[] | undefined {
  type Way = { cost: number; from?: Crossing; street?: Street }
  const ways = new Map<Crossing, Way>([[start, { cost: 0 }]])
  const openCrossings = new Set([start])
  while (openCrossings.size) {
    const nearest = [...openCrossings].reduce((best, one) => (ways.get(one)!.cost < ways.get(best)!.cost ? one : best))
    if (nearest === end) break
    openCrossings.delete(nearest)
    const way = ways.get(nearest)!
    for (const { to, street } of nearest.next) {
      const total = way.cost + cost(nearest.spot, to.spot, street, way.street)
      if (total >= (ways.get(to)?.cost ?? Infinity)) continue
      ways.set(to, { cost: total, from: nearest, street })
      openCrossings.add(to)
    }
  }
  const path: { to: Crossing; street: Street }[] = []
  for (let to = end; to !== start;) {
    const { from, street } = ways.get(to) ?? {}
    if (!from || !street) return undefined
    path.unshift({ to, street })
    to = from
  }
  return path
}

/** Returns the instruction for a step: "右转进入天平路，向东行驶320米". */
function instructionText(
  { street, metres, points }: Omit<RouteStep, 'instruction'>,
  stepBefore?: Omit<RouteStep, 'instruction'>,
) {
  const directionOf = ([from, to]: MapPoint[]) => (from && to ? [to.lng - from.lng, to.lat - from.lat] : [0, 0]) as Spot
  const [east, north] = directionOf(points)
  const [lastEast, lastNorth] = directionOf(stepBefore?.points.slice(-2) ?? [])
  const towards = Math.abs(east) > Math.abs(north) ? (east > 0 ? '东' : '西') : north > 0 ? '北' : '南'
  const turn = !stepBefore ? '沿' : lastEast * north - lastNorth * east > 0 ? '左转进入' : '右转进入'
  return `${turn}${street}${stepBefore ? '，' : ''}向${towards}行驶${metres < 1000 ? `${Math.round(metres)}米` : `${(metres / 1000).toFixed(1)}公里`}`
}

/** Returns the route in steps, one for each street; nothing between two cities. */
export function findRoute(from: MapPoint, to: MapPoint): Route | undefined {
  const [start, end] = [groundAt(from), groundAt(to)]
  if (!start?.street || !end?.street || start.plan !== end.plan) return undefined
  const { plan } = start
  const places: [Spot, Spot] = [start.spot, end.spot]
  const streets = streetsAround(plan, places)
  // The plan returns new objects for its streets each time.
  const sameStreet = (street: Street) => streets.find((one) => isSame(one, street))!
  const [startCrossing, endCrossing] = connect(streets, places, [sameStreet(start.street), sameStreet(end.street)])
  const path = findShortestPath(startCrossing, endCrossing)
  if (!path) return undefined

  const steps: Omit<RouteStep, 'instruction'>[] = []
  let currentSpot = startCrossing.spot
  for (const { to: crossing, street } of path) {
    const metres = metresBetween(currentSpot, crossing.spot)
    const points = splitLine(currentSpot, crossing.spot, 125).map(plan.pointAt)
    const stepBefore = steps.at(-1)
    if (stepBefore?.street === street.name) {
      stepBefore.metres += metres
      stepBefore.points.push(...points.slice(1))
    } else {
      steps.push({ street: street.name, metres, points })
    }
    currentSpot = crossing.spot
  }
  if (!steps.length) steps.push({ street: start.street.name, metres: 0, points: [plan.pointAt(currentSpot)] })
  return {
    metres: steps.reduce((sum, { metres }) => sum + metres, 0),
    steps: steps.map((step, at) => ({ ...step, instruction: instructionText(step, steps[at - 1]) })),
  }
}
