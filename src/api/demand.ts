import { $api } from '@/common/request/request'
import { Payable } from '@/types/cashier'
import type { NeedOrderRequest } from '@/types/demand'

/** Creates a demand. Sitters see it once the user has paid the bounty. */
export const addDemand = (demand: NeedOrderRequest) =>
  $api.post({ url: '/v1/rededa.store.order.order/addneedorder', reads: Payable, data: { ...demand } })
