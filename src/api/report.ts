import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { ServiceReport } from '@/types/report'

/** What the sitter, or the carrier, has reported of an order, newest first. */
export const getReports = (order_id: number | string, page = 1) =>
  $api.get<PagedResult<ServiceReport>>({
    url: '/v1/rededa.store.order.order/serviceReport',
    shape: 'page',
    data: { order_id, page, sort: 'createtime', order: 'desc' },
  })
