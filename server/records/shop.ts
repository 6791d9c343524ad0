import { ShopKind, type ShopRecord } from '../../src/types/shop'
import { nextId } from '../base/call'
import { state } from '../base/world'

/** A merchant's shop. `city` is the place from which it ships, with province and district. */
export interface Shop extends Pick<
  ShopRecord,
  'id' | 'user_id' | 'shopname' | 'avatar' | 'city' | 'bio' | 'isself' | 'state' | 'islive'
> {
  /** The number of followers without a record in `follows`. */
  fans: number
  /** The average ratings by buyers, for the description of the goods, the service and the shipping. */
  scores: { describe: number; service: number; logistics: number }
  /** Whether the shop is closed. Orders still refer to it. */
  isClosed?: boolean
}

const shop = (
  id: number,
  user_id: number,
  shopname: string,
  city: string,
  fans: number,
  [describe = 5, service = 5, logistics = 5]: number[],
  fields: Pick<Shop, 'bio'> & Partial<Shop>,
): Shop => ({
  id,
  user_id,
  shopname,
  avatar: `/uploads/shop/${id}.png`,
  city,
  fans,
  scores: { describe, service, logistics },
  isself: 0,
  state: ShopKind.Company,
  islive: 0,
  ...fields,
})

export const shops = state((): Shop[] => [
  shop(1, 3101, '萌宠生活馆', '上海市/上海市/青浦区', 12_840, [4.9, 4.8, 4.8], {
    bio: '自己家毛孩子用过的才上架',
    isself: 1,
  }),
  shop(2, 4, '汪汪乐园', '浙江省/杭州市/余杭区', 3260, [4.8, 4.7, 4.6], {
    bio: '大狗小狗都能玩的牵引与玩具',
    state: ShopKind.Person,
    islive: 1,
  }),
  shop(3, 3102, '毛球洗护', '四川省/成都市/武侯区', 1874, [4.7, 4.9, 4.7], {
    bio: '温和洗护，毛孩子不怕洗澡',
    state: ShopKind.Flagship,
  }),
  shop(4, 3103, '宠爱动物医院', '广东省/广州市/天河区', 962, [4.9, 4.9, 4.5], { bio: '' }),
])

/** Adds a buyer's rating to the averages, with the same weight as each earlier one. */
export function rateShop({ scores }: Shop, givenScores: Shop['scores'], buyersBefore: number) {
  for (const name of ['describe', 'service', 'logistics'] as const)
    scores[name] += (givenScores[name] - scores[name]) / (buyersBefore + 1)
}

export const roundedScore = (score: number) => Number(score.toFixed(2))

export const shopOf = ({ shop_id }: { shop_id: number }) => shops().find(({ id }) => id === shop_id)!

export const openShops = () => shops().filter(({ isClosed }) => !isClosed)

export const ownShop = (userId: number) => openShops().find(({ user_id }) => user_id === userId)

/** Adds a shop, whose goods are shipped from the platform's own warehouse. */
export function addShop(user_id: number, name: string, { avatar, state }: Pick<Shop, 'avatar' | 'state'>): Shop {
  const newShop = shop(nextId(), user_id, name, '上海市/上海市/青浦区', 0, [], {
    avatar,
    state,
    bio: '小店新开张，欢迎常来看看',
    islive: 1,
  })
  shops().push(newShop)
  return newShop
}
