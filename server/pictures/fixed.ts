/*
 * Builds the map from complete paths to drawing functions that `draw` searches before its folders.
 * Simple pictures are written as a size and a scene for `paint`, while those with outlines or
 * placed text have helper functions. `drawings` groups both kinds by folder, and the loop at the
 * end turns each entry into a function under its full path. Loading the module only fills the map;
 * a picture is drawn when its function is called.
 */
import { tile } from './catalogue'
import { paint } from './compose'
import { person, somebody, type DrawnPerson } from './people'
import { poster } from './scenes'
import { at, box, darker, disc, fade, fit, lighter, line, centred, picture, shape, text, within } from './svg'
import { things, type Thing } from './things'

/** The app's own pictures with fixed paths: its logo, cards, empty states and decorations. */

const coral = '#f07c82'

/** Draws the app's logo, half cat and half dog. */
const logo = (colour = coral) =>
  picture(
    200,
    200,
    at(
      0,
      0,
      2,
      box(0, 0, 100, 100, 27, fade(lighter(colour, 0.16), darker(colour, 0.03))) +
        shape('M18 56C16 40 16 24 21 20C26 16 38 25 46 34Z', '#ffffff') +
        shape('M26 42C23 33 23 28 25 27C29 26 35 32 39 36Z', lighter(colour, 0.35)) +
        shape('M17 58C17 41 31 32 50 32S83 41 83 58S69 82 50 82S17 75 17 58Z', '#ffffff') +
        shape('M61 34C72 26 90 33 90 49C90 61 85 68 79 65C73 62 76 53 72 46C69 40 65 37 61 34Z', '#ffc766') +
        disc(38, 56, 4.8, '#4a3030') +
        disc(63, 56, 4.8, '#4a3030') +
        shape('M45.5 62.5Q50.5 60 55.5 62.5Q54.5 67.5 50.5 69Q46.5 67.5 45.5 62.5Z', colour) +
        line('M43 71.5Q47 75.5 50.5 71.5Q54 75.5 58 71.5', '#4a3030', 2.8),
    ),
  )

/**
 * Draws an empty coupon that the app can lay its text over. The outline has a round notch of
 * radius 14 at the top and bottom, both centred on x = 210. The coloured stub and the dotted tear
 * line use the same x, so all of them have to move together.
 */
function couponCard(stub: string, edge: string): string {
  const card =
    'M20 2H196A14 14 0 0 0 224 2H682A18 18 0 0 1 700 20V180A18 18 0 0 1 682 198H224A14 14 0 0 0 196 198H20A18 18 0 0 1 2 180V20A18 18 0 0 1 20 2Z'
  // The outline keeps 2 units away from the picture's edge, which leaves room for the outer half
  // of this stroke.
  const rim = shape(card, 'none', `stroke="${edge}" stroke-width="2"`)
  const tear = line('M210 30V172', edge, 3, 'stroke-dasharray="2 11"')
  // The stub is a plain rectangle clipped to the card, which gives it the round corners and the
  // notches. The rim follows it, because the stub would otherwise cover the inner half of the
  // stroke. `none` lets the card stretch to its box without keeping its proportions.
  return fit(picture(702, 200, shape(card, '#ffffff'), within(card, box(0, 0, 210, 200, 0, stub)), rim, tear), 'none')
}

/**
 * Draws a tilted stamp from a solid outer ring, a dashed inner ring and a word. The group turns
 * around (80, 80), the centre of the rings, so the rings stay in place and the tilt doesn't push
 * them out of the picture.
 */
function stamp(words: string, colour: string): string {
  // `none` as the dash pattern means a solid line, so one function serves both rings.
  const ring = (radius: number, dashes: string) =>
    disc(80, 80, radius, 'none', `stroke="${colour}" stroke-width="4" stroke-dasharray="${dashes}"`)
  const drawing = ring(68, 'none') + ring(57, '5 6') + text(80, 92, 34, colour, words, centred)
  return picture(160, 160, `<g transform="rotate(-18 80 80)" opacity=".8">${drawing}</g>`)
}

/**
 * The two ribbons come first, and the disc covers their lower ends. The shades of the disc and the
 * digit derive from one colour, so a new medal needs only its place and that colour.
 */
const medal = (place: number, colour: string) =>
  picture(
    100,
    100,
    shape('M28 4H46L56 40H40Z', coral) + shape('M72 4H54L44 40H60Z', '#e5616a'),
    disc(50, 62, 32, fade(lighter(colour, 0.25), colour)) + disc(50, 62, 24, lighter(colour, 0.5)),
    text(50, 75, 34, darker(colour, 0.35), String(place), centred),
  )

function drawFrame(): string {
  // Draws ten lamps, 54 units apart, from 30 to 516 along a side. `place` turns the distance along
  // the side into a point.
  const side = (place: (along: number) => [x: number, y: number]) =>
    Array.from({ length: 10 }, (_, index) => disc(...place(30 + index * 54), 7, index % 2 ? '#ffffff' : '#ffe08a'))
  // The sides follow each other clockwise, so the bottom and the left side count backwards from
  // 600. Each side ends with a white lamp and the next begins with a yellow one, which keeps the
  // colours alternating around the corners.
  const lamps = [
    ...side((along) => [along, 16]),
    ...side((along) => [584, along]),
    ...side((along) => [600 - along, 584]),
    ...side((along) => [16, 600 - along]),
  ]
  const words = text(300, 70, 34, '#fff3cf', '转出好运', `${centred} letter-spacing="14"`)
  return fit(picture(600, 600, box(0, 0, 600, 600, 44, fade('#ff7a6b', '#e8434b')), ...lamps, words), 'none')
}

/**
 * The darker box is 12 units taller than the light one above it, and the strip left over at the
 * bottom looks like the thickness of the button. The drawing stretches to its box, so this strip
 * grows and shrinks with the height.
 */
const drawButton = () =>
  fit(
    picture(
      200,
      200,
      box(0, 0, 200, 200, 24, fade('#f2a531', '#e98a1c')) + box(0, 0, 200, 188, 24, fade('#ffe79a', '#ffc94d')),
      box(10, 10, 180, 168, 18, 'none', 'stroke="#fff" stroke-width="3" opacity=".7"'),
    ),
    'none',
  )

/** Draws the placeholder for the photo of an identity card. */
function idCard(isBack: boolean): string {
  // Draws rounded bars in place of lines of text, each 16 units high.
  const bars = (colour: string, ...places: [x: number, y: number, width: number][]) =>
    places.map(([x, y, width]) => box(x, y, width, 16, 8, colour)).join('')
  // The longest bar ends at x = 288, which leaves a gap before the portrait's box at 312.
  const front =
    bars('#bfd6ee', [48, 60, 150], [48, 104, 110], [48, 148, 120], [48, 206, 240]) +
    box(312, 56, 120, 142, 12, '#c6dcf3') +
    disc(372, 108, 27, '#f3f8fe') +
    shape('M326 198C326 140 418 140 418 198Z', '#f3f8fe')
  const back =
    disc(100, 92, 38, '#f4a6a2') + at(100, 92, 0.7, things.star('#ffe08a')) +
    bars('#bfd6ee', [164, 66, 230], [164, 102, 170], [70, 196, 330], [70, 230, 250]) // prettier-ignore
  const frame = 'stroke="#bcd7f2" stroke-width="4" stroke-dasharray="14 10"'
  // Both sides share the dashed frame and the camera. The camera comes last, so it lies over the
  // bars of either side.
  return picture(
    480,
    300,
    box(4, 4, 472, 292, 24, fade('#f3f8fe', '#dcebfa'), frame),
    isBack ? back : front,
    disc(240, 150, 44, fade('#ff9ea0', coral)) + at(240, 149, 0.42, things.camera('#ffffff')),
  )
}

/**
 * Draws a sample document with a title, rows of labels and values, and a seal. The seal has a
 * fixed place and doesn't move with the number of rows. Its upper edge is at 682 - 62 * 0.9, about
 * 626, so the five rows of the longest document, which end at y = 558, stay clear of it.
 */
function licence(title: string, rows: [label: string, value: string][]): string {
  const frame = 'stroke="#c9a25b" stroke-width="6"'
  return picture(
    600,
    800,
    box(0, 0, 600, 800, 12, '#fffdf6') + box(24, 24, 552, 752, 6, 'none', frame),
    disc(300, 118, 44, '#e5564e') + at(300, 118, 0.7, things.star('#ffe08a')),
    text(300, 232, 46, '#3b2a2a', title, centred),
    ...rows.map(([label, value], row) => {
      const y = 310 + row * 62
      // Values start at a fixed x, 124 units after the labels. A label of four full-width
      // characters takes about 88 of them at this font size, so a much longer one would run into
      // its value.
      return text(72, y, 22, '#8a7b76', label) + text(196, y, 22, '#3b2a2a', value)
    }),
    at(452, 682, 0.9, disc(0, 0, 62, 'none', 'stroke="#d4342a" stroke-width="5"') + things.star('#d4342a')),
  )
}

/**
 * Draws a banner with its words on the left and a scene on the right. The pale disc is placed from
 * the right edge, at x = 606 for a width of 690 and at 251 for 335, so it keeps its margin in both
 * widths. `colours` is put into the scene text as it is, so its two colours must be separated by a
 * space; a comma would begin a new part.
 */
const invitation = (width: number, colours: string, headline: string, tip: string, scene: string) =>
  paint(
    width,
    200,
    `fill ${colours}, spot ${width - 84} 110 84 0.3, ${scene}`,
    text(28, 78, 34, '#5b3a3a', headline) + text(28, 116, 21, '#5b3a3a', tip, 'opacity=".7"'),
  )

function mailGuide(): string {
  const tips = [
    ['打开邮箱的“设置”', '在网页或邮箱应用右上角'],
    ['找到“白名单”或“信任名单”', '通常在“反垃圾”或“收信规则”里'],
    ['添加提醒邮箱并保存', '以后的提醒就不会进入垃圾箱'],
  ] as const
  const steps = tips.map(([title, tip], index) => {
    // Cards are 160 units high with gaps of 30. The three begin at 330, 520 and 710, and the last
    // ends at 870 of 930, so a fourth would need a taller picture.
    const y = 330 + index * 190
    return (
      box(40, y, 670, 160, 24, '#ffffff') +
      disc(106, y + 80, 34, fade('#ff9ea0', coral)) +
      text(106, y + 93, 36, '#ffffff', String(index + 1), centred) +
      text(164, y + 72, 32, '#3b2a2a', title) +
      text(164, y + 116, 24, '#8a7b76', tip)
    )
  })
  const words = text(44, 150, 46, '#3b2a2a', '邮箱白名单设置') + text(44, 204, 26, '#8a7b76', '三步收到每一封提醒')
  // The words and cards are passed after the scene, which draws them over the background and the
  // letter.
  return paint(750, 930, 'fill #ffe9e2 #fff6ea, letter 600 170 1.5', words, ...steps)
}

/** Draws a page of the phone's system settings with the relevant switch highlighted. */
function phoneSettings(title: string, ...rows: string[]): string {
  // `at` is the index of the row here and hides the imported function of the same name, so that
  // function can't be called inside this callback.
  const rowDrawings = rows.map((name, at) => {
    // Rows start at 130, 240 and 350. The third ends at 440 of 480, and a fourth would be cut off.
    const y = 130 + at * 110
    // A page with one row always highlights it. In a list only the row with the app's name is
    // switched on and outlined.
    const isOn = name === 'Tovimo' || rows.length === 1
    // The knob moves 14 units to either side of the track's middle at x = 373.
    return (
      box(24, y, 402, 90, 18, '#ffffff', isOn ? `stroke="${coral}" stroke-width="4"` : '') +
      text(48, y + 55, 28, '#3b2a2a', name) +
      box(340, y + 26, 66, 38, 19, isOn ? '#4fb69c' : '#ded8d4') +
      disc(isOn ? 387 : 359, y + 45, 15, '#ffffff')
    )
  })
  return picture(450, 480, box(0, 0, 450, 480, 0, '#f3eeeb'), text(32, 84, 36, '#3b2a2a', title), ...rowDrawings)
}

/** Draws a person with the tool of their job in a round frame. */
function worker(number: number, tool: Thing, colour: string, look: DrawnPerson): string {
  // Two half circles of radius 112 form a full circle around (120, 120), because a single arc
  // can't return to its starting point. The path serves both as the coloured ground and as the
  // clip for the person.
  const frame = 'M8 120A112 112 0 1 1 232 120A112 112 0 1 1 8 120Z'
  const body = within(frame, at(104, 104, 1.1, person({ ...somebody(number), ...look })))
  // The tool stays outside the clip, so it can reach over the edge of the circle without being
  // cut.
  return picture(240, 240, shape(frame, colour), body, at(190, 186, 0.7, things[tool]()))
}
/**
 * Shared by two paths below, which therefore show the same picture.
 */
const vet = () => worker(12, 'stethoscope', '#d5f1e7', { wear: 'coat', cloth: '#ffffff' })

/**
 * Either a function that returns finished SVG or the arguments for `paint`. The tuple suits
 * pictures that a scene can describe completely.
 */
type Drawing = (() => string) | [width: number, height: number, scene: string]

/**
 * The outer keys are folders without a final slash, and the inner keys are file names without
 * `.png`, which may contain further folders. The same full path under two outer keys would keep
 * only the later entry.
 */
const drawings: Record<string, Record<string, Drawing>> = {
  '/assets/addons/vururada/img': {
    'common/logo': () => logo(),
    'common/logo_courier': () => logo('#4fb69c'),
    'qrcode/logo': () => logo(),
    'common/img_default3x': [400, 400, 'fill #f8f3f0 #f3ece8, paw 200 205 1.7 #e3d8d2'],
    'common/mine_def_touxiang_3x': [200, 200, 'fill #ffd9d1 #ffbdb8, cat6 100 246 1.15 bust'],
    'common/calendar': [160, 160, 'sheet 80 84'],
    'common/cup': [240, 240, 'spot 120 120 112 0.25 #ffd685, spot 120 120 84 0.35 #ffd685, cup 120 124 1.5'],
    'common/find_fans3x': [360, 280, 'cloud, cat4 176 248 0.95 happy, heart 88 92 0.8, heart 268 90 0.55 #ffb53d'],

    'coupon/tvm_bg_coupon': () => couponCard('#ffe9e6', '#ffd5d0'),
    'coupon/tvm_bg_coupon_used': () => couponCard('#efefef', '#e2e2e2'),
    'coupon/bg_coupon_3x': () => couponCard('#fff1d9', '#ffe3b5'),
    'coupon/img_coupon_beused_3x': () => stamp('已使用', '#a8a09b'),
    'coupon/img_coupon_failure_3x': () => stamp('已失效', '#a8a09b'),
    'coupon/img_couponcentre_received_3x': () => stamp('已领取', coral),

    'default/address_default3x': [360, 280, 'cloud, pin 236 130 1.7, dog4 128 248 0.95'],
    'default/cart_default3x': [360, 280, 'cloud, cat1 190 226 0.9, cart 184 188 1.5'],
    'default/collect_default3x': [360, 280, 'cloud, cat6 136 248 0.95 happy, heart 244 178 1.3, star 282 118 0.5'],
    'default/find_default3x': [360, 280, 'cloud, dog6 140 248 0.98, magnifier 252 176 1.1'],
    'default/notice_default3x': [360, 280, 'cloud, cat5 130 246 1 lie asleep, letter 250 104'],
    'default/ticket_default3x': [
      360,
      280,
      'cloud, dog2 126 248 0.95, coupon 258 110 0.7 -14 #ffb53d, coupon 244 190 1.2',
    ],

    'notice/courier': [
      600,
      400,
      'fill #ff9d8f #ffc99a, spot 300 220 190 0.18, sitter3 190 440 1.3 -58 176 70 120 bust, ' +
        'phone 410 210 2.2, bubble 500 90 1 #4fb69c, heart 326 90 0.6 #ffffff',
    ],
    'order/img_detail_bg': [750, 360, 'fill #fbcfd1 #fde6e1, paws 0.26, spot 660 60 150 0.25, spot 60 340 130 0.2'],
    'order/img_order_payment3x': [240, 200, 'halo, card 112 112 1.15, coin 178 66 0.62'],
    'order/img_order_send3x': [240, 200, 'halo, calendar 116 110 1.15, clock 182 148 0.62'],
    'order/img_order_received3x': [240, 200, 'halo, cat1 98 180 0.82 happy, bowl 176 156 0.7 #7db8e8'],
    'order/img_order_signed3x': [240, 200, 'halo, dog4 98 180 0.82 happy, shield 178 128 0.75 #4fb69c'],
    'order/img_order_closed3x': [240, 200, 'halo, bed 124 150 1.35 #b9c0cd, cat2 104 156 0.62 lie asleep'],

    'raffle/bg_rank': [750, 1400, 'fill #f0555f #ffa27a, rays 375 260, confetti'],
    'raffle/bg_turntable': drawFrame,
    'raffle/btn_cj': drawButton,
    'raffle/coin': [160, 160, 'coin 80 80 1.6'],
    'raffle/coin_large': [200, 200, 'coin 72 122 1.2 #f5a02c, coin 130 126 1.2, coin 104 74 1.2 #ffc04d'],
    'raffle/crown': [160, 160, 'crown 80 84 1.4'],
    'raffle/drop': () => picture(80, 24, shape('M0 12L56 7V17Z', '#ffe08a') + disc(66, 12, 7, '#ffe08a')),
    'raffle/redpacket_1': [160, 160, 'packet 80 80 1.15'],
    'raffle/smlie': [160, 160, 'cat1 80 92 1.3 face happy'],
    'raffle/rank_1': () => medal(1, '#ffb92e'),
    'raffle/rank_2': () => medal(2, '#a9b9cb'),
    'raffle/rank_3': () => medal(3, '#dd9a63'),
    'user/icon_card_bag': [160, 160, 'wallet 80 78 1.15'],
    'user/icon_super_vip': [160, 160, 'coin 80 94 1.35, crown 80 34 0.6 #f07c82'],
    'user/icon-attention': [160, 160, 'heart 76 78 1.6, star 124 120 0.6'],
    'user/tool_pets': () => tile('paw', '#ffd9d3'),
    'user/tool_work': () => tile('bag', '#d5f1e7', '#4fb69c'),
    'user/tool_transport': () => tile('van', '#d4eafa'),
    'user/tool_promote': () => tile('megaphone', '#ffe3b5'),

    alipayscan: [
      320,
      480,
      'fill #ffd79a #ffb3a1, paws 0.2, page 16 8 288 306, cat1 106 470 0.72 happy, dog2 212 470 0.76 happy',
    ],
    qrcode_bg: [320, 480, 'fill #f0686f #ff9f86, rays 160 160, cat6 104 474 0.62 happy, dog4 212 474 0.66 happy'],
    email_operate: mailGuide,
  },
  '/assets/addons/v1/vururada/img': {
    'common/img_default3x': [400, 400, 'fill #f8f3f0 #f3ece8, paw 200 205 1.7 #e3d8d2'],
  },
  '/assets/img': {
    kefuchatavatar: [200, 200, 'fill #d9f2ea #b5e2d5, human11 100 308 1.15 bust, headset 100 98 1.15'],
    homepage_cat: [240, 200, 'cat6 96 194 0.95 happy'],
    homepage_flower: [200, 200, 'flower 60 120, flower 132 84 0.75 #ffe2a0, flower 140 150 0.5 #ffffff'],
    'user/vipuser': [80, 80, 'crown 40 42 0.7'],
  },
  '/uploads/task': {
    // These names have to match the requested files exactly. An upload path that isn't found here
    // or in the folders of `draw` gets a fallback scene, so a misspelt key shows a wrong picture
    // instead of an error.
    browse: () => tile('clock', '#ffe9c2'),
    browseGood: () => tile('magnifier', '#ffd9d3'),
    share: () => tile('megaphone', '#d5f1e7', '#4fb69c'),
    commentOrder: () => tile('star', '#ffe3e6'),
    completeAddres: () => tile('pin', '#d4eafa', '#5a9fe0'),
    completePet: () => tile('paw', '#ffe9c2', '#f0a13a'),
    bindWeChat: () => tile('bubble', '#d5f1e7'),
  },
  '/uploads/phone-settings': {
    // The only page with several rows, so here the app's name decides which switch is on. The
    // pages below have one row each, and it is switched on whatever its name is.
    list: () => phoneSettings('设置', '相册', 'Tovimo', '日历'),
    notification: () => phoneSettings('Tovimo', '允许通知'),
    volume: () => phoneSettings('声音', '媒体音量'),
    start: () => phoneSettings('Tovimo', '自启动'),
    battery: () => phoneSettings('Tovimo', '无限制'),
  },
  '/uploads/image': {
    'push_image/fa_help': () =>
      invitation(
        690,
        '#ffd5c7 #ffbfae',
        '发布需求',
        '说说宠物需要什么，伴宠师来报名',
        'dog4 590 196 0.9 happy, megaphone 488 128 0.8',
      ),
    'push_image/fa_xiaoren': () =>
      invitation(335, '#d2f0e4 #b9e5d4', '找伴宠师', '附近的人都在这', 'sitter3 262 268 0.85 bust'),
    'push_image/fa_mess': () => invitation(335, '#ffe9bb #ffd88f', '聊聊天', '分享养宠日常', 'bubble 258 122 1.05'),
    user_bg: [828, 560, 'fill #fbcfd1 #fde6e1, paws 0.26, spot 740 40 210 0.25, spot 500 -60 150 0.2'],
    bg_auth_check: [690, 300, 'fill #147a63 #2b8567, paws, shield 580 150 2 #58ae95'],
    bg_mine_user_wallet_info_wave: [690, 300, 'fill #c8384b #c64a3c, paws, waves'],
    // Tiles without a third argument leave the colour to the thing itself.
    book: () => tile('calendar', '#ffe0da'),
    pet: () => tile('people', '#d5f1e7', '#4fb69c'),
    fuwucika: () =>
      poster(
        '#ee6a7c #ffb48d',
        '服务次卡',
        '一次购买 多次上门 更省心',
        'card 560 160 1.9 -8 #8a4a6b, cat1 660 306 0.95 happy',
      ),
    wx_notice: [360, 280, 'cloud, phone 140 146 1.9, bubble 244 96 0.95 #4fbf6b, cat1 246 248 0.7 happy'],
    'service/bg_auth_a': () => idCard(false),
    'service/bg_auth_b': () => idCard(true),
    'service/block_1': vet,
    'service/block_2': [240, 240, 'spot 120 120 112 1 #ffe9cc, shop 120 122 1.5'],
    'service/nav_1': () => tile('bowl', '#ffd9d3'),
    'service/nav_3': () => tile('medal', '#d4eafa'),
    'service/nav_4': () => tile('cake', '#ffe3b5'),
    'service/nav_5': () => tile('smile', '#ffe8bd'),
    'service/nav_6': () => tile('bubble', '#d5f1e7'),
    'service/p_more': () => worker(8, 'grid', '#f3ebe6', { wear: 'shirt', cloth: '#c9bcb5' }),
    'service/personnel_1': () => worker(3, 'bowl', '#ffe0da', { wear: 'apron' }),
    'service/personnel_2': () => worker(7, 'scissors', '#fbdff6', { wear: 'shirt', cloth: '#b8a2e3' }),
    'service/personnel_3': () => worker(6, 'medal', '#ffedc4', { wear: 'shirt', cloth: '#ffb53d' }),
    'service/personnel_4': vet,
    'service/personnel_5': () => worker(15, 'broom', '#dbe7fc', { wear: 'shirt', cloth: '#7db8e8' }),
    'service/shop_icon_11': () => tile('bag', '#d4eafa', '#7db8e8'),
    'service/shop_icon_12': () => tile('bag', '#ffd9d3'),
    'service/shop_icon_13': () => tile('treat', '#ffe3b5'),
    'service/shop_icon_14': () => tile('can', '#d5f1e7'),
    'service/shop_icon_15': () => tile('ball', '#ffe0da'),
    'service/shop_icon_16': () => tile('bed', '#e5defa'),
    'service/shop_icon_17': () => tile('pill', '#dff5ee'),
    'service/shop_icon_18': () => tile('cage', '#fff0cc'),
    'service/shop_icon_19': () => tile('shop', '#ffe3b5'),
    'service/shop_icon_20': () => tile('grid', '#f6ece6'),
  },
  '/uploads/licence': {
    business: () =>
      licence('营业执照', [
        ['名称', '托维莫（上海）宠物服务有限公司'],
        ['类型', '有限责任公司'],
        ['住所', '上海市徐汇区示例路 1 号'],
        ['成立日期', '2021 年 5 月 18 日'],
        ['经营范围', '宠物服务、信息技术服务'],
      ]),
    shop: () =>
      licence('营业执照', [
        ['名称', '示例宠物服务有限公司'],
        ['类型', '有限责任公司'],
        ['住所', '上海市徐汇区示例路 120 弄'],
        ['经营范围', '宠物美容、寄养'],
      ]),
    // With two rows the text ends at y = 372, and the space down to the seal stays empty.
    clinic: () =>
      licence('动物诊疗许可证', [
        ['机构名称', '示例宠物诊所'],
        ['诊疗活动', '宠物保健、常见病'],
      ]),
    service: () =>
      licence('上门服务备案证明', [
        ['单位', '托维莫（上海）宠物服务有限公司'],
        ['服务项目', '上门喂养、遛狗、洗护'],
        ['有效期', '2024 年至 2029 年'],
      ]),
  },
  '/uploads': {
    'img/vip1': [
      690,
      360,
      'fill #5e4958 #3d2f3b, spot 600 60 190 0.08 #ffd685, spot 640 330 150 0.1 #ffd685, paw 570 190 1.7 14 #d9ae6a',
    ],
    '20240606/ec6a1716d75aadbd604524a517a8b4a4': () =>
      picture(
        240,
        120,
        shape('M12 30H228L212 60L228 90H12L28 60Z', fade('#ff8a6b', '#ea4d55')),
        text(120, 74, 38, '#fff3cf', '助力返现', centred),
      ),
    '20241012/6d5d0401eb71c75f68e9b953b6a7423f': [
      750,
      500,
      'fill #ff8f86 #ffc79c, rays 375 240, human1 230 510 1.3 bust, human6 520 510 1.3 bust, heart 375 170 1.1 #ffffff, card 375 330 1.2',
    ],
    '20241206/8ea07c8114346999396fc6adbc956530': [
      600,
      680,
      'fill #f4565c #ff9c78, rays 300 270, confetti, coin 80 620 1.1, gift 530 610 1.3 #ff8a7a',
    ],
  },
}

/**
 * The gift comes before the animals, so they stand in front of it. The scene has a name of its own
 * because its path ends in `.jpg`, while the loop below adds `.png` to each entry of `drawings`.
 */
const party =
  'fill #f4565c #ff9c78, rays 300 256, confetti, gift 300 350 2 #ff8a7a, cat6 150 450 0.95 happy, dog1 446 450 0.95 happy'

/** The functions that draw the pictures with fixed paths. */
export const fixedDrawings: Record<string, () => string> = {
  '/uploads/image/index_bg.gif': () => paint(180, 180, 'fill #fff6f1 #fff6f1, paws 1 #ffe9e1'),
  '/uploads/20240527/440ae074cabe7069fa1ebba334b5bfb9.jpg': () => paint(600, 640, party),
}
// Runs while the module loads, so importers find the map complete.
for (const [folder, files] of Object.entries(drawings)) {
  for (const [name, drawing] of Object.entries(files)) {
    // Scenes are wrapped in a function and painted on demand. For example, `homepage_flower`
    // becomes `/assets/img/homepage_flower.png` and calls `paint` with 200, 200 and its scene.
    fixedDrawings[`${folder}/${name}.png`] = typeof drawing === 'function' ? drawing : () => paint(...drawing)
  }
}
