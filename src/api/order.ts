import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { FormerSitter, OrderRow } from '@/types/order'
import type { CityId } from './catalogue'

/** The user's orders of one service. */
export const getOrdersOfGoods = (goods_id: number, page: number) =>
  $api.get<PagedResult<OrderRow>>({
    url: '/v1/rededa.store.order.order/getorderlist',
    shape: 'page',
    data: { goods_id, page },
  })

/** Sitters who have served the user in these categories. */
export const getFormerSitters = (query: { categoryid: string; no_courier_id: number | ''; cityid: CityId }) =>
  $api.get<FormerSitter[]>({
    url: '/v1/rededa.store.order.orderhistorycourier/index',
    shape: 'list',
    data: { ...query },
  })
