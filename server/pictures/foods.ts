/*
 * Keeps a table of finished SVG fragments, one per food name, and turns one into a complete
 * picture on request. The fragments are built once, when the module loads; food then only looks a
 * name up and lays its fragment on a 240 by 240 round ground. Unknown names give undefined, and so
 * do inherited ones such as toString, so callers must handle that result. The cast to 'grape'
 * merely satisfies the type checker after that test.
 */
import { at, box, disc, discs, fade, lighter, line, repeat, oval, picture, shape, text, centred } from './svg'

/** Drawings of foods, about 100 wide, with the origin at their centre. */

const purple = '#8b62b8'
const leaf = '#6fb98f'
const cream = '#fff6ea'
const brown = '#7a4a35'

/**
 * Takes the colour first and returns a drawer of x, y and radius, the form in which repeat hands
 * over its triples. The highlight grows with the berry: at radius 13 it has radius 3.25 and sits
 * about 4.3 up and to the left.
 */
const berry = (colour: string) => (x: number, y: number, radius: number) =>
  disc(x, y, radius, fade(lighter(colour, 0.25), colour)) +
  disc(x - radius / 3, y - radius / 3, radius / 4, lighter(colour, 0.6))

/**
 * Within an entry, later strings are painted over earlier ones, so a stalk such as the cherry's
 * comes before the fruit that hides its end. The chocolate squares have a fixed size and ignore
 * the radius, hence the 0 in their triples.
 */
const foods = {
  grape:
    line('M0-34C2-46 8-52 16-54', brown, 5) +
    shape('M4-36C20-54 40-50 46-38C34-28 18-26 4-36Z', fade(leaf)) +
    repeat('-26 -18 13, -4 -22 13, 19 -18 13, -16 1 13, 7 1 13, -5 21 13, 14 20 11, 3 38 11', berry(purple)),
  raisin:
    oval(0, 22, 50, 16, '#e9dcd0') +
    repeat('-28 12 13, -4 16 13, 22 12 13, -16 -4 13, 10 -4 13, -2 -20 12', (x, y, radius) =>
      at(
        x,
        y,
        1,
        oval(0, 0, radius + 3, radius - 2, fade('#8a5a63', '#5f3a48')) +
          line(`M${-radius + 5}-2C-4 2 4-5 ${radius - 5} 0`, '#a67a80', 2.5),
        x * 2,
      ),
    ),
  avocado:
    shape('M0-50C20-50 24-26 32-8C46 22 28 46 0 46S-46 22-32-8C-24-26-20-50 0-50Z', fade('#5f9a5e', '#3f7a4c')) +
    shape('M0-40C14-40 16-20 23-4C34 20 22 37 0 37S-34 20-23-4C-16-20-14-40 0-40Z', fade('#f2f3b4', '#d3e48e')) +
    disc(0, 13, 16, fade('#b27a4d', brown)),
  cherry:
    line('M-22 14C-16-14 0-34 20-46M24 20C26-8 24-28 20-46', '#7aa45e', 5) +
    shape('M20-46C32-58 50-54 54-42C42-34 28-36 20-46Z', fade(leaf)) +
    repeat('-24 24 20, 24 28 20', berry('#d8384e')),
  onion:
    line('M-8-34C-10-46-14-50-18-54M2-34V-56M10-34C14-46 16-50 22-52', leaf, 5) +
    shape('M0-38C10-26 46-18 46 10C46 34 24 44 0 44S-46 34-46 10C-46-18-10-26 0-38Z', fade('#d9a0c4', '#a8608f')) +
    line('M-6-28C-30-10-30 26-12 42M6-28C30-10 30 26 12 42M0-28V42', '#e9c4dc', 3),
  garlic:
    line('M0-30C-2-42 2-48 6-54', '#cdbd9c', 8) +
    shape('M0-36C8-22 44-14 44 14C44 34 26 42 0 42S-44 34-44 14C-44-14-8-22 0-36Z', fade('#ffffff', '#e9dfd6')) +
    line('M-5-24C-24-6-24 24-14 40M5-24C24-6 24 24 14 40', '#cbbcc9', 3),
  leek:
    line('M-26 44L4-12M-10 48L12-10', '#f7faef', 13) +
    line('M4-12L26-52M10-10L44-40M4-14L6-54', '#5fae73', 12) +
    line('M-30 50L-36 56M-24 52L-26 60M-12 54L-12 60', '#cdbd9c', 3),
  chive:
    line(
      'M-30 46C-24 10-30-20-38-48M-16 46C-12 10-14-20-16-54M0 46C0 10 2-20 4-56M14 46C14 10 20-20 24-52M28 46C26 14 34-14 42-42',
      leaf,
      7,
    ) + box(-36, 14, 70, 13, 6, '#f07c82'),
  chocolate:
    box(-42, -50, 84, 100, 8, fade('#8a5238', '#653826')) +
    repeat('-20 -30 0, 20 -30 0, -20 -4 0, 20 -4 0', (x, y) => box(x - 16, y - 10, 32, 20, 4, '#a3694a')) +
    shape('M-46 12L-30 6L-16 14L0 6L16 14L30 6L46 12V52H-46Z', fade('#f07c82', '#d9576a')) +
    box(-24, 26, 48, 10, 5, cream),
  coffee:
    line('M-14-34C-20-42-8-46-14-56M8-34C2-42 14-46 8-56', '#cbb8ab', 5) +
    line('M34-8C58-12 56 24 30 22', '#f2e3d5', 9) +
    shape('M-42-20H38C38 18 28 38 8 38H-12C-32 38-42 18-42-20Z', fade('#ffffff', '#f2e3d5')) +
    oval(-2, -20, 40, 10, brown) +
    oval(-2, 44, 48, 8, '#e9d5c6'),
  beer:
    line('M30-14C56-18 56 28 30 24', '#f2d9a4', 9) +
    box(-34, -28, 66, 76, 10, fade('#ffd15c', '#f2a531')) +
    line('M-16-8V32M0-8V32M16-8V32', '#ffe7a8', 5) +
    discs('-26 -32 13, -8 -38 15, 12 -36 14, 26 -30 11', '#ffffff'),
  gum:
    at(
      0,
      0,
      1,
      box(-50, -20, 100, 40, 8, fade('#7cc9b5', '#58ae95')) + text(0, 10, 27, '#ffffff', 'GUM', centred),
      -18,
    ) + at(20, 36, 1, box(-26, -8, 52, 16, 4, fade('#ffffff', '#e3ecea')), 10),
}

/**
 * Follows the order of the entries above, so a new food is listed without further change.
 */
export const foodNames = Object.keys(foods)

/** Draws a food on a round background. */
export const food = (name: string) =>
  Object.hasOwn(foods, name)
    ? picture(240, 240, disc(120, 120, 112, fade('#fff8f1', '#ffeadd')), at(120, 122, 1.4, foods[name as 'grape']))
    : undefined
