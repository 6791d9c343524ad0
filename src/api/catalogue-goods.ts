import { money } from '@/common/number'
import { $api } from '@/common/request/request'
import { amount, list, needed, number, optional, record } from '@/types/reader'
import { ServiceGoods, SitterGoods, SitterGoodsRow } from '@/types/catalogue-goods'
import type { CityId } from './catalogue'
import { ServiceApiPaths } from './paths'

type Id = number | string

/** A service with everything that its page shows. */
export const getServiceGoods = (id: Id, cityid?: CityId) =>
  $api.get({ url: ServiceApiPaths.goodsdetail, reads: ServiceGoods, data: { id, cityid } })

/** A sitter's own service with everything that its page shows. */
export const getSitterGoods = (id: Id) =>
  $api.get({ url: '/v1/rededa/courier/goods/detail', refusal: 0, reads: SitterGoods, data: { id } })

/** The sitter's own services; `undefined` for a user who isn't a sitter. */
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
  /** Days, or pieces of a card. */
  number: number
  petnum: number | ''
}

/** The price of one day. */
export const getServicePrice = async (query: PriceQuery): Promise<string> =>
  money(await $api.get({ url: '/v1/rededa.store.goods.goods/price', reads: needed(amount), data: { ...query } }))
