import type { KeptGoods } from '../../src/types/favourites'
import { state } from '../base/world'

/** A service that a sitter offers in his or her own name. Its number tells it from the platform's, beside which it lies in a cart. */
export interface SitterService extends KeptGoods {
  user_id: number
}

const service = (id: number, user_id: number, title: string, thumb: string, price: string, status = 1) => ({
  id,
  user_id,
  title,
  thumb,
  goods_price_min: price,
  status,
})

export const sitterServices = state((): SitterService[] => [
  service(10001, 1001, '苏晴上门喂猫｜胆小猫慢热型，10 年铲屎经验', '/uploads/scene/1.png', '66.00'),
  service(10002, 1002, '滨江晨跑遛狗，大型犬也遛得动', '/uploads/scene/2.png', '88.00'),
  service(10003, 1003, '家庭寄养，家里只有一只佛系老猫', '/uploads/scene/5.png', '128.00'),
  service(10004, 1001, '幼猫喂奶与保温照看', '/uploads/scene/24.png', '98.00', 2),
  service(10005, 1002, '周末郊外遛狗团', '/uploads/scene/9.png', '158.00', 3),
  service(10006, 1003, '上门剃毛造型', '/uploads/scene/12.png', '108.00', 0),
])
