import type { OrderCardBody } from '@/types/chat'
import { OrderState } from '@/types/order'

/**
 * What a card of an order in a chat leads to: the user's comment to write or to read, the sitter's proposal of
 * other times, the order, or first the question whether the service is done.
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
