import type { MapPoint } from '../../../src/types/map'
import { cache } from '../../base/cache'
import { divide, type Block, type Piece, type Quarter } from './blocks'
import { chance } from './made-up'
import { avenue, waters } from './names'
import { nearestOf, regions, type City, type Region } from './regions'

/**
 * The plan of a city: its streets, water, parks and houses, made up but always the same.
 *
 * The city has its own coordinates, in metres from its centre. Its main streets are the lines of a grid with cells of
 * about a kilometre. The grid is distorted when it is projected on the map. Side streets divide each cell into blocks.
 */

/** A position on the undistorted grid: metres to the east and to the south of the city's centre. */
export type Spot = readonly [u: number, v: number]

export interface Street {
  name: string
  /** 0: side street, 1: main street, 2: trunk road. */
  rank: 0 | 1 | 2
  /**
   * Whether the street runs from north to south. `at` is its position on the other axis: from west to east if upright,
   * otherwise from north to south.
   */
  upright: boolean
  at: number
  from: number
  to: number
  /** Added to the house numbers, so that a known home has its real number. */
  shift?: number
}

/** The area between four main streets. */
export interface Cell extends Piece {
  across: number
  down: number
  setting: 'town' | 'country' | 'wild'
  water?: 'river' | 'lake'
  /** The name of the city's well-known lake. */
  name?: string
  /** The streets and blocks, created at the first access. */
  readonly inside: Quarter
}

/** A place with a known address. */
export interface Home extends MapPoint {
  city: string
  name: string
  street: string
  number: number
}

const EQUATOR = 40_075_017
const CELL = 1000
/** The width of a river with its banks in metres. */
const RIVER = 440

/** The distance from the centre of a district to its edge in metres. */
const OUTSKIRTS = 3600
/** The plan ends at this multiple of the distance from the centre of a town to its edge. */
const FAR = 2.4

/** Projects a point on the square map of the world that web maps use (Web Mercator). Its width is 1. */
export const toWorldMap = ({ lng, lat }: MapPoint): Spot => [
  lng / 360 + 0.5,
  0.5 - Math.log(Math.tan(Math.PI / 4 + (lat * Math.PI) / 360)) / (2 * Math.PI),
]

const fromWorldMap = ([x, y]: Spot): MapPoint => ({
  lng: (x - 0.5) * 360,
  lat: (Math.atan(Math.exp((0.5 - y) * 2 * Math.PI)) * 360) / Math.PI - 90,
})

/** The cache for the cells of all cities. */
const cells = new Map<string, Cell>()

export class Plan {
  /** The number of metres per width of the world map at this latitude. */
  readonly metres: number
  readonly river: { name: string; upright: boolean; line: number }
  private readonly lake: string
  private readonly number: number
  private readonly middle: Spot
  private readonly waves: number[]
  /** The distance from the centre to the edge of the town in metres. */
  private readonly reach: number
  private readonly nearRegions: Region[]
  private readonly districts: Spot[]
  private readonly bounds: Piece
  private readonly homes: (Home & { spot: Spot })[]
  private readonly renamed = new Map<string, Pick<Street, 'name' | 'shift'>>()
  private cells = cache(100, (key: string) => this.makeCell(key))

  constructor(
    readonly city: City,
    homes: Home[],
  ) {
    const number = (this.number = Number(city.code))
    this.metres = EQUATOR * Math.cos((city.lat * Math.PI) / 180)
    this.middle = toWorldMap(city)
    this.waves = [1, 2, 3, 4].map((at) => chance(number, at) * 7)
    const [river, lake] = waters[number] ?? ['通江河', '东湖']
    this.river = { name: river, upright: chance(number, 5) < 0.5, line: chance(number, 6) < 0.5 ? 2 : -3 }
    this.lake = lake
    this.reach = [6000, 13_000, 16_000][city.rank]!
    this.nearRegions = regions.filter(({ lng, lat }) => Math.hypot(lng - city.lng, lat - city.lat) < 1.5)
    this.districts = city.districts.map((district) => this.unproject(toWorldMap(district)))

    this.homes = homes
      .filter((home) => home.city === city.name)
      .map((home) => ({ ...home, spot: this.unproject(toWorldMap(home)) }))
    for (const home of this.homes) {
      const street = this.streetAt(home.spot)
      const shift = street && home.number - this.houseNumber(street, home.spot)
      if (street) this.renamed.set(keyOf(street), { name: home.street, shift })
    }
    const far = [[0, 0, this.reach] as const, ...this.districts.map(([u, v]) => [u, v, OUTSKIRTS] as const)]
    const edge = (side: 1 | -1, at: 0 | 1) => side * Math.max(...far.map((one) => side * one[at] + one[2] * FAR))
    this.bounds = { west: edge(-1, 0), east: edge(1, 0), north: edge(-1, 1), south: edge(1, 1) }
    // A new cache, because the cells so far lack the new street names.
    this.cells = cache(6000, this.makeCell, cells)
  }

  cell = (across: number, down: number) => this.cells(`${this.number} ${across} ${down}`)

  private bendAcross = (v: number) =>
    560 * Math.sin(v / 2700 + this.waves[0]!) + 90 * Math.sin(v / 800 + this.waves[1]!)
  private bendDown = (u: number) => 560 * Math.sin(u / 2900 + this.waves[2]!) + 90 * Math.sin(u / 900 + this.waves[3]!)

  /** Projects a position of the grid on the world map. */
  project = ([u, v]: Spot): Spot => [
    this.middle[0] + (u + this.bendAcross(v)) / this.metres,
    this.middle[1] + (v + this.bendDown(u)) / this.metres,
  ]

  pointAt = (spot: Spot): MapPoint => fromWorldMap(this.project(spot))

  /** Returns the grid position for a point on the world map, by iteration. */
  unproject([x, y]: Spot): Spot {
    const east = (x - this.middle[0]) * this.metres
    const south = (y - this.middle[1]) * this.metres
    let [u, v] = [east, south]
    for (let step = 0; step < 14; step++) [u, v] = [east - this.bendAcross(v), south - this.bendDown(u)]
    return [u, v]
  }

  /** Returns the position of a main street by its number. */
  line(upright: boolean, at: number): number {
    const { river } = this
    if (river.upright === upright && at === river.line + 1) return this.line(upright, river.line) + RIVER
    return (at + (chance(this.number, upright ? 7 : 8, at) - 0.5) * 0.5) * CELL
  }

  /** Returns the number of the cell at a position. */
  private numberAt(upright: boolean, place: number): number {
    let at = Math.floor(place / CELL) - 2
    while (this.line(upright, at + 1) <= place) at++
    return at
  }

  numbersAt = ([u, v]: Spot): Spot => [this.numberAt(true, u), this.numberAt(false, v)]

  /** Returns the cells in the area around these positions, within the bounds of the city. */
  cellsBetween(spots: Spot[]): Cell[] {
    const { west, east, north, south } = this.bounds
    const numbers = spots.map(([u, v]) =>
      this.numbersAt([Math.min(Math.max(u, west), east), Math.min(Math.max(v, north), south)]),
    )
    const range = (at: 0 | 1) => {
      const all = numbers.map((number) => number[at])
      const first = Math.min(...all)
      return Array.from({ length: Math.max(...all) - first + 1 }, (_, step) => first + step)
    }
    return range(0).flatMap((across) => range(1).map((down) => this.cell(across, down)))
  }

  /** Returns the main streets to the west and to the north of a cell. */
  mainStreets(across: number, down: number): Street[] {
    return [true, false].flatMap((upright) => {
      const line = upright ? across : down
      const settings = [this.cell(across, down), upright ? this.cell(across - 1, down) : this.cell(across, down - 1)]
      const isTrunk = line % 3 === 0
      if (!settings.some(({ setting }) => setting === 'town' || (line % 6 === 0 && setting === 'country'))) return []
      const at = this.line(upright, line)
      const next = upright ? down : across
      const [from, to] = [this.line(!upright, next), this.line(!upright, next + 1)]
      const name = this.mainName(upright, line, (from + to) / 2, isTrunk)
      return [this.named({ name, rank: isTrunk ? 2 : 1, upright, at, from, to })]
    })
  }

  private named = (street: Street): Street => ({ ...street, ...this.renamed.get(keyOf(street)) })

  private mainName(upright: boolean, line: number, along: number, isTrunk: boolean): string {
    const { river } = this
    if (river.upright === upright && line === river.line) return '滨江大道'
    if (river.upright === upright && line === river.line + 1) return '沿江路'
    const stem = avenue(this.number, upright, line)
    if (isTrunk) return `${stem}大道`
    const part = Math.abs(along) < 2200 ? 0 : along < 0 ? 1 : 2
    return `${stem}${(upright ? '中北南' : '中西东')[part]}路`
  }

  /** Returns the nearest street, if there is any. */
  streetAt(spot: Spot): Street | undefined {
    const [across, down] = this.numbersAt(spot)
    const streets = [
      ...this.cell(across, down).inside.streets,
      ...this.mainStreets(across, down),
      ...this.mainStreets(across + 1, down).filter(({ upright }) => upright),
      ...this.mainStreets(across, down + 1).filter(({ upright }) => !upright),
    ]
    const distanceTo = (street: Street) => {
      const [beside, along] = street.upright ? spot : [spot[1], spot[0]]
      return Math.abs(beside - street.at) + Math.max(street.from - along, along - street.to, 0)
    }
    return streets.sort((one, other) => distanceTo(one) - distanceTo(other))[0]
  }

  /** Returns the house number of a position at a street: odd on one side, even on the other. */
  houseNumber({ upright, at, from, rank, shift = 0 }: Street, spot: Spot): number {
    const [beside, along] = upright ? spot : [spot[1], spot[0]]
    const number = 2 * Math.floor(Math.abs(along - (rank ? 0 : from)) / 16) + (beside < at ? 1 : 2) + shift
    return number > 0 ? number : 1 - number
  }

  blockAt([u, v]: Spot): Block | undefined {
    const [across, down] = this.numbersAt([u, v])
    return this.cell(across, down).inside.blocks.find((block) => isWithin(block, [u, v]))
  }

  /**
   * Returns how remote a position is: below 1 in town, below 2 in its surroundings, and `Infinity` if it belongs to
   * another city.
   */
  private remoteness([u, v]: Spot): number {
    const turn = Math.atan2(v, u)
    const uneven = 1 + 0.16 * Math.sin(3 * turn + this.waves[0]!) + 0.09 * Math.sin(7 * turn + this.waves[1]!)
    const toDistricts = this.districts.map(([x, y]) => (x - u) ** 2 + (y - v) ** 2)
    const remoteness = Math.min(
      Math.hypot(u, v) / (this.reach * uneven),
      Math.sqrt(Math.min(...toDistricts)) / OUTSKIRTS,
    )
    if (remoteness > FAR) return Infinity
    const nearest = nearestOf(this.nearRegions, this.pointAt([u, v]))
    return nearest && this.city.districts.includes(nearest) ? remoteness : Infinity
  }

  private makeCell = (key: string): Cell => {
    const [, across, down] = key.split(' ').map(Number) as [number, number, number]
    const build = () => this.build(cell)
    let inside: Quarter | undefined
    const cell: Cell = {
      west: this.line(true, across),
      east: this.line(true, across + 1),
      north: this.line(false, down),
      south: this.line(false, down + 1),
      across,
      down,
      setting: 'wild',
      get inside() {
        return (inside ??= build())
      },
    }
    const remoteness = this.remoteness(middleOf(cell))
    if (remoteness === Infinity) return cell
    if (remoteness < 1.9) cell.setting = remoteness < 1 ? 'town' : 'country'
    const hasFamousLake = across === -2 && down === 1
    if ((this.river.upright ? across : down) === this.river.line) cell.water = 'river'
    else if (cell.setting === 'town' && (hasFamousLake || chance(this.number, 9, across, down) < 0.006))
      cell.water = 'lake'
    if (cell.water === 'lake' && hasFamousLake) cell.name = this.lake
    return cell
  }

  private build({ setting, water, across, down, west, east, north, south }: Cell): Quarter {
    if (setting !== 'town' || water) return { streets: [], blocks: [] }
    const { streets, blocks } = divide(this.number, across, down, { west, east, north, south })
    for (const { spot, name } of this.homes) {
      const block = blocks.find((one) => isWithin(one, spot))
      if (block) Object.assign(block, { use: 'homes', name })
    }
    return { streets: streets.map(this.named), blocks }
  }
}

const keyOf = ({ upright, at }: Street) => `${upright} ${at}`

/** Divides a straight line of the grid into short pieces, which follow the distortion. */
export function splitLine([fromU, fromV]: Spot, [toU, toV]: Spot, length: number): Spot[] {
  const pieces = Math.max(1, Math.ceil(Math.hypot(toU - fromU, toV - fromV) / length))
  return Array.from({ length: pieces + 1 }, (_, at) => [
    fromU + ((toU - fromU) * at) / pieces,
    fromV + ((toV - fromV) * at) / pieces,
  ])
}

export const middleOf = ({ west, east, north, south }: Piece): Spot => [(west + east) / 2, (north + south) / 2]

const isWithin = ({ west, east, north, south }: Piece, [u, v]: Spot) => west <= u && u < east && north <= v && v < south
