/*
 * Turns short names and numbers into SVG text for portraits, icons, goods, shop fronts and carrier
 * logos. The lookups for icons, goods, shops and carriers return `undefined` for an unknown key,
 * and `draw` then falls back to a scene. `petPortrait` and `avatar` don't check their number,
 * because `draw` passes them only numbers in range. Colours, moods and bands follow from the
 * number by arithmetic and not by chance, so a path keeps its look.
 */
import { paint } from './compose'
import { person, somebody } from './people'
import { pet, type Kind } from './pets'
import { studio } from './places'
import { at, box, darker, disc, fade, lighter, picture, text, centred } from './svg'
import { things, type Thing } from './things'

/**
 * `product` takes the remainder by a literal 8, so this list has to keep eight entries.
 */
const tints = ['#ffd3c9', '#ffe0a3', '#cdebdf', '#cfe6f7', '#e1d8f6', '#ffdcb8', '#f9cfd6', '#dcecc4']
/**
 * Steps of 3 for pets and 5 for people reach each of these eight colours before one repeats. With
 * a length divisible by 3 or 5, some colours would be skipped for good.
 */
const backdrops = ['#ffb3a6', '#ffcf70', '#98d9c0', '#9fcdf0', '#c3b3f0', '#ffbd85', '#f7a8b8', '#b9dc95']
const bands = ['#f07c82', '#7cc9b5', '#ffb53d', '#7db8e8']

/** Draws a head and shoulders that fit a round and a square frame. */
const portrait = (backdrop: number, x: number, y: number, size: number, drawing: string) => {
  const colour = backdrops[backdrop % backdrops.length]!
  return picture(400, 400, box(0, 0, 400, 400, 0, fade(lighter(colour, 0.45), colour)), at(x, y, size, drawing))
}

export function petPortrait(kind: Kind, number: number): string {
  // Position and scale for each kind, because their drawings differ in height and in where their
  // middle lies. The turtle, for example, sits 34 units further right than the others.
  const places = {
    cat: [200, 212, 2.6],
    dog: [200, 208, 2.6],
    rabbit: [200, 244, 2.4],
    hamster: [200, 196, 2.5],
    bird: [200, 190, 2.3],
    turtle: [234, 206, 2.3],
  } as const
  const [x, y, size] = places[kind]
  const mood = number % 3 === 2 ? 'happy' : 'calm'
  // For the second cat the backdrop is 2 * 3 + 3 = 9, which wraps to entry 1, the mood is happy
  // and the band is `bands[2]`. The length of the kind's name shifts the colours, so a cat and a
  // rabbit with the same number differ.
  return portrait(number * 3 + kind.length, x, y, size, pet(kind, number, 'bust', mood, bands[number % 4]))
}

export const avatar = (number: number) => portrait(number * 5, 200, 204, 2.4, person(somebody(number)))

const icons: Record<string, [Thing, ground: string]> = {
  feed: ['bowl', '#ffd9d3'],
  booking: ['calendar', '#cdeedd'],
  transport: ['van', '#d4eafa'],
  card: ['card', '#ffe0da'],
  coupon: ['coupon', '#ffe3b5'],
  points: ['coin', '#d4eafa'],
  sitter: ['people', '#e5defa'],
  community: ['bubble', '#d5f1e7'],
  groups: ['gift', '#ffe3b5'],
  mall: ['cart', '#e5defa'],
  vet: ['stethoscope', '#dff5ee'],
}

/** Scales for wide things. */
const sizes: Partial<Record<Thing, number>> = { van: 0.62, sofa: 0.68, tub: 0.7, coupon: 0.72, card: 0.72 }

/** Draws a thing on a coloured tile. */
export const tile = (name: Thing, ground: string, colour?: string) =>
  picture(
    120,
    120,
    box(2, 2, 116, 116, 38, fade(lighter(ground, 0.25), ground)),
    at(60, 60, sizes[name] ?? 0.78, things[name](colour)),
  )

/**
 * The own-property check keeps out inherited names such as `constructor`, whose values can't be
 * spread into the arguments of `tile`.
 */
export const icon = (name: string) => (Object.hasOwn(icons, name) ? tile(...icons[name]!) : undefined)

/** Scenes for the shops' goods, on a white stand. */
const goods = Object.values({
  猫粮: 'cat1 116 336 1 happy, bag 264 250 1.9',
  狗粮: 'dog2 116 336 1 happy, bag 264 250 1.9 #7db8e8',
  猫罐头: 'can 268 276 1.9, cat2 116 336 1 happy',
  冻干零食: 'treat 200 226 2.5',
  磨牙骨: 'dog6 140 336 1.15 happy, bone 268 306 1.25 -12 #ffe2b8',
  猫砂盆: 'litter 200 234 2.2 #7cc9b5',
  猫砂: 'cat4 116 336 1 happy, bag 264 250 1.9 #7cc9b5',
  猫爬架: 'tower 232 222 2.4 #f3a9a9, cat6 98 338 0.95 happy',
  宠物窝: 'bed 200 282 2.4, dog5 166 292 1.05 lie asleep',
  蓝色宠物窝: 'bed 200 282 2.4 #7db8e8, cat8 166 292 1.05 lie asleep',
  食盆: 'bowl 200 250 2.4 #ffb53d',
  饮水碗: 'cat3 130 336 1.1 happy, water 266 296 1.4',
  牵引绳: 'dog4 116 336 1 happy, leash 268 262 1.6',
  项圈: 'collar 200 220 2.4 #7cc9b5',
  弹力球: 'dog1 126 336 1.1 happy, ball 270 282 1.6',
  逗猫棒: 'cat7 116 336 1 happy, wand 252 240 1.7',
  玩具老鼠: 'mouse 196 270 2',
  沐浴露: 'dog7 126 336 1.1 happy, bottle 270 250 1.9',
  梳子: 'brush 200 210 2.3',
  指甲剪: 'clipper 200 220 2.4 #ffb53d',
  航空箱: 'crate 244 252 1.9 #7db8e8, cat5 104 338 0.95 happy',
  外出包: 'suitcase 262 252 1.9, dog8 116 336 1 happy',
  营养片: 'pill 196 222 2.4',
  小宠笼: 'cage 256 246 1.9, hamster1 112 338 0.95 happy',
  上门服务券: 'coupon 250 240 1.7, cat1 98 338 0.95 happy',
  满减券: 'coupon 250 240 1.7 #ffb53d, dog2 98 338 0.95 happy',
})

/**
 * Numbers start at 1 and follow the order of `goods`, so inserting an entry in the middle would
 * change the pictures of all later numbers. Number 0, 27 or `NaN` finds no entry and gives
 * `undefined`.
 */
export const product = (number: number) =>
  goods[number - 1] && paint(400, 400, `studio ${tints[(number * 3) % 8]}, stand 200 336, ${goods[number - 1]}`)

const shops: [name: string, colour: string, keeper: Kind, coat: number][] = [
  ['萌宠生活馆', '#f07c82', 'cat', 1],
  ['汪汪乐园', '#ffb53d', 'dog', 4],
  ['毛球洗护', '#7db8e8', 'dog', 5],
  ['宠爱动物医院', '#7cc9b5', 'cat', 2],
  ['喵星杂货铺', '#b8a2e3', 'cat', 3],
  ['小爪寄养之家', '#f2a27c', 'dog', 2],
]

export function shopFront(number: number): string | undefined {
  const shop = shops[number - 1]
  if (!shop) return undefined
  const [name, colour, keeper, coat] = shop
  const wall = box(0, 340, 400, 60, 0, '#efe0d2') + box(52, 60, 296, 284, 14, fade('#fff8ee', '#ffeedb'))
  const sign = box(40, 62, 320, 70, 16, fade(colour, darker(colour, 0.08))) + text(200, 109, 36, '#fff', name, centred)
  const display =
    box(76, 206, 150, 100, 10, '#cfeaf7', 'stroke="#fff" stroke-width="8"') +
    at(146, 257, 0.62, pet(keeper, coat, 'lie', 'happy')) +
    box(66, 306, 170, 12, 5, lighter(colour, 0.3))
  const door = box(256, 206, 72, 138, 10, colour) + box(266, 218, 52, 74, 6, '#e6f5fb') + disc(268, 308, 5, '#fff')
  // Eight stripes of 40 units start at x = 40 and end at 360, exactly below the sign. The disc at
  // the lower edge of each stripe rounds it off at y = 196, 10 units above the window and the
  // door.
  const awning = Array.from({ length: 8 }, (_, index) => {
    const stripe = index % 2 ? '#ffffff' : colour
    return box(40 + index * 40, 134, 40, 42, 0, stripe) + disc(60 + index * 40, 176, 20, stripe)
  })
  const backdrop = studio(lighter(colour, 0.5))(400, 400)
  // Later parts cover earlier ones, so the wall has to come before the sign, the window and the
  // door.
  return picture(400, 400, backdrop, wall, sign, display, door, ...awning, at(366, 322, 0.8, things.plant()))
}

const carriers: Record<string, [mark: string, colour: string]> = {
  shunfeng: ['顺', '#33262f'],
  jd: ['京', '#d4342a'],
  zhongtong: ['中', '#2f7bd0'],
  yuantong: ['圆', '#7a4fb5'],
  yunda: ['韵', '#d9a000'],
  shentong: ['申', '#e0661f'],
  jtexpress: ['极', '#c8283c'],
  youzhengguonei: ['邮', '#1f7b55'],
  ems: ['E', '#12629a'],
  debangkuaidi: ['德', '#2a4d8f'],
}

export function carrierLogo(name: string): string | undefined {
  if (!Object.hasOwn(carriers, name)) return undefined
  const [mark, colour] = carriers[name]!
  return picture(120, 120, box(0, 0, 120, 120, 28, colour), text(60, 83, 64, '#fff', mark, centred))
}
