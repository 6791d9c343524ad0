/*
 * Builds backgrounds as SVG markup for any width and height, painting from the back to the front.
 * Some exports are a `Place` already, while others take colours first and return one. Positions
 * are mostly fractions of the size, but many objects keep a fixed scale, so a much smaller picture
 * looks crowded. Most scenes get the line between wall and ground from `floorOf` and place
 * furniture, trees or houses by it. `table` is no background but a piece to lay over one.
 */
import { at, box, darker, disc, fade, lighter, line, oval, shape, withOpacity } from './svg'
import { things } from './things'

/** Backgrounds for pets and people. Each fills the given size. Its floor begins at `floorOf(height)`. */

type Place = (width: number, height: number) => string

/**
 * Gives 210 for a height of 300, 280 for 400 and 350 for 500.
 */
const floorOf = (height: number) => Math.round(height * 0.7)

const cloud = (x: number, y: number, scale: number) =>
  at(x, y, scale, oval(0, 0, 34, 13, '#fff') + disc(-10, -9, 14, '#fff') + disc(10, -6, 11, '#fff'))

/**
 * `y` is the ground: the trunk ends 4 units below it and the crown reaches 108 above, both times
 * `scale`.
 */
const tree = (x: number, y: number, scale: number, green = '#7cc79a') =>
  at(
    x,
    y,
    scale,
    box(-5, -40, 10, 44, 4, '#b98a62') +
      disc(0, -74, 34, fade(lighter(green, 0.15), green)) +
      disc(-20, -54, 24, green) +
      disc(21, -52, 22, green),
  )

/**
 * The smaller, paler oval leaves a rim of the first one visible. The lower edge is at 0.965 of the
 * height, so the rug stays inside the picture.
 */
const rug = (width: number, height: number, colour: string) =>
  oval(width / 2, height * 0.88, width * 0.42, height * 0.085, lighter(colour, 0.55)) +
  oval(width / 2, height * 0.88, width * 0.35, height * 0.062, lighter(colour, 0.7))

/**
 * `size` is the width of the pane. It is drawn as 100 by 110 and scaled, so a room 400 wide gives
 * size 100 and scale 1. The sill sticks out by a tenth of the size on both sides.
 */
function windowAt(x: number, y: number, size: number, isNight = false): string {
  const view = isNight
    ? box(0, 0, 100, 110, 10, fade('#46507c', '#6f76a8')) +
      at(66, 34, 0.4, things.moon()) +
      disc(24, 30, 2, '#fff') +
      disc(38, 60, 1.6, '#fff') +
      disc(80, 74, 2, '#fff')
    : box(0, 0, 100, 110, 10, fade('#bfe6f8', '#e9f8fb')) +
      cloud(62, 40, 0.6) +
      shape('M0 92C24 70 60 74 100 88V100A10 10 0 0 1 90 110H10A10 10 0 0 1 0 100Z', '#a8dcb5')
  // The bars and the frame follow the view, so the frame covers its edges.
  return at(
    x,
    y,
    size / 100,
    view +
      line('M50 4V106M4 56H96', '#fff', 5) +
      box(0, 0, 100, 110, 10, 'none', 'stroke="#fff" stroke-width="8"') +
      box(-10, 110, 120, 9, 4, '#fff'),
  )
}

/** Draws a room. `corner` is the furniture at the wall. */
export const room =
  (colour = '#ffe3cf', corner: 'plant' | 'sofa' | 'tower' | 'shelf' = 'plant', night = false): Place =>
  (width, height) => {
    const floor = floorOf(height)
    // All four corners are built on each call and one is picked below. Only the sofa grows with
    // the width; the others keep their scale and just move.
    const corners = {
      plant:
        at(width * 0.88, floor - 28, 1.05, things.plant()) +
        at(
          width * 0.62,
          height * 0.2,
          1,
          box(-24, -20, 48, 40, 5, '#fff') +
            box(-18, -14, 36, 28, 2, lighter('#7cc9b5', 0.4)) +
            at(0, 0, 0.25, things.heart()),
        ),
      sofa: at(width * 0.7, floor - 26, width / 300, things.sofa(lighter('#7cc9b5', 0.2))),
      tower: at(width * 0.84, floor - 58, 1.35, things.tower('#ffc36a')),
      shelf: at(
        width * 0.78,
        height * 0.34,
        1,
        box(-56, 0, 112, 7, 3, '#d9a06c') +
          box(-44, -30, 10, 30, 2, '#f07c82') +
          box(-32, -36, 10, 36, 2, '#ffb53d') +
          box(-20, -28, 12, 28, 2, '#7db8e8') +
          at(30, -19, 0.42, things.plant()),
      ),
    }
    // The skirting board starts 7 above the floor and is 8 high, so it covers the seam. The night
    // tint goes last to darken wall, window, rug and furniture alike; it does not reach what is
    // drawn over the room later.
    return (
      box(0, 0, width, floor, 0, fade(lighter(colour, 0.25), colour)) +
      windowAt(width * 0.1, height * 0.1, width * 0.25, night) +
      box(0, floor, width, height - floor, 0, fade('#f3cfa6', '#e8bb8c')) +
      box(0, floor - 7, width, 8, 0, '#fff8f0') +
      rug(width, height, darker(colour, 0.2)) +
      corners[corner] +
      (night ? box(0, 0, width, height, 0, '#3b3f73', 'opacity=".28"') : '')
    )
  }

export const park =
  (sky = '#bfe8f7', green = '#8fd1a0'): Place =>
  (width, height) => {
    const floor = floorOf(height)
    // The trees stand between the far hill and the near meadow. The meadow covers the feet of the
    // two outer trees, so moving it up in the order would leave them standing on top of the grass.
    return (
      box(0, 0, width, height, 0, fade(sky, '#fff7ea')) +
      at(width * 0.84, height * 0.17, 0.8, things.sun()) +
      cloud(width * 0.24, height * 0.17, 1) +
      cloud(width * 0.6, height * 0.1, 0.7) +
      shape(
        `M0 ${floor - 40}C${width * 0.3} ${floor - 90} ${width * 0.5} ${floor - 20} ${width} ${floor - 62}V${height}H0Z`,
        lighter(green, 0.45),
      ) +
      tree(width * 0.1, floor + 4, 1.15, green) +
      tree(width * 0.92, floor + 2, 0.95, darker(green, 0.05)) +
      tree(width * 0.76, floor - 8, 0.65, lighter(green, 0.15)) +
      shape(
        `M0 ${floor}C${width * 0.4} ${floor - 16} ${width * 0.7} ${floor + 10} ${width} ${floor - 6}V${height}H0Z`,
        fade(green, darker(green, 0.08)),
      ) +
      shape(
        `M${width * 0.1} ${height}C${width * 0.3} ${height * 0.8} ${width * 0.7} ${height * 0.82} ${width * 0.98} ${height}Z`,
        '#fbe6c4',
      )
    )
  }

export const bathroom: Place = (width, height) => {
  const floor = floorOf(height)
  // Makes 12 lines each way, 38 apart. The last upright one is at x 428, enough for 400 wide; a
  // much wider wall would need more. Level lines below the floor are hidden by the floor box,
  // which is painted after them.
  const tiles = Array.from({ length: 12 }, (_, i) => `M0 ${i * 38}H${width}M${i * 38 + 10} 0V${floor}`).join('')
  return (
    box(0, 0, width, height, 0, fade('#dff4f4', '#c4e8ea')) +
    line(tiles, '#fff', 2.5, 'opacity=".6"') +
    box(0, floor, width, height - floor, 0, fade('#a9d6da', '#97c9cf')) +
    at(
      width * 0.16,
      height * 0.24,
      1,
      box(-34, 0, 68, 7, 3, '#fff') +
        at(-16, -21, 0.42, things.bottle('#f07c82')) +
        at(12, -21, 0.42, things.bottle('#ffb53d')),
    ) +
    at(
      width * 0.84,
      height * 0.12,
      1,
      line('M-26 0H26', '#fff', 6) + box(-19, 0, 38, 62, 4, fade('#ffd9b0')) + box(-19, 44, 38, 6, 0, '#fff'),
    )
  )
}

export const doorway =
  (colour = '#ffe0d0'): Place =>
  (width, height) => {
    // The floor lies 10 lower than in the other places, and door, mat and plant all follow this
    // value.
    const floor = floorOf(height) + 10
    // The origin is the middle of the threshold, so the door can be set on the floor and scaled
    // from there. At height 300 the scale is about 0.91 and the door is some 173 tall.
    const door =
      box(-62, -190, 124, 192, 8, '#fff') +
      box(-52, -180, 104, 182, 4, fade('#ffedd4', '#ffdcae')) +
      at(
        0,
        -92,
        1,
        box(-40, -76, 80, 60, 8, '#f2a27c', 'opacity=".25"') + box(-40, 4, 80, 72, 8, '#f2a27c', 'opacity=".25"'),
      ) +
      disc(38, -82, 6, '#d98a52') +
      at(0, -140, 0.3, things.paw())
    return (
      box(0, 0, width, height, 0, fade(lighter(colour, 0.3), colour)) +
      box(0, floor, width, height - floor, 0, fade('#e9d3c3', '#dcc0ac')) +
      at(width * 0.3, floor, height / 330, door) +
      oval(width * 0.3, floor + 18, 66, 11, '#7cc9b5') +
      at(width * 0.9, floor - 18, 1.1, things.plant())
    )
  }

export const street =
  (colour = '#cdeaf7'): Place =>
  (width, height) => {
    const floor = floorOf(height)
    const houses = ['#ffd9c4', '#ffe9bf', '#d3efe2', '#ffd0d2', '#dfe3fa'].map((wall, index) => {
      // The remainder gives uneven but fixed heights: 70, 117, 104, 91 and 78. At width 400 the
      // houses start 87 apart and are 82 wide, and the row runs past both edges.
      const [x, high, wide] = [(index * width) / 4.6 - 12, 70 + ((index * 47) % 60), width / 4.9]
      // The lower windows end 70 below the roof, which is exactly the height of the lowest house.
      // Reducing the base of 70 would push them under the pavement.
      const windows = [0.2, 0.6]
        .map(
          (part) =>
            box(x + wide * part, floor - high + 18, wide * 0.2, 20, 4, '#fff') +
            box(x + wide * part, floor - high + 50, wide * 0.2, 20, 4, '#fff'),
        )
        .join('')
      return box(x, floor - high, wide, high, 8, wall) + windows
    })
    return (
      box(0, 0, width, height, 0, fade(colour, '#fff6ea')) +
      cloud(width * 0.25, height * 0.16, 1) +
      cloud(width * 0.72, height * 0.12, 0.8) +
      houses.join('') +
      tree(width * 0.93, floor, 0.8) +
      box(0, floor - 2, width, 16, 0, '#f2e4d6') +
      box(0, floor + 14, width, height, 0, fade('#9aa3b5', '#8c95a8')) +
      line(`M10 ${height * 0.9}H${width}`, '#fff', 5, 'stroke-dasharray="34 26"')
    )
  }

export const clinic: Place = (width, height) => {
  const floor = floorOf(height)
  return (
    box(0, 0, width, floor, 0, fade('#eefaf6', '#d3f0e7')) +
    box(0, floor, width, height - floor, 0, fade('#b7e0d4', '#a5d3c6')) +
    at(width * 0.17, height * 0.2, 1, disc(0, 0, 30, '#fff') + line('M-13 0H13M0-13V13', '#f07c82', 9)) +
    at(
      width * 0.82,
      height * 0.3,
      1,
      box(-46, 0, 92, 7, 3, '#fff') +
        at(-24, -21, 0.42, things.bottle('#7db8e8')) +
        at(4, -20, 0.42, things.pill()) +
        at(32, -19, 0.4, things.plant()),
    )
  )
}

/**
 * There is no floor. The two big ovals are centred on the lower edge, so only their upper halves
 * show, as a bank of clouds.
 */
export const air: Place = (width, height) =>
  box(0, 0, width, height, 0, fade('#a9dcf6', '#fff3e2')) +
  at(width * 0.86, height * 0.16, 0.8, things.sun()) +
  cloud(width * 0.18, height * 0.16, 1.2) +
  cloud(width * 0.9, height * 0.5, 1.1) +
  cloud(width * 0.08, height * 0.55, 0.9) +
  withOpacity(
    0.9,
    oval(width * 0.2, height, width * 0.34, height * 0.15, '#fff') +
      oval(width * 0.75, height, width * 0.42, height * 0.18, '#fff'),
  )

/** Draws a plain background for portraits and products. */
export const studio =
  (colour = '#ffd9cf'): Place =>
  (width, height) =>
    box(0, 0, width, height, 0, fade(lighter(colour, 0.45), colour)) +
    disc(width / 2, height * 0.52, Math.min(width, height) * 0.41, '#fff', 'opacity=".45"') +
    disc(width * 0.1, height * 0.14, width * 0.05, '#fff', 'opacity=".5"') +
    disc(width * 0.92, height * 0.3, width * 0.03, '#fff', 'opacity=".6"') +
    disc(width * 0.88, height * 0.12, width * 0.015, '#fff')

/**
 * `top` is the upper edge of the slab, which is 20 high and covers the start of the narrower base
 * 8 below. For 400 by 400 and top 330, the base runs to y 408, past the lower edge, so no gap
 * appears.
 */
export const table = (width: number, height: number, top: number, colour = '#ffffff') =>
  box(width * 0.08, top + 8, width * 0.84, height - top, 0, lighter('#d9a06c', 0.35)) +
  box(width * 0.04, top, width * 0.92, 20, 10, fade(colour, darker(colour, 0.05)))
