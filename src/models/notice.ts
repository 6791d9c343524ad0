import type { NoticeType } from '@/types/notice'

/** Names of the message centre's own senders. No user may be called so. */
export const noticeSenders: Record<NoticeType | 'wechat', string> = {
  wechat: '微信通知',
  order: '订单助手',
  notice: '系统消息',
  hudong: '互动消息',
}
