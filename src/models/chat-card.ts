import type { OrderCardBody } from '@/types/chat'
import { OrderState } from '@/types/order'

/**
 * What an order card in a chat opens: the form for the review, the question whether the service is done ("confirm"),
 * the user's review ("look"), the sitter's proposal of other times, or the order.
 */
export type CardTarget = 'comment' | 'confirm' | 'look' | 'times' | 'order'

export function cardTarget({ type, isComment, orderstate }: OrderCardBody): CardTarget | undefined {
  switch (type) {
    case 'serviceFinishToUser':
      if (isComment === 0) return orderstate === OrderState.Completed ? 'comment' : 'confirm'
      return isComment === 1 ? 'look' : undefined
    case 'ordermodifiedservicetouser':
      if (isComment === 0) return 'times'
      return isComment === undefined ? undefined : 'order'
    case 'commentToCourier':
      return 'look'
    default:
      return 'order'
  }
}
