import { $api } from '@/common/request/request'
import type { AnnualCard, AnnualCardSummary, CountCard, CountCardUse, ServiceCredit } from '@/types/cards'

const loadingTip = '加载中'

/** The annual card; an empty record when the server says in words that there is none. */
export async function getYearCard({ unseen = false } = {}): Promise<Partial<AnnualCard>> {
  const card = await $api.get<AnnualCard | string>({
    url: '/v1/rededa.user.usercard/getYearCard',
    loadingTip: unseen ? undefined : loadingTip,
  })
  return typeof card === 'object' ? card : {}
}

/** 0 the annual cards, 1 the count cards. */
export const getCards = <Type extends 0 | 1>(type: Type, { unseen = false } = {}) =>
  $api.get<{ data: (Type extends 0 ? AnnualCard : CountCard)[] }>({
    url: '/v1/rededa/kejcrmuser/getusercard',
    shape: 'page',
    data: { type },
    loadingTip: unseen ? undefined : loadingTip,
  })

export const getCountCard = (id: number | string) =>
  $api.get<CountCard>({
    url: '/v1/rededa.user.usercard/detail',
    shape: ['id', 'goods_sku_id[]'],
    data: { id },
  })

export const getCountCardUses = async (user_card_id: number | string) =>
  (
    await $api.get<{ data: CountCardUse[] }>({
      url: '/v1/rededa/kejcrmusercardhistory/index',
      shape: 'page',
      data: { user_card_id },
    })
  ).data

/** The services that these specifications belong to, each once. */
export async function getGoodsIds(skuIds: number[]): Promise<number[]> {
  const answer = await $api.get<string | number>({
    url: '/v1/rededa.store.goods.goods/getGoodsIds',
    data: { sku_id: skuIds.join(',') },
    loadingTip,
  })
  return [...new Set(String(answer).split(',').map(Number).filter(Boolean))]
}

export const getCardSummary = () =>
  $api.get<{ yearcard: AnnualCardSummary }>({ url: '/v1/rededa/kejcrmuser/getUserCardInfo', shape: ['yearcard'] })

export const getServiceCredits = () =>
  $api.get<ServiceCredit[]>({
    url: '/v1/rededa.store.order.kejcrmorderrefundtemp/stayServiceList',
    shape: 'list',
  })

/** Asks for the credit's money back. */
export const refundServiceCredit = (id: number) =>
  $api.post<unknown>({ url: '/v1/rededa.store.order.kejcrmorderrefundtemp/edit', data: { id, autorefund: 4 } })
