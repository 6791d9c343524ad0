import type { NoticeItem, NoticeType } from '../../src/types/notice'
import { tell } from '../base/socket'
import { now } from '../base/time'
import { state } from '../base/world'
import { seededNotices } from '../seeds/notice'

export interface Notice {
  user_id: number
  type: NoticeType
  isRead: boolean
  item: NoticeItem
}

/** Newest first. */
export const notices = state((): Notice[] => seededNotices())

type News = Omit<NoticeItem, 'createtime' | 'come'> & { come?: string }

/** Keeps a notice for the user and shows it live: an order moves on, the platform or another user has done something. */
export function notify(userId: number, type: NoticeType, news: News) {
  const item = { come: 'Tovimo', createtime: now(), ...news }
  notices().unshift({ user_id: userId, type, isRead: false, item })
  const { title, content, modules, modules_id } = item
  tell(userId, type === 'order' ? { type, title, content, modules, modules_id } : { type })
}
