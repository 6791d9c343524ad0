import type { TransportPartner } from '@/types/partner'
import { belongsToUser } from './session'

/** Records that a page leaves for the next one: too much, or too private, for its address. */
export const parked: { $transport?: TransportPartner } = {}

belongsToUser({ end: () => Object.keys(parked).forEach((name) => Reflect.deleteProperty(parked, name)) })
