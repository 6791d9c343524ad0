import { appstc, oss } from '@/common/images'
import type { Poster, PosterTemplate } from '@/types/poster'

/** Pictures that users save or share. */

/** Returns the poster for a payment. Another phone scans its QR code with Alipay. */
export const paymentPoster = (title: string, price: string, code: string): Poster => ({
  width: 320,
  height: 480,
  parts: [
    { picture: appstc('/alipayscan.png'), x: 0, y: 0, width: 320, height: 480, isOptional: true },
    { picture: code, x: 80, y: 130, width: 160, height: 160 },
    { text: title, x: 160, y: 30, size: 14, colour: '#000', isCentred: true },
    { text: `￥${price}`, x: 160, y: 58, size: 24, colour: '#f79e2e', isCentred: true },
  ],
})

/** Returns the poster for inviting friends. They register with its QR code. */
export const invitePoster = (code: string): Poster => ({
  width: 320,
  height: 480,
  parts: [
    { picture: appstc('/qrcode_bg.png'), x: 0, y: 0, width: 320, height: 480 },
    { picture: oss(code, 200, 200), x: 60, y: 60, width: 200, height: 200, rim: 10 },
    { text: '全国上门宠物服务平台', x: 160, y: 290, size: 14, colour: '#fff', isBold: true, isCentred: true },
    { text: '微信扫一扫，立即预约', x: 160, y: 320, size: 12, colour: '#fff', isCentred: true },
  ],
})

export const logo = '/static/images/default/screen_icon_new.svg'

const LONGEST_TITLE = 10

/** A template with the address of its background picture. Templates with only the QR code have none. */
export interface PosterChoice extends PosterTemplate {
  background?: string
}

const knownTemplates: PosterTemplate['template'][] = ['brixshopqr', 'brixshopqrlist001']

/** Returns the templates to choose from. The first template is repeated for each background. */
export function posterChoices(templates: readonly PosterTemplate[], backgrounds: readonly string[]): PosterChoice[] {
  const [first, ...others] = templates.filter(({ template }) => knownTemplates.includes(template))
  if (!first) return []
  const [background, ...more] = backgrounds
  return [{ ...first, background }, ...others, ...more.map((background) => ({ ...first, background }))]
}

/** Returns the poster for a shared page in the chosen template. */
export function sharePoster(choice: PosterChoice, title: string, code: string): Poster {
  const { template, background, canvas_width: width, canvas_height: height } = choice
  if (template === 'brixshopqr') {
    const place = { x: 15, y: 15, width: width - 30, height: height - 30 }
    return { width, height, format: 'image/jpeg', parts: [{ picture: code, ...place }] }
  }
  const ground = (667 * width) / 500
  const middle = ground + (height - ground) / 2
  // The app's logo is shown completely, other pictures are cropped.
  const side = background === logo ? width * 0.6 : 0
  const place = side
    ? { x: (width - side) / 2, y: (ground - side) / 2, width: side, height: side }
    : { x: 0, y: 0, width, height: ground }
  const letters = [...title]
  const text = letters.length > LONGEST_TITLE ? `${letters.slice(0, LONGEST_TITLE).join('')}...` : title
  return {
    width,
    height,
    parts: [
      ...(background ? [{ picture: background, ...place, isOptional: true }] : []),
      { picture: logo, x: 36, y: middle - 40, width: 80, height: 80, rim: 0, isOptional: true },
      { text, x: 126, y: middle - 8, size: 20, colour: '#000' },
      { text: '长按扫描二维码~', x: 126, y: middle + 24, size: 16, colour: '#999' },
      { picture: code, x: width - 136, y: middle - 50, width: 100, height: 100 },
    ],
  }
}
