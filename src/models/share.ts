import { appstc, oss } from '@/common/images'
import type { ShareRequest, ShareService } from '@/platform/sharing'

/** The WeChat card for a shared page. Pages expose `onShareAppMessage`, which returns it. */
export interface ShareCard {
  title: string
  path: string
  imageUrl?: string
}

export interface SharedPage {
  onShareAppMessage?: () => ShareCard
}

export interface ShareEntry {
  id: ShareService | 'poster' | 'link' | 'report'
  name: string
  icon: string
  colour: string
  scene?: 'timeline'
}

const entries: ShareEntry[] = [
  { id: 'weixin', name: '微信好友', icon: 'wechat', colour: '#07c160' },
  { id: 'weixin', name: '微信朋友圈', icon: 'wechat-moments', colour: '#07c160', scene: 'timeline' },
  { id: 'sinaweibo', name: '新浪微博', icon: 'weibo', colour: '#e6162d' },
  { id: 'qq', name: 'QQ', icon: 'qq', colour: '#12b7f5' },
  { id: 'poster', name: '生成海报', icon: 'apps-o', colour: '#8a8f99' },
  { id: 'link', name: '链接', icon: 'link-o', colour: '#8a8f99' },
  { id: 'report', name: '举报', icon: 'warning-o', colour: '#8a8f99' },
]

/** Returns the entries that this phone supports, in their fixed order. */
export function shareEntries(services: readonly string[], isReport: boolean): ShareEntry[] {
  const offered = new Set([...services, 'poster', 'link', isReport && 'report'])
  return entries.filter(({ id }) => offered.has(id))
}

export interface ShareContent {
  /** 0 for a web page, 1 for a text, 2 for a picture, 5 for a mini program card. */
  type: number
  title: string
  summary?: string
  /** One or more pictures. Only the first one is shared. */
  image?: string | readonly string[]
  href: string
  miniProgram: { id: string; path: string }
}

const firstPicture = (image: ShareContent['image']) => [image].flat()[0]

/** Returns a message why the content can't be shared, if there is a reason. */
export function shareObstacle({ type, title, image }: ShareContent): string | undefined {
  if (!title && (type === 0 || type === 1)) return '分享内容不能为空'
  if (!firstPicture(image) && (type === 0 || type === 2)) return '分享图片不能为空'
  return undefined
}

export function shareRequest(
  { id, scene = 'chat' }: { id: ShareEntry['id']; scene?: ShareRequest['scene'] },
  content: ShareContent,
) {
  const { type, title, summary, href, miniProgram } = content
  const picture = firstPicture(content.image)
  // Other apps need a full URL. Links are shown with a small picture.
  const size = type === 0 ? 50 : 0
  const imageUrl = picture && oss(picture, size, size)

  const parts: Record<number, Partial<ShareRequest>> = {
    0: { title, summary, imageUrl, href },
    1: id === 'qq' ? { summary, title, href } : { summary },
    2: { imageUrl },
    5: {
      title,
      imageUrl: imageUrl || appstc('/qrcode/logo.png'),
      miniProgram: { ...miniProgram, webUrl: href, type: 0 },
    },
  }
  return { provider: id, scene, type, ...parts[type] } as ShareRequest
}
