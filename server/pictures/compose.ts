/*
 * Turns the scene language into SVG. `compose` cuts the text at its commas, reads each part into a
 * name, a number, words and values, and looks the name up in `places`, `grounds` and `figures`
 * before it tries animals and things. The entries are `Draw` functions that get the same kind of
 * `Part` and the values in written order, so the meaning of a value depends on the entry. `paint`
 * then wraps the result in a picture and decides how it fits its box.
 */
import { person, somebody, type DrawnPerson } from './people'
import { fish, pet, type Kind, type Mood, type Pose } from './pets'
import { air, bathroom, clinic, doorway, park, room, street, studio, table } from './places'
import { at, box, disc, fade, fit, line, oval, picture, shape, text, withOpacity } from './svg'
import { things, type Thing } from './things'

/**
 * Scenes are described by a text with their parts from back to front. Each part has a name, a position and a size.
 * 'room #ffdccb plant, cat1 170 352 1.4 happy, bowl 292 346' is a room with a plant, the first cat with its feet at
 * (170, 352), and a bowl with its centre at (292, 346).
 */

interface Part {
  /**
   * The digits directly after the name, or 0 if there are none.
   */
  number: number
  /**
   * Details that aren't numbers, in written order. Colours stay among them, except for places
   * other than `park`.
   */
  words: string[]
  colour?: string
  /**
   * Width and height belong to the whole picture, not to this part.
   */
  width: number
  height: number
}

/** Draws a part. Its numbers are x, y, the size and further values, depending on the part. */
type Draw = (part: Part, ...numbers: number[]) => string

const places: Record<string, Draw> = {
  // The first word other than `night` is the furniture. This works because `compose` has already
  // taken the colour out of the words.
  room: ({ colour, words, width, height }) =>
    room(colour, words.find((word) => word !== 'night') as 'plant', words.includes('night'))(width, height),
  // Needs two colours, so it reads them from the words. `colour` would hold only the first.
  park: ({ words: [sky, green], width, height }) => park(sky, green)(width, height),
  door: ({ colour, width, height }) => doorway(colour)(width, height),
  studio: ({ colour, width, height }) => studio(colour)(width, height),
  bathroom: ({ width, height }) => bathroom(width, height),
  clinic: ({ width, height }) => clinic(width, height),
  street: ({ width, height }) => street()(width, height),
  air: ({ width, height }) => air(width, height),
  table: ({ colour, width, height }, top) => table(width, height, top, colour),
}

/** Backgrounds of cards, popups and empty lists. */
const grounds: Record<string, Draw> = {
  fill: ({ words: [top = '#ffffff', bottom], width, height }) => box(0, 0, width, height, 0, fade(top, bottom)),
  spot: ({ colour = '#ffffff' }, x, y, radius, opacity = 1) => disc(x, y, radius, colour, `opacity="${opacity}"`),
  rays: ({ colour = '#ffffff', width, height }, x, y) =>
    Array.from({ length: 12 }, (_, index) => {
      // The distance, width plus height, is longer than the diagonal, so a ray from a centre
      // inside the picture runs past its edge. The array becomes `x,y` when it is written into the
      // path.
      const end = (turn: number) =>
        [x + Math.cos(turn) * (width + height), y + Math.sin(turn) * (width + height)].map(Math.round)
      // Twelve steps of 30 degrees make a full turn. Each ray is 0.26 radians wide, about 15
      // degrees, so rays and gaps are equally wide.
      const from = (index * Math.PI) / 6
      return shape(`M${x} ${y}L${end(from)}L${end(from + 0.26)}Z`, colour, 'opacity=".1"')
    }).join(''),
  // Positions come from the index instead of random numbers, so the picture stays the same each
  // time. The remainder by half the height keeps the pieces in the upper half.
  confetti: ({ width, height }) =>
    Array.from({ length: 26 }, (_, index) => {
      const colours = ['#ffd76e', '#ffffff', '#ffb3a6', '#9fe0cd']
      const colour = colours[index % colours.length]!
      return at(
        (index * 131) % width,
        (index * index * 37 + 20) % (height / 2),
        1,
        box(-5, -3, 10, 6, 2, colour),
        index * 40,
      )
    }).join(''),
  /** A pattern of paws that can be repeated without visible borders. */
  paws: ({ colour = '#ffffff', width, height }, opacity = 0.1) => {
    // Rounded up so that the last column and row reach the edge: 750 by 360 gives 9 columns and 4
    // rows. Odd rows move right by half a step.
    const columns = Math.ceil(width / 90)
    const paws = Array.from({ length: columns * Math.ceil(height / 90) }, (_, index) => {
      const row = Math.floor(index / columns)
      return at((index % columns) * 90 + (row % 2) * 45 + 22, row * 90 + 45, 0.3, things.paw(colour), index * 35)
    })
    return withOpacity(opacity, paws.join(''))
  },
  // These four values describe the page itself. Its width and height aren't those of the picture.
  page: (_, x, y, width, height) => box(x, y, width, height, 20, '#ffffff'),
  halo: () => disc(120, 104, 88, '#ffffff', 'opacity=".28"') + disc(120, 104, 68, '#ffffff', 'opacity=".3"'),
  waves: ({ width, height }) =>
    [60, 34]
      .map((up) =>
        withOpacity(
          0.2,
          shape(
            `M0 ${height - up}C${width / 4} ${height - up - 60} ${width / 2} ${height - up + 60} ${width} ${height - up - 24}V${height}H0Z`,
            '#ffffff',
          ),
        ),
      )
      .join(''),
  stand: (_, x, y) => oval(x, y + 8, 152, 26, '#6b3a2a', 'opacity=".07"') + oval(x, y, 152, 26, '#ffffff'),
  // Fixed coordinates for a picture of 360 by 280, so other sizes would cut it or leave it off
  // centre.
  cloud: () =>
    oval(180, 150, 160, 112, '#fdeff0') +
    oval(180, 246, 120, 12, '#f6d9d6') +
    disc(48, 66, 9, '#ffe2b0') +
    disc(318, 90, 7, '#cdebdf') +
    disc(292, 40, 12, '#fde3e0'),
}

/**
 * Distance from the origin of an animal's drawing to its feet at size 1. `face` has no feet, so
 * there y is the origin itself.
 */
const heights: Record<Pose, number> = { bust: 121, sit: 121, lie: 80, walk: 115, face: 0 }

const animal =
  (kind: Kind): Draw =>
  ({ number, words }, x, y, size = 1) => {
    const pose = (['bust', 'lie', 'walk', 'face'] as const).find((one) => words.includes(one)) ?? 'sit'
    const mood: Mood = words.includes('happy') ? 'happy' : words.includes('asleep') ? 'asleep' : 'calm'
    // Hamster, bird and turtle have one height for all poses. For `cat1 170 352 1.4` the origin
    // lies at 352 - 121 * 1.4 = 182.6, which puts the feet at 352.
    const height = { cat: heights[pose], dog: heights[pose], rabbit: heights[pose], hamster: 93, bird: 150, turtle: 74 }
    return at(x, y - height[kind] * size, size, pet(kind, number, pose, mood))
  }

/** Draws a person with the feet at a point, or the hips for a `bust`. The last four numbers position the hands. */
const human =
  (more: DrawnPerson = {}): Draw =>
  ({ number, words }, x, y, size = 1, leftX = -58, leftY = 176, rightX = 58, rightY = 176) => {
    const bust = words.includes('bust')
    // `more` comes last, so the apron or coat replaces what `somebody` chose. The hands are given
    // in the person's own units and grow with the size.
    const look: DrawnPerson = { ...somebody(number), legs: !bust, hands: [[leftX, leftY], [rightX, rightY]], ...more } // prettier-ignore
    return at(x, y - (bust ? 184 : 332) * size, size, person(look))
  }

const figures: Record<string, Draw> = {
  human: human(),
  sitter: human({ wear: 'apron' }),
  vet: human({ wear: 'coat', cloth: '#ffffff' }),
  fish: ({ colour, words }, x, y, size) => at(x, y, size, fish(colour), 0, words.includes('mirrored')),
  // The control point has the height of the end, so the lead sags and arrives there level.
  lead: (_, fromX, fromY, toX, toY) =>
    line(`M${fromX} ${fromY}Q${(fromX + toX) / 2 + 14} ${toY} ${toX} ${toY}`, '#e5616a', 3.5),
  perch: (_, from, to, y) => line(`M${from} ${y}H${to}`, '#d9a06c', 11),
  snore: (_, x, y, size = 1) =>
    text(x, y, 30 * size, '#ffffff', 'z') + text(x + 22 * size, y - 26 * size, 42 * size, '#ffffff', 'Z'),
  hearts: (_, x, y, size = 1) =>
    at(x, y, 0.34 * size, things.heart(), 12) +
    at(x + 24 * size, y - 20 * size, 0.22 * size, things.heart('#ffb53d'), -10),
}

const thing =
  (name: Thing): Draw =>
  ({ colour }, x, y, size = 1, turn) =>
    at(x, y, size, things[name](colour), turn)

export function compose(scene: string, width: number, height: number): string {
  return scene
    .split(',')
    .map((written) => {
      const [what = '', ...details] = written.trim().split(/\s+/)
      const [, name = '', number] = /^([a-z]+)(\d*)$/.exec(what) ?? []
      // `Number` gives `NaN` for colours and words, which separates them from values. Words may
      // therefore stand anywhere between the values without shifting them.
      const words = details.filter((detail) => Number.isNaN(Number(detail)))
      const numbers = details.filter((detail) => !words.includes(detail)).map(Number)
      const part: Part = {
        number: Number(number),
        words,
        colour: words.find((word) => word.startsWith('#')),
        width,
        height,
      }
      if (Object.hasOwn(places, name))
        return places[name]!(
          { ...part, words: words.filter((word) => name === 'park' || word !== part.colour) },
          ...numbers,
        )
      if (Object.hasOwn(grounds, name)) return grounds[name]!(part, ...numbers)
      if (Object.hasOwn(figures, name)) return figures[name]!(part, ...numbers)
      // Digits decide here: `cat1` is an animal and `bowl` a thing. People have digits too, so
      // `figures` must be searched first.
      return (number ? animal(name as Kind) : thing(name as Thing))(part, ...numbers)
    })
    .join('')
}

/** Draws a scene. With its own background it covers its box like a photo. */
export function paint(width: number, height: number, scene: string, ...more: string[]): string {
  const drawing = picture(width, height, compose(scene, width, height), ...more)
  const [ground = ''] = scene.split(' ')
  // A background of its own lets the drawing fill its box, with the overflow cropped evenly on
  // both sides. The comma is removed because a place without details, such as `clinic,`, keeps it
  // after the split.
  return ground === 'fill' || Object.hasOwn(places, ground.replace(',', '')) ? fit(drawing, 'xMidYMid slice') : drawing
}
