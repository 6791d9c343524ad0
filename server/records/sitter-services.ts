import type { KeptGoods } from '../../src/types/favourites'
import { state } from '../base/world'

/** A service that a sitter offers in his or her own name. */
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
  service(1, 1001, '苏晴上门喂猫｜胆小猫慢热型，10 年铲屎经验', '/uploads/scene/1.png', '66.00'),
  service(2, 1002, '滨江晨跑遛狗，大型犬也遛得动', '/uploads/scene/2.png', '88.00'),
  service(3, 1003, '家庭寄养，家里只有一只佛系老猫', '/uploads/scene/5.png', '128.00'),
  service(4, 1001, '幼猫喂奶与保温照看', '/uploads/scene/24.png', '98.00', 2),
  service(5, 1002, '周末郊外遛狗团', '/uploads/scene/9.png', '158.00', 3),
  service(6, 1003, '上门剃毛造型', '/uploads/scene/12.png', '108.00', 0),
])
