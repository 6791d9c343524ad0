import type { CourierDiary } from '@/types/diary'
import type { TransportPartner } from '@/types/partner'
import { belongsToUser } from './session'

/** Records that a page leaves for the next one: too much, or too private, for its address. */
export const parked: {
  $transport?: TransportPartner
  /** The list's own record: a like on its page shows in the list. */
  $diaryObj?: CourierDiary
} = {}

belongsToUser({ end: () => Object.keys(parked).forEach((name) => Reflect.deleteProperty(parked, name)) })
