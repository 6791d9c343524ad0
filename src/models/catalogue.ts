import type { HomeIndexData, ServiceCategory, ServiceGoodsRow } from '@/types/catalogue'

/** A subcategory with its services. */
export interface ServiceGroup {
  id: number
  name: string
  childlist: ServiceGoodsRow[]
}

/** An additional first category with the most popular services. */
export const hotCategory: ServiceCategory = { id: 0, name: '热门', childlist: [{ id: 0, name: '热门服务' }] }

/** Groups the services by subcategory. Services without one are left out. */
export function groupServices({ id, childlist }: ServiceCategory, rows: ServiceGoodsRow[]): ServiceGroup[] {
  return childlist.map((group) => ({
    ...group,
    childlist: id === hotCategory.id ? rows : rows.filter(({ category }) => category === group.id),
  }))
}

/** Returns the lines of the ticker: recent orders, then the platform's notices. */
export const tickerLines = ({ IndexOrderInfo, notice }: HomeIndexData): string[] => [
  ...IndexOrderInfo.map(({ user, goods }) => `${user.nickname}下单了${goods.at(-1)?.title ?? ''}`),
  ...notice.map(({ desc }) => desc),
]
