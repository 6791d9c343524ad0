import { platformTime } from '@/common/time'
import type { TransportHallOrder } from '@/types/transport'

/** Returns when a request was published. Samples have the time as a number, all others as a text. */
export const publishedAt = ({ fake, releasetime, createtime_text = '' }: TransportHallOrder) =>
  fake !== 0 && releasetime ? platformTime(releasetime) : createtime_text

export const hallState = ({ state }: Pick<TransportHallOrder, 'state'>) => (state === 1 ? '等待报价' : '报价结束')
