import type { HomeIndexData, ServiceCategory, ServiceGoodsRow } from '@/types/catalogue'

/** A subcategory with its services. */
export interface ServiceGroup {
  id: number
  name: string
  childlist: ServiceGoodsRow[]
}

/** The category that stands before the server's own, with the most popular services. */
export const hotCategory: ServiceCategory = { id: 0, name: '热门', childlist: [{ id: 0, name: '热门服务' }] }

/** Puts each service below its subcategory. A service without one isn't shown. */
export function groupServices({ id, childlist }: ServiceCategory, rows: ServiceGoodsRow[]): ServiceGroup[] {
  return childlist.map((group) => ({
    ...group,
    childlist: id === hotCategory.id ? rows : rows.filter(({ category }) => category === group.id),
  }))
}

/** The lines of the ticker: who has booked what, then the platform's notices. */
export const tickerLines = ({ IndexOrderInfo, notice }: HomeIndexData): string[] => [
  ...IndexOrderInfo.map(({ user, goods }) => `${user.nickname}下单了${goods.at(-1)?.title ?? ''}`),
  ...notice.map(({ desc }) => desc),
]
