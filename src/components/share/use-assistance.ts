import { getMiniProgramLink } from '@/api/wechat'
import { useCountdown } from '@/composables/use-countdown'
import { useLoad } from '@/composables/use-load'
import { $vururada } from '@/helpers/vururada'
import type { ShareCard } from '@/models/share'
import { onPullDownRefresh, usePage } from '@/platform/pages'
import { openLink } from '@/platform/other-apps'
import type { AssistanceActivity, AssistanceType } from '@/types/promote'

const cardTitles = ['我正在领优惠券，帮我点一下！', '我正在领返现，帮我点一下！']

/** An activity in which friends help the user, with the time left and the ways to invite them. */
export function useAssistance<Activity extends AssistanceActivity>(
  load: () => Promise<Activity>,
  { type, query = '' }: { type: AssistanceType; query?: string },
) {
  const { path } = usePage()
  const activity = useLoad(load)
  /** Milliseconds until the activity ends. It is then reloaded. */
  const timeLeft = useCountdown(() => activity.data && activity.data.expiretime * 1000, activity.reload)
  onPullDownRefresh(activity.reload)

  const copyLink = () => $vururada.copy(activity.data?.url ?? '', false)

  return {
    activity,
    timeLeft,
    copyLink,
    /** Copies the link, and opens WeChat to send it. */
    async invite() {
      await copyLink()
      await openLink(await getMiniProgramLink(`/${path}`, query))
    },
    shareCard: (): ShareCard => {
      const { share_user_id, share_couponid } = activity.data ?? {}
      const link = `s=${share_user_id}&isAssistance=1&couponid=${share_couponid}&type=${type}`
      return { title: cardTitles[type]!, path: `/pages/index?${link}` }
    },
  }
}
