import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { ServiceReport } from '@/types/report'

/** Returns the reports of the sitter or carrier about an order, newest first. */
export const getReports = (order_id: number | string, page = 1) =>
  $api.get({
    url: '/v1/rededa.store.order.order/serviceReport',
    reads: paged(ServiceReport),
    data: { order_id, page, sort: 'createtime', order: 'desc' },
  })
