import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { NewestNotices, NoticeItem, PermissionGuide, PhoneBrand, type NoticeType } from '@/types/notice'
import { list, needed, orEmpty, record, text } from '@/types/reader'
import { AccountApiPaths } from './paths'

/** Returns one line for each of the platform's latest announcements. */
export const getAnnouncements = async () => {
  const { data } = await $api.get({
    url: '/v1/rededa.notice/index',
    reads: paged(record({ desc: needed(text) })),
    data: { page: 1, search: '' },
  })
  return data.map(({ desc }) => desc)
}

export const getNewestNotices = () =>
  $api.get({ url: '/v1/vururada/notice/getNewNotice', reads: orEmpty(NewestNotices), data: { courier: 0 } })

/** Returns a page of notices. The server marks them as read. */
export const getNotices = (type: NoticeType, page: number) => {
  const call = {
    url: '/v1/vururada/notice/getnoticelist',
    reads: paged(NoticeItem),
    data: { type, page, courier: 0 },
  }
  return type === 'order' ? $api.get(call) : $api.post(call)
}

/** Returns the QR code of the official WeChat account. */
export const getOfficialAccount = () =>
  $api.get({ url: AccountApiPaths.bindwechat, reads: record({ image: needed(text) }) })

/** Returns the e-mail addresses that send reminders. */
export const getMailSenders = () =>
  $api.get({ url: '/v1/rededa/emailconfig/index', reads: list(record({ mail_smtp_user: needed(text) })) })

const everything = { sort: 'weigh', order: 'asc', limit: 100 }

export const getPhoneBrands = () =>
  $api.get({ url: '/v1/rededa.notify.notifybrand/list', reads: list(PhoneBrand), data: everything })

export const getPermissionGuides = (brand_id: number) =>
  $api.get({
    url: '/v1/rededa.notify.notifybrandcontent/list',
    reads: list(PermissionGuide),
    data: { ...everything, brand_id },
  })
