import { getNotices } from '@/api/notice'
import { withinSession } from '@/common/session'
import { usePagedList } from '@/composables/use-paged-list'
import { navigation } from '@/helpers/navigation'
import { openSitterProgram } from '@/helpers/sitter-app'
import { onPullDownRefresh, open } from '@/platform/pages'
import { useStatistics } from '@/store/modules/statistics'
import type { NoticeItem, NoticeType } from '@/types/notice'

/** Loads one of the user's lists of notices. The server then marks all notices of the list as read. */
export function useNotices(type: NoticeType) {
  const list = usePagedList(async (page) => {
    const notices = await withinSession(getNotices(type, page))
    useStatistics().set('notice', { [type]: 0 })
    return notices
  })
  onPullDownRefresh(list.reload)
  return list
}

/** Events of the user's work as a sitter, which open the sitters' mini program. */
const sitterEvents: Partial<Record<NoticeType, string[]>> = {
  notice: ['pettoworderbusinessaudittobusiness', 'ordercourieraudittocourier'],
  order: ['pettoworderbusinessaudittobusiness', 'ordercourieraudittocourier', 'newcourierorderlist'],
}

/** Returns what a tap on the notice does, or `undefined` if there is nothing to open. */
export function noticeTarget(type: NoticeType, notice: NoticeItem): (() => unknown) | undefined {
  const { modules, modules_id, title, url } = notice
  if (sitterEvents[type]?.includes(modules)) return () => openSitterProgram(url)
  if (type === 'notice') {
    if (modules === 'dynamicrefuse') return undefined
    if (modules === 'promote') return () => open('/pages/user/promote/income')
    if (!url) return () => navigation.onSysDetails(modules_id, title)
  }
  return url ? () => open(url) : undefined
}
