import { $api } from '@/common/request/request'
import type { Payable } from '@/types/cashier'
import type { NeedOrderRequest } from '@/types/demand'

/** Publishes a demand: an order that is served once its bounty is paid. */
export const addDemand = (demand: NeedOrderRequest) =>
  $api.post<Payable>({
    url: '/v1/rededa.store.order.order/addneedorder',
    shape: ['token', 'list'],
    data: { ...demand },
  })
