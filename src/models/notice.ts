import type { NoticeType } from '@/types/notice'

/** Who writes to the user besides people, as the message centre calls them. Nobody else may be called that. */
export const noticeSenders: Record<NoticeType | 'wechat', string> = {
  wechat: '微信通知',
  order: '订单助手',
  notice: '系统消息',
  hudong: '互动消息',
}
