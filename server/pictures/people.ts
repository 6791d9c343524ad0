/*
 * Draws a person as one SVG fragment from a set of optional looks, and derives such looks from a
 * number. person fills in defaults, asks styles for the hair in two layers, and joins hair, legs,
 * torso, arms and face in painting order. somebody only does arithmetic on fixed lists, so the
 * same number gives the same looks, and its result can be partly overridden before it goes to
 * person.
 */
import { at, box, darker, disc, discs, fade, lighter, line, oval, shape } from './svg'

/** Drawings of people. The origin is the centre of the head, which is about 70 wide. Hips are at y 180, feet at 330. */

type Point = [x: number, y: number]

export interface DrawnPerson {
  hair?: keyof typeof styles
  colour?: string
  skin?: string
  wear?: 'tee' | 'shirt' | 'hoodie' | 'apron' | 'coat'
  cloth?: string
  glasses?: boolean
  beard?: boolean
  /**
   * Positions use the person's own coordinates, with left and right as seen in the picture.
   * Without them both arms hang down.
   */
  hands?: [left: Point, right: Point]
  legs?: boolean
}

const ink = '#43302f'
const partedHair = 'M-36 8C-42-36-20-52 0-52S42-36 36 8C34-12 16-20 2-37C-16-20-34-12-36 8Z'
const fringe = 'M-36 4C-40-38-20-52 0-52S40-38 36 4C33-8 30-16 27-20C10-12-14-12-27-20C-31-16-34-8-36 4Z'

/** For each hairstyle, the hair behind the head and the hair in front of it. */
const styles = {
  short: (colour: string) => [
    '',
    shape(
      'M-36 0C-45-38-22-56 2-53C34-56 45-28 36 0C34-10 31-18 26-24C10-18-12-19-24-26C-30-18-34-10-36 0Z',
      fade(colour),
    ),
  ],
  side: (colour: string) => [
    '',
    shape(
      'M-36 2C-44-30-34-50-10-52C30-60 46-34 36 2C34-8 32-16 28-22C10-14-8-22-16-32C-20-22-30-16-36 2Z',
      fade(colour),
    ),
  ],
  wavy: (colour: string) => ['', discs('-30 -22 13, -18 -38 15, 2 -43 16, 21 -37 15, 31 -21 12, -4 -32 12', colour)],
  bob: (colour: string) => [
    shape('M-42 14C-52-66 52-66 42 14C44 36 38 46 26 46H-26C-38 46-44 36-42 14Z', darker(colour, 0.12)),
    shape(fringe, fade(colour)),
  ],
  long: (colour: string) => [
    shape('M-41 0C-50-64 50-64 41 0C42 40 56 66 48 98C30 108-30 108-48 98C-56 66-42 40-41 0Z', darker(colour, 0.12)),
    shape(partedHair, fade(colour)),
  ],
  bun: (colour: string) => [
    disc(0, -58, 17, darker(colour, 0.08)) + oval(0, -20, 39, 34, darker(colour, 0.12)),
    shape(partedHair, fade(colour)),
  ],
  ponytail: (colour: string) => [
    shape('M18-46C62-50 68 16 50 62C42 50 48 8 24-14Z', darker(colour, 0.12)) +
      oval(0, -20, 38, 33, darker(colour, 0.12)),
    shape(fringe, fade(colour)),
  ],
  curly: (colour: string) => [
    discs(
      '-34 -20 20, -42 6 18, -38 30 17, 34 -20 20, 42 6 18, 38 30 17, -18 -42 20, 18 -42 20, 0 -48 18',
      darker(colour, 0.08),
    ),
    shape(partedHair, fade(colour)),
  ],
}

/**
 * Receives the raw look, so it repeats the cloth default that person uses for the sleeves; the two
 * must stay equal, or sleeves and body differ. The neck's place in the order matters too: a collar
 * painted after it lies over it, a neckline painted before it lies behind.
 */
function torso({ wear = 'tee', cloth = '#7cc9b5' }: DrawnPerson, skin: string): string {
  const outline = 'M-22 48C-46 52-56 62-58 84L-50 186H50L58 84C56 62 46 52 22 48Z'
  const neck = shape('M-13 26H13V50C8 62-8 62-13 50Z', darker(skin, 0.1))
  const body = shape(outline, fade(cloth))
  switch (wear) {
    case 'shirt':
      return (
        body +
        shape('M-14 46L0 74L14 46Z', '#fff') +
        neck +
        shape('M-16 44L-26 54L-8 72L0 60ZM16 44L26 54L8 72L0 60Z', lighter(cloth, 0.35)) +
        line('M0 76V180', darker(cloth, 0.1), 2)
      )
    case 'hoodie':
      return (
        body +
        oval(0, 54, 30, 13, darker(cloth, 0.12)) +
        neck +
        line('M-9 64V88M9 64V88', '#fff', 3) +
        box(-26, 130, 52, 34, 12, darker(cloth, 0.07))
      )
    // Ignores cloth: the shirt under the apron is a fixed cream, which person uses for the sleeves
    // as well.
    case 'apron':
      return (
        shape(outline, fade('#fff6ea')) +
        neck +
        line('M-24 50L-22 92M24 50L22 92', '#e5616a', 7) +
        shape('M-32 90H32C34 116 44 130 46 186H-46C-44 130-34 116-32 90Z', fade('#f07c82')) +
        at(0, 122, 0.3, paw('#fff'))
      )
    case 'coat':
      return (
        body +
        shape('M-16 46L0 92L16 46Z', '#8fd3c6') +
        neck +
        line('M-18 48L0 96L18 48M0 96V184', darker(cloth, 0.14), 3)
      )
    default:
      return body + oval(0, 50, 19, 12, darker(cloth, 0.1)) + neck
  }
}

export const paw = (colour: string) =>
  shape('M0-4C18-4 36 18 30 32C24 44 10 36 0 36S-24 44-30 32C-36 18-18-4 0-4Z', colour) +
  oval(-34, -6, 10, 14, colour, 'transform="rotate(-24 -34 -6)"') +
  oval(34, -6, 10, 14, colour, 'transform="rotate(24 34 -6)"') +
  oval(-13, -26, 10, 15, colour) +
  oval(13, -26, 10, 15, colour)

/** Draws an arm. The sleeve ends before the hand, even if the hand is near the elbow. */
function arm(side: number, [x, y]: Point, sleeve: string, skin: string): string {
  // The elbow is the midpoint between shoulder and hand, pushed 16 outwards and 16 down. A right
  // hand resting at 58, 176 gives 74, 146.
  const [elbowX, elbowY] = [(side * 58 + x) / 2 + side * 16, (84 + y) / 2 + 16]
  // Leaves 22 units of forearm bare. In that example the distance is 34, so the part is 0.35 and
  // the cuff lands at 68, 157. The lower limit of 22 keeps the part from going below 0 and avoids
  // dividing by zero.
  const part = 1 - 22 / Math.max(Math.hypot(x - elbowX, y - elbowY), 22)
  const cuff = [elbowX + (x - elbowX) * part, elbowY + (y - elbowY) * part].map(Math.round)
  // The sleeve comes last so that its thicker line covers the start of the bare forearm.
  return (
    line(`M${cuff}L${x} ${y}`, skin, 15) +
    disc(x, y, 10.5, skin) +
    line(`M${side * 47} 76Q${elbowX - side * 2} ${elbowY - 4} ${cuff}`, sleeve, 23)
  )
}

export function person(look: DrawnPerson): string {
  const { hair = 'short', colour = '#4a3533', skin = '#fbd3b6', cloth = '#7cc9b5', wear } = look
  const [hairBehind, hairOver] = styles[hair](colour)
  const [leftHand, rightHand] = look.hands ?? [
    [-58, 176],
    [58, 176],
  ]
  const sleeve = darker(wear === 'apron' ? '#fff6ea' : cloth, 0.07)
  const eye = (x: number) => oval(x, 2, 3.6, 4.6, ink) + disc(x + 1.2, 0.4, 1.2, '#fff')
  // The legs start at 170, above the hem at 186, and are painted before the torso so that it hides
  // their tops.
  const legs = look.legs
    ? box(-42, 170, 38, 150, 16, fade('#5f7397')) +
      box(4, 170, 38, 150, 16, fade('#5f7397')) +
      shape('M-52 330C-52 312-8 312-6 330ZM52 330C52 312 8 312 6 330Z', '#fff') +
      box(-53, 326, 48, 7, 3, '#f07c82') +
      box(5, 326, 48, 7, 3, '#f07c82')
    : ''
  // The front hair must follow the face to lie over it, and the glasses come over the fringe. With
  // a beard, the mouth turns white to stand out against the hair colour.
  return (
    hairBehind +
    legs +
    torso(look, skin) +
    arm(-1, leftHand, sleeve, skin) +
    arm(1, rightHand, sleeve, skin) +
    disc(-34, 5, 7, darker(skin, 0.06)) +
    disc(34, 5, 7, darker(skin, 0.06)) +
    shape('M-34-8C-34-38 34-38 34-8C35 22 20 39 0 39S-35 22-34-8Z', fade(lighter(skin, 0.1), skin)) +
    (look.beard ? shape('M-34 4C-26 18-14 14 0 14S26 18 34 4C34 30 20 44 0 44S-34 30-34 4Z', colour) : '') +
    eye(-13) +
    eye(13) +
    line('M-18-9Q-13-12-8-10M18-9Q13-12 8-10', darker(colour, 0.1), 2.4) +
    line('M-1 8Q2 12-1 13', darker(skin, 0.3), 2) +
    shape('M-9 19Q0 22 9 19Q6 28 0 28T-9 19Z', look.beard ? '#fff' : '#d9666b') +
    oval(-22, 14, 6, 4, '#ff8f8f', 'opacity=".4"') +
    oval(22, 14, 6, 4, '#ff8f8f', 'opacity=".4"') +
    hairOver +
    (look.glasses
      ? '<g fill="#fff" fill-opacity=".25" stroke="#5b4646" stroke-width="2.6"><circle cx="-13" cy="2" r="10"/><circle cx="13" cy="2" r="10"/><path d="M-3 1Q0-1 3 1M-23 1L-33-1M23 1L33-1"/></g>'
      : '')
  )
}

const hairs = ['long', 'short', 'bob', 'side', 'ponytail', 'wavy', 'bun', 'curly'] as const
const colours = ['#4a3533', '#2f2a33', '#6d4432', '#8a5a3c', '#3b3140']
const cloths = ['#f07c82', '#7cc9b5', '#ffb53d', '#7db8e8', '#b8a2e3', '#fff3e4', '#5f7397']
const skins = ['#fbd3b6', '#f6c6a4', '#fddcc6', '#eab58f']
/**
 * 'tee' fills two of the five places; 'coat' is absent, so it appears only when a caller asks for
 * it.
 */
const wears = ['tee', 'shirt', 'hoodie', 'tee', 'apron'] as const

/** Returns the appearance of a person. Every number has a different one. */
export function somebody(number: number): DrawnPerson {
  // Numbers start at 1. A 0 would give index -1, which matches no entry in the lists.
  const index = number - 1
  const hair = hairs[index % 8]
  // index >> 3 counts the full rounds through the eight hairstyles and shifts the other lists, so
  // people with the same hair differ elsewhere. Number 12 has index 11 and one round: hair 'side',
  // colour 12 % 5 = 2, skin 34 % 4 = 2, wear 23 % 5 = 3, cloth 34 % 7 = 6. The divisors are the
  // list lengths and must change with them, which also alters existing people.
  return {
    hair,
    colour: index === 9 || index === 22 ? '#c9c2c4' : colours[(index + (index >> 3)) % 5],
    skin: skins[(index * 3 + (index >> 3)) % 4],
    wear: wears[(index * 2 + (index >> 3)) % 5],
    cloth: cloths[(index * 3 + (index >> 3)) % 7],
    glasses: index % 5 === 3,
    beard: index === 13,
  }
}
