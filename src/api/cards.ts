import { $api } from '@/common/request/request'
import type { AnnualCard, AnnualCardSummary, CountCard, ServiceCredit } from '@/types/cards'

const loadingTip = '加载中'

/** The annual card; an empty record when the server says in words that there is none. */
export async function getYearCard({ unseen = false } = {}): Promise<Partial<AnnualCard>> {
  const card = await $api.get<AnnualCard | string>({
    url: '/v1/rededa.user.usercard/getYearCard',
    loadingTip: unseen ? undefined : loadingTip,
  })
  return typeof card === 'object' ? card : {}
}

const getCards = <Card>(type: 0 | 1) =>
  $api.get<{ data: Card[] }>({ url: '/v1/rededa/kejcrmuser/getusercard', shape: 'page', data: { type }, loadingTip })

export const getAnnualCards = () => getCards<AnnualCard>(0)
export const getCountCards = () => getCards<CountCard>(1)

export const getCardSummary = () =>
  $api.get<{ yearcard: AnnualCardSummary }>({ url: '/v1/rededa/kejcrmuser/getUserCardInfo', shape: ['yearcard'] })

export async function getServiceCredits(): Promise<ServiceCredit[]> {
  const credits = await $api.get<ServiceCredit[] | string>({
    url: '/v1/rededa.store.order.kejcrmorderrefundtemp/stayServiceList',
  })
  return Array.isArray(credits) ? credits : []
}
