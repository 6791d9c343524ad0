import { getSubscriptionTemplates } from '@/api/account'
import { unseen } from '@/common/request/failure'
import { subscribeMessages } from '@/platform/sharing'
import { toast } from '@/platform/ui'

async function subscribe(...keys: string[]) {
  const templates = await unseen(getSubscriptionTemplates())
  const answers = templates && (await unseen(subscribeMessages(keys.flatMap((key) => templates[key] ?? []))))
  for (const answer of Object.values(answers ?? {})) toast(answer === 'accept' ? '订阅成功' : '已取消')
}

/** Asks WeChat to tell the user how an order goes on. */
export const orderstateDy = () =>
  subscribe(
    'OrderCancelToUserMiniProgramsTemplateId',
    'courierServiceOrderToUserMiniProgramsTemplateId',
    'orderCommentToUserMiniProgramsTemplateId',
  )

/** Asks WeChat to tell the user of chat messages that wait for an answer. */
export const messageDy = () => subscribe('chatNoReplyWechatNoticeUserMiniProgramsTemplateId')
