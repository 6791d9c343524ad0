import { $api } from '@/common/request/request'
import { Payable } from '@/types/cashier'
import type { NeedOrderRequest } from '@/types/demand'

/** Publishes a demand: an order that is served once its bounty is paid. */
export const addDemand = (demand: NeedOrderRequest) =>
  $api.post({ url: '/v1/rededa.store.order.order/addneedorder', reads: Payable, data: { ...demand } })
