/*
 * Holds scene descriptions as text and turns them into finished pictures through `paint`. A
 * description names a background, then the things in it with position, scale and extras such as a
 * colour or mood, listed from back to front. Services and moments go straight to `paint` at the
 * size their coordinates were written for. Banners take a longer way: `poster` has the scene
 * composed first, then scales it and sets it beside two lines of text. Services and banners are
 * found by name, moments by number, and a lookup that finds nothing gives undefined instead of a
 * picture.
 */
import { compose, paint } from './compose'
import { at, text } from './svg'

/** Pictures of services, 400 × 400. */
const services: Record<string, string> = {
  'feed-cat': 'room #ffdccb plant, cat1 170 352 1.45 happy, bowl 292 346 1.05, hearts 262 150',
  'feed-dog': 'room #fff0c9 shelf, dog1 165 352 1.45 happy, bowl 295 344 1.15 #7db8e8',
  'walk-dog': 'park, sitter2 120 366 0.86 -60 170 84 128, lead 192 191 254 268, dog4 258 374 0.98 walk happy',
  'play-cat': 'room #d8f0e6 plant, cat3 150 354 1.4 happy, wand 272 200 1.3, ball 306 340 0.75',
  litter: 'room #dcebf8 shelf, cat2 128 344 1.3, litter 270 322 1.5, star 330 206 0.3, star 362 236 0.2',
  'bath-dog':
    'bathroom, shower 322 150 1.5 #8aa0b5, dog2 190 316 1.35 happy, tub 190 257 1.96 #7db8e8, bubbles 190 134 0.74',
  'bath-cat': 'bathroom, brush 330 130 0.8, cat6 200 318 1.35 happy, tub 200 259 1.96 #f07c82, bubbles 200 134 0.74',
  groom:
    'studio #dcd3f5, sitter7 130 330 1.12 -50 150 78 94 bust, table 330, dog5 278 336 1.1 happy, scissors 212 200 0.5 25',
  nail: 'studio #ffd7cc, cat8 164 336 1.5, table 330, clipper 318 312 0.95 76, paw 322 130 0.6',
  medicine: 'clinic, dog7 146 350 1.4, pill 288 298 1.25',
  'board-cat': 'room #ffe6bf tower, bed 190 322 2.15, cat5 150 334 1.12 lie asleep, heart 92 178 0.3',
  'board-dog': 'park #c9ebf8 #9ad7a8, house 270 232 2, dog2 120 356 1.15 lie happy, bowl 330 346 0.7',
  'day-care':
    'park #ffe7c7 #9bd6b0, dog1 96 340 0.95 happy, dog6 306 340 0.95 happy, dog7 200 372 1.05 happy, ball 290 362 0.6 #ffb53d',
  transport: 'street, van 226 256 1.9, dog3 82 386 0.92 happy, pin 226 104 0.8',
  'transport-air': 'air, plane 196 92 1.7 -8 #ffffff, crate 264 298 1.6 #7db8e8, cat1 110 372 1.05 happy',
  'train-dog':
    'park, cone 362 300 0.6, cone 50 304 0.6, sitter6 128 362 0.86 -58 172 76 74, bone 200 140 0.42 -30 #e0a25e, dog3 270 366 1.05 happy',
  photo: 'studio #ffe0a3, dog4 176 352 1.45 happy, crown 176 98 0.55, camera 306 318 1.15 #5f7397',
  'vet-visit': 'clinic, vet12 130 330 1.12 -50 150 86 112 bust, table 330, cat4 276 336 1.08, stethoscope 80 300 0.5',
  bird: 'room #d7eef6 shelf, cage 292 270 1.6, perch 36 244 318, bird1 98 372 1.05, bird2 184 372 0.95 happy',
  rabbit: 'room #e7e0f8 shelf, rabbit1 160 352 1.35 happy, bowl 290 342 0.95 #7cc9b5, rabbit4 336 310 0.6',
  hamster: 'studio #ffdd9e, hamster1 160 344 1.7, hamster2 306 350 1.05 happy',
  fish: 'room #d3eaf8 shelf, table 326 #ffe9cf, tank 200 218 2.5, fish 182 226 0.95, fish 258 272 0.55 #ffb53d mirrored',
  reptile: 'studio #c8e8c4, plant 324 190 1.5, turtle2 140 338 1.55, sun 70 84 0.7',
  clean: 'room #dff2ea sofa, sitter3 130 366 0.86 -58 172 110 170, broom 204 284 1.25, cat7 306 362 0.8',
  plants: 'room #e5f3d9 shelf, plant 276 284 1.6, plant 350 320 0.9 #8ccf8f, sprinkler 178 190 1 14, cat1 106 356 1.05',
  key: 'door, shield 270 170 1.5, key 276 290 1.15, cat6 92 364 0.8',
  'old-pet': 'room #ffe3cf sofa, bed 190 324 2.2 #7cc9b5, dog3 146 336 1.12 lie asleep, hearts 90 186 1.2',
  kitten: 'studio #ffd3d0, bed 200 322 2.5 #ffb53d, cat1 108 332 0.86, cat2 290 332 0.86, cat4 200 346 0.95 happy',
  puppy: 'studio #cfe8f8, dog2 104 330 1, dog6 298 330 1, dog4 200 356 1.12 happy, ball 320 350 0.6',
  'night-care': 'room #c9c6ec plant night, bed 200 322 2.2 #8f8bd1, cat3 158 334 1.12 lie asleep, snore 80 186',
  holiday: 'park #aee3f7 #ffdf9e, suitcase 286 288 1.6 #7db8e8, dog1 140 360 1.3 happy, plane 250 96 0.8 -10 #ffffff',
  emergency: 'clinic, siren 200 84 0.9, crate 262 292 1.45 #7db8e8, dog8 112 356 1.12',
}

/** Pictures of visits and of everyday life with pets, 400 × 300. */
const moments = Object.values({
  '上门喂猫：猫在吃饭': 'room #ffe0cc plant, cat1 170 276 1.05 happy, bowl 262 268 0.8',
  公园遛狗: 'park, sitter2 122 278 0.62 -58 172 84 128, lead 174 152 240 208, dog1 244 284 0.72 walk happy',
  铲屎换猫砂: 'room #dcebf8 shelf, sitter3 96 276 0.6 -58 172 70 140, litter 222 252 1.05, cat2 322 276 0.7',
  逗猫棒陪玩: 'room #d8f0e6 tower, human1 90 278 0.6 -58 172 80 108, wand 166 150 0.75, cat3 244 278 0.8 happy',
  沙发上睡着的猫: 'room #ffe6bf plant, sofa 210 212 2, cat5 164 222 0.72 lie asleep',
  给狗狗洗澡: 'bathroom, shower 304 108 1.1 #8aa0b5, dog7 190 254 1.2 happy, tub 190 210 1.7, bubbles 190 84 0.6',
  换上新鲜饮用水: 'room #d7ebf7 plant, dog2 150 274 0.95, water 250 264 0.9, bowl 334 266 0.75',
  两只猫在窗边: 'room #ffd9d2 shelf, cat4 130 270 0.92, cat7 236 274 0.92 happy, hearts 176 110',
  草地上的伙伴: 'park #c9ebf8 #9ad7a8, dog4 108 268 0.82 happy, dog3 222 276 0.82 happy, ball 312 264 0.55 #ffb53d',
  伴宠师到达门口: 'door, sitter5 226 288 0.66 -58 172 82 36, suitcase 312 256 0.55',
  兔子吃草: 'room #e7e0f8 plant, rabbit1 150 276 0.88 happy, rabbit2 244 276 0.74, bowl 324 266 0.65 #7cc9b5',
  美容台上的泰迪:
    'studio #dcd3f5, sitter7 132 246 0.84 -50 150 76 88 bust, scissors 204 172 0.45 40, table 246, dog5 258 250 0.8 happy',
  宠物专车出发: 'street, van 210 202 1.7, cat1 70 284 0.6, pin 336 82 0.5',
  兽医检查: 'clinic, vet4 134 246 0.84 -50 150 84 110 bust, table 246, dog6 254 250 0.8',
  生日蛋糕: 'studio #ffdca6, dog2 146 280 1.08 happy, cake 276 236 1, star 330 80 0.35, heart 62 92 0.35',
  夜里安睡: 'room #c9c6ec plant night, bed 200 246 1.7 #8f8bd1, dog1 166 254 0.84 lie asleep, snore 88 146 0.73',
  抱抱主人: 'room #ffe3cf plant, human11 200 306 1.05 -24 158 24 158 bust, cat1 200 322 0.74 happy',
  训练坐下:
    'park #ffe7c7 #9bd6b0, sitter6 118 278 0.62 -58 172 76 74, bone 170 112 0.34 -30 #e0a25e, dog8 232 280 0.78 happy, cone 334 250 0.55',
  仓鼠一家: 'studio #ffdd9e, hamster1 140 276 1.15, hamster3 246 278 1 happy, hamster2 326 276 0.65',
  鹦鹉晒太阳: 'room #d7eef6 shelf, perch 70 330 238, bird3 134 278 0.76, bird2 206 278 0.76 happy, bird1 276 278 0.7',
  乌龟散步: 'park #bfe8f7 #f6dfae, turtle2 150 276 1.05 happy',
  给猫梳毛: 'room #e3f1dd sofa, human8 120 300 0.98 -50 150 92 92 bust, brush 224 198 0.5 20, cat8 276 288 0.95 happy',
  拍照留念:
    'park, human13 92 280 0.62 -30 84 32 84, camera 92 126 0.42 #5f7397, dog4 236 282 0.92 happy, cat1 330 278 0.66',
  猫爬架上的午后: 'room #fbe3ee plant, tower 258 190 1.6 #f3a9a9, cat3 226 104 0.46, cat2 110 276 0.85 lie asleep',
  领养日:
    'park #fde6d3 #a8dcb5, human16 112 280 0.62 -58 172 66 130, human2 300 280 0.62 -66 130 58 172, dog6 206 284 0.72 happy, heart 206 92 0.6',
  机场托运: 'air, plane 232 84 1.4 -8 #ffffff, crate 130 222 1.15, dog1 268 286 0.68 happy',
  喂药护理: 'clinic, cat8 148 278 1, pill 258 236 0.95',
  雪橇犬的微笑: 'studio #c5e3f5, dog3 200 333 1.45 happy, heart 84 80 0.4',
  交接钥匙: 'door #e2edf8, human9 194 288 0.64 -58 172 62 112, sitter10 322 288 0.64 -60 112 58 172, key 258 152 0.42',
  猫狗好朋友: 'room #fff0c9 plant, dog2 142 276 0.98 happy, cat4 246 278 0.86 happy, hearts 186 96',
})

/** Banners, 750 × 320. The scene is on the right. */
const banners: Record<string, [colours: string, headline: string, tip: string, scene: string]> = {
  welcome: [
    '#ee7078 #ffb48d',
    '上门喂养 安心出行',
    '专业伴宠师 · 照片视频当天看',
    'sitter3 500 385 1.2 -58 172 84 34 bust, cat1 618 300 1.15 happy',
  ],
  summer: [
    '#63c4e6 #a7e6da',
    '清凉一夏 洗护季',
    '洗澡美容 舒服过夏天',
    'sun 690 60 0.9, dog7 570 252 1.15 happy, tub 570 203 1.67 #ffb53d, bubbles 570 96 0.6',
  ],
  'spring-festival': [
    '#c9342f #f2694a',
    '春节上门喂养',
    '提前预约 安心回家过年',
    'lantern 448 66 0.95 #ff8a4a, lantern 700 76 1.1 #ff8a4a, cat6 530 300 1.2 happy, dog1 642 304 1.15 happy',
  ],
  'new-user': [
    '#ff9d6b #ffc876',
    '新人专享礼包',
    '注册即领 首单更优惠',
    'gift 500 218 1.6, dog4 632 300 1.3 happy, coupon 470 78 0.7 -14 #f4625a',
  ],
  'annual-card': [
    '#5a4453 #8d6a66',
    '年卡会员',
    '全年服务享9折',
    'card 536 160 2 -8 #c99055, cat8 650 304 1.02, crown 650 122 0.5',
  ],
  transport: ['#6aaee8 #a5d8f2', '宠物托运', '专车空运 行程随时可查', 'van 580 220 1.95, plane 580 66 1 -8 #ffffff'],
  sitter: [
    '#4fb69c #9bdcba',
    '成为伴宠师',
    '时间自由 与毛孩子一起工作',
    'sitter2 520 385 1.2 -58 172 54 160 bust, dog2 636 304 1.2 happy',
  ],
  points: [
    '#8a78dc #bfaaf0',
    '积分换好礼',
    '每日签到 积分当钱花',
    'gift 640 206 1.7, coin 500 216 1.4, coin 456 110 0.7, coin 556 76 0.9',
  ],
  safety: [
    '#5b8fd8 #93c7ee',
    '安心服务保障',
    '实名认证 · 服务记录 · 保险守护',
    'shield 560 152 2.3 #4fb69c, cat2 656 304 1',
  ],
  invite: [
    '#ee6a7c #ffa58f',
    '邀请好友 多邀多得',
    '好友下单 你得返现',
    'human1 510 375 1.1 bust, human6 650 375 1.1 bust, megaphone 580 60 0.7 #ffb53d',
  ],
  goods: [
    '#9a86e6 #f3b6cf',
    '好物推荐',
    '精选养宠好物 每周上新',
    'bag 470 230 1.6, can 610 250 1.1, ball 676 262 0.8, cat4 560 300 1.1 happy',
  ],
  vet: [
    '#43a58c #a3dcc8',
    '宠医在线',
    '执业兽医 一对一解答',
    'vet12 510 385 1.2 -58 172 78 110 bust, stethoscope 700 80 0.6 #ffe2b8, cat6 636 304 1.2 happy',
  ],
  trainer: [
    '#5aa9d8 #a9dfd0',
    '训犬大师',
    '每天十分钟 养成好习惯',
    'sitter6 500 385 1.2 -58 172 84 60 bust, bone 590 66 0.5 -30 #ffe2b8, dog8 640 304 1.2 happy',
  ],
}

/**
 * Taken from the table itself, in the order in which it is written, so a new service appears here
 * without another change.
 */
export const serviceNames = Object.keys(services)
/**
 * The same names serve `banner` and `strip`, which draw from one table.
 */
export const bannerNames = Object.keys(banners)
/**
 * The highest number that `moment` accepts, as counting starts at 1. The titles in the table are
 * dropped by `Object.values`, so only the order of the entries counts: one inserted in the middle
 * shifts the number of each moment after it.
 */
export const momentCount = moments.length

/**
 * `Object.hasOwn` keeps out names that every object inherits. Without it 'toString' would find a
 * function and pass it to `paint` as a scene. The size of 400 × 400 belongs to the coordinates in
 * the table; another size would cut the scenes or leave them off centre.
 */
export const service = (name: string) => (Object.hasOwn(services, name) ? paint(400, 400, services[name]!) : undefined)

/**
 * Numbers start at 1: `moment(1)` is the cat at its bowl and `moment(30)` the last entry.
 */
export function moment(number: number): string | undefined {
  const scene = moments[number - 1]
  // With 0, with 31 or with a fraction the lookup above finds nothing, and that undefined is
  // handed back without painting.
  return scene && paint(400, 300, scene)
}

/** Draws a wide picture with a text on the left and a scene on the right. */
export function poster(colours: string, headline: string, tip: string, scene: string, height = 320): string {
  // The scale of the scene against the height it was written for: 1 for a full banner and 210 /
  // 320 = 0.65625 for a strip.
  const size = height / 320
  // The scene is always composed at 750 × 320, whatever height is asked, so one set of coordinates
  // serves both shapes. The two circles come before it in the list and share a centre; where they
  // overlap, the inner one adds to the outer one and makes a stronger middle behind the figures.
  const drawing = compose(`spot 585 198 210 0.16, spot 585 198 148 0.16, ${scene}`, 750, 320)
  // The shift keeps the scaled scene at the right edge. For a strip it is 750 × 0.34375 = 257.8,
  // and the scene is 492.2 wide, which adds up to 750; for a full banner it is 0. The text is not
  // scaled and keeps its sizes of 46 and 25. Only its place follows the height: the headline is at
  // y 146 in a banner and at y 91 in a strip.
  return paint(
    750,
    height,
    `fill ${colours}, spot 0 ${height + 10} 118 0.1`,
    at(750 * (1 - size), 0, size, drawing),
    text(48, height / 2 - 14, 46, '#ffffff', headline) + text(50, height / 2 + 40, 25, '#ffffff', tip, 'opacity=".92"'),
  )
}

/**
 * Spreads the four strings of the entry into `poster`, so their order in the table must match its
 * parameters. The height is left to its default of 320, while `strip` adds its own as the fifth
 * argument.
 */
export const banner = (name: string) => (Object.hasOwn(banners, name) ? poster(...banners[name]!) : undefined)

/** Draws a banner with less height. Its scene is still complete. */
export const strip = (name: string) => (Object.hasOwn(banners, name) ? poster(...banners[name]!, 210) : undefined)
