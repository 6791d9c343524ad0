import { getSubscriptionTemplates } from '@/api/account'
import { subscribeMessages } from '@/platform/sharing'
import { toast } from '@/platform/ui'

async function subscribe(...keys: string[]) {
  try {
    const templates = await getSubscriptionTemplates()
    const answers = await subscribeMessages(keys.flatMap((key) => templates[key] ?? []))
    for (const answer of Object.values(answers)) void toast(answer === 'accept' ? '订阅成功' : '已取消')
  } catch (error) {
    console.warn(error)
  }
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
