import { $api } from '@/common/request/request'
import type { TransportPartner } from '@/types/partner'

/** The user's application; without a `status` when there is none. */
export const getTransportPartner = () =>
  $api.get<Partial<TransportPartner> | null>({ url: '/v1/rededa/pet/business/detail' })
