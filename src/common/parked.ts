import type { CourierDiary } from '@/types/diary'
import type { CarrierApplication } from '@/types/carrier'
import { registerUserData } from './session'

/** Records that a page hands to the next one because they are too long or too private for its URL. */
export const parked: {
  $transport?: CarrierApplication
  /** The same object as in the list, so that the list shows a like from the diary's page. */
  $diaryObj?: CourierDiary
} = {}

registerUserData({ end: () => Object.keys(parked).forEach((name) => Reflect.deleteProperty(parked, name)) })
