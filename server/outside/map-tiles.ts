/*
 * Draws map tiles as SVG text from the plans of the cities nearby. The exported function checks a
 * tile's address, and the drawing then picks the cities in reach, lays their streets, blocks and
 * water on a Tile and adds the names. Places start as metres on a city's plan, become shares of
 * the map's square through plan.lay, and end as pixels of this tile. The Tile only collects paths
 * and names while the plan is walked; its picture method must come last, as it puts them into
 * layers.
 */
import {
  chance,
  kept,
  middleOf,
  onSquare,
  planOf,
  type Block,
  type Cell,
  type Piece,
  type Plan,
  type Spot,
  type Street,
} from './map-ground'
import { cities, type City } from './map-regions'

/** Draws the ground as the square pictures that maps on the web are put together from. */

const SIZE = 256
/** So far the names of one tile reach into the next. */
const MARGIN = 90

const ground = '#f5f4f0'
const trunk = '#ffe9ac'

/** What is drawn as areas and lines, from the ground up. */
const looks = {
  town: 'fill="#efede8" stroke="#efede8"',
  homes: 'fill="#f4f2ec"',
  offices: 'fill="#ecebf3"',
  school: 'fill="#f6eedb"',
  hospital: 'fill="#fae6e4"',
  park: 'fill="#cdebc2" stroke="#cdebc2"',
  tree: 'stroke="#b5dda7"',
  path: 'fill="none" stroke="#e6f6df" stroke-width="2"',
  water: 'fill="#aadaf5" stroke="#aadaf5"',
  house: 'fill="#e3ded5" stroke="#d0c9bd" stroke-width=".7"',
  edge0: 'stroke="#dad5cb"',
  edge1: 'stroke="#d5cfc4"',
  edge2: 'stroke="#e8c56e"',
  street0: 'stroke="#fff"',
  street1: 'stroke="#fff"',
  street2: `stroke="${trunk}"`,
}
type Look = keyof typeof looks

/** Width of side, main and trunk streets: in metres, and the least of pixels from zoom 10 on. */
const widths = [
  { metres: 9, least: [0, 0, 0, 0, 1.4, 3, 5] },
  { metres: 22, least: [0, 0, 1, 2.2, 3.6, 5.5, 8] },
  { metres: 34, least: [1.2, 1.8, 2.4, 3.6, 5, 7.5, 10] },
] as const

const marks = {
  park: { text: '#3a8447', icon: 'M0-5 4 1.200H1V4.500H-1V1.200H-4Z' },
  school: { text: '#98712c', icon: 'M0-4 5.500-1 0 2-5.500-1ZM-3 1.500 0 3.200 3 1.500V3.500L0 5-3 3.500Z' },
  hospital: {
    text: '#cc4f4a',
    icon: 'M-1.400-4.500H1.400V-1.400H4.500V1.400H1.400V4.500H-1.400V1.400H-4.500V-1.400H-1.400Z',
  },
  offices: { text: '#6c61a3', icon: 'M-4 4.500V-2H-.5V-4.500H4V4.500Z' },
}

/**
 * One decimal is fine enough for a pixel and keeps the SVG text short.
 */
const short = (value: number) => Math.round(value * 10) / 10

/**
 * Collects one path string for each look and one string of names. The order of the calls doesn't
 * matter between looks, because the layers are sorted at the end; names lie on each other in the
 * order they were written.
 */
class Tile {
  private readonly scale: number
  private readonly paths: Partial<Record<Look, string>> = {}
  private names = ''

  constructor(
    readonly zoom: number,
    private readonly column: number,
    private readonly row: number,
  ) {
    // Pixels along one side of the whole world at this zoom: 256 at zoom 0, 262144 at zoom 10.
    this.scale = SIZE * 2 ** zoom
  }

  /** Where a place of the map's square lies on the tile. */
  pixel = ([x, y]: Spot): Spot => [x * this.scale - this.column * SIZE, y * this.scale - this.row * SIZE]

  /** A place of the map's square by its share of the tile. */
  spot = (x: number, y: number): Spot => [(this.column + x) / 2 ** this.zoom, (this.row + y) / 2 ** this.zoom]

  /**
   * Pixels for one metre of the plan. A plan whose metres are 34,000,000 gets about 0.49 at zoom
   * 16.
   */
  metre = (plan: Plan) => this.scale / plan.metres

  add(look: Look, pixels: Spot[], end = 'z') {
    // The widest street reaches that far.
    const isOut = (at: 0 | 1) => pixels.every((one) => one[at] < -40) || pixels.every((one) => one[at] > SIZE + 40)
    // Only a shape that lies wholly beyond one side is dropped. One that surrounds the tile has
    // points on opposite sides and stays.
    if (isOut(0) || isOut(1)) return
    // Starting from 0 0 makes the first step an absolute place, which the M needs.
    let [lastX, lastY] = [0, 0]
    const steps = pixels.map((pixel) => {
      // Places are rounded before they are subtracted, so that rounding errors don't add up along
      // the line. The points 10.04 5 and 20.06 5 become "M10 5l10.1 0".
      const [x, y] = pixel.map(short) as [number, number]
      const step = `${short(x - lastX)} ${short(y - lastY)}`
      ;[lastX, lastY] = [x, y]
      return step
    })
    this.paths[look] = `${this.paths[look] ?? ''}M${steps[0]}l${steps.slice(1).join(' ')}${end}`
  }

  /** Text around a place; it has the same place on each tile that it touches. */
  write([x, y]: Spot, text: string, size: number, colour: string, more = '') {
    // Keeps places from -90 to 346 pixels, so that a name crossing the edge is written on both
    // tiles.
    if (Math.max(Math.abs(x - SIZE / 2), Math.abs(y - SIZE / 2)) > SIZE / 2 + MARGIN) return
    // SVG puts the baseline at y, so the text moves down by about a third of its size to centre on
    // the place.
    this.names += `<text x="${short(x)}" y="${short(y + size * 0.36)}" font-size="${size}" fill="${colour}" ${more}>${text}</text>`
  }

  /** A name along a street, its letters upright as far as the street lets them. */
  writeAlong(at: (metres: number) => Spot, text: string, size: number, step: number, colour = '#77716a') {
    const letters = [...text].map((_, index) => {
      // Distances are counted from the middle of the name: three letters at a step of 20 stand at
      // -20, 0 and 20.
      const along = (index - (text.length - 1) / 2) * step
      const [[x, y], [fromX, fromY], [toX, toY]] = [at(along), at(along - step / 2), at(along + step / 2)]
      const slope = (Math.atan2(toY - fromY, toX - fromX) * 180) / Math.PI
      // Along a street that runs down the picture, the slope is near 90 and the turn near 0, so
      // the letters stand upright below one another.
      const turn = slope > 45 ? slope - 90 : slope
      const [cos, sin] = [Math.cos((turn * Math.PI) / 180), Math.sin((turn * Math.PI) / 180)]
      // SVG turns a letter around the left end of its baseline. This offset from the letter's
      // centre to that point is turned as well, so that the letter stays centred on the street.
      const [left, low] = [-size / 2, size * 0.36]
      return [short(x + left * cos - low * sin), short(y + left * sin + low * cos), short(turn)]
    })
    const [xs, ys, turns] = [0, 1, 2].map((part) => letters.map((letter) => letter[part]).join(' '))
    this.names += `<text x="${xs}" y="${ys}" rotate="${turns}" font-size="${size}" fill="${colour}" text-anchor="start">${text}</text>`
  }

  mark([x, y]: Spot, { text: colour, icon }: (typeof marks)[keyof typeof marks], text: string, size: number) {
    // The sign sits 9 pixels above the place and its name 9 below, so the pair is centred there.
    this.names += `<g transform="translate(${short(x)} ${short(y - 9)})"><circle r="8" fill="${colour}" stroke="#fff"/><path d="${icon}" fill="#fff"/></g>`
    this.write([x, y + 9], text, size, colour)
  }

  picture(metre: number): string {
    // The order of looks is the order of painting. All edges come before all streets, so no edge
    // cuts through a crossing.
    const paths = Object.entries(looks).map(([look, colours]) => {
      const path = this.paths[look as Look]
      if (!path) return ''
      const [, kind, rank] = /^(edge|street)(\d)$/.exec(look) ?? []
      // An edge is the same line as its street, 1.6 pixels wider, and shows 0.8 on either side.
      // Looks without a computed width keep their own attributes.
      const width =
        look === 'tree' ? 9 * metre : kind && streetWidth(Number(rank), this.zoom, metre) + (kind === 'edge' ? 1.6 : 0)
      return `<path ${colours}${width ? ` fill="none" stroke-width="${short(width)}"` : ''} d="${path}"/>`
    })
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${SIZE}" height="${SIZE}" viewBox="0 0 ${SIZE} ${SIZE}"><rect width="${SIZE}" height="${SIZE}" fill="${ground}"/><g stroke-linecap="round" stroke-linejoin="round">${paths.join('')}</g><g font-family="PingFang SC, Noto Sans CJK SC, Microsoft YaHei, sans-serif" text-anchor="middle" stroke="#fff" stroke-opacity=".9" stroke-width="3" stroke-linejoin="round" paint-order="stroke">${this.names}</g></svg>`
  }
}

function streetWidth(rank: number, zoom: number, metre: number): number {
  // Needs zoom 10 or more, since the list of least widths starts there. A least width of 0 hides
  // the street whatever its metres: side streets first appear at zoom 14. Further in, the real
  // width takes over from the least one.
  const { metres, least } = widths[rank]!
  const pixels = least[Math.min(zoom - 10, least.length - 1)]!
  return pixels && Math.max(pixels, metres * metre)
}

/* ---- a city ---- */

function drawPlan(tile: Tile, plan: Plan) {
  const metre = tile.metre(plan)
  const lay = (spot: Spot) => tile.pixel(plan.lay(spot))

  /** A straight line of the grid, bent as it lies on the ground. */
  const bent = ([fromU, fromV]: Spot, [toU, toV]: Spot): Spot[] => {
    // Lines are cut into pieces of at most 125 or 400 metres, as only their ends follow the bend.
    // At zoom 15, a line of 1000 metres gets 8 pieces and 9 points.
    const steps = Math.ceil(Math.hypot(toU - fromU, toV - fromV) / (tile.zoom > 14 ? 125 : 400))
    return Array.from({ length: steps + 1 }, (_, at) =>
      lay([fromU + ((toU - fromU) * at) / steps, fromV + ((toV - fromV) * at) / steps]),
    )
  }
  // Goes around the piece: along the north side eastwards, then back along the south side. The
  // east and west sides are single straight lines between those two.
  const ring = ({ west, east, north, south }: Piece) => [
    ...bent([west, north], [east, north]),
    ...bent([east, south], [west, south]),
  ]
  const area = (look: Look, piece: Piece) => tile.add(look, ring(piece))

  const street = (one: Street, isNamed: boolean) => {
    const { upright, at, from, to, rank, name } = one
    if (!streetWidth(rank, tile.zoom, metre)) return
    const spot = (along: number): Spot => (upright ? [at, along] : [along, at])
    const pixels = bent(spot(from), spot(to))
    if (tile.zoom > 12) tile.add(`edge${rank}`, pixels, '')
    tile.add(`street${rank}`, pixels, '')

    const size = rank ? 12 : 11
    // The step between letters in metres. At half a pixel per metre, size 12 gives 27.6, so a
    // street of 1000 metres has room for 36 letters and carries its name twice, at 250 and 750
    // metres.
    const step = (size * 1.15) / metre
    const room = (to - from) / step
    if (!isNamed || room < name.length + (tile.zoom < 14 ? 0.2 : 2)) return
    const times = Math.max(1, Math.round(room / 20))
    for (let time = 0; time < times; time++) {
      const middle = from + ((to - from) * (time + 0.5)) / times
      tile.writeAlong((along) => lay(spot(middle + along)), name, size, step)
    }
  }

  const block = (one: Block) => {
    const middle = lay(middleOf(one))
    // Towers share the look of homes, which has no entry of its own for them.
    if (tile.zoom > 13 || one.use === 'park') area(one.use === 'towers' ? 'homes' : one.use, one)
    if (tile.zoom > 14 && one.use === 'park') drawPark(one)
    if (tile.zoom > 15)
      housesOf(one).forEach((house, at) => {
        tile.add('house', corners(house).map(lay))
        const [x, y] = lay(middleOf(house))
        // House numbers stay clear of the middle, where the block's name goes.
        const isBelowName = Math.abs(x - middle[0]) < 60 && Math.abs(y - middle[1]) < 16
        if (tile.zoom > 17 && one.name && one.use in homeNumbers && !isBelowName)
          tile.write([x, y], `${at + 1}${homeNumbers[one.use]}`, 10, '#9a9184', 'stroke="none"')
      })
    const wide = (one.east - one.west) * metre
    const high = (one.south - one.north) * metre
    const size = 12
    // The chance is asked for the block's own corner and nothing of the tile, so a block on the
    // seam doesn't depend on which side is drawn.
    const isQuiet = tile.zoom < 16 && one.use !== 'park' && chance(Math.round(one.west), Math.round(one.north)) < 0.5
    // A name of four letters needs 62 pixels of width. The height leaves room for a sign above the
    // name.
    if (!one.name || isQuiet || wide < one.name.length * size + 14 || high < 54) return
    if (one.use === 'homes' || one.use === 'towers') tile.write(middle, one.name, size, '#5f584f')
    else tile.mark(middle, marks[one.use], one.name, size)
  }

  /** A round piece of a place with an uneven edge. */
  const round = ([u, v]: Spot, wide: number, high: number) =>
    Array.from({ length: 40 }, (_, at) => {
      const turn = (at / 40) * 2 * Math.PI
      // The radius varies between 0.345 and 0.495 of the sides, so the shape never leaves its
      // piece. The place itself shifts the waves, which gives each place its own outline.
      const uneven = 0.42 + 0.04 * Math.sin(2 * turn + u) + 0.035 * Math.sin(3 * turn + v)
      return lay([u + Math.cos(turn) * uneven * wide, v + Math.sin(turn) * uneven * high])
    })

  const drawPark = ({ west, east, north, south }: Block) => {
    const [u, v] = middleOf({ west, east, north, south })
    const [wide, high] = [east - west, south - north]
    tile.add('path', round([u, v], wide, high))
    tile.add('path', bent([west, v], [east, v]), '')
    if (tile.zoom > 16)
      for (let x = west + 24; x < east - 16; x += 22)
        for (let y = north + 24; y < south - 16; y += 22) {
          const [moveU, moveV] = [chance(Math.round(x), Math.round(y)), chance(Math.round(y), Math.round(x))]
          // A line of no length with round ends shows as a dot, and that is the tree.
          if (moveU + moveV > 0.9)
            tile.add('tree', [lay([x + moveU * 20, y + moveV * 20]), lay([x + moveU * 20, y + moveV * 20])], '')
        }
    // Water is painted after trees and paths, so the pond covers those beneath it.
    if (wide > 200 && high > 200) tile.add('water', round([u + wide * 0.16, v - high * 0.17], wide * 0.3, high * 0.25))
  }

  const drawWater = (cell: Cell) => {
    const { west, east, north, south } = cell
    area('park', cell)
    if (cell.water === 'lake') {
      tile.add('water', round(middleOf(cell), east - west, south - north))
      if (cell.name && tile.zoom > 12) tile.write(lay(middleOf(cell)), cell.name, 13, '#3a7ca8')
      return
    }
    // The river leaves 50 metres of green on both banks but fills the cell along its course, so it
    // runs on into the next cell.
    const bank = 50
    const isUpright = plan.river.upright
    area(
      'water',
      isUpright
        ? { ...cell, west: west + bank, east: east - bank }
        : { ...cell, north: north + bank, south: south - bank },
    )
    const length = isUpright ? south - north : east - west
    if (tile.zoom > 11 && (isUpright ? cell.down : cell.across) % (tile.zoom > 13 ? 1 : 4) === 0)
      tile.writeAlong(
        (along) =>
          lay(
            isUpright
              ? [(west + east) / 2, north + length / 2 + along]
              : [west + length / 2 + along, (north + south) / 2],
          ),
        plan.river.name,
        13,
        20 / metre,
        '#3a7ca8',
      )
  }

  for (const cell of cellsOn(tile, plan)) {
    if (cell.setting === 'town' && tile.zoom < 14) area('town', cell)
    if (cell.water) drawWater(cell)
    if (tile.zoom > 12) cell.inside.blocks.forEach(block)
    if (tile.zoom > 13) for (const one of cell.inside.streets) street(one, true)
    // Below zoom 14 one cell in five names its main streets, for example across 1, down 2. Cell
    // numbers are the same on all tiles, so the choice is too.
    const isNamed = tile.zoom > 13 || (cell.across + 2 * cell.down) % 5 === 0
    for (const one of plan.mainStreets(cell.across, cell.down)) street(one, isNamed)
  }
}

function cellsOn(tile: Tile, plan: Plan): Cell[] {
  // From zoom 12 on, cells up to 90 pixels outside count as well, because their names can reach
  // in.
  const margin = (tile.zoom < 12 ? 8 : MARGIN) / SIZE
  const parts = [-margin, 0.5, 1 + margin]
  // Nine points of the tile are traced back to cell numbers, and the full range between the least
  // and the greatest is taken. That can include cells off the tile, whose shapes are then dropped
  // one by one.
  const numbers = parts.flatMap((x) => parts.map((y) => plan.numbersAt(plan.find(tile.spot(x, y)))))
  const range = (at: 0 | 1) => {
    const all = numbers.map((number) => number[at])
    const first = Math.min(...all)
    return Array.from({ length: Math.max(...all) - first + 1 }, (_, step) => first + step)
  }
  return range(0).flatMap((across) => range(1).map((down) => plan.cell(across, down)))
}

const corners = ({ west, east, north, south }: Piece): Spot[] => [
  [west, north],
  [east, north],
  [east, south],
  [west, south],
]

const houses = {
  homes: { wide: 46, high: 13, gap: 12, yard: 24 },
  towers: { wide: 27, high: 20, gap: 24, yard: 30 },
  offices: { wide: 64, high: 44, gap: 22, yard: 26 },
  school: { wide: 62, high: 16, gap: 30, yard: 34 },
  hospital: { wide: 58, high: 26, gap: 24, yard: 30 },
}

const homeNumbers: Partial<Record<Block['use'], string>> = { homes: '幢', towers: '号楼' }

/** Houses in rows, as far as they fit between the streets. */
function housesOf(block: Block): Piece[] {
  if (block.use === 'park') return []
  const { wide, high, gap, yard } = houses[block.use]
  const fence = 20
  const room = [block.east - block.west - 2 * fence, block.south - block.north - 2 * fence] as const
  // The last house needs no gap after it, hence the added gap. A block of homes 300 metres wide
  // has 260 inside the fences, which fits 4 columns; they start 40 metres from its west side.
  const columns = Math.floor((room[0] + gap) / (wide + gap))
  const rows = Math.floor((room[1] + yard) / (high + yard))
  const left = block.west + fence + (room[0] - columns * (wide + gap) + gap) / 2
  const top = block.north + fence + (room[1] - rows * (high + yard) + yard) / 2
  return Array.from({ length: columns * rows }, (_, at) => {
    const west = left + (at % columns) * (wide + gap)
    const north = top + Math.floor(at / columns) * (high + yard)
    return { west, east: west + wide, north, south: north + high }
  }).filter(({ west, north }) => chance(Math.round(west), Math.round(north)) > 0.08)
}

/* ---- the tile ---- */

const isNear = (tile: Tile, { lng, lat }: City) => {
  const [x, y] = tile.pixel(onSquare({ lng, lat }))
  // Where plans are drawn, a city counts from further away, as its streets spread around its
  // centre: about 463 pixels at zoom 10, plus the margin.
  const reach = (tile.zoom < 10 ? 0 : (60_000 / 34_000_000) * SIZE * 2 ** tile.zoom) + MARGIN
  return x > -reach && x < SIZE + reach && y > -reach && y < SIZE + reach
}

function draw(zoom: number, column: number, row: number): string {
  const tile = new Tile(zoom, column, row)
  const near = [...cities.values()].filter((city) => isNear(tile, city))
  if (zoom > 9) for (const city of near) drawPlan(tile, planOf(city))
  for (const city of near) {
    // Cities of rank 2 are named from zoom 4, rank 1 from 6 and rank 0 from 8. From zoom 11 to 13
    // the districts' names take their place.
    if (zoom < 11 && zoom >= [8, 6, 4][city.rank]!) {
      const spot = tile.pixel(onSquare(city))
      tile.write(spot, city.name.replace(/市$/, ''), zoom < 7 ? 12 : 14, '#4f4a44', 'font-weight="600"')
    }
    if (zoom > 10 && zoom < 14)
      for (const district of city.districts)
        tile.write(
          tile.pixel(onSquare(district)),
          district.district,
          14,
          '#857b70',
          'letter-spacing="2" font-weight="600"',
        )
  }
  // One scale sets the street widths of the whole tile, that of the first city near. Without a
  // city there are no paths, so the 1 has no effect.
  return tile.picture(near[0] ? tile.metre(planOf(near[0])) : 1)
}

const drawn = kept(3000, (key: string) => {
  const [zoom, column, row] = key.split('/').map(Number)
  return draw(zoom!, column!, row!)
})

/** The picture of a tile; none where the world has none. */
export function tile(zoom: number, column: number, row: number): string | undefined {
  // Checked before the key is made, so that drawn gets whole numbers inside the world only. At
  // zoom 3, columns and rows run from 0 to 7.
  const isThere = [zoom, column, row].every(Number.isInteger) && zoom >= 0 && zoom <= 18
  const inWorld = (at: number) => at >= 0 && at < 2 ** zoom
  return isThere && inWorld(column) && inWorld(row) ? drawn(`${zoom}/${column}/${row}`) : undefined
}
