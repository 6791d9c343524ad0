import { config } from '@/config'
import { isOnHost } from './own-host'

/** Returns the URL of one of the app's own pictures. */
export const appstc = (path: string): string => `${config.cdnurl}/assets/addons/vururada/img${path}`

const MODES = ['m_lfit', 'm_mfit', 'm_fill', 'm_fixed'] as const

/** What an empty path shows: nothing, an avatar, or the general placeholder. A "video" is never resized. */
type PictureType = '' | 'transparent' | 'avatar' | 'video' | (string & {})

/**
 * Returns the URL of a picture, which the CDN's storage resizes to the size that it is shown at. Width and height are
 * in px of the layout; 0 leaves that side free.
 */
export function oss(
  path: string | null | undefined,
  w = 120,
  h = 120,
  mode = 1,
  type: PictureType = '',
  format = 'jpg',
  action = 'resize',
  scale = 3,
): string {
  if (!path) {
    if (type === 'transparent') return ''
    return appstc(type === 'avatar' ? '/common/mine_def_touxiang_3x.png' : '/common/img_default3x.png')
  }
  if (/^(data:image\/|blob:)/.test(path)) return path

  const isRemote = /^https?:\/\//i.test(path)
  const address = isRemote ? path : config.cdnurl + path
  // A URL with a query is signed, or belongs to another storage.
  if (type === 'video' || path.includes('?')) return address

  const chain = [
    '?x-oss-process=image',
    'auto-orient,1',
    'interlace,1',
    `format,${format === 'png' ? 'png' : 'jpg'}`,
    'quality,q_90',
    'sharpen,50',
  ]
  if (!isRemote && (w || h)) {
    const sides = [w && `w_${w * scale}`, h && `h_${h * scale}`]
    chain.push([action, MODES[mode] ?? MODES[1], ...sides.filter(Boolean)].join(','))
  }
  return address + chain.join('/')
}

/** Returns whether the platform hosts a picture or video. Texts of users may show no others. */
export const isPlatformMedia = (address: string) => isOnHost([config.cdnurl, config.weburl], address)

/** Returns the path of a picture on the CDN, which is what the server stores. */
export const cdnPath = (url: string): string => url.replace(config.cdnurl, '')
