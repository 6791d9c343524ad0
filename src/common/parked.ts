import type { TransportPartner } from '@/types/partner'

/** Records that a page leaves for the next one: too much, or too private, for its address. */
export const parked: { $transport?: TransportPartner } = {}
