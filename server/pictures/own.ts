/*
 * Builds SVG pictures for a fixed set of paths and offers them through a table of functions, so a
 * picture is drawn only when its function is called. The small builders before the table each
 * settle one layout, such as a coupon, an empty list, an order state or a full page, and take the
 * drawings to place on it. Parts are painted in the order given, so a later one covers an earlier
 * one. A few entries rewrite the finished text with replace and therefore depend on exactly how
 * the helpers write it.
 */
import { person, somebody } from './people'
import { pet } from './pets'
import { tile } from './catalogue'

import { animal, poster } from './scenes'
import { at, box, darker, disc, fade, lighter, line, middle, oval, picture, see, shape, text } from './svg'
import { things, type Thing } from './things'

/** The app's own pictures: its mark, cards, states and ornaments, by their fixed paths. */

const coral = '#f07c82'

/** Half cat, half dog: the mark of the app, 100 wide. */
export const mark = (colour = coral) =>
  box(0, 0, 100, 100, 28, fade(lighter(colour, 0.16), darker(colour, 0.03))) +
  shape('M25 50C22 34 23 22 26 19C30 16 41 25 46 31H58C66 20 84 22 85 38C86 51 82 58 77 59C77 74 65 83 51 83S25 74 24 58C24 55 24 52 25 50Z', '#fff') +
  shape('M64 31C72 27 80 31 80 40C80 48 78 53 75 53C70 52 68 42 64 31Z', lighter('#ffb53d', 0.1)) +
  disc(40, 54, 4.6, '#4a3030') + disc(62, 54, 4.6, '#4a3030') + shape('M46.5 62Q51 60 55.5 62Q55 67 51 68.5Q47 67 46.5 62Z', colour) +
  line('M44 71Q47.5 75 51 71Q54.5 75 58 71', '#4a3030', 2.8)

const logo = (colour?: string) => picture(200, 200, at(0, 0, 2, mark(colour)))
/**
 * The factor follows the canvas: about 1.23 at the usual 160 and 0.62 at 80. To set a size without
 * a colour, pass undefined for the colour, as vipuser.png does.
 */
const single = (name: Thing, colour?: string, size = 160) => picture(size, size, at(size / 2, size / 2, size / 130, things[name](colour)))

/** Fills whatever box it is laid into. */
const stretched = (drawing: string) => drawing.replace('<svg ', '<svg preserveAspectRatio="none" ')
/**
 * Also fills the box, but keeps the proportions and crops what sticks out, so nothing important
 * should sit near an edge. Only the first '<svg ' is replaced, so a nested picture keeps its own
 * setting.
 */
const covering = (drawing: string) => drawing.replace('<svg ', '<svg preserveAspectRatio="xMidYMid slice" ')

/**
 * The stub takes the first 210 of the 702 units. Since the result is stretched, a box of other
 * proportions distorts the notches and the paw too.
 */
function couponCard(stub: string, ground: string, edge: string): string {
  // The arcs between 196 and 224 cut half-round notches of radius 14 centred on x 210. The path
  // keeps 2 units from the canvas edge so that its stroke is not cut off.
  const outline = 'M20 2H196A14 14 0 0 0 224 2H682A18 18 0 0 1 700 20V180A18 18 0 0 1 682 198H224A14 14 0 0 0 196 198H20A18 18 0 0 1 2 180V20A18 18 0 0 1 20 2Z'
  // Repeats the left part of the outline with a quarter of each notch, from x 196 to 210. Corners
  // and notches must change in both paths together, or the stub no longer fits the card.
  const left = 'M20 2H196A14 14 0 0 0 210 16V184A14 14 0 0 0 196 198H20A18 18 0 0 1 2 180V20A18 18 0 0 1 20 2Z'
  return stretched(
    picture(702, 200, shape(outline, ground, `stroke="${edge}" stroke-width="2"`), shape(left, stub), line('M210 26V178', edge, 3, 'stroke-dasharray="2 11"'), see(0.35, at(640, 160, 0.9, things.paw(stub), -18))),
  )
}

/**
 * The opacity sits on the group, so rings and words fade as one and do not darken where they
 * overlap. SVG places text by its baseline, hence y 92 for words that should look centred on 80.
 */
const stamp = (words: string, colour: string) =>
  picture(160, 160, `<g transform="rotate(-18 80 80)" opacity=".8">${disc(80, 80, 68, 'none', `stroke="${colour}" stroke-width="5"`)}${disc(80, 80, 58, 'none', `stroke="${colour}" stroke-width="2" stroke-dasharray="5 5"`)}${text(80, 92, 34, colour, words, middle)}</g>`)

/** A small scene on a soft cloud, for a list without rows. */
const emptyState = (...parts: string[]) =>
  picture(360, 280, oval(180, 150, 160, 112, '#fdeff0'), oval(180, 246, 120, 12, '#f6d9d6'), disc(48, 66, 9, '#ffe2b0'), disc(318, 90, 7, '#cdebdf'), disc(292, 40, 12, '#fde3e0'), ...parts)

/**
 * Where the two translucent discs overlap they add up: 1 - 0.72 × 0.7 is about 0.5 white in the
 * middle, against 0.28 in the outer ring. They need a coloured page behind them to show.
 */
const orderState = (...parts: string[]) => picture(240, 200, disc(120, 104, 88, '#fff', 'opacity=".28"'), disc(120, 104, 68, '#fff', 'opacity=".3"'), ...parts)

/**
 * The ribbon tails run down to y 60 and the medal starts at y 30, so the medal must be painted
 * after them to hide their ends.
 */
const ranked = (place: number, colour: string) =>
  picture(100, 100, shape('M28 4H46L56 40H40Z', coral) + shape('M72 4H54L44 40H60Z', '#e5616a'), disc(50, 62, 32, fade(lighter(colour, 0.25), colour)), disc(50, 62, 24, lighter(colour, 0.5)), text(50, 75, 34, darker(colour, 0.35), String(place), middle))

/**
 * Twelve wedges start every 30 degrees and each spans 0.26 radians, about 15 degrees, so rays and
 * gaps are about equally wide. A length of 1.3 times the height takes them past the farthest
 * corner in every use here.
 */
const rays = (height: number, x: number, y: number) =>
  Array.from({ length: 12 }, (_, i) => {
    // For rays(200, 120, 120) the first wedge has its outer points at 380 120 and 371 187.
    const point = (turn: number) => [x + Math.cos(turn) * height * 1.3, y + Math.sin(turn) * height * 1.3].map(Math.round).join(' ')
    // The entry for cup.png recolours the rays by searching for '#fff' and '.09', so a change to
    // either here has to be made there as well.
    return shape(`M${x} ${y}L${point((i * Math.PI) / 6)}L${point((i * Math.PI) / 6 + 0.26)}Z`, '#fff', 'opacity=".09"')
  }).join('')

/**
 * Places, sizes and colours come from arithmetic on the index, not from chance, so the same
 * picture results every time. In a 600 by 320 area, piece 3 gets x 393 and y 33, since 353 wraps
 * round at 320; it is 7 wide and takes the fourth colour.
 */
const confetti = (width: number, height: number) =>
  Array.from({ length: 26 }, (_, i) => at((i * 131) % width, (i * i * 37 + 20) % height, 1, box(-5, -3, i % 3 ? 10 : 7, 6, i % 2 ? 3 : 1, ['#ffd76e', '#ffffff', '#ffb3a6', '#9fe0cd'][i % 4]), i * 40)).join('')

const celebration = (width: number, height: number, ...parts: string[]) =>
  covering(picture(width, height, box(0, 0, width, height, 0, fade('#f4565c', '#ff9c78')), rays(height, width / 2, height * 0.4), confetti(width, height * 0.5), ...parts))

/**
 * Rounding columns and rows up makes the grid reach the far edges, with some paws partly or wholly
 * outside. A canvas of 750 by 360 at step 90 gets 9 columns and 4 rows, so 36 paws.
 */
const pawPattern = (width: number, height: number, colour: string, step = 90) =>
  Array.from({ length: Math.ceil(width / step) * Math.ceil(height / step) }, (_, i) => {
    const row = Math.floor(i / Math.ceil(width / step))
    // Odd rows shift by half a step, so their paws stand between those of the row above. On that
    // canvas paw 10 is in row 1, column 1, at x 90 + 45 + 22.5 = 157.5 and y 135.
    return at((i % Math.ceil(width / step)) * step + (row % 2 ? step / 2 : 0) + step / 4, row * step + step / 2, step / 330, things.paw(colour), i * 35)
  }).join('')

const pageGround = (width: number, height: number, top: string, bottom: string, ...parts: string[]) =>
  covering(picture(width, height, box(0, 0, width, height, 0, fade(top, bottom)), see(0.1, pawPattern(width, height, '#ffffff')), ...parts))

/**
 * Both sides share the border and the camera button, which is painted last, over the middle. The
 * front pairs y values with widths by index, so the two lists must stay equally long; the widest
 * bar ends at 48 + 240 = 288, short of the portrait box at 312.
 */
const idCard = (back: boolean) =>
  picture(
    480, 300, box(4, 4, 472, 292, 24, fade('#f3f8fe', '#dcebfa'), 'stroke="#bcd7f2" stroke-width="4" stroke-dasharray="14 10"'),
    back
      ? disc(100, 92, 38, '#f4a6a2') + at(100, 92, 0.7, things.star('#ffe08a')) + box(164, 66, 230, 18, 9, '#b9d2ec') + box(164, 100, 170, 16, 8, '#cfe1f4') + box(70, 196, 330, 14, 7, '#cfe1f4') + box(70, 226, 250, 14, 7, '#cfe1f4')
      : [60, 104, 148, 206].map((y, i) => box(48, y, [150, 110, 190, 240][i], 16, 8, '#bfd6ee')).join('') + box(312, 56, 120, 142, 12, '#c6dcf3') + disc(372, 108, 27, '#f3f8fe') + shape('M326 198C326 140 418 140 418 198Z', '#f3f8fe'),
    disc(240, 150, 44, fade('#ff9ea0', coral)) + at(240, 149, 0.42, things.camera('#ffffff')),
  ) // prettier-ignore

const pushTile = (width: number, ground: string, headline: string, tip: string, drawing: string) =>
  picture(width, 200, box(0, 0, width, 200, 24, fade(lighter(ground, 0.2), ground)), disc(width - 84, 110, 84, '#fff', 'opacity=".3"'), drawing, text(28, 78, 34, '#5b3a3a', headline), text(28, 116, 21, '#5b3a3a', tip, 'opacity=".7"'))

function mailGuide(): string {
  const steps = [['打开邮箱的“设置”', '在网页或邮箱应用右上角'], ['找到“白名单”或“信任名单”', '通常在“反垃圾”或“收信规则”里'], ['添加提醒邮箱并保存', '以后的提醒就不会进入垃圾箱']]
  const rows = steps.map(([title, tip], i) => {
    // The cards are 160 tall and follow each other every 190, at 330, 520 and 710, which leaves
    // gaps of 30. Everything on a card is placed from this y.
    const y = 330 + i * 190
    return box(40, y, 670, 160, 24, '#fff') + disc(106, y + 80, 34, fade('#ff9ea0', coral)) + text(106, y + 93, 36, '#fff', String(i + 1), middle) + text(164, y + 72, 32, '#3b2a2a', title) + text(164, y + 116, 24, '#8a7b76', tip)
  })
  // The last card ends at 870. A fourth step would need 190 more height in both the picture and
  // its ground, and the subtitle says three steps in words.
  return picture(750, 930, box(0, 0, 750, 930, 0, fade('#ffe9e2', '#fff6ea')), at(600, 170, 1.5, things.letter()), text(44, 150, 46, '#3b2a2a', '邮箱白名单设置'), text(44, 204, 26, '#8a7b76', '三步收到每一封提醒'), ...rows)
}

/**
 * The banner with people 1 and 6 replaces the text translate(150 0) by translate(290 0), which
 * puts them at 230 and 520, evenly about the heart and card at 375. If the step of 150 changes
 * here, that replacement finds nothing.
 */
const people = (...numbers: number[]) => numbers.map((number, i) => at(i * 150, 0, 1.1, person(somebody(number)))).join('')

/**
 * Each entry holds the arguments for tile in order, and its key becomes the file name under
 * /service. These are spread into own last, so a name used here replaces a spelled-out entry with
 * the same path.
 */
const icons: Record<string, [Thing, string, string?]> = {
  nav_1: ['bowl', '#ffd9d3'], nav_3: ['medal', '#d4eafa'], nav_4: ['cake', '#ffe3b5'], nav_6: ['bubble', '#d5f1e7'],
  shop_icon_11: ['bag', '#d4eafa', '#7db8e8'], shop_icon_12: ['bag', '#ffd9d3'], shop_icon_13: ['treat', '#ffe3b5'], shop_icon_14: ['can', '#d5f1e7'], shop_icon_15: ['ball', '#ffe0da'],
  shop_icon_16: ['bed', '#e5defa'], shop_icon_17: ['pill', '#dff5ee'], shop_icon_18: ['cage', '#fff0cc'], shop_icon_19: ['shop', '#ffe3b5'], shop_icon_20: ['grid', '#f6ece6'],
} // prettier-ignore

const worker = (number: number, tool: Thing, colour: string, wear: 'apron' | 'coat' | 'shirt', cloth: string) =>
  picture(240, 240, disc(120, 120, 112, colour), `<clipPath id="round"><circle cx="120" cy="120" r="112"/></clipPath><g clip-path="url(#round)">${at(104, 104, 1.1, person({ ...somebody(number), wear, cloth }))}</g>`, at(190, 186, 0.7, things[tool]()))

const app = '/assets/addons/vururada/img'
const uploads = '/uploads/image'

/**
 * Each call builds its text again; nothing is kept. The result is SVG text even where the path
 * ends in .png, .gif or .jpg, so that ending cannot be used to tell its type.
 */
export const own: Record<string, () => string> = {
  [`${app}/common/logo.png`]: () => logo(),
  [`${app}/common/logo_courier.png`]: () => logo('#4fb69c'),
  [`${app}/qrcode/logo.png`]: () => logo(),
  [`${app}/common/img_default3x.png`]: () => picture(400, 400, box(0, 0, 400, 400, 0, '#f6f1ee'), at(200, 205, 1.7, things.paw('#e6dcd6'))),
  [`${app}/common/mine_def_touxiang_3x.png`]: () => picture(200, 200, box(0, 0, 200, 200, 0, fade('#ffe6df', '#ffcfc8')), at(100, 104, 1.15, pet('cat', 6, 'sit', 'calm'))),
  // The header repeats the edges and the corner radius of the page under it (12, 148, 24 and 22),
  // so the two must be moved together.
  [`${app}/common/calendar.png`]: () => picture(160, 160, box(12, 24, 136, 124, 22, '#fff', 'stroke="#f6d4d2" stroke-width="3"'), shape('M12 62V46A22 22 0 0 1 34 24H126A22 22 0 0 1 148 46V62Z', fade('#ff9ea0', coral)), line('M48 12V36M112 12V36', '#7b5a4a', 9)),
  // White rays at opacity .09 would hardly show without a coloured ground, so colour and opacity
  // are swapped in the finished text.
  [`${app}/common/cup.png`]: () => picture(240, 240, rays(200, 120, 120).replaceAll('#fff', '#ffc350').replaceAll('.09', '.25'), at(120, 120, 1.7, things.cup())),
  [`${app}/common/find_fans3x.png`]: () => emptyState(animal('cat', 4, 176, 248, 0.95, 'sit', 'happy'), at(92, 82, 0.8, things.heart()), at(268, 90, 0.55, things.heart('#ffb53d')), at(284, 160, 0.4, things.heart())),

  [`${app}/coupon/tvm_bg_coupon.png`]: () => couponCard('#ffe9e6', '#fffdfc', '#ffd0cb'),
  [`${app}/coupon/tvm_bg_coupon_used.png`]: () => couponCard('#eeeeee', '#fafafa', '#dedede'),
  [`${app}/coupon/bg_coupon_3x.png`]: () => couponCard('#fff1d9', '#fffefb', '#ffdfa8'),
  [`${app}/coupon/img_coupon_beused_3x.png`]: () => stamp('已使用', '#a8a09b'),
  [`${app}/coupon/img_coupon_failure_3x.png`]: () => stamp('已失效', '#a8a09b'),
  [`${app}/coupon/img_couponcentre_received_3x.png`]: () => stamp('已领取', '#f07c82'),

  [`${app}/default/address_default3x.png`]: () => emptyState(at(236, 130, 1.7, things.pin()), animal('dog', 4, 128, 248, 0.95)),
  [`${app}/default/cart_default3x.png`]: () => emptyState(animal('cat', 1, 190, 226, 0.9), at(184, 188, 1.5, things.cart())),
  [`${app}/default/collect_default3x.png`]: () => emptyState(animal('cat', 6, 136, 248, 0.95, 'sit', 'happy'), at(244, 178, 1.3, things.heart()), at(282, 118, 0.5, things.star())),
  [`${app}/default/find_default3x.png`]: () => emptyState(animal('dog', 6, 150, 248, 0.98), line('M256 190L292 232', '#d9a06c', 14), disc(234, 162, 32, '#e4f4fb', 'stroke="#f07c82" stroke-width="10"'), at(234, 163, 0.32, things.paw('#b9d9ea'))),
  [`${app}/default/notice_default3x.png`]: () => emptyState(animal('cat', 5, 130, 246, 1, 'lie', 'asleep'), at(250, 110, 1, things.letter())),
  [`${app}/default/ticket_default3x.png`]: () => emptyState(animal('dog', 2, 136, 248, 0.95), at(240, 188, 1.25, things.coupon()), at(262, 116, 0.7, things.coupon('#ffb53d'), -14)),

  // Spreading somebody(3) first lets the clothes and hands that follow win, while face and hair
  // stay those of person 3, who also appears in fa_xiaoren.png and personnel_1.png.
  [`${app}/notice/courier.png`]: () => poster(600, 400, '#ff9d8f', '#ffc99a', at(190, 214, 1.35, person({ ...somebody(3), wear: 'apron', hands: [[-58, 176], [70, 120]] })) + at(410, 210, 2.2, things.phone()) + at(500, 90, 1, things.bubble('#4fb69c')) + at(326, 90, 0.6, things.heart('#ffffff'))),
  [`${app}/order/img_detail_bg.png`]: () => pageGround(750, 360, '#ee727a', '#f79a8c', disc(660, 60, 150, '#fff', 'opacity=".1"'), disc(60, 340, 130, '#fff', 'opacity=".08"')),
  [`${app}/order/img_order_payment3x.png`]: () => orderState(at(112, 112, 1.15, things.card()), at(178, 66, 0.62, things.coin())),
  [`${app}/order/img_order_send3x.png`]: () => orderState(at(116, 110, 1.15, things.calendar()), at(182, 148, 0.62, things.clock())),
  [`${app}/order/img_order_received3x.png`]: () => orderState(animal('cat', 1, 98, 180, 0.82, 'sit', 'happy'), at(176, 156, 0.7, things.bowl('#7db8e8'))),
  [`${app}/order/img_order_signed3x.png`]: () => orderState(animal('dog', 4, 98, 180, 0.82, 'sit', 'happy'), at(178, 128, 0.75, things.shield('#4fb69c'))),
  [`${app}/order/img_order_closed3x.png`]: () => orderState(at(124, 150, 1.35, things.bed('#b9c0cd')), animal('cat', 2, 104, 156, 0.62, 'lie', 'asleep')),

  [`${app}/raffle/bg_rank.png`]: () => covering(picture(750, 1400, box(0, 0, 750, 1400, 0, fade('#f0555f', '#ffa27a')), rays(1400, 375, 260), confetti(750, 420))),
  // Forty lamps run clockwise round the frame, ten to a side. Lamp 23 is on side 2, the bottom,
  // with step 30 + 3 × 54 = 192, so it sits at 408, 584. Because ten is even, the two colours keep
  // alternating round the corners.
  [`${app}/raffle/bg_turntable.png`]: () =>
    stretched(picture(600, 600, box(0, 0, 600, 600, 44, fade('#ff7a6b', '#e8434b')), box(16, 16, 568, 568, 34, 'none', 'stroke="#ffcf70" stroke-width="4"'), Array.from({ length: 40 }, (_, i) => { const [side, step] = [Math.floor(i / 10), 30 + (i % 10) * 54]; return disc(...([[step, 16], [584, step], [600 - step, 584], [16, 600 - step]][side] as [number, number]), 7, i % 2 ? '#fff' : '#ffe08a') }).join(''))),
  // The second box is 12 shorter than the darker one beneath it, which leaves a strip at the
  // bottom that looks like the button's thickness.
  [`${app}/raffle/btn_cj.png`]: () => stretched(picture(200, 200, box(0, 0, 200, 200, 24, fade('#f2a531', '#e98a1c')), box(0, 0, 200, 188, 24, fade('#ffe79a', '#ffc94d')), box(10, 10, 180, 168, 18, 'none', 'stroke="#fff" stroke-width="3" opacity=".7"'))),
  [`${app}/raffle/coin.png`]: () => single('coin'),
  [`${app}/raffle/coin_large.png`]: () => picture(200, 200, at(72, 120, 1.2, things.coin('#f5a02c')), at(130, 124, 1.2, things.coin()), at(104, 72, 1.2, things.coin('#ffc04d'))),
  [`${app}/raffle/crown.png`]: () => single('crown'),
  [`${app}/raffle/drop.png`]: () => picture(80, 24, shape('M0 12L56 7V17Z', '#ffe08a'), disc(66, 12, 7, '#ffe08a')),
  [`${app}/raffle/redpacket_1.png`]: () => picture(160, 160, box(32, 14, 96, 132, 14, fade('#ff6b5e', '#e23d41')), shape('M32 56V28A14 14 0 0 1 46 14H114A14 14 0 0 1 128 28V56C104 76 56 76 32 56Z', '#f4564f'), disc(80, 70, 20, '#ffd76e'), text(80, 80, 27, '#d8452f', '¥', middle)),
  [`${app}/raffle/smlie.png`]: () => picture(160, 160, at(80, 92, 1.25, pet('cat', 1, 'sit', 'happy', ''))),
  [`${app}/raffle/rank_1.png`]: () => ranked(1, '#ffb92e'),
  [`${app}/raffle/rank_2.png`]: () => ranked(2, '#a9b9cb'),
  [`${app}/raffle/rank_3.png`]: () => ranked(3, '#dd9a63'),
  [`${app}/user/icon_card_bag.png`]: () => picture(160, 160, at(88, 58, 0.8, things.coupon('#ffb53d'), -12), box(20, 58, 120, 80, 18, fade('#ff9ea0', coral)), box(96, 84, 50, 28, 14, '#fff'), disc(112, 98, 6, coral)),
  [`${app}/user/icon_super_vip.png`]: () => picture(160, 160, at(80, 92, 1.2, things.coin()), at(80, 36, 0.6, things.crown('#f07c82'))),
  [`${app}/user/icon-attention.png`]: () => picture(120, 120, at(56, 60, 1.05, things.heart()), disc(92, 88, 20, '#ffb53d'), line('M82 88H102M92 78V98', '#fff', 5)),

  [`${app}/alipayscan.png`]: () => pageGround(320, 480, '#ffd79a', '#ffb3a1', box(16, 8, 288, 306, 20, '#fff'), box(72, 122, 176, 176, 12, 'none', 'stroke="#ffe3c9" stroke-width="3"'), animal('cat', 1, 106, 470, 0.72, 'sit', 'happy'), animal('dog', 2, 212, 470, 0.76, 'sit', 'happy')),
  [`${app}/qrcode_bg.png`]: () => pageGround(320, 480, '#f0686f', '#ff9f86', rays(480, 160, 160), animal('cat', 6, 104, 474, 0.62, 'sit', 'happy'), animal('dog', 4, 212, 474, 0.66, 'sit', 'happy')),
  [`${app}/email_operate.png`]: mailGuide,

  '/assets/img/kefuchatavatar.png': () => picture(200, 200, box(0, 0, 200, 200, 0, fade('#d9f2ea', '#b5e2d5')), at(100, 98, 1.15, person({ hair: 'bob', colour: '#4a3533', wear: 'shirt', cloth: '#f07c82' })), line('M58 104C54 24 146 24 142 104', '#5f7397', 7), box(50, 90, 17, 32, 8, '#5f7397'), box(133, 90, 17, 32, 8, '#5f7397'), line('M141 120C140 138 128 142 116 142', '#5f7397', 4)),
  '/assets/img/homepage_cat.png': () => picture(240, 200, animal('cat', 6, 96, 194, 0.95, 'sit', 'happy')),
  '/assets/img/homepage_flower.png': () => picture(200, 200, [[60, 120, 1], [132, 84, 0.75], [140, 150, 0.5]].map(([x, y, size], i) => at(x, y, size, [0, 72, 144, 216, 288].map((turn) => at(0, 0, 1, oval(0, -22, 14, 20, ['#ffc2c2', '#ffe2a0', '#ffffff'][i]), turn)).join('') + disc(0, 0, 10, '#ffb53d'))).join('')),
  '/assets/img/user/vipuser.png': () => single('crown', undefined, 80),

  // Wide and narrow tiles share one layout. Only the pale disc follows the width, at 606 for 690
  // and 251 for 335, so each drawing has to be placed near it by hand. The words are not wrapped.
  [`${uploads}/push_image/fa_help.png`]: () => pushTile(690, '#ffc9b8', '发布需求', '说说宠物需要什么，伴宠师来报名', animal('dog', 4, 590, 196, 0.9, 'sit', 'happy') + at(488, 128, 0.8, things.megaphone())),
  [`${uploads}/push_image/fa_xiaoren.png`]: () => pushTile(335, '#c6ebdc', '找伴宠师', '附近的人都在这', at(262, 112, 0.85, person({ ...somebody(3), wear: 'apron' }))),
  [`${uploads}/push_image/fa_mess.png`]: () => pushTile(335, '#ffe0a3', '聊聊天', '分享养宠日常', at(258, 122, 1.05, things.bubble())),
  // At a step of 90, 180 holds exactly two columns and two rows. An even number of rows keeps the
  // staggering regular if the image is repeated downwards.
  [`${uploads}/index_bg.gif`]: () => picture(180, 180, box(0, 0, 180, 180, 0, '#fff6f1'), see(0.7, pawPattern(180, 180, '#ffe4dc'))),
  [`${uploads}/bg_auth_check.png`]: () => pageGround(690, 300, '#4fb69c', '#86d3b4', at(580, 150, 2, things.shield('#7fd0b8'))),
  [`${uploads}/bg_mine_user_wallet_info_wave.png`]: () => pageGround(690, 300, '#ee727a', '#ffa28c', shape('M0 230C160 180 260 280 420 236S620 200 690 226V300H0Z', '#fff', 'opacity=".18"'), shape('M0 262C180 220 320 300 460 262S640 240 690 258V300H0Z', '#fff', 'opacity=".2"')),
  [`${uploads}/book.png`]: () => tile('calendar', '#ffe0da'),
  [`${uploads}/pet.png`]: () => tile('people', '#d5f1e7', '#4fb69c'),
  [`${uploads}/fuwucika.png`]: () => poster(750, 320, '#ee6a7c', '#ffb48d', at(580, 160, 1.9, things.card('#c95a68'), -8) + animal('cat', 1, 660, 306, 0.95, 'sit', 'happy') + text(48, 146, 46, '#fff', '服务次卡') + text(50, 200, 25, '#fff', '一次购买 多次上门 更省心')),
  [`${uploads}/service/bg_auth_a.png`]: () => idCard(false),
  [`${uploads}/service/bg_auth_b.png`]: () => idCard(true),
  // Nests the whole worker picture in another one, 200 wide with 20 free on each side. This relies
  // on picture writing width and height in exactly this form; otherwise nothing is replaced.
  [`${uploads}/service/block_1.png`]: () => picture(240, 200, worker(12, 'stethoscope', '#d5f1e7', 'coat', '#ffffff').replace('width="240" height="240"', 'x="20" width="200" height="200"')),
  [`${uploads}/service/block_2.png`]: () => picture(240, 200, oval(120, 176, 96, 12, '#ffe3c4'), at(120, 100, 1.6, things.shop())),
  [`${uploads}/service/nav_5.png`]: () => picture(120, 120, box(2, 2, 116, 116, 38, fade('#fff0cf', '#ffe0a8')), at(60, 68, 0.76, pet('cat', 1, 'sit', 'happy', ''))),
  [`${uploads}/service/p_more.png`]: () => worker(8, 'grid', '#f3ebe6', 'shirt', '#c9bcb5'),
  // The number fixes face and hair, while the clothes are passed in, so one number gives the same
  // person in different clothes. The body is clipped to the round ground, but the tool is painted
  // after that group and is not clipped.
  [`${uploads}/service/personnel_1.png`]: () => worker(3, 'bowl', '#ffe0da', 'apron', coral),
  [`${uploads}/service/personnel_2.png`]: () => worker(7, 'scissors', '#fbdff6', 'shirt', '#b8a2e3'),
  [`${uploads}/service/personnel_3.png`]: () => worker(6, 'medal', '#ffedc4', 'shirt', '#ffb53d'),
  [`${uploads}/service/personnel_4.png`]: () => worker(12, 'stethoscope', '#d5f1e7', 'coat', '#ffffff'),
  [`${uploads}/service/personnel_5.png`]: () => worker(15, 'broom', '#dbe7fc', 'shirt', '#7db8e8'),
  [`${uploads}/wx_notice.png`]: () => emptyState(at(150, 146, 1.9, things.phone()), at(250, 106, 0.95, things.bubble('#4fbf6b')), animal('cat', 1, 252, 248, 0.56, 'sit', 'happy')),
  '/uploads/img/vip1.png': () => covering(picture(690, 360, box(0, 0, 690, 360, 28, fade('#5e4958', '#3d2f3b')), disc(600, 60, 190, '#ffd685', 'opacity=".08"'), disc(640, 330, 150, '#ffd685', 'opacity=".1"'), see(0.9, at(570, 190, 1.7, things.paw('#d9ae6a'), 14)), line('M0 300C200 250 420 350 690 280', '#ffd685', 2, 'opacity=".5"'))),
  '/uploads/20240527/440ae074cabe7069fa1ebba334b5bfb9.jpg': () => celebration(600, 640, at(300, 330, 2, things.gift('#ff8a7a')), animal('cat', 6, 160, 430, 0.95, 'sit', 'happy'), animal('dog', 1, 446, 430, 0.95, 'sit', 'happy')),
  '/uploads/20240606/ec6a1716d75aadbd604524a517a8b4a4.png': () => picture(240, 120, shape('M12 30H228L212 60L228 90H12L28 60Z', fade('#ff8a6b', '#ea4d55')), text(120, 74, 38, '#fff3cf', '助力返现', middle)),
  '/uploads/20241012/6d5d0401eb71c75f68e9b953b6a7423f.png': () => covering(picture(750, 500, box(0, 0, 750, 500, 0, fade('#ff8f86', '#ffc79c')), rays(500, 375, 240), at(230, 270, 1, people(1, 6).replace('translate(150 0)', 'translate(290 0)')), at(375, 200, 1.1, things.heart('#ffffff')), at(375, 330, 1.2, things.card()))),
  '/uploads/20241206/8ea07c8114346999396fc6adbc956530.png': () => celebration(600, 680, at(80, 620, 1.1, things.coin()), at(530, 610, 1.3, things.gift('#ff8a7a')), at(480, 90, 0.6, things.star('#ffd76e'))),
  ...Object.fromEntries(Object.entries(icons).map(([name, look]) => [`${uploads}/service/${name}.png`, () => tile(...look)])),
}
// Puts the same function under a second path, so a change to the first entry shows in both. This
// must run after the table is filled, as it reads the entry from it.
own['/assets/addons/v1/vururada/img/common/img_default3x.png'] = own[`${app}/common/img_default3x.png`]
