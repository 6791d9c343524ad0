/*
 * Turns a tile's zoom, column and row into an SVG string. A request passes the range check and the
 * cache, then a Tile collects what the cities near it draw: grounds, water and streets from zoom
 * 10, and finer detail at higher zooms. City names go on top up to zoom 10, district names from 11
 * to 13. Tile stacks shapes by look, so drawing calls need no order among different looks, while
 * text stacks in the order it is written. Neighbouring tiles are drawn separately, so choices here
 * rest on places and cell numbers instead of tile pixels.
 */
import type { MapPoint } from '../../../src/types/map'
import { cache } from '../../base/cache'
import type { Block, Piece } from './blocks'
import { planOf } from './ground'
import { housesOf } from './houses'
import { chance } from './made-up'
import { middleOf, splitLine, toWorldMap, type Cell, type Plan, type Spot, type Street } from './plan'
import { citiesByCode, type City } from './regions'
import { MARGIN, TILE_SIZE, Tile, type Look } from './tile'

/** Draws the map tiles. */

const waterText = '#3a7ca8'

/** Side, main and trunk streets: their width in metres, and their minimum width in pixels from zoom 10 on. */
const ranks = [
  { look: 'side', metres: 9, least: [0, 0, 0, 0, 1.4, 3, 5] },
  { look: 'main', metres: 22, least: [0, 0, 1, 2.2, 3.6, 5.5, 8] },
  { look: 'trunk', metres: 34, least: [1.2, 1.8, 2.4, 3.6, 5, 7.5, 10] },
] as const

/**
 * The paths are drawn around the origin, because Tile.sign moves them into place, and they must
 * fit its circle with a radius of 8. Homes and towers have no entry.
 */
const signs = {
  park: { colour: '#3a8447', drawing: 'M0-5 4 1.2H1V4.5H-1V1.2H-4Z' },
  school: { colour: '#98712c', drawing: 'M0-4 5.5-1 0 2-5.5-1ZM-3 1.5 0 3.2 3 1.5V3.5L0 5-3 3.5Z' },
  hospital: {
    colour: '#cc4f4a',
    drawing: 'M-1.4-4.5H1.4V-1.4H4.5V1.4H1.4V4.5H-1.4V1.4H-4.5V-1.4H-1.4Z',
  },
  offices: { colour: '#6c61a3', drawing: 'M-4 4.5V-2H-.5V-4.5H4V4.5Z' },
}

/** Draws a city on a tile. */
class CityDrawing {
  private readonly zoom: number
  /** The length of a metre in pixels. */
  private readonly metre: number

  constructor(
    private readonly tile: Tile,
    private readonly plan: Plan,
  ) {
    this.zoom = tile.zoom
    // The dividend is the width of the whole world in pixels, 262,144 at zoom 10.
    this.metre = (TILE_SIZE * 2 ** tile.zoom) / plan.metres
  }

  draw() {
    for (const cell of this.cells()) {
      const { across, down, setting, water } = cell
      // Up to zoom 13 block() paints only parks, so the town needs a ground colour of its own;
      // from zoom 14 the blocks bring theirs.
      if (setting === 'town' && this.zoom < 14) this.area('town', cell)
      if (water === 'river') this.river(cell)
      if (water === 'lake') this.lake(cell)
      if (this.zoom > 12) for (const block of cell.inside.blocks) this.block(block)
      if (this.zoom > 13) for (const street of cell.inside.streets) this.street(street, this.zoom > 14)
      // At zoom 13 only every fifth cell in a row names its main streets, shifted from row to row.
      // Cell numbers decide this, so adjacent tiles agree.
      const isNamed = this.zoom > 13 || (this.zoom > 12 && (across + 2 * down) % 5 === 0)
      for (const street of this.plan.mainStreets(across, down)) this.street(street, isNamed)
    }
  }

  /** Returns the cells that are visible on the tile. */
  private cells(): Cell[] {
    // Below zoom 12 this class writes no text, so the margin only has to cover line widths. Later,
    // names may reach in from cells further out.
    const margin = this.zoom < 12 ? 8 : MARGIN
    const edges = [-margin, TILE_SIZE / 2, TILE_SIZE + margin]
    return this.plan.cellsBetween(
      edges.flatMap((x) => edges.map((y) => this.plan.unproject(this.tile.placeAt([x, y])))),
    )
  }

  private project = (spot: Spot) => this.tile.pixel(this.plan.project(spot))
  private line = (from: Spot, to: Spot) => splitLine(from, to, this.zoom > 14 ? 125 : 400).map(this.project)

  private area(look: Look, { west, east, north, south }: Piece) {
    // The second side runs backwards, from east to west; otherwise the outline would cross itself.
    this.tile.shape(look, [...this.line([west, north], [east, north]), ...this.line([east, south], [west, south])])
  }

  /** Returns a rounded shape with an uneven edge. */
  private round([u, v]: Spot, wide: number, high: number): Spot[] {
    // The radius varies between 0.345 and 0.495 of the size, so the shape stays within its width
    // and height. The centre sets the phase of the waves, which gives each tile the same outline.
    return Array.from({ length: 40 }, (_, at) => {
      const turn = (at / 40) * 2 * Math.PI
      const uneven = 0.42 + 0.04 * Math.sin(2 * turn + u) + 0.035 * Math.sin(3 * turn + v)
      return this.project([u + Math.cos(turn) * uneven * wide, v + Math.sin(turn) * uneven * high])
    })
  }

  private street({ upright, at, from, to, rank, name }: Street, isNamed: boolean) {
    const { look, metres, least } = ranks[rank]
    // From zoom 16 on the last entry counts. A zero hides the street: main streets are missing at
    // zoom 11 and start at 12 with one pixel.
    const pixels = least[Math.min(this.zoom - 10, least.length - 1)]!
    if (!pixels) return
    const width = Math.max(pixels, metres * this.metre)
    const spot = (along: number): Spot => (upright ? [at, along] : [along, at])
    const line = this.line(spot(from), spot(to))
    // The edge shows as a rim of 0.8 pixels on both sides. It lies below all street fills, so
    // crossings stay open.
    if (this.zoom > 12) this.tile.line(`${look}Edge`, line, width + 1.6)
    this.tile.line(look, line, width)

    const size = rank ? 12 : 11
    // The number of letters that fit, with the same 1.15 as the default spacing of writeAlong. A
    // main street of 400 metres at half a pixel per metre has room for 200 / 13.8, about 14
    // letters.
    const letters = ((to - from) * this.metre) / (size * 1.15)
    if (!isNamed || letters < name.length + (this.zoom < 14 ? 0 : 2)) return
    // Long streets repeat their name about every 20 letters: room for 45 gives two names, at a
    // quarter and three quarters of the length.
    const times = Math.max(1, Math.round(letters / 20))
    for (let time = 0; time < times; time++) {
      const middle = from + ((to - from) * (time + 0.5)) / times
      this.tile.writeAlong((along) => this.project(spot(middle + along / this.metre)), name, size, '#77716a')
    }
  }

  private block(block: Block) {
    const { use, name, west, east, north, south } = block
    if (this.zoom > 13 || use === 'park') this.area(use === 'towers' ? 'homes' : use, block)
    if (this.zoom > 14 && use === 'park') this.park(block)
    const middle = this.project(middleOf(block))
    if (this.zoom > 15) this.houses(block, middle)

    const size = 12
    // A name of four letters needs more than 62 pixels across, and the height must hold a sign
    // above the name.
    const hasRoom = (east - west) * this.metre > name.length * size + 14 && (south - north) * this.metre > 54
    // Thins out names below zoom 16. The block's corner decides, so a block cut by a tile's edge
    // is treated alike on both sides.
    const isQuiet = this.zoom < 16 && use !== 'park' && chance(Math.round(west), Math.round(north)) < 0.5
    if (!name || !hasRoom || isQuiet) return
    if (use === 'homes' || use === 'towers') return this.tile.write(middle, name, size, '#5f584f')
    const { colour, drawing } = signs[use]
    this.tile.sign([middle[0], middle[1] - 9], drawing, colour)
    this.tile.write([middle[0], middle[1] + 9], name, size, colour)
  }

  private houses(block: Block, [nameX, nameY]: Spot) {
    for (const house of housesOf(block)) {
      const { west, east, north, south, number } = house
      const corners: Spot[] = [
        [west, north],
        [east, north],
        [east, south],
        [west, south],
      ]
      this.tile.shape('house', corners.map(this.project))
      const [x, y] = this.project(middleOf(house))
      // Keeps a box of 120 by 32 pixels around the block's middle free of house numbers, since the
      // block's name goes there.
      const isBelowName = Math.abs(x - nameX) < 60 && Math.abs(y - nameY) < 16
      if (this.zoom > 17 && !isBelowName) this.tile.write([x, y], number, 10, '#9a9184', 'stroke="none"')
    }
  }

  private park({ west, east, north, south }: Block) {
    const [wide, high] = [east - west, south - north]
    const [u, v] = [west + wide / 2, north + high / 2]
    this.tile.shape('path', this.round([u, v], wide, high))
    this.tile.line('path', this.line([west, v], [east, v]))
    // The pond lies north-east of the middle. Its southern edge stays at least 0.045 of the height
    // above the path across the park.
    if (Math.min(wide, high) > 200)
      this.tile.shape('water', this.round([u + wide * 0.16, v - high * 0.17], wide * 0.3, high * 0.25))
    if (this.zoom < 17) return
    for (let x = west + 24; x < east - 36; x += 22)
      for (let y = north + 24; y < south - 36; y += 22) {
        const [moveX, moveY] = [chance(Math.round(x), Math.round(y)), chance(Math.round(y), Math.round(x))]
        const tree = this.project([x + moveX * 20, y + moveY * 20])
        // A line without length gets round ends and becomes a dot nine metres wide. The two
        // numbers that move a tree also decide whether it exists.
        if (moveX + moveY > 0.9) this.tile.line('tree', [tree, tree], 9 * this.metre)
      }
  }

  private lake(cell: Cell) {
    this.area('park', cell)
    const middle = middleOf(cell)
    this.tile.shape('water', this.round(middle, cell.east - cell.west, cell.south - cell.north))
    if (cell.name && this.zoom > 12) this.tile.write(this.project(middle), cell.name, 13, waterText)
  }

  private river(cell: Cell) {
    const { west, east, north, south, across, down } = cell
    const { upright, name } = this.plan.river
    const bank = 50
    this.area('park', cell)
    // The water leaves a green bank of 50 metres on both sides but fills the cell lengthwise, so
    // that successive river cells join.
    this.area('water', {
      west: upright ? west + bank : west,
      east: upright ? east - bank : east,
      north: upright ? north : north + bank,
      south: upright ? south : south - bank,
    })
    // At zooms 12 and 13 only every fourth cell along the river carries its name.
    if (this.zoom < 12 || (this.zoom < 14 && (upright ? down : across) % 4)) return
    const [u, v] = middleOf(cell)
    const at = (along: number) => this.project(upright ? [u, v + along / this.metre] : [u + along / this.metre, v])
    this.tile.writeAlong(at, name, 13, waterText, 1.6)
  }
}

function isNear(tile: Tile, city: City): boolean {
  const [x, y] = tile.pixel(toWorldMap(city))
  // From zoom 10 on, the city itself is drawn as well, which reaches about 60 kilometres.
  const reach = MARGIN + (tile.zoom < 10 ? 0 : 0.0018 * TILE_SIZE * 2 ** tile.zoom)
  return [x, y].every((place) => -reach < place && place < TILE_SIZE + reach)
}

/**
 * Returns the places whose names don't overlap with an earlier one. It always checks all places, so that every tile
 * shows the same names.
 */
function withoutOverlap<Place extends MapPoint>(tile: Tile, places: Place[]): Place[] {
  const namedSpots: Spot[] = []
  return places.filter((place) => {
    const [x, y] = tile.pixel(toWorldMap(place))
    // The earlier place wins, so the order of the list is the order of priority.
    if (namedSpots.some(([otherX, otherY]) => Math.abs(otherX - x) < 60 && Math.abs(otherY - y) < 20)) return false
    namedSpots.push([x, y])
    return true
  })
}

/**
 * Puts the largest cities first for withoutOverlap. Sorting is stable, so cities of equal rank
 * keep the order of the map.
 */
const byRank = [...citiesByCode.values()].sort((one, other) => other.rank - one.rank)

function draw(zoom: number, column: number, row: number): string {
  const tile = new Tile(zoom, column, row)
  const nearCities = byRank.filter((city) => isNear(tile, city))
  if (zoom > 9) for (const city of nearCities) new CityDrawing(tile, planOf(city)).draw()
  if (zoom < 11) {
    // Rank 0 appears from zoom 8, rank 1 from 6 and rank 2 from 4; below that no city is named.
    const shownCities = byRank.filter(({ rank }) => zoom >= [8, 6, 4][rank]!)
    for (const city of withoutOverlap(tile, shownCities))
      tile.write(tile.pixel(toWorldMap(city)), city.name.replace(/市$/, ''), 13, '#4f4a44', 'font-weight="600"')
  } else if (zoom < 14) {
    // Overlaps are checked within one city only. The cities near a tile differ from tile to tile,
    // but a city's list of districts does not.
    for (const district of nearCities.flatMap((city) => withoutOverlap(tile, city.districts))) {
      const middle = tile.pixel(toWorldMap(district))
      tile.write(middle, district.district, 14, '#857b70', 'letter-spacing="2" font-weight="600"')
    }
  }
  return tile.picture()
}

const drawnTile = cache(3000, (key: string) => {
  const [zoom, column, row] = key.split('/').map(Number)
  return draw(zoom!, column!, row!)
})

/** Returns the picture of a tile; nothing outside of the world. */
export function mapTile(zoom: number, column: number, row: number): string | undefined {
  // At zoom 2 columns and rows run from 0 to 3. Fractions and NaN fail the integer test and never
  // reach the cache.
  const isInWorld = (at: number) => Number.isInteger(at) && at >= 0 && at < 2 ** zoom
  const isThere = Number.isInteger(zoom) && zoom >= 0 && zoom <= 18 && isInWorld(column) && isInWorld(row)
  return isThere ? drawnTile(`${zoom}/${column}/${row}`) : undefined
}
