import type { ShopGoodsQuery } from '@/types/shop-goods'

/** The selected filters for a list of shop goods. */
export interface SelectedFilters {
  category_id?: number | string
  low: string
  high: string
  /** The city that the goods are sent from. */
  place?: string
  brand?: number
  /** The chosen value of each attribute, by its name. */
  attributes: Record<string, string | undefined>
}

export const noFilters = (): SelectedFilters => ({ low: '', high: '', attributes: {} })

const like = (text: string) => `%${text}%`

/** Returns the request fields for the filters: a value and a comparison operator for each field. */
export function goodsConditions(choice: SelectedFilters): Pick<ShopGoodsQuery, 'filter' | 'op'> {
  const attributes = Object.values(choice.attributes).filter((value) => value !== undefined)
  const conditions: [field: string, comparison: string, value: string | number | undefined][] = [
    ['category_id', 'in', choice.category_id],
    ['price', 'BETWEEN', choice.low && choice.high && `${choice.low},${choice.high}`],
    ['shop.city', 'LIKE', choice.place && like(choice.place)],
    ['brand_id', '=', choice.brand],
    ['category_attribute', 'LIKE', attributes.map(like).join(',')],
  ]
  const activeConditions = conditions.filter(([, , value]) => value)
  return {
    filter: Object.fromEntries(activeConditions.map(([field, , value]) => [field, value!])),
    op: Object.fromEntries(activeConditions.map(([field, comparison]) => [field, comparison])),
  }
}

export const provinces =
  '北京 天津 河北 山西 内蒙古 山东 江苏 上海 浙江 安徽 福建 江西 河南 湖南 湖北 广东 广西 海南 辽宁 吉林 黑龙江 四川 贵州 云南 重庆 宁夏 青海 陕西 甘肃 新疆 西藏 香港 澳门 台湾'.split(
    ' ',
  )
