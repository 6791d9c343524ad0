import { person, somebody, type Person } from './people'
import { fish, pet, type Kind, type Mood, type Pose } from './pets'
import { air, bathroom, clinic, doorway, park, room, street, studio, table, type Place } from './places'
import { things, type Thing } from './things'
import { at, box, line, oval, picture, text } from './svg'

const feet: Record<Pose, number> = { sit: 121, lie: 80, walk: 115 }

/** A pet that stands at a point of the floor. */
export function animal(kind: Kind, coat: number, x: number, floor: number, size = 1, pose: Pose = 'sit', mood: Mood = 'calm', mirrored = false) {
  const height = { cat: feet[pose], dog: feet[pose], rabbit: feet[pose], hamster: 93, bird: 150, turtle: 74 }[kind]
  return at(x, floor - height * size, size, pet(kind, coat, pose, mood), 0, mirrored)
}

const item = (name: Thing, x: number, y: number, size = 1, colour?: string, turn = 0) => at(x, y, size, things[name](colour), turn)

/** Somebody of the platform: the whole figure on the floor, or from the hips up. */
function human(number: number, x: number, floor: number, size: number, more: Person = {}) {
  return at(x, floor - (more.legs === false ? 184 : 332) * size, size, person({ ...somebody(number), legs: true, ...more }))
}
const sitter = (number: number, x: number, floor: number, size: number, more: Person = {}) => human(number, x, floor, size, { wear: 'apron', ...more })

/** A pet in the bath: the tub hides its body. */
const bathing = (kind: Kind, coat: number, x: number, y: number, size: number, colour?: string) =>
  animal(kind, coat, x, y + 78 * size, size, 'sit', 'happy') + item('tub', x, y + 20 * size, 1.45 * size, colour) + item('bubbles', x, y - 57 * size, 0.55 * size)

const hearts = (x: number, y: number, size = 1) => item('heart', x, y, 0.34 * size, undefined, 12) + item('heart', x + 24 * size, y - 20 * size, 0.22 * size, '#ffb53d', -10)

const fence = (width: number, floor: number) => line(Array.from({ length: 12 }, (_, i) => `M${(i * width) / 11} ${floor}V${floor - 44}`).join('') + `M0 ${floor - 30}H${width}M0 ${floor - 12}H${width}`, '#fff', 7)

type Content = (width: number, height: number) => string
const scene = (place: Place, ...parts: string[]): Content => (width, height) => place(width, height) + parts.join('')

/** What a service is about, 400 × 400. */
const services: Record<string, () => Content> = {
  'feed-cat': () => scene(room('#ffdccb', 'plant'), animal('cat', 1, 170, 352, 1.45, 'sit', 'happy'), item('bowl', 292, 346, 1.05), hearts(262, 150)),
  'feed-dog': () => scene(room('#fff0c9', 'shelf'), animal('dog', 1, 165, 352, 1.45, 'sit', 'happy'), item('bowl', 295, 344, 1.15, '#7db8e8'), item('bone', 330, 250, 0.5, undefined, -20)),
  'walk-dog': () => scene(park(), sitter(2, 120, 366, 0.86, { hands: [[-60, 170], [84, 128]] }), line('M192 191Q236 264 254 268', '#e5616a', 4), animal('dog', 4, 258, 374, 0.98, 'walk', 'happy')),
  'play-cat': () => scene(room('#d8f0e6', 'tower'), animal('cat', 3, 150, 354, 1.4, 'sit', 'happy'), item('wand', 284, 216, 1.2, undefined, 0), item('ball', 306, 340, 0.75)),
  litter: () => scene(room('#dcebf8', 'plant'), animal('cat', 2, 128, 344, 1.3), item('litter', 270, 322, 1.5), item('star', 318, 226, 0.3), item('star', 350, 252, 0.2)),
  'bath-dog': () => scene(bathroom, item('shower', 322, 150, 1.5, '#8aa0b5'), bathing('dog', 2, 190, 230, 1.35, '#7db8e8')),
  'bath-cat': () => scene(bathroom, item('brush', 330, 130, 0.8), bathing('cat', 6, 200, 232, 1.35, '#f07c82')),
  groom: () => scene(studio('#dcd3f5'), sitter(7, 130, 330, 1.12, { legs: false, hands: [[-50, 150], [78, 94]] }), item('brush', 226, 232, 0.6, undefined, 30), table(400, 400, 330), animal('dog', 5, 278, 336, 1.1, 'sit', 'happy')),
  nail: () => scene(studio('#ffd7cc'), animal('cat', 8, 164, 336, 1.5), table(400, 400, 330), item('clipper', 310, 250, 1.1, undefined, 24), item('paw', 322, 130, 0.6)),
  medicine: () => scene(clinic, animal('dog', 7, 146, 350, 1.4), item('pill', 288, 298, 1.25)),
  'board-cat': () => scene(room('#ffe6bf', 'tower'), item('bed', 190, 322, 2.15), animal('cat', 5, 150, 334, 1.12, 'lie', 'asleep'), item('heart', 92, 178, 0.3)),
  'board-dog': () => scene(park('#c9ebf8', '#9ad7a8'), item('house', 270, 232, 2), animal('dog', 2, 120, 356, 1.15, 'lie', 'happy'), item('bowl', 330, 346, 0.7)),
  'day-care': () => scene(park('#ffe7c7', '#9bd6b0'), fence(400, 296), animal('dog', 1, 96, 340, 0.95, 'sit', 'happy'), animal('dog', 6, 306, 340, 0.95, 'sit', 'happy'), animal('dog', 7, 200, 372, 1.05, 'sit', 'happy'), item('ball', 290, 362, 0.6, '#ffb53d')),
  transport: () => scene(street(), item('van', 226, 256, 1.9), animal('dog', 3, 82, 386, 0.92, 'sit', 'happy'), item('pin', 226, 104, 0.8)),
  'transport-air': () => scene(air, item('plane', 206, 112, 1.9, '#ffffff', -8), item('crate', 258, 296, 1.5, '#7db8e8'), animal('cat', 1, 112, 366, 1.02, 'sit', 'happy')),
  'train-dog': () => scene(park(), item('cone', 340, 318, 0.8), item('cone', 50, 300, 0.6), sitter(6, 128, 362, 0.86, { hands: [[-58, 172], [76, 74]] }), item('bone', 196, 142, 0.42, '#ffe2b8', -30), animal('dog', 3, 270, 366, 1.05, 'sit', 'happy')),
  photo: () => scene(studio('#ffe0a3'), animal('dog', 4, 176, 352, 1.45, 'sit', 'happy'), item('crown', 176, 98, 0.55), item('camera', 306, 318, 1.15, '#5f7397')),
  'vet-visit': () => scene(clinic, human(12, 130, 330, 1.12, { legs: false, wear: 'coat', cloth: '#ffffff', hands: [[-50, 150], [86, 112]] }), table(400, 400, 330), animal('cat', 4, 276, 336, 1.08), item('stethoscope', 80, 300, 0.5)),
  bird: () => scene(room('#d7eef6', 'plant'), item('cage', 290, 190, 1.5), line('M40 318H250', '#d9a06c', 12), animal('bird', 1, 104, 372, 1.05), animal('bird', 2, 196, 372, 0.95, 'sit', 'happy')),
  rabbit: () => scene(room('#e7e0f8', 'shelf'), animal('rabbit', 1, 160, 352, 1.35, 'sit', 'happy'), item('bowl', 290, 342, 0.95, '#7cc9b5'), animal('rabbit', 4, 330, 302, 0.6)),
  hamster: () => scene(studio('#ffdd9e'), animal('hamster', 1, 160, 344, 1.7), animal('hamster', 2, 306, 350, 1.05, 'sit', 'happy'), item('treat', 326, 190, 0.6)),
  fish: () => scene(room('#d3eaf8', 'shelf'), table(400, 400, 326, '#ffe9cf'), item('tank', 200, 218, 2.5), at(182, 226, 0.95, fish()), at(258, 272, 0.55, fish('#ffb53d'), 0, true)),
  reptile: () => scene(studio('#c8e8c4'), item('plant', 324, 190, 1.5), animal('turtle', 2, 140, 338, 1.55), item('sun', 70, 84, 0.7)),
  clean: () => scene(room('#dff2ea', 'sofa'), sitter(3, 130, 366, 0.86, { hands: [[-58, 172], [74, 138]] }), item('broom', 216, 300, 1.25), animal('cat', 7, 306, 362, 0.8)),
  plants: () => scene(room('#e5f3d9', 'shelf'), item('plant', 276, 284, 1.6), item('plant', 350, 320, 0.9, '#8ccf8f'), item('sprinkler', 178, 190, 1, undefined, 14), animal('cat', 1, 106, 356, 1.05)),
  key: () => scene(doorway(), item('shield', 270, 170, 1.5), item('key', 276, 290, 1.15), animal('cat', 6, 92, 364, 0.8)),
  'old-pet': () => scene(room('#ffe3cf', 'sofa'), item('bed', 190, 324, 2.2, '#7cc9b5'), animal('dog', 3, 146, 336, 1.12, 'lie', 'asleep'), hearts(90, 186, 1.2)),
  kitten: () => scene(studio('#ffd3d0'), item('bed', 200, 322, 2.5, '#ffb53d'), animal('cat', 1, 108, 332, 0.86), animal('cat', 2, 290, 332, 0.86), animal('cat', 4, 200, 346, 0.95, 'sit', 'happy')),
  puppy: () => scene(studio('#cfe8f8'), animal('dog', 2, 104, 330, 1), animal('dog', 6, 298, 330, 1), animal('dog', 4, 200, 356, 1.12, 'sit', 'happy'), item('ball', 320, 350, 0.6)),
  'night-care': () => scene(room('#c9c6ec', 'plant', true), item('bed', 200, 322, 2.2, '#8f8bd1'), animal('cat', 3, 158, 334, 1.12, 'lie', 'asleep'), text(80, 186, 30, '#fff', 'z'), text(102, 160, 42, '#fff', 'Z')),
  holiday: () => scene(park('#aee3f7', '#ffdf9e'), item('suitcase', 286, 288, 1.6, '#7db8e8'), animal('dog', 1, 140, 360, 1.3, 'sit', 'happy'), item('plane', 250, 96, 0.8, '#ffffff', -10)),
  emergency: () => scene(clinic, item('siren', 200, 84, 0.9), item('crate', 262, 292, 1.45, '#7db8e8'), animal('dog', 8, 112, 356, 1.12), item('clock', 330, 170, 0.5)),
}

/** Moments of visits and of life with a pet, 400 × 300. */
const moments: [string, () => Content][] = [
  ['上门喂猫：猫在吃饭', () => scene(room('#ffe0cc', 'plant'), animal('cat', 1, 170, 276, 1.05, 'sit', 'happy'), item('bowl', 262, 268, 0.8))],
  ['公园遛狗', () => scene(park(), sitter(2, 122, 278, 0.62, { hands: [[-58, 172], [84, 128]] }), line('M174 152Q214 210 240 208', '#e5616a', 3), animal('dog', 1, 244, 284, 0.72, 'walk', 'happy'))],
  ['铲屎换猫砂', () => scene(room('#dcebf8', 'shelf'), sitter(3, 96, 276, 0.6, { hands: [[-58, 172], [70, 140]] }), item('litter', 222, 252, 1.05), animal('cat', 2, 322, 276, 0.7))],
  ['逗猫棒陪玩', () => scene(room('#d8f0e6', 'tower'), human(1, 90, 278, 0.6, { hands: [[-58, 172], [80, 108]] }), item('wand', 166, 150, 0.75), animal('cat', 3, 244, 278, 0.8, 'sit', 'happy'))],
  ['沙发上睡着的猫', () => scene(room('#ffe6bf', 'plant'), item('sofa', 210, 212, 2), animal('cat', 5, 164, 222, 0.72, 'lie', 'asleep'))],
  ['给狗狗洗澡', () => scene(bathroom, item('shower', 304, 108, 1.1, '#8aa0b5'), bathing('dog', 7, 190, 168, 1))],
  ['换上新鲜饮用水', () => scene(room('#d7ebf7', 'plant'), animal('dog', 2, 150, 274, 0.95), item('water', 250, 264, 0.9), item('bowl', 334, 266, 0.75))],
  ['两只猫在窗边', () => scene(room('#ffd9d2', 'shelf'), animal('cat', 4, 130, 270, 0.92), animal('cat', 7, 236, 274, 0.92, 'sit', 'happy'), hearts(176, 110))],
  ['草地上的伙伴', () => scene(park('#c9ebf8', '#9ad7a8'), animal('dog', 4, 108, 268, 0.82, 'sit', 'happy'), animal('dog', 3, 222, 276, 0.82, 'sit', 'happy'), item('ball', 312, 264, 0.55, '#ffb53d'))],
  ['伴宠师到达门口', () => scene(doorway(), sitter(5, 226, 288, 0.66, { hands: [[-58, 172], [82, 36]] }), item('suitcase', 312, 256, 0.55))],
  ['兔子吃草', () => scene(room('#e7e0f8', 'plant'), animal('rabbit', 1, 150, 276, 0.88, 'sit', 'happy'), animal('rabbit', 2, 244, 276, 0.74), item('bowl', 324, 266, 0.65, '#7cc9b5'))],
  ['美容台上的泰迪', () => scene(studio('#dcd3f5'), sitter(7, 132, 246, 0.84, { legs: false, hands: [[-50, 150], [76, 88]] }), item('scissors', 204, 172, 0.45, undefined, 40), table(400, 300, 246), animal('dog', 5, 258, 250, 0.8, 'sit', 'happy'))],
  ['宠物专车出发', () => scene(street(), item('van', 210, 202, 1.7), animal('cat', 1, 70, 284, 0.6), item('pin', 336, 82, 0.5))],
  ['兽医检查', () => scene(clinic, human(4, 134, 246, 0.84, { legs: false, wear: 'coat', cloth: '#ffffff', hands: [[-50, 150], [84, 110]] }), table(400, 300, 246), animal('dog', 6, 254, 250, 0.8))],
  ['生日蛋糕', () => scene(studio('#ffdca6'), animal('dog', 2, 146, 280, 1.08, 'sit', 'happy'), item('cake', 276, 236, 1), item('star', 330, 80, 0.35), item('heart', 62, 92, 0.35))],
  ['夜里安睡', () => scene(room('#c9c6ec', 'plant', true), item('bed', 200, 246, 1.7, '#8f8bd1'), animal('dog', 1, 166, 254, 0.84, 'lie', 'asleep'), text(88, 146, 22, '#fff', 'z'), text(104, 126, 32, '#fff', 'Z'))],
  ['抱抱主人', () => scene(room('#ffe3cf', 'plant'), human(11, 200, 306, 1.05, { legs: false, hands: [[-42, 156], [42, 156]] }), animal('cat', 1, 200, 318, 0.7, 'sit', 'happy'))],
  ['训练坐下', () => scene(park('#ffe7c7', '#9bd6b0'), sitter(6, 118, 278, 0.62, { hands: [[-58, 172], [76, 74]] }), item('bone', 168, 114, 0.3, '#fff1d8', -30), animal('dog', 8, 232, 280, 0.78, 'sit', 'happy'), item('cone', 334, 250, 0.55))],
  ['仓鼠一家', () => scene(studio('#ffdd9e'), animal('hamster', 1, 140, 276, 1.15), animal('hamster', 3, 246, 278, 1, 'sit', 'happy'), animal('hamster', 2, 326, 276, 0.65))],
  ['鹦鹉晒太阳', () => scene(room('#d7eef6', 'shelf'), line('M70 238H330', '#d9a06c', 9), animal('bird', 3, 134, 278, 0.76), animal('bird', 2, 206, 278, 0.76, 'sit', 'happy'), animal('bird', 1, 276, 278, 0.7))],
  ['乌龟散步', () => scene(park('#bfe8f7', '#f6dfae'), animal('turtle', 2, 150, 276, 1.05, 'sit', 'happy'))],
  ['给猫梳毛', () => scene(room('#e3f1dd', 'sofa'), human(8, 120, 300, 0.98, { legs: false, hands: [[-50, 150], [92, 92]] }), item('brush', 224, 198, 0.5, undefined, 20), animal('cat', 8, 276, 288, 0.95, 'sit', 'happy'))],
  ['拍照留念', () => scene(park(), human(13, 92, 280, 0.62, { hands: [[-30, 84], [32, 84]] }), item('camera', 92, 126, 0.42, '#5f7397'), animal('dog', 4, 236, 282, 0.92, 'sit', 'happy'), animal('cat', 1, 330, 278, 0.66))],
  ['猫爬架上的午后', () => scene(room('#fbe3ee', 'plant'), item('tower', 258, 190, 1.6, '#f3a9a9'), animal('cat', 3, 226, 104, 0.46), animal('cat', 2, 110, 276, 0.85, 'lie', 'asleep'))],
  ['领养日', () => scene(park('#fde6d3', '#a8dcb5'), human(16, 112, 280, 0.62, { hands: [[-58, 172], [66, 130]] }), human(2, 300, 280, 0.62, { hands: [[-66, 130], [58, 172]] }), animal('dog', 6, 206, 284, 0.72, 'sit', 'happy'), item('heart', 206, 92, 0.6))],
  ['机场托运', () => scene(air, item('plane', 232, 84, 1.4, '#ffffff', -8), item('crate', 130, 222, 1.15), animal('dog', 1, 268, 286, 0.68, 'sit', 'happy'))],
  ['喂药护理', () => scene(clinic, animal('cat', 8, 148, 278, 1), item('pill', 258, 236, 0.95))],
  ['雪橇犬的微笑', () => scene(studio('#c5e3f5'), at(200, 158, 1.45, pet('dog', 3, 'sit', 'happy')), item('heart', 84, 80, 0.4))],
  ['交接钥匙', () => scene(doorway('#e2edf8'), human(9, 194, 288, 0.64, { hands: [[-58, 172], [62, 112]] }), sitter(10, 322, 288, 0.64, { hands: [[-60, 112], [58, 172]] }), item('key', 258, 152, 0.42))],
  ['猫狗好朋友', () => scene(room('#fff0c9', 'plant'), animal('dog', 2, 142, 276, 0.98, 'sit', 'happy'), animal('cat', 4, 246, 278, 0.86, 'sit', 'happy'), hearts(186, 96))],
]

/** Banners, 750 × 320: colours, headline, second line, picture on the right. */
const banners: Record<string, [string, string, string, string, () => string]> = {
  welcome: ['#ee7078', '#ffb48d', '上门喂养 安心出行', '专业伴宠师 · 服务全程可看', () => sitter(3, 500, 385, 1.2, { legs: false, hands: [[-58, 172], [84, 34]] }) + animal('cat', 1, 618, 300, 1.15, 'sit', 'happy')],
  summer: ['#63c4e6', '#a7e6da', '清凉一夏 洗护季', '洗澡美容 舒服过夏天', () => item('sun', 690, 60, 0.9) + bathing('dog', 7, 570, 180, 1.15, '#ffb53d')],
  'spring-festival': ['#e8514a', '#f98a5c', '春节上门喂养', '提前预约 安心回家过年', () => item('lantern', 448, 66, 0.95) + item('lantern', 700, 76, 1.1) + animal('cat', 6, 530, 300, 1.2, 'sit', 'happy') + animal('dog', 1, 642, 304, 1.15, 'sit', 'happy')],
  'new-user': ['#ff9d6b', '#ffc876', '新人专享礼包', '注册即领 首单更优惠', () => item('gift', 500, 218, 1.6) + animal('dog', 4, 632, 300, 1.3, 'sit', 'happy') + item('coupon', 470, 78, 0.7, '#f4625a', -14)],
  'annual-card': ['#5a4453', '#8d6a66', '年卡会员', '全年服务享9折', () => item('card', 540, 166, 2, '#7a5c6c', -8) + item('crown', 660, 58, 0.7) + animal('cat', 8, 650, 304, 1.02)],
  transport: ['#6aaee8', '#a5d8f2', '宠物托运', '专车空运 行程随时可查', () => item('van', 580, 220, 1.95) + item('plane', 580, 66, 1, '#ffffff', -8)],
  sitter: ['#4fb69c', '#9bdcba', '成为伴宠师', '时间自由 与毛孩子一起工作', () => sitter(2, 520, 385, 1.2, { legs: false, hands: [[-58, 172], [54, 160]] }) + animal('dog', 2, 636, 304, 1.2, 'sit', 'happy')],
  points: ['#ffab3d', '#ffd06e', '积分换好礼', '每日签到 积分当钱花', () => item('gift', 640, 206, 1.7) + item('coin', 500, 216, 1.4, '#ff9a2e') + item('coin', 456, 110, 0.7, '#ff9a2e') + item('coin', 556, 76, 0.9, '#ff9a2e')],
  safety: ['#5b8fd8', '#93c7ee', '安心服务保障', '实名认证 · 服务记录 · 保险守护', () => item('shield', 560, 152, 2.3, '#4fb69c') + animal('cat', 2, 656, 304, 1)],
  invite: ['#ee6a7c', '#ffa58f', '邀请好友 多邀多得', '好友下单 你得返现', () => human(1, 510, 375, 1.1, { legs: false }) + human(6, 650, 375, 1.1, { legs: false }) + item('megaphone', 580, 60, 0.7, '#ffb53d')],
}

export const serviceNames = Object.keys(services)
export const bannerNames = Object.keys(banners)
export const momentTitles = moments.map(([title]) => title)

export const service = (name: string) => services[name] && picture(400, 400, services[name]()(400, 400))

export const moment = (number: number) => moments[number - 1] && picture(400, 300, moments[number - 1][1]()(400, 300))

export const poster = (width: number, height: number, from: string, to: string, drawing: string) =>
  picture(
    width,
    height,
    `<linearGradient id="poster"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`,
    box(0, 0, width, height, 0, 'url(#poster)'),
    oval(width * 0.78, height * 0.62, height * 0.66, height * 0.66, '#fff', 'opacity=".16"') + oval(width * 0.78, height * 0.62, height * 0.46, height * 0.46, '#fff', 'opacity=".16"'),
    oval(0, height, width * 0.16, height * 0.34, '#fff', 'opacity=".1"') + at(width * 0.36, height * 0.14, 0.5, `<g opacity=".16">${things.paw('#ffffff')}</g>`, 20),
    drawing,
  )

export function banner(name: string): string | undefined {
  if (!banners[name]) return undefined
  const [from, to, headline, tip, drawing] = banners[name]
  const words = text(48, 146, 46, '#fff', headline) + text(50, 200, 25, '#fff', tip, 'opacity=".92"')
  return poster(750, 320, from, to, drawing() + words)
}
