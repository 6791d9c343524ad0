/*
 * Builds the SVG markup of an animal by joining strings, in which a later part is painted over the
 * earlier ones. `pet` is the way in: it turns a number into a set of colours and hands that on.
 * Birds and turtles are drawn whole by their own functions, while cats, dogs, rabbits and hamsters
 * share `head`, which layers ears, skull, markings and face. `furry` puts that head on a body for
 * the pose, and `hamster` brings a body of its own. `fish` stands apart and takes only a colour.
 */
import { at, box, darker, disc, discs, fade, lighter, line, oval, shape, within } from './svg'

/**
 * Drawings of pets. The origin is the centre of the head, which is about 100 wide.
 */

export type Kind = 'cat' | 'dog' | 'rabbit' | 'hamster' | 'bird' | 'turtle'
/**
 * Only `furry` reads the pose, so hamsters, birds and turtles look the same whatever is asked.
 * 'face' gives the bare head, without body, shadow or collar.
 */
export type Pose = 'bust' | 'sit' | 'lie' | 'walk' | 'face'
export type Mood = 'calm' | 'happy' | 'asleep'

interface Coat {
  /**
   * Has to be a hex colour, because `face` compares it as text to tell dark coats from pale ones.
   */
  fur: string
  light: string
  mark: string
  /**
   * Each value is drawn either by `ears`, behind the skull, or by `hangingEars`, in front of it. A
   * new value needs a branch in one of them; without it the animal has no ears and nothing reports
   * an error.
   */
  ears: 'pointed' | 'folded' | 'floppy' | 'curly' | 'long' | 'round'
  pattern?: 'tabby' | 'mask' | 'blaze' | 'patches' | 'points'
  /**
   * Colour of the iris. Without it the open eye is one dark oval.
   */
  eyes?: string
}

const ink = '#3b2a2a'
const pink = '#f39a9a'

/**
 * The order is part of the interface: `pet` takes a position counted from 1, so moving an entry
 * changes the animal in every scene that names it. Post names accept only the numbers 1 to 8 for
 * cats and dogs.
 */
const coats: Record<'cat' | 'dog' | 'rabbit' | 'hamster', Coat[]> = {
  cat: [
    { fur: '#f6a95f', light: '#fff1de', mark: '#dd7f38', ears: 'pointed', pattern: 'tabby', eyes: '#7fae4e' },
    { fur: '#9aa6b8', light: '#b9c3d0', mark: '#7c889c', ears: 'pointed', eyes: '#f2a93b' },
    { fur: '#47424f', light: '#ffffff', mark: '#47424f', ears: 'pointed', pattern: 'blaze', eyes: '#a9c95a' },
    { fur: '#fff6ea', light: '#ffffff', mark: '#f0a055', ears: 'pointed', pattern: 'patches', eyes: '#6fb0a0' },
    { fur: '#f6e8d5', light: '#fff8ee', mark: '#7d5d50', ears: 'pointed', pattern: 'points', eyes: '#5aa7dc' },
    { fur: '#fffaf3', light: '#ffffff', mark: '#f3e2d2', ears: 'pointed', eyes: '#5aa7dc' },
    { fur: '#524a58', light: '#6b6273', mark: '#3c3542', ears: 'pointed', eyes: '#f5c242' },
    { fur: '#cfa983', light: '#fbeedd', mark: '#96704f', ears: 'folded', pattern: 'tabby', eyes: '#e39a35' },
  ],
  dog: [
    { fur: '#f0a45c', light: '#fff4e6', mark: '#d98a43', ears: 'pointed', pattern: 'mask' },
    { fur: '#f3c988', light: '#fdeccd', mark: '#dba65e', ears: 'floppy' },
    { fur: '#7f8b9d', light: '#ffffff', mark: '#667184', ears: 'pointed', pattern: 'mask', eyes: '#62b1e6' },
    { fur: '#ee9d55', light: '#fffaf3', mark: '#d27f3a', ears: 'pointed', pattern: 'blaze' },
    { fur: '#bd8158', light: '#d39c74', mark: '#a2683f', ears: 'curly' },
    { fur: '#c98850', light: '#fff8ee', mark: '#6e4a39', ears: 'floppy', pattern: 'blaze' },
    { fur: '#fffaf2', light: '#ffffff', mark: '#efdfcd', ears: 'pointed' },
    { fur: '#4b4450', light: '#e2a467', mark: '#38323d', ears: 'floppy' },
  ],
  rabbit: [
    { fur: '#fffaf4', light: '#ffffff', mark: '#f3e3d6', ears: 'long' },
    { fur: '#c9b3a2', light: '#f3e8de', mark: '#a98f7c', ears: 'long' },
    { fur: '#9b9fae', light: '#e3e5ec', mark: '#7f8496', ears: 'long', pattern: 'blaze' },
    { fur: '#f0bd85', light: '#fff3e3', mark: '#d89d60', ears: 'long', pattern: 'mask' },
    { fur: '#fff7ee', light: '#ffffff', mark: '#8b6a5a', ears: 'long', pattern: 'patches' },
    { fur: '#5d5563', light: '#ffffff', mark: '#453e4b', ears: 'long', pattern: 'blaze' },
    { fur: '#e9cdb2', light: '#fff6ec', mark: '#c9a27f', ears: 'long', pattern: 'blaze' },
    { fur: '#f7efe6', light: '#ffffff', mark: '#8d8690', ears: 'long', pattern: 'points' },
  ],
  hamster: [
    { fur: '#f3b56d', light: '#fff6ea', mark: '#dc9548', ears: 'round', pattern: 'mask' },
    { fur: '#a8a3ad', light: '#f7f5f8', mark: '#827c89', ears: 'round', pattern: 'mask' },
    { fur: '#fff8ef', light: '#ffffff', mark: '#f0dfcf', ears: 'round' },
    { fur: '#cf9a6d', light: '#fff1e0', mark: '#a97649', ears: 'round', pattern: 'blaze' },
    { fur: '#f7d9a8', light: '#fffaf0', mark: '#e2b972', ears: 'round' },
    { fur: '#6f6672', light: '#f3eef3', mark: '#544c58', ears: 'round', pattern: 'mask' },
    { fur: '#fff6ea', light: '#ffffff', mark: '#e9a25b', ears: 'round', pattern: 'patches' },
    { fur: '#e7a98a', light: '#fff2ea', mark: '#cb8565', ears: 'round', pattern: 'blaze' },
  ],
}

/**
 * `head` uses each outline twice, as the filled skull and as the limit given to `within` for the
 * markings, so both follow a change made here.
 */
const skull = {
  cat: 'M-50 4C-50-26-28-44 0-44S50-26 50 4C50 28 26 39 0 39S-50 28-50 4Z',
  dog: 'M-43-2C-44-32-24-43 0-43S44-32 43-2C44 26 24 42 0 42S-44 26-43-2Z',
  rabbit: 'M-40 2C-42-26-22-38 0-38S42-26 40 2C42 28 24 38 0 38S-42 28-40 2Z',
  hamster: 'M-46 6C-44-26-24-38 0-38S44-26 46 6C50 32 26 42 0 42S-50 32-46 6Z',
}

function ears(kind: keyof typeof skull, { fur, mark, ears, pattern }: Coat): string {
  const earColour = pattern === 'points' || ears === 'floppy' ? mark : fur
  const bothEars = (ear: string) => ear + at(0, 0, 1, ear, 0, true)
  const innerColour = pattern === 'points' ? darker(mark) : pink
  switch (ears) {
    case 'pointed': {
      // Moves the inner foot of the ear from x -8 to x -12 for dogs, which makes the base
      // narrower. The minus sign stands in the template, so the sum must stay positive.
      const wide = kind === 'dog' ? 4 : 0
      return bothEars(
        shape(`M-47-4C-52-28-53-52-49-60C-46-67-38-64-${8 + wide}-38Z`, fade(earColour)) +
          shape('M-42-20C-46-36-46-48-44-52C-40-54-30-46-20-38Z', innerColour, 'opacity=".75"'),
      )
    }
    case 'round':
      return bothEars(disc(-31, -33, 14, fade(fur)) + disc(-31, -32, 8, pink, 'opacity=".7"'))
    case 'long':
      return bothEars(
        shape('M-30-24C-42-54-38-88-26-90C-12-92-6-58-8-32Z', fade(earColour)) +
          shape('M-25-40C-32-58-31-78-25-80C-18-80-14-58-15-42Z', pink, 'opacity=".6"'),
      )
    // Floppy, folded and curly ears end up here, since `hangingEars` adds them after the skull.
    default:
      return ''
  }
}

/** Draws folded and hanging ears, which are in front of the head. */
function hangingEars({ fur, mark, ears }: Coat): string {
  if (ears === 'floppy') {
    const ear = shape('M-26-40C-46-44-58-26-58 0C-58 22-50 32-42 30C-32 27-34 8-32-8C-31-22-26-30-26-40Z', fade(mark))
    return ear + at(0, 0, 1, ear, 0, true)
  }
  if (ears === 'folded') {
    const ear = shape(
      'M-49-12C-54-34-44-52-17-46C-19-34-25-25-33-20C-39-16-45-12-49-12Z',
      fade(darker(fur, 0.05), mark),
    )
    return ear + at(0, 0, 1, ear, 0, true)
  }
  // The dog's skull ends at y -43. Discs centred at y -44 with radius 16 reach y -60, so the curls
  // stand above it. The ears come after them and cover the outer curls where they meet.
  if (ears === 'curly') {
    const ear = discs('-42 -14 14, -48 4 15, -44 20 13', mark)
    return discs('-26 -34 14, -10 -44 16, 10 -44 16, 26 -34 14, 0 -34 18', fur) + ear + at(0, 0, 1, ear, 0, true)
  }
  return ''
}

/**
 * Several paths run far past the skull, such as the mask, which goes out to x 60 and down to y 60.
 * They depend on `head` passing them through `within`.
 */
function markings(kind: keyof typeof skull, { fur, light, mark, pattern }: Coat): string {
  switch (pattern) {
    case 'tabby':
      return (
        line('M0-42V-26M-11-41L-9-29M11-41L9-29', mark, 5) +
        line('M-48 0L-36 2M-46 12L-35 12M48 0L36 2M46 12L35 12', mark, 4.5)
      )
    case 'mask':
      return (
        shape('M-60 60V2C-44-14-24-14-14 0C-8 6-4 4 0-6C4 4 8 6 14 0C24-14 44-14 60 2V60Z', light) +
        oval(-18, -19, 6, 4, light) +
        oval(18, -19, 6, 4, light)
      )
    case 'blaze':
      return shape('M-5-50C-5-26-8-10-16 4C-24 14-34 20-34 32V60H34V32C34 20 24 14 16 4C8-10 5-26 5-50Z', light)
    // A cat gets a second, fixed dark colour on the right, so the fourth cat has three colours in
    // all. Other animals use `mark` on both sides.
    case 'patches':
      return (
        shape('M-60-60H-6C-2-34-10-12-26-6C-40-2-50 6-60 4Z', mark) +
        shape('M14-60C12-38 22-18 40-14C52-12 60-16 60-20V-60Z', kind === 'cat' ? '#5b4c50' : mark)
      )
    // Half transparent, so the fur shows through on the face, while `ears` uses the same colour
    // for the outer ear at full strength.
    case 'points':
      return shape('M0-20C12-12 37-16 37 4C37 24 20 35 0 35S-37 24-37 4C-37-16-12-12 0-20Z', mark, 'opacity=".5"')
    default:
      // Dogs get nothing here because `face` draws their muzzle. For the others the oval starts at
      // y 20 and the skull ends near y 40, so only a pale chin remains.
      return kind === 'dog' ? '' : oval(0, 44, 40, 24, lighter(fur, 0.35), 'opacity=".5"')
  }
}

/**
 * Takes the centre of the eye. A happy eye at 0, 0 runs from y 2 up to y -3 and back, an arch; a
 * sleeping one sags from y 0 to y 3. The highlight sits right of the centre in both eyes, so a
 * mirrored copy of one eye would not do for the other.
 */
function eye(x: number, y: number, mood: Mood, iris?: string): string {
  if (mood === 'happy') return line(`M${x - 7} ${y + 2}Q${x} ${y - 8} ${x + 7} ${y + 2}`, ink, 4)
  if (mood === 'asleep') return line(`M${x - 7} ${y}Q${x} ${y + 6} ${x + 7} ${y}`, ink, 3.5)
  const ball = iris ? disc(x, y, 9, iris) + oval(x, y, 5, 7.5, ink) : oval(x, y, 6.5, 7.5, ink)
  return ball + disc(x + 2.5, y - 3, 2.5, '#fff') + disc(x - 2, y + 3, 1.2, '#fff', 'opacity=".8"')
}

function face(kind: keyof typeof skull, coat: Coat, mood: Mood): string {
  // Compares text, not brightness, so the first digits after the # decide, which are the red part.
  // '#47424f' counts as dark because 4 sorts before 8; '#9aa6b8' does not.
  const dark = coat.fur < '#800000'
  const blush = oval(-31, 14, 7, 4.5, '#ff8f8f', 'opacity=".4"') + oval(31, 14, 7, 4.5, '#ff8f8f', 'opacity=".4"')
  if (kind === 'dog') {
    // Starts at y 24 and is painted before the mouth line, which then crosses its upper edge.
    const tongue = mood === 'happy' ? shape('M-6 24H6V32A6 6 0 0 1-6 32Z', '#f4797f') : ''
    // The spots above the eyes belong to the one dog whose `light` is exactly '#e2a467'. Changing
    // that value in `coats` alone makes them disappear.
    return (
      oval(0, 18, 21, 16, coat.light) +
      tongue +
      line('M-11 21Q-5 27 0 21Q5 27 11 21', ink, 2.8) +
      shape('M-8 6Q0 2 8 6Q9 13 0 15Q-9 13-8 6Z', ink) +
      oval(-2, 7, 2.5, 1.3, '#fff', 'opacity=".5"') +
      (coat.light === '#e2a467' ? oval(-17, -18, 5, 3.5, coat.light) + oval(17, -18, 5, 3.5, coat.light) : '') +
      eye(-19, -4, mood, coat.eyes) +
      eye(19, -4, mood, coat.eyes) +
      blush
    )
  }
  // A dark coat without a pattern, such as the seventh cat, needs a pale mouth line to be seen.
  // The dark third cat keeps the ink colour, since its blaze puts white behind the mouth.
  const lineOf = dark && !coat.pattern ? '#e9dcdc' : ink
  const whiskers = line(
    'M-36 16L-56 12M-36 21L-55 23M36 16L56 12M36 21L55 23',
    dark ? '#fff' : '#b79a8c',
    1.4,
    'opacity=".7"',
  )
  return (
    (kind === 'cat' ? whiskers : '') +
    line('M-8 17Q-4 22 0 17Q4 22 8 17', lineOf, 2.4) +
    (kind === 'cat' ? '' : box(-4, 20, 3.6, 6, 1, '#fff') + box(0.4, 20, 3.6, 6, 1, '#fff')) +
    shape('M-5 9.5Q0 7.5 5 9.5Q4 14 0 15.5Q-4 14-5 9.5Z', '#ef8489') +
    eye(-20, 0, mood, coat.eyes) +
    eye(20, 0, mood, coat.eyes) +
    blush
  )
}

/**
 * The order matters. Upright ears come first so that the skull hides their roots, hanging ears
 * cover the markings, and the face goes last so that nothing hides the eyes.
 */
function head(kind: keyof typeof skull, coat: Coat, mood: Mood): string {
  return (
    ears(kind, coat) +
    shape(skull[kind], fade(lighter(coat.fur, 0.08), darker(coat.fur, 0.04))) +
    within(skull[kind], markings(kind, coat)) +
    hangingEars(coat) +
    face(kind, coat, mood)
  )
}

/**
 * Painted after the body and before the head. The middle of the band sinks to y 43.5, just under a
 * dog's chin at y 42, and the tag hangs below it.
 */
const collar = (colour: string) =>
  line('M-24 37Q0 50 24 37', colour, 7) + disc(0, 48, 5.5, '#ffc350') + disc(0, 49.5, 1.5, '#a86a1c')

/**
 * Bodies are placed around a head at the origin: 'sit' and 'bust' hang below it, while 'lie' and
 * 'walk' stretch to the right. 'face' has no entry because `furry` returns before the lookup.
 */
const bodies: Record<Exclude<Pose, 'face'>, (coat: Coat, kind: keyof typeof skull) => string> = {
  sit(coat, kind) {
    const colour = coat.pattern === 'points' ? coat.mark : darker(coat.fur, 0.06)
    // A rabbit has no entry and so sits without a tail. The tail comes before the bust, which
    // covers its root.
    const tails: Partial<Record<typeof kind, string>> = {
      cat: line('M30 110C72 120 82 88 66 70', colour, 13),
      dog: line('M34 102C62 100 70 78 58 64', colour, 16),
    }
    return (tails[kind] ?? '') + bodies.bust(coat, kind)
  },
  bust({ fur, light, mark, pattern }) {
    // Masks, blazes and patches carry `light` on to the chest. Plain, tabby and point coats get a
    // paler shade of the fur instead.
    const chestColour = pattern && pattern !== 'tabby' && pattern !== 'points' ? light : lighter(fur, 0.25)
    // Takes the left edge of a leg 17 wide. With -18 and 1 the legs cover -18 to -1 and 1 to 18,
    // even on both sides of the centre.
    const leg = (x: number) =>
      box(x, 62, 17, 56, 8.5, fade(lighter(fur, 0.06), fur)) +
      oval(x + 8.5, 116, 11, 7, pattern === 'points' ? mark : light)
    return (
      shape('M0 20C28 20 35 46 42 78C48 104 46 121 34 121H-34C-46 121-48 104-42 78C-35 46-28 20 0 20Z', fade(fur)) +
      oval(-35, 107, 15, 14, darker(fur, 0.07)) +
      oval(35, 107, 15, 14, darker(fur, 0.07)) +
      oval(0, 58, 20, 26, chestColour) +
      leg(-18) +
      leg(1)
    )
  },
  lie({ fur, light, mark, pattern }, kind) {
    const tail =
      kind === 'rabbit'
        ? disc(112, 50, 13, light)
        : line('M100 68C136 76 146 52 128 40', pattern === 'points' ? mark : darker(fur, 0.06), 14)
    return (
      tail +
      shape('M-28 30C10 4 70-8 100 16C124 36 122 78 106 78H-26C-40 70-40 44-28 30Z', fade(fur)) +
      shape('M62 78C56 44 82 30 100 40C116 52 116 78 106 78Z', darker(fur, 0.07)) +
      oval(84, 76, 20, 7, light) +
      oval(-22, 74, 18, 8, light) +
      oval(12, 76, 18, 8, light)
    )
  },
  walk({ fur, light, mark, pattern }) {
    // The paw is centred 6 from the left edge, not 8.5, so it points left, to the side where the
    // head is.
    const leg = (x: number, colour: string) => box(x, 56, 17, 58, 8, colour) + oval(x + 6, 111, 12, 6.5, light)
    // The tail and the two darker legs come before the body and look farther away; the two legs in
    // plain fur colour come after it and look near.
    return (
      line('M104 36C128 30 134 8 122-6', pattern === 'points' ? mark : darker(fur, 0.05), 14) +
      leg(12, darker(fur, 0.14)) +
      leg(78, darker(fur, 0.14)) +
      shape(
        'M-20 30C-10 12 20 14 50 16C80 16 112 12 116 40C120 70 106 78 90 78C60 82 30 82 6 78C-16 76-26 54-20 30Z',
        fade(fur),
      ) +
      leg(-8, fur) +
      leg(94, fur)
    )
  },
}

const shadow = (x: number, y: number, rx: number) => oval(x, y, rx, rx / 9, '#6b3a2a', 'opacity=".14"')

function furry(kind: keyof typeof skull, coat: Coat, pose: Pose, mood: Mood, band: string): string {
  if (pose === 'face') return head(kind, coat, mood)
  // Each shadow lies about where the lowest part of its body ends, for example y 121 for 'sit'. A
  // changed body needs a changed shadow. A bust stands on nothing and has none.
  const ground = { bust: '', sit: shadow(4, 121, 62), lie: shadow(40, 80, 98), walk: shadow(50, 116, 82) }[pose]
  return ground + bodies[pose](coat, kind) + (band ? collar(band) : '') + head(kind, coat, mood)
}

/**
 * Takes no pose or collar. The body begins at y -10, behind the head, so no neck shows; the front
 * paws are added last and lie on the belly.
 */
function hamster(coat: Coat, mood: Mood): string {
  const paw = (x: number) => oval(x, 56, 9, 7, lighter(pink, 0.3))
  return (
    shadow(0, 93, 56) +
    shape('M0-10C40-10 56 34 54 62C52 88 30 92 0 92S-52 88-54 62C-56 34-40-10 0-10Z', fade(coat.fur)) +
    oval(0, 60, 34, 30, coat.light) +
    oval(-22, 91, 13, 6, pink) +
    oval(22, 91, 13, 6, pink) +
    head('hamster', coat, mood) +
    paw(-13) +
    paw(13)
  )
}

// prettier-ignore
const plumage: [body: string, second: string][] = [
  ['#8fd16a', '#ffd94f'], ['#6cc4ee', '#ffffff'], ['#ffd452', '#ff8f5c'], ['#f2706b', '#ffcf55'],
  ['#f7f3ee', '#ffd452'], ['#5dc6a4', '#f58f6c'], ['#a79cf0', '#ffffff'], ['#9aa5b4', '#ffd452'],
]

function bird([bodyColour, secondColour]: (typeof plumage)[number], mood: Mood, isCrested: boolean): string {
  const wing = shape('M-44 26C-58 50-54 92-32 104C-22 84-24 48-30 26Z', fade(darker(bodyColour, 0.1)))
  // Tail and crest come before the body, which hides their lower or upper ends: the crest starts
  // at y -34, inside a body that reaches up to y -44.
  return (
    shape('M-12 96L-16 150Q0 158 16 150L12 96Z', darker(bodyColour, 0.18)) +
    (isCrested ? line('M0-34C-4-58-18-62-24-60M2-34C2-62-4-72-10-74M4-34C10-54 8-66 6-70', secondColour, 7) : '') +
    shape('M0-44C32-44 44-18 46 14C50 60 40 108 0 112C-40 108-50 60-46 14C-44-18-32-44 0-44Z', fade(bodyColour)) +
    shape('M-37-14C-28-46 28-46 37-14C38 12 24 26 0 26S-38 12-37-14Z', secondColour) +
    oval(0, 74, 24, 28, lighter(bodyColour, 0.35), 'opacity=".7"') +
    wing +
    at(0, 0, 1, wing, 0, true) +
    eye(-19, -8, mood) +
    eye(19, -8, mood) +
    oval(-26, 6, 6, 4, '#ff7f7f', 'opacity=".5"') +
    oval(26, 6, 6, 4, '#ff7f7f', 'opacity=".5"') +
    shape('M-10-4Q0-14 10-4Q10 10 0 20Q-10 10-10-4Z', fade('#ffb13d', '#f08a2c')) +
    line('M-14 112V118M-20 112V118M14 112V118M20 112V118', '#f0a04b', 5)
  )
}

const shells = ['#a8764e', '#6d9a5b', '#c58a4a', '#5d8f8a', '#8b6a86', '#9a8f4a', '#d08a62', '#597a9c']

/**
 * The turtle looks left, with its head centred near x -31 instead of the origin and its shell
 * reaching to x 130. Allow for that when placing it.
 */
function turtle(shell: string, mood: Mood): string {
  const skin = '#a9cf7c'
  const leg = (x: number) => box(x, 44, 26, 30, 12, fade(skin))
  return (
    shadow(40, 74, 96) +
    leg(4) +
    leg(86) +
    shape('M122 50L146 56L122 62Z', skin) +
    shape('M-14 52C-16-8 24-40 62-40S136-8 130 52Z', fade(lighter(shell, 0.12))) +
    shape('M40-20H82L96 8L80 34H42L26 8Z', darker(shell, 0.1), 'opacity=".55"') +
    line(
      'M40-20L30-32M82-20L94-32M96 8L126 12M80 34L86 48M42 34L36 48M26 8L-8 12',
      darker(shell, 0.12),
      5,
      'opacity=".5"',
    ) +
    box(-20, 44, 154, 14, 7, darker(shell, 0.2)) +
    shape('M-6 58C-30 66-30 30-20 20L4 40Z', skin) +
    shape('M-64 0C-64-26-46-36-30-36S2-26 2 0C2 20-12 28-31 28S-64 20-64 0Z', fade(lighter(skin, 0.12), skin)) +
    eye(-46, -6, mood) +
    eye(-16, -6, mood) +
    line('M-40 9Q-31 17-22 9', ink, 2.8) +
    oval(-53, 6, 6, 4, '#ff8f8f', 'opacity=".5"') +
    oval(-9, 6, 6, 4, '#ff8f8f', 'opacity=".5"')
  )
}

/**
 * Fins and tail come first so that the body covers their roots. The fish is seen from the side,
 * looks left and has one eye, which is always open.
 */
export function fish(colour = '#ff8f4f'): string {
  return (
    shape('M34 0C54-30 76-32 82-24C74-10 74 10 82 24C76 32 54 30 34 0Z', fade(lighter(colour, 0.2), colour)) +
    shape('M-10-26C0-50 22-46 26-24Z', lighter(colour, 0.2)) +
    shape('M-6 24C0 42 16 40 18 22Z', lighter(colour, 0.2)) +
    shape('M-54 2C-46-24-20-32 4-30C28-26 42-10 46 0C42 12 28 28 4 30C-20 32-46 24-54 2Z', fade(colour)) +
    shape('M-8-29C4-14 4 14-8 30C6 34 18 28 22 26C30 10 30-10 22-25C12-30 0-30-8-29Z', '#fff', 'opacity=".85"') +
    eye(-32, -4, 'calm') +
    line('M-50 10Q-44 14-40 10', ink, 2.4)
  )
}

/**
 * Numbers past the end of a list start again: cat 10 has index 9, and 9 % 8 = 1 gives the second
 * coat. `variant` must be a whole number from 1 up, because the lookups rely on an index that is
 * not negative.
 */
export function pet(kind: Kind, variant = 1, pose: Pose = 'sit', mood: Mood = 'calm', band = '#f07c82'): string {
  const index = variant - 1
  // The crest depends on the index before it wraps. Birds 2, 5 and 8 have one; bird 10 has the
  // colours of bird 2 but no crest.
  if (kind === 'bird') return bird(plumage[index % plumage.length]!, mood, index % 3 === 1)
  if (kind === 'turtle') return turtle(shells[index % shells.length]!, mood)
  const coat = coats[kind][index % coats[kind].length]!
  // An empty band means no collar, which is how rabbits go without one.
  return kind === 'hamster' ? hamster(coat, mood) : furry(kind, coat, pose, mood, kind === 'rabbit' ? '' : band)
}
