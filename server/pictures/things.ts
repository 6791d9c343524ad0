/*
 * Builds small icons as SVG fragments: each function in the table joins strings from the helpers
 * in svg.ts, and a later string is painted over an earlier one, so the order of the terms decides
 * what hides what. The constants at the top supply shared colours and outlines, and the colour
 * argument, where there is one, drives the main tints through lighter, darker and fade. fade
 * returns only a reference to a gradient, so the finished drawing has to go through picture, which
 * adds the definitions. at places, scales and turns one fragment inside another, as with the paw
 * prints and stars.
 */
import { paw } from './people'
import { fish, pet } from './pets'
import { at, box, centred, darker, disc, discs, fade, lighter, line, oval, repeat, shape, text } from './svg'

/** Drawings of things, about 100 wide, with the origin at their centre. Some accept another colour. */

const coral = '#f07c82'
/**
 * The palette uses the long '#rrggbb' form because these values pass through lighter, darker and
 * fade, which cut them up by position.
 */
const deep = '#e5616a'
const amber = '#ffb53d'
const mint = '#7cc9b5'
const sky = '#7db8e8'
const cream = '#fff6ea'
const wood = '#d9a06c'
const steel = '#b9c6d4'

/**
 * A minus sign also separates numbers in path data: 'C-44 6-40-30-18-30' means the control points
 * -44 6 and -40 -30 and the end point -18 -30. y grows downwards, so the heart's tip is at 0 34.
 */
const heart = 'M0 34C-44 6-40-30-18-30C-8-30-2-24 0-18C2-24 8-30 18-30C40-30 44 6 0 34Z'
const star = 'M0-36L10.5-13L36-10L17 7.5L22 33L0 20L-22 33L-17 7.5L-36-10L-10.5-13Z'
const bone = 'M-26-9C-34-26-54-14-46 0C-54 14-34 26-26 9H26C34 26 54 14 46 0C54-14 34-26 26-9Z'
const shield = 'M0-46C14-36 28-32 42-32C44 8 30 34 0 48C-30 34-44 8-42-32C-28-32-14-36 0-46Z'
/**
 * Built once when the module loads, and shared by the tub and the plain bubbles. The highlight
 * scales with its bubble: '20 -15 15' gets a spot of radius 3.75 at 15 -20.
 */
const bubbles = repeat(
  '-34 -8 11, -18 -14 14, 2 -12 13, 20 -15 15, 36 -8 10, -8 -24 9, 12 -30 7',
  (x, y, radius) => disc(x, y, radius, '#fff') + disc(x - radius / 3, y - radius / 3, radius / 4, '#cfeaf8'),
)

/**
 * The entries are functions so that a caller can choose a colour per use. A colour passed in has
 * to be in the long '#rrggbb' form, since the drawings mix it or turn it into a gradient id.
 */
export const things = {
  // The highlight's rotate names the oval's own centre, -19 -16, so it tilts in place. Without
  // these two numbers it would swing around the origin.
  heart: (colour = coral) =>
    shape(heart, fade(lighter(colour, 0.15), colour)) +
    oval(-19, -16, 7, 5, '#fff', 'opacity=".5" transform="rotate(-35 -19 -16)"'),
  // The stroke is centred on the outline, so its width of 6 adds 3 outside and moves the top tip
  // from -36 to -39. The round joins soften the points.
  star: (colour = amber) =>
    shape(star, fade(lighter(colour, 0.2), colour), `stroke="${colour}" stroke-width="6" stroke-linejoin="round"`),
  paw: (colour = coral) => paw(colour),
  bone: (colour = cream) => shape(bone, fade(colour, darker(colour, 0.08))),
  // The dark opening comes first, then the food, then the front wall, which hides the lower part
  // of both. The wall's upper edge sags to y 7.5 in the middle, so the food seems to lie inside.
  bowl: (colour = coral) =>
    oval(0, 0, 42, 14, darker(colour, 0.25)) +
    repeat(
      '-24 -3 9, -10 -8 10, 6 -9 10, 20 -5 9, -2 0 9, 12 1 8, -16 2 8',
      (x, y, radius) => disc(x, y, radius, '#b9794a') + disc(x - 2, y - 2, radius / 3, '#d69c6a'),
    ) +
    shape('M-43 0C-36 10 36 10 43 0L50 32C48 40-48 40-50 32Z', fade(colour)) +
    at(0, 23, 0.22, paw('#fff')),
  water: (colour = sky) =>
    oval(0, 0, 42, 13, lighter(colour, 0.7)) +
    oval(-8, -2, 18, 4, '#fff') +
    shape('M-43 0C-36 10 36 10 43 0L50 30C48 38-48 38-50 30Z', fade(colour)),
  litter: (colour = sky) =>
    oval(0, -6, 52, 13, '#f1e3cf') +
    discs('-26 -8 3, -8 -4 3, 14 -9 3, 28 -4 3', '#cdb899') +
    shape('M-56-8C-46 6 46 6 56-8L48 34C46 42-46 42-48 34Z', fade(colour)) +
    line('M18-14L44-52', coral, 7) +
    shape('M2-20L22-8L12 10C2 14-12 4-10-4Z', deep),
  // Both ends of the handle, at x -4, lie within the disc of radius 32 around 8 -14. The disc is
  // painted later, so the handle seems to grow out of the case.
  leash: (colour = coral) =>
    line('M22 4C50 10 52 44 20 42S-14 40-30 46', amber, 6) +
    line('M-4-40H-30C-52-40-52 14-30 14H-4', darker(colour), 14) +
    disc(8, -14, 32, fade(lighter(colour, 0.15), colour)) +
    at(8, -14, 0.45, paw('#fff')) +
    disc(-36, 46, 7, 'none', 'stroke="#8c7468" stroke-width="5"'),
  // The bubbles come first so that the rim, from y -10 to 4, covers their lower edges and they
  // seem to rise from the tub.
  tub: (colour = sky) =>
    bubbles +
    box(-60, -10, 120, 14, 7, lighter(colour, 0.3)) +
    shape('M-54 2H54C54 34 38 46 22 46H-22C-38 46-54 34-54 2Z', fade(lighter(colour, 0.1), colour)) +
    box(-36, 42, 12, 12, 5, amber) +
    box(24, 42, 12, 12, 5, amber),
  bubbles: () => bubbles,
  // The head is drawn level and then turned by 45 degrees around its origin at -8 -8. Its right
  // end, 34 along the axis, lands near 16 16, where the handle from 14 14 to 42 42 continues the
  // same diagonal.
  brush: (colour = coral) =>
    line('M14 14L42 42', darker(colour), 14) +
    at(
      -8,
      -8,
      1,
      box(-34, -18, 68, 28, 14, fade(colour)) +
        line('M-24-20V-32M-14-20V-34M-4-20V-35M6-20V-35M16-20V-34M26-20V-32', '#5f7397', 4),
      45,
    ),
  // The two blades mirror each other and cross at x 0, y about -6, which is where the last disc
  // puts the pivot. Moving the ends of a blade moves this crossing.
  scissors: (colour = coral) =>
    line('M-18 16L28-40M18 16L-28-40', steel, 9) +
    disc(-22, 28, 14, 'none', `stroke="${colour}" stroke-width="9"`) +
    disc(22, 28, 14, 'none', `stroke="${colour}" stroke-width="9"`) +
    disc(0, -6, 4, '#7b8a9c'),
  clipper: (colour = mint) =>
    line('M-8 4L-14 42M8 4L14 42', colour, 14) +
    shape('M-18 6C-26-22-16-42 0-46C16-42 26-22 18 6Z', steel) +
    disc(0, -20, 9, cream) +
    disc(0, 2, 4, '#7b8a9c'),
  // The capsule is 40 wide around its own origin, and the white path covers exactly its right
  // half: 11 straight plus an arc of radius 9 reaches the end at 20. Both parts share one at, so
  // they turn together.
  pill: (colour = coral) =>
    box(-30, -26, 60, 70, 12, fade(lighter(colour, 0.75), lighter(colour, 0.55))) +
    box(-24, -46, 48, 20, 6, colour) +
    box(-30, -8, 60, 34, 0, '#fff') +
    line('M-10 9H10M0-1V19', colour, 7) +
    at(46, 34, 1, box(-20, -9, 40, 18, 9, amber) + shape('M0-9H11A9 9 0 0 1 11 9H0Z', '#fff'), -24),
  // The light band at y -2 is painted before the dark door, so it shows only on both sides of it.
  // The bars come last, on top of the door.
  crate: (colour = coral) =>
    line('M-16-40C-16-56 16-56 16-40', darker(colour), 8) +
    box(-56, -40, 112, 86, 18, fade(colour)) +
    box(-56, -2, 112, 9, 0, lighter(colour, 0.55)) +
    box(-34, -26, 68, 60, 12, '#5b4650') +
    line('M-20-24V32M-7-24V32M7-24V32M20-24V32M-32-6H32M-32 14H32', '#e8edf2', 3.5),
  // The straps mirror each other although their x values don't: a box starts at its left edge, so
  // the strap from -30 to -22 has its counterpart from 22 to 30.
  suitcase: (colour = amber) =>
    line('M-16-34V-52H16V-34', '#7b5a4a', 7) +
    box(-46, -36, 92, 78, 14, fade(colour)) +
    box(-30, -36, 8, 78, 0, darker(colour, 0.2)) +
    box(22, -36, 8, 78, 0, darker(colour, 0.2)) +
    at(0, 2, 0.35, paw('#fff')),
  // repeat passes the third number as the tyre's radius, while the hub keeps a radius of 6. The
  // wheels come after the white stripe, so they cover it.
  van: (colour = coral) =>
    shape('M-70-34C-70-42-64-46-56-46H16C22-46 26-44 30-40L54-12L66-6C70-4 72 0 72 4V26H-70Z', fade(colour)) +
    shape('M22-34L42-10H12V-34Z', '#dff2fb') +
    box(-70, 12, 142, 14, 4, '#fff') +
    at(-30, -14, 0.42, paw('#fff')) +
    repeat('-38 28 15, 42 28 15', (x, y, radius) => disc(x, y, radius, '#4b4450') + disc(x, y, 6, '#e8edf2')) +
    disc(67, 8, 4, amber),
  // The far wing and the tail come before the fuselage and the near wing after it, which gives the
  // depth. The windows are dashes: 1 long plus round caps of 3 at both ends makes 7, and one
  // starts every 13 units. The line of 56 units thus shows five.
  plane: (colour = '#ffffff') =>
    shape('M-12 8L-44 42H-28L18 12Z', darker(sky, 0.1)) +
    shape('M-62-30L-50-4H-24Z', coral) +
    shape('M-66-6C-20-24 40-26 66-6C74 2 64 12 50 14H-40C-54 14-64 6-66-6Z', fade(colour, '#e6eef5')) +
    line('M-26-4H30', sky, 6, 'stroke-dasharray="1 12"') +
    shape('M50-12C60-8 64-4 66 0H46Z', sky) +
    shape('M-4 6L-30 44H-12L32 10Z', coral),
  key: (colour = amber) =>
    line('M0 0L40 40M24 24L36 12M34 34L44 24', darker(colour, 0.05), 10) +
    disc(-16, -16, 20, 'none', `stroke="${colour}" stroke-width="13"`) +
    oval(-24, -28, 6, 3, '#fff', 'opacity=".7" transform="rotate(-45 -24 -28)"'),
  camera: (colour = coral) =>
    box(-20, -40, 40, 20, 8, darker(colour)) +
    box(-52, -28, 104, 68, 16, fade(colour)) +
    disc(0, 6, 25, '#fff') +
    disc(0, 6, 18, '#4d5871') +
    disc(-6, 0, 5, '#9fc6ea') +
    disc(36, -14, 5, amber),
  clock: (colour = amber) =>
    line('M-30 36L-36 46M30 36L36 46', darker(colour), 8) +
    disc(0, 0, 44, fade(colour)) +
    disc(0, 0, 34, '#fff') +
    line('M0-20V0L14 10', '#5b4650', 6) +
    disc(-34, -38, 11, coral) +
    disc(34, -38, 11, coral),
  // The arcs of radius 10 run with sweep flag 0, which bends them inwards and cuts the notches at
  // both sides. The sign is centred at -18, halfway between the left edge at -56 and the
  // perforation at 20.
  coupon: (colour = coral) =>
    shape(
      'M-56-26C-56-32-52-34-48-34H48C52-34 56-32 56-26V-10A10 10 0 0 0 56 10V26C56 32 52 34 48 34H-48C-52 34-56 32-56 26V10A10 10 0 0 0-56-10Z',
      fade(lighter(colour, 0.1), colour),
    ) +
    line('M20-24V24', '#fff', 3, 'stroke-dasharray="2 8"') +
    text(-18, 15, 42, '#fff', '¥', centred) +
    disc(38, 0, 7, '#ffe2a8'),
  // The vertical ribbon runs from the top of the lid at -24 to the bottom of the box at 44, so it
  // has to be painted after both.
  gift: (colour = coral) =>
    box(-42, -8, 84, 52, 8, fade(colour)) +
    box(-50, -24, 100, 24, 8, lighter(colour, 0.2)) +
    box(-9, -24, 18, 68, 0, amber) +
    line('M0-26C-36-34-34-58-16-54C-6-52-2-36 0-26C2-36 6-52 16-54C34-58 36-34 0-26Z', amber, 8),
  medal: (colour = amber) =>
    shape('M-26-50H-4L12-8H-10Z', coral) +
    shape('M26-50H4L-12-8H10Z', deep) +
    disc(0, 16, 32, fade(lighter(colour, 0.2), colour)) +
    disc(0, 16, 24, lighter(colour, 0.45)) +
    at(0, 16, 0.45, shape(star, darker(colour, 0.05))),
  bubble: (colour = mint) =>
    shape(
      'M-32-40H32C46-40 54-32 54-20V8C54 20 46 28 32 28H-8L-32 46V28C-46 28-54 20-54 8V-20C-54-32-46-40-32-40Z',
      fade(lighter(colour, 0.12), colour),
    ) + discs('-24 -6 6, 0 -6 6, 24 -6 6', '#fff'),
  megaphone: (colour = coral) =>
    shape('M-30 12H-8L2 42H-16Z', darker(colour, 0.25)) +
    shape('M-44-16H-14L34-44V42L-14 16H-44C-52 16-54 8-54 0S-52-16-44-16Z', fade(colour)) +
    oval(34, -1, 11, 43, lighter(colour, 0.5)) +
    line('M56-20L66-28M60 0H72M56 20L66 28', amber, 6),
  ball: (colour = mint) =>
    disc(0, 0, 34, fade(lighter(colour, 0.2), colour)) +
    line('M-30-14C-8-16 8 8 2 34M30-16C16-14 8-22 6-33', '#fff', 6),
  wand: (colour = coral) =>
    line('M-44 44L18-22', wood, 7) +
    line('M18-22C34-40 48-20 36 0', '#8c7468', 2.5) +
    shape('M36-4C20 8 22 34 32 46C38 38 40 34 40 30C46 34 50 36 56 36C58 18 50 0 36-4Z', fade(colour, amber)) +
    disc(36, -2, 6, mint),
  // `pink` is declared below the table. That works because it is read when the function runs, not
  // when the table is built; a call while this module is still loading would throw.
  mouse: (colour = '#b9c0cd') =>
    line('M36 14C60 18 54-8 70-12', pink, 5) +
    shape('M-50 20C-44-10-10-24 14-18C36-12 44 6 40 24H-44C-48 24-50 22-50 20Z', fade(colour)) +
    disc(-12, -16, 13, colour) +
    disc(-12, -16, 7, pink) +
    disc(-30, 4, 4, '#3b2a2a') +
    disc(-50, 19, 5, deep),
  // The coloured front comes last and covers the near edge of the cushion, so the cushion seems to
  // lie inside the bed.
  bed: (colour = coral) =>
    oval(0, 4, 62, 26, darker(colour, 0.1)) +
    oval(0, 2, 44, 16, cream) +
    shape('M-62 4C-56 24 56 24 62 4C70 34 48 44 0 44S-70 34-62 4Z', fade(lighter(colour, 0.2), colour)),
  tower: (colour = mint) =>
    box(-40, 36, 80, 10, 5, colour) +
    box(-26, -50, 11, 90, 4, '#e7c49a') +
    box(16, -12, 11, 50, 4, '#e7c49a') +
    line('M-26-36H-16M-26-20H-16M-26-4H-16M-26 12H-16M16 4H26M16 20H26', wood, 3) +
    box(-46, -56, 50, 11, 5, colour) +
    box(-4, -16, 52, 11, 5, colour) +
    line('M40-6V12', '#8c7468', 2) +
    disc(40, 17, 7, coral),
  bag: (colour = coral) =>
    shape('M-34-46H34L38-36C42 0 42 30 38 46H-38C-42 30-42 0-38-36Z', fade(colour)) +
    box(-36, -50, 72, 12, 3, lighter(colour, 0.4)) +
    disc(0, -4, 23, '#fff') +
    at(0, -4, 0.42, paw(colour)) +
    box(-22, 26, 44, 7, 3.5, '#fff', 'opacity=".8"'),
  can: (colour = amber) =>
    box(-36, -26, 72, 58, 10, fade(colour)) +
    oval(0, -26, 36, 10, '#dde5ec') +
    oval(0, -27, 28, 6, '#c3ced9') +
    box(-36, -6, 72, 26, 0, '#fff') +
    at(0, 7, 0.32, fish(coral)),
  collar: (colour = coral) =>
    oval(0, -8, 42, 26, 'none', `stroke="${colour}" stroke-width="13"`) +
    disc(0, 28, 14, fade('#ffd685', amber)) +
    at(0, 28, 0.2, paw('#fff')),
  bottle: (colour = mint) =>
    box(-12, -50, 24, 16, 4, '#fff') +
    box(-26, -36, 52, 82, 16, fade(lighter(colour, 0.1), colour)) +
    box(-26, -8, 52, 32, 0, '#fff') +
    at(0, 8, 0.26, paw(colour)),
  // The back comes first, then the seat, then the arms, which overlap the seat's ends: the seat
  // reaches from -50 to 50 and the arms begin at 44 on either side.
  sofa: (colour = coral) =>
    box(-58, -34, 116, 60, 20, darker(colour, 0.08)) +
    box(-50, 2, 100, 30, 10, fade(lighter(colour, 0.15), colour)) +
    box(-68, -8, 24, 48, 12, colour) +
    box(44, -8, 24, 48, 12, colour) +
    line('M0 4V28', darker(colour, 0.1), 2.5),
  plant: (colour = '#6fb98f') =>
    shape('M0 10C-40 0-44-34-38-44C-14-40 0-20 0 10ZM0 10C40 0 44-34 38-44C14-40 0-20 0 10Z', fade(colour)) +
    shape('M0 12C-18-14-12-48 0-58C12-48 18-14 0 12Z', lighter(colour, 0.15)) +
    shape('M-26 8H26L20 46H-20Z', fade('#f2a27c')) +
    box(-29, 4, 58, 12, 5, '#f7b794'),
  stethoscope: (colour = mint) =>
    line('M-30-44C-34 0-18 10-8 10S18 0 14-44M-8 10C-8 52 40 46 36 8', colour, 8) +
    disc(36, 0, 13, fade('#e8edf2', steel)) +
    disc(36, 0, 6, '#fff') +
    disc(-30, -46, 5, '#5b4650') +
    disc(14, -46, 5, '#5b4650'),
  house: (colour = coral) =>
    box(-38, -10, 76, 54, 8, fade(cream, '#ffe5cb')) +
    line('M-48-4L0-42L48-4', colour, 14) +
    shape('M-14 44V18A14 14 0 0 1 14 18V44Z', amber) +
    disc(0, -14, 7, sky),
  calendar: (colour = coral) =>
    box(-44, -38, 88, 84, 14, '#fff') +
    shape('M-44-14V-24C-44-34-38-38-30-38H30C38-38 44-34 44-24V-14Z', colour) +
    line('M-22-46V-30M22-46V-30', '#7b5a4a', 7) +
    at(0, 16, 0.55, paw(lighter(colour, 0.3))),
  letter: (colour = coral) =>
    box(-52, -34, 104, 70, 12, fade('#ffffff', '#ffeedd')) +
    line('M-46-26L0 10L46-26', colour, 6) +
    disc(46, -32, 13, deep),
  shield: (colour = mint) => shape(shield, fade(lighter(colour, 0.15), colour)) + line('M-17 2L-4 15L19-11', '#fff', 9),
  // The tip is at 0 44, not at the origin. To point at a spot, a pin drawn at scale s has to be
  // placed 44 * s above it.
  pin: (colour = coral) =>
    oval(0, 46, 20, 5, '#6b3a2a', 'opacity=".18"') +
    shape('M0 44C-22 14-34 0-34-16A34 34 0 0 1 34-16C34 0 22 14 0 44Z', fade(lighter(colour, 0.1), colour)) +
    disc(0, -15, 18, '#fff') +
    at(0, -14, 0.3, paw(colour)),
  cart: (colour = coral) =>
    line('M-58-36H-42L-26 20H36', '#7b5a4a', 7) +
    shape('M-40-24H52L40 12H-29Z', fade(colour)) +
    line('M-14-18L-10 6M10-18V6M34-18L30 6', '#fff', 4, 'opacity=".7"') +
    disc(-20, 36, 9, '#4b4450') +
    disc(30, 36, 9, '#4b4450'),
  moon: (colour = '#ffe08a') => shape('M12-40C-28-40-46-4-26 24S30 46 42 16C10 26-18-6 12-40Z', fade(colour)),
  // The diagonal rays sit at 30 30 because that is about 42.4 from the centre, close to the 42 of
  // the straight ones.
  sun: (colour = '#ffd15c') =>
    discs('42 0 5, 30 30 5, 0 42 5, -30 30 5, -42 0 5, -30 -30 5, 0 -42 5, 30 -30 5', colour) +
    disc(0, 0, 28, fade(lighter(colour, 0.2), colour)),
  lantern: (colour = '#e8483f') =>
    line('M0-60V-34M0 34V46', amber, 4) +
    oval(0, 0, 40, 32, fade(lighter(colour, 0.1), colour)) +
    oval(0, 0, 20, 32, 'none', 'stroke="#ffcf70" stroke-width="3"') +
    box(-16, -38, 32, 9, 3, amber) +
    box(-16, 29, 32, 9, 3, amber) +
    line('M-8 40V60M0 40V66M8 40V60', amber, 3),
  broom: (colour = mint) =>
    line('M26-56L-6 4', wood, 8) +
    shape('M-18-8L8 6C10 24 0 42-10 48L-46 30C-36 20-26 8-18-8Z', fade(lighter(colour, 0.1), colour)) +
    line('M-18 20L-28 34M-6 24L-14 42', '#fff', 3, 'opacity=".7"'),
  sprinkler: (colour = sky) =>
    line('M-22-14C-22-44 22-44 22-14', darker(colour), 8) +
    line('M28 10L56-22', colour, 10) +
    box(-34, -14, 66, 56, 12, fade(colour)) +
    line('M62-18L70-8M58-30L72-26', lighter(sky, 0.3), 4),
  // The pane is a translucent white shape under the bars, so the background shows through the
  // cage. The bars follow the same curve as the pane and need the same change if it is reshaped.
  cage: (colour = amber) =>
    line('M0-58V-46', colour, 6) +
    shape('M-46 44V-6C-46-36-24-48 0-48S46-36 46-6V44Z', '#fff', 'opacity=".55"') +
    line('M-46 40V-6C-46-36-24-48 0-48S46-36 46-6V40M-23 40V-38M0 40V-46M23 40V-38M-46 4H46', colour, 4) +
    box(-52, 36, 104, 13, 6, darker(colour, 0.1)),
  tank: (colour = sky) =>
    shape('M-46-34H46C62-10 60 30 36 46H-36C-60 30-62-10-46-34Z', '#fff', 'opacity=".7"') +
    shape('M-54-12C-30-20 20-4 54-12C58 14 52 34 36 44H-36C-52 34-58 14-54-12Z', fade(lighter(colour, 0.4), colour)) +
    line('M-46-35H46', '#fff', 6) +
    line('M-26 38C-34 20-20 16-26 2M28 38C36 24 22 20 30 10', '#5db98a', 5),
  siren: (colour = '#f4483b') =>
    line('M0-52V-62M-36-38L-44-46M36-38L44-46', amber, 6) +
    shape('M-30 24V-4A30 30 0 0 1 30-4V24Z', fade(lighter(colour, 0.25), colour)) +
    box(-42, 20, 84, 18, 7, '#5f7397') +
    oval(-12, -10, 5, 11, '#fff', 'opacity=".6"'),
  coin: (colour = amber) =>
    disc(0, 0, 40, fade(lighter(colour, 0.2), darker(colour, 0.05))) +
    disc(0, 0, 31, lighter(colour, 0.4)) +
    at(0, 1, 0.55, paw(darker(colour, 0.08))),
  crown: (colour = amber) =>
    shape(
      'M-48-24L-24 0L0-40L24 0L48-24L38 32H-38Z',
      fade(lighter(colour, 0.3), colour),
      `stroke="${colour}" stroke-width="5" stroke-linejoin="round"`,
    ) +
    disc(0, 12, 7, coral) +
    disc(-22, 14, 5, mint) +
    disc(22, 14, 5, sky),
  // The handles come first so that the cup covers their inner ends at x -30 and 30, and the base
  // covers the lower end of the stem.
  cup: (colour = amber) =>
    line('M-30-30C-60-34-56 6-22 6M30-30C60-34 56 6 22 6', colour, 8) +
    shape('M-32-42H32C34 0 20 20 0 20S-34 0-32-42Z', fade(lighter(colour, 0.25), colour)) +
    box(-6, 16, 12, 18, 0, darker(colour, 0.1)) +
    box(-26, 32, 52, 13, 5, '#a8663f') +
    at(0, -14, 0.4, shape(star, '#fff')),
  phone: (colour = '#5f7397') =>
    box(-30, -52, 60, 104, 13, colour) +
    box(-25, -42, 50, 82, 6, fade('#ffe9dc', '#ffd0cd')) +
    at(0, -4, 0.5, paw(coral)) +
    disc(0, 46, 3, '#fff'),
  cone: (colour = amber) =>
    shape('M-12-40H12L32 34H-32Z', fade(lighter(colour, 0.1), colour)) +
    shape('M-18-18H18L24 4H-24Z', '#fff') +
    box(-44, 32, 88, 12, 6, darker(colour, 0.1)),
  // The second disc overlaps the first by 8, as the centres are 10 apart and both radii are 9. Its
  // opacity of 0.8 lets the first one show through there.
  card: (colour = '#5f4a58') =>
    box(-56, -36, 112, 72, 12, fade(lighter(colour, 0.15), darker(colour, 0.1))) +
    at(-30, -10, 0.28, paw('#ffd685')) +
    line('M-42 18H10', '#ffd685', 5) +
    disc(36, 16, 9, '#ffd685') +
    disc(26, 16, 9, '#f2a93b', 'opacity=".8"'),
  // The person behind is painted first and in a paler tint, so the person in front overlaps
  // without an outline between them.
  people: (colour = coral) =>
    disc(26, -14, 15, lighter(colour, 0.45)) +
    shape('M-4 40C-4 14 56 14 56 40Z', lighter(colour, 0.45)) +
    disc(-14, -18, 19, colour) +
    shape('M-52 42C-52 4 24 4 24 42Z', fade(colour)),
  // Four scallops of radius 14, spaced 28 apart, touch each other and span -56 to 56, the lower
  // width of the awning. The first and third are paler; the test compares their x values, so a
  // scallop that moves needs its number changed there too.
  shop: (colour = coral) =>
    box(-44, -10, 88, 54, 6, cream) +
    shape('M-48-42H48L56-12H-56Z', colour) +
    repeat('-42 -12 14, -14 -12 14, 14 -12 14, 42 -12 14', (x, y, radius) =>
      disc(x, y, radius, x === -42 || x === 14 ? lighter(colour, 0.6) : colour),
    ) +
    box(-30, 12, 24, 32, 4, amber) +
    box(4, 12, 28, 18, 4, sky),
  // A radius of 17 is half of the side of 34, which turns the second box into a circle.
  grid: (colour = coral) =>
    box(-39, -39, 34, 34, 10, colour) +
    box(5, -39, 34, 34, 17, amber) +
    box(-39, 5, 34, 34, 10, mint) +
    box(5, 5, 34, 34, 10, sky),
  cake: (colour = coral) =>
    line('M0-44V-26', sky, 6) +
    oval(0, -50, 4, 7, amber) +
    box(-40, -26, 80, 36, 10, cream) +
    shape(
      'M-40-14C-40-30 40-30 40-14C40-2 30-2 28-8C26 4 14 4 12-6C8 6-6 6-8-6C-12 2-24 4-26-8C-28 0-40 0-40-14Z',
      colour,
    ) +
    box(-52, 8, 104, 34, 10, fade('#f6cf9e')) +
    line('M-50 22H50', '#fff', 5),
  // The third number is a size that sets the scale of the bone, not a radius: 9 / 30 draws it at
  // 0.3. The bones are painted over the jar, and the lid over both.
  treat: (colour = '#d98a52') =>
    box(-28, -16, 56, 58, 12, fade('#ffffff', '#e6f3f0'), 'opacity=".9"') +
    repeat('-12 28 9, 10 30 9, -2 16 9, 14 12 8, -15 8 8', (x, y, radius) =>
      at(x, y, radius / 30, shape(bone, colour)),
    ) +
    box(-32, -32, 64, 18, 7, mint),
  // The coupon is painted first, so the wallet hides its lower part. `things` can be used inside
  // its own definition because the function runs only after the table exists.
  wallet: (colour = coral) =>
    at(8, -24, 0.8, things.coupon(amber), -12) +
    box(-60, -22, 120, 80, 18, fade(lighter(colour, 0.2), colour)) +
    box(16, 4, 50, 28, 14, '#fff') +
    disc(32, 18, 6, colour),
  // The flap's arcs of radius 14 repeat the rounding of the packet's upper corners, from y -62 to
  // -48. A different radius in the box needs the same change here, or the corners no longer match.
  packet: (colour = '#e8483f') =>
    box(-44, -62, 88, 124, 14, fade(lighter(colour, 0.12), colour)) +
    shape('M-44-22V-48A14 14 0 0 1-30-62H30A14 14 0 0 1 44-48V-22C22-4-22-4-44-22Z', lighter(colour, 0.08)) +
    disc(0, -10, 19, '#ffd76e') +
    text(0, -1, 26, colour, '¥', centred),
  // at turns each petal around the origin, and the petal's centre lies 22 above it, so steps of 72
  // degrees spread five petals evenly. join avoids the commas that adding an array to a string
  // would insert. The middle covers the petals' inner ends.
  flower: (colour = '#ffc2c2') =>
    [0, 72, 144, 216, 288].map((turn) => at(0, 0, 1, oval(0, -22, 14, 20, colour), turn)).join('') +
    disc(0, 0, 10, amber),
  // Larger than its neighbours at 132 by 122, and the box reaches from y -56 to 66, so its middle
  // is 5 below the origin. The header's arcs share the box's radius of 22.
  sheet: (colour = coral) =>
    box(-66, -56, 132, 122, 22, '#fff', 'stroke="#f6d4d2" stroke-width="3"') +
    shape('M-66-18V-34A22 22 0 0 1-44-56H44A22 22 0 0 1 66-34V-18Z', fade(lighter(colour, 0.15), colour)) +
    line('M-32-68V-44M32-68V-44', '#7b5a4a', 9),
  magnifier: (colour = coral) =>
    line('M18 20L50 54', wood, 15) +
    disc(-6, -6, 34, '#e4f4fb', `stroke="${colour}" stroke-width="11"`) +
    at(-6, -5, 0.34, paw('#b9d9ea')),
  headset: (colour = '#5f7397') =>
    line('M-37 6C-42-64 42-64 37 6', colour, 6) +
    box(-45, -8, 15, 28, 7, colour) +
    box(30, -8, 15, 28, 7, colour) +
    line('M37 18C36 34 26 38 14 38', colour, 4),
  smile: () => at(0, 8, 0.95, pet('cat', 1, 'face', 'happy')),
  shower: (colour = steel) =>
    line('M-40 46V-20C-40-44 0-44 8-26', colour, 7) +
    shape('M-14-16C-8-32 24-36 34-22Z', darker(colour, 0.1)) +
    line('M-6-4L-10 8M10-8L8 6M26-12L28 2M-2 16L-6 28M12 14L12 28M28 10L32 24', sky, 4),
}

const pink = '#f3a9a9'

/**
 * Derived from the table, so a new drawing extends the type by itself, and renaming one makes the
 * type checker report uses of the old name.
 */
export type Thing = keyof typeof things
