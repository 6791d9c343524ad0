import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { NoticeItem, NoticeType, PermissionGuide } from '@/types/notice'
import { AccountApiPaths } from './paths'

/** What the platform tells its users. */

/** One line for each of its latest announcements. */
export const getAnnouncements = async () => {
  const { data } = await $api.get<{ data: { desc: string }[] }>({
    url: '/v1/rededa.notice/index',
    shape: 'page',
    data: { page: 1, search: '' },
  })
  return data.map(({ desc }) => desc)
}

/** The newest text of each list of notices; empty for none. */
export const getNewestNotices = () =>
  $api.get<Record<NoticeType, string>>({ url: '/v1/vururada/notice/getNewNotice', shape: [], data: { courier: 0 } })

/** The server counts as read what it has listed. */
export const getNotices = (type: NoticeType, page: number) => {
  const call = { url: '/v1/vururada/notice/getnoticelist', data: { type, page, courier: 0 } }
  return type === 'order' ? $api.get<PagedResult<NoticeItem>>(call) : $api.post<PagedResult<NoticeItem>>(call)
}

/** The official WeChat account: a code to scan. */
export const getOfficialAccount = () =>
  $api.get<{ image: string }>({ url: AccountApiPaths.bindwechat, shape: ['image'] })

/** The addresses that reminders are mailed from. */
export const getMailSenders = () =>
  $api.get<{ mail_smtp_user: string }[]>({ url: '/v1/rededa/emailconfig/index', shape: 'list' })

const everything = { sort: 'weigh', order: 'asc', limit: 100 }

/** Makers of phones that have settings of their own; "other" is for all the rest. */
export const getPhoneBrands = () =>
  $api.get<{ id: number; brand: string }[]>({
    url: '/v1/rededa.notify.notifybrand/list',
    shape: 'list',
    data: everything,
  })

export const getPermissionGuides = (brand_id: number) =>
  $api.get<PermissionGuide[]>({
    url: '/v1/rededa.notify.notifybrandcontent/list',
    shape: 'list',
    data: { ...everything, brand_id },
  })
