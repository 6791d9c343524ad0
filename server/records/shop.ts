import type { ShopRecord } from '../../src/types/shop'
import { state } from '../base/world'

/** A merchant's shop. Its city is where it sends from, with the province. */
interface Shop extends Pick<ShopRecord, 'id' | 'shopname' | 'avatar' | 'city' | 'isself'> {
  /** How many users follow it. */
  fans: number
  /** What buyers have given it: for its goods as described, its service and its sending. */
  scores: { describe: number; service: number; logistics: number }
}

const shop = (id: number, shopname: string, city: string, more: Pick<Shop, 'fans' | 'scores'>): Shop => ({
  id,
  shopname,
  avatar: `/uploads/shop/${id}.png`,
  city,
  isself: id === 1 ? 1 : 0,
  ...more,
})

export const shops = state((): Shop[] => [
  shop(1, '萌宠生活馆', '上海市/上海市/青浦区', {
    fans: 12_840,
    scores: { describe: 4.9, service: 4.8, logistics: 4.8 },
  }),
  shop(2, '汪汪乐园', '浙江省/杭州市/余杭区', { fans: 3260, scores: { describe: 4.8, service: 4.7, logistics: 4.6 } }),
  shop(3, '毛球洗护', '四川省/成都市/武侯区', { fans: 1874, scores: { describe: 4.7, service: 4.9, logistics: 4.7 } }),
  shop(4, '宠爱动物医院', '广东省/广州市/天河区', {
    fans: 962,
    scores: { describe: 4.9, service: 4.9, logistics: 4.5 },
  }),
])

/** A buyer has as much weight as each of those before. */
export function rateShop({ scores }: Shop, given: Shop['scores'], buyersBefore: number) {
  for (const name of ['describe', 'service', 'logistics'] as const)
    scores[name] += (given[name] - scores[name]) / (buyersBefore + 1)
}

export const shownScore = (score: number) => Number(score.toFixed(2))

/** Where goods are sold. */
export const shopOf = ({ shop_id }: { shop_id: number }) => shops().find(({ id }) => id === shop_id)!
