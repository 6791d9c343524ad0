import type { ShopRecord } from '../../src/types/shop'
import { state } from '../base/world'

/** A merchant's shop. Its city is where it sends from, with the province. */
type Shop = Pick<ShopRecord, 'id' | 'shopname' | 'avatar' | 'city'>

const shop = (id: number, shopname: string, city: string): Shop => ({
  id,
  shopname,
  avatar: `/uploads/shop/${id}.png`,
  city,
})

export const shops = state((): Shop[] => [
  shop(1, '萌宠生活馆', '上海'),
  shop(2, '汪汪乐园', '浙江杭州'),
  shop(3, '毛球洗护', '四川成都'),
  shop(4, '宠爱动物医院', '广东广州'),
])

/** Where goods are sold. */
export const shopOf = ({ shop_id }: { shop_id: number }) => shops().find(({ id }) => id === shop_id)!
