import { config } from '@/config'
import { isFrom } from './own-host'

/** The address of one of the app's own pictures. */
export const appstc = (path: string): string => `${config.cdnurl}/assets/addons/vururada/img${path}`

const MODES = ['m_lfit', 'm_mfit', 'm_fill', 'm_fixed'] as const

/** The picture for an empty path: nothing, a face, or the general placeholder. Films ("video") are never resized. */
type PictureType = '' | 'transparent' | 'avatar' | 'video' | (string & {})

/**
 * The address of a picture, cut to the size it is shown at by the storage behind the CDN.
 * Width and height are in px of the layout; 0 leaves that side free.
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
  // An address with a query of its own is signed, or belongs to another storage.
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

/** Whether a picture or film lies with the platform. Texts of users may show no others. */
export const isOwn = (address: string) => isFrom([config.cdnurl, config.weburl], address)

/** The path of a picture on the CDN, as the server keeps it. */
export const cdnPath = (url: string): string => url.replace(config.cdnurl, '')
