import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { NoticeItem, NoticeType } from '@/types/notice'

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
