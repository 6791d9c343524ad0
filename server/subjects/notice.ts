/*
 * Serves a user's notices by type, the unread counts, and guides for the notification settings of
 * phones. Lists, counts and newest titles all filter the same shared records. Opening a list
 * changes these records, which is why the unread count of that type drops to 0 afterwards.
 */
import type { NoticeType } from '../../src/types/notice'
import { paged } from '../base/call'
import type { Account } from '../records/account'
import type { Call, Needs, Routes } from '../records/call'
import { notices } from '../records/notice'
import { permissionGuides, phoneBrands } from '../seeds/phone-settings'
import type { Counter } from '../records/statistics'

/**
 * The type may come straight from a request, so it is plain text; an unknown one gives an empty
 * list.
 */
const noticesOf = (user: Account, type: string) =>
  notices().filter((notice) => notice.user_id === user.id && notice.type === type)

const countUnread = (user: Account, type: NoticeType) => noticesOf(user, type).filter(({ isRead }) => !isRead).length

export const counters: Counter = (user) => ({
  notice: {
    order: countUnread(user, 'order'),
    notice: countUnread(user, 'notice'),
    hudong: countUnread(user, 'hudong'),
  },
})

/** Opening a list marks all its notices as read. */
function listNotices({ input, user }: Call) {
  const rows = noticesOf(user, input.text('type'))
  // Runs over all rows before paging, so notices on later pages are marked too.
  for (const notice of rows) notice.isRead = true
  return paged(
    rows.map(({ item }) => item),
    input,
  )
}

export const needs: Needs = {
  'GET /v1/vururada/notice/getnoticelist': 'type page courier',
  'POST /v1/vururada/notice/getnoticelist': 'type page courier',
  'GET /v1/vururada/notice/getNewNotice': 'courier',
}

export const routes: Routes = {
  'GET /v1/vururada/notice/getnoticelist': listNotices,
  'POST /v1/vururada/notice/getnoticelist': listNotices,
  'GET /v1/vururada/notice/getNewNotice': ({ user }) => {
    // Takes the first notice, which relies on the records being kept newest first. This only
    // peeks: nothing is marked as read, and a type without notices gives an empty text.
    const newestTitle = (type: NoticeType) => noticesOf(user, type)[0]?.item.title ?? ''
    return { order: newestTitle('order'), notice: newestTitle('notice'), hudong: newestTitle('hudong') }
  },

  'GET /v1/rededa/emailconfig/index': () =>
    ['notice@tovimo.example', 'order@tovimo.example'].map((mail_smtp_user) => ({ mail_smtp_user })),
  'GET /v1/rededa.notify.notifybrand/list': () => phoneBrands,
  'GET /v1/rededa.notify.notifybrandcontent/list': ({ input }) => permissionGuides(input.number('brand_id')),
}
