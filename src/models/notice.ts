import type { NoticeType } from '@/types/notice'

/** The names of the platform's own senders in the message centre. Users can't choose these names. */
export const noticeSenders: Record<NoticeType | 'wechat', string> = {
  wechat: '微信通知',
  order: '订单助手',
  notice: '系统消息',
  hudong: '互动消息',
}
