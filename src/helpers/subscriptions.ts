import { getSubscriptionTemplates } from '@/api/account'
import { unseen } from '@/common/request/failure'
import { subscribeMessages } from '@/platform/sharing'
import { toast } from '@/platform/ui'

async function subscribe(...keys: string[]) {
  const templates = await unseen(getSubscriptionTemplates())
  const choices = templates && (await unseen(subscribeMessages(keys.flatMap((key) => templates[key] ?? []))))
  for (const choice of Object.values(choices ?? {})) toast(choice === 'accept' ? '订阅成功' : '已取消')
}

/** Asks the user to subscribe to WeChat notices about orders. */
export const orderstateDy = () =>
  subscribe(
    'OrderCancelToUserMiniProgramsTemplateId',
    'courierServiceOrderToUserMiniProgramsTemplateId',
    'orderCommentToUserMiniProgramsTemplateId',
  )

/** Asks the user to subscribe to WeChat notices about unanswered chat messages. */
export const messageDy = () => subscribe('chatNoReplyWechatNoticeUserMiniProgramsTemplateId')
