import type { NoticeItem, NoticeType } from '../../src/types/notice'
import { tell } from '../base/socket'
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

/** Keeps a notice for the user and shows it at once. */
export function notify(userId: number, type: NoticeType, news: News) {
  const item = { come: 'Tovimo', createtime: now(), ...news }
  notices().unshift({ user_id: userId, type, isRead: false, item })
  const { title, content, modules, modules_id } = item
  tell(userId, type === 'order' ? { type, title, content, modules, modules_id } : { type })
}

/** Tells the user that somebody has followed, liked or answered. `deed` follows the person's name in the title. */
export function notifyDeed(
  userId: number,
  { id, nickname, avatar }: Pick<Account, 'id' | 'nickname' | 'avatar'>,
  deed: string,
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
  // Nobody is told twice, however often a like is taken back and given anew.
  if (userId !== id && !isKnown) {
    notify(userId, 'hudong', { title: `${nickname} ${deed}`, fuser: { id, avatar }, ...news })
  }
}
