import type { NoticeItem, NoticeType } from '../../src/types/notice'
import { sendToUser } from '../base/socket'
import { now } from '../base/time'
import { state } from '../base/world'
import { seededNotices } from '../seeds/notice'
import type { Account } from './account'

interface Notice {
  user_id: number
  type: NoticeType
  isRead: boolean
  item: NoticeItem
}

/** Newest first. */
export const notices = state((): Notice[] => seededNotices())

type News = Omit<NoticeItem, 'createtime' | 'come'> & { come?: string }

/** Stores a notice for the user, and informs open apps at once. */
export function notify(userId: number, type: NoticeType, news: News) {
  const item = { come: 'Tovimo', createtime: now(), ...news }
  notices().unshift({ user_id: userId, type, isRead: false, item })
  const { title, content, modules, modules_id } = item
  sendToUser(userId, type === 'order' ? { type, title, content, modules, modules_id } : { type })
}

/**
 * Notifies the user that somebody has followed, liked or commented. In the title, `action` follows the name of that
 * person.
 */
export function notifyInteraction(
  userId: number,
  { id, nickname, avatar }: Pick<Account, 'id' | 'nickname' | 'avatar'>,
  action: string,
  news: Pick<NoticeItem, 'content' | 'image' | 'url' | 'modules' | 'modules_id'>,
) {
  const isKnown = notices().some(
    ({ user_id, item }) =>
      user_id === userId &&
      item.fuser?.id === id &&
      item.modules === news.modules &&
      item.modules_id === news.modules_id &&
      item.url === news.url,
  )
  // No second notice for a like that was removed and given again.
  if (userId !== id && !isKnown) {
    notify(userId, 'hudong', { title: `${nickname} ${action}`, fuser: { id, avatar }, ...news })
  }
}
