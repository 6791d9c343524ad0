import { money } from '@/common/number'
import { $api } from '@/common/request/request'
import { amount, list, needed, number, optional, record } from '@/types/reader'
import { ServiceGoods, SitterGoods, SitterGoodsRow } from '@/types/catalogue-goods'
import type { Id } from '@/types/common'
import type { CityId } from './catalogue'
import { ServiceApiPaths } from './paths'

/** Returns a service with all details for its page. */
export const getServiceGoods = (id: Id, cityid?: CityId) =>
  $api.get({ url: ServiceApiPaths.goodsdetail, reads: ServiceGoods, data: { id, cityid } })

/** Returns a sitter's own service with all details for its page. */
export const getSitterGoods = (id: Id) =>
  $api.get({ url: '/v1/rededa/courier/goods/detail', failureCode: 0, reads: SitterGoods, data: { id } })

/** Returns the sitter's own services, or `undefined` if the user isn't a sitter. */
export const getSitterServices = (user_id: number, page: number, isShare: number) =>
  $api.get({
    url: '/v1/rededa/courier/goods/index',
    reads: optional(
      record({ total: number, current_page: number, last_page: number, data: needed(list(SitterGoodsRow)) }),
    ),
    data: { user_id, page, status: '1', isShare },
  })

export interface PriceQuery {
  goods_id: number
  sku_id: number
  cityid: CityId
  /** Number of days, or of cards. */
  number: number
  petnum: number | ''
}

/** Returns the price of one day. */
export const getServicePrice = async (query: PriceQuery): Promise<string> =>
  money(await $api.get({ url: '/v1/rededa.store.goods.goods/price', reads: needed(amount), data: { ...query } }))
