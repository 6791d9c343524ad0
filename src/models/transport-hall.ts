import { platformTime } from '@/common/time'
import type { TransportHallOrder } from '@/types/transport'

/** When a request was published. Samples hold the moment as a number, all others as a text. */
export const publishedAt = ({ fake, releasetime, createtime_text = '' }: TransportHallOrder) =>
  fake !== 0 && releasetime ? platformTime(releasetime) : createtime_text

export const hallState = ({ state }: Pick<TransportHallOrder, 'state'>) => (state === 1 ? '等待报价' : '报价结束')
