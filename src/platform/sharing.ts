import { cancelled, PhoneFailure } from './phone-failure'
import { simulateService } from './phone/simulate'

export type ShareService = 'weixin' | 'sinaweibo' | 'qq'

interface MiniProgramCard {
  id: string
  path: string
  /** For versions of WeChat that can't open the card. */
  webUrl: string
  /** 0: the released version. */
  type: 0 | 1 | 2
}

export interface ShareRequest {
  provider: ShareService
  scene?: 'chat' | 'timeline'
  /** 0 is a web page, 1 a text, 2 a picture, 5 a mini-program card. */
  type: 0 | 1 | 2 | 5
  title?: string
  summary?: string
  imageUrl?: string
  href?: string
  miniProgram?: MiniProgramCard
}

const names: Record<ShareService, string> = { weixin: '微信', sinaweibo: '新浪微博', qq: 'QQ' }
const kinds = { 0: '网页', 1: '文字', 2: '图片', 5: '小程序卡片' }

export const shareServices = async () => Object.keys(names) as ShareService[]

/** Shares something with another app. Resolves once that app reports success. */
export async function share({ provider, scene, type, title, summary, href }: ShareRequest) {
  const target = scene === 'timeline' ? '分享到朋友圈' : provider === 'sinaweibo' ? '发布微博' : '发送给好友'
  const outcome = await simulateService({
    service: names[provider],
    lines: [title || summary || kinds[type], `${target} · ${kinds[type]}`, href ?? ''],
    outcomes: { 发送: 'shared', 分享失败: 'failed', 取消分享: 'cancelled' },
  })
  if (outcome === 'cancelled') throw cancelled('用户取消分享')
  if (outcome === 'failed') throw new PhoneFailure('分享失败，请稍后重试')
}

/** Lets the user subscribe to WeChat notices, by their template ids. */
export async function subscribeMessages(templates: string[]): Promise<Record<string, 'accept' | 'reject'>> {
  const answer = await simulateService<'accept' | 'reject'>({
    service: '微信',
    lines: ['Tovimo 申请发送服务通知', `${templates.length} 类通知`],
    outcomes: { 允许: 'accept', 拒绝: 'reject' },
  })
  return Object.fromEntries(templates.map((template) => [template, answer]))
}
