import { state } from '../base/world'

/** A purchase in a group, which is made once the group is full. */
export interface GroupOrder {
  id: number
  user_id: number
  order_no: string
  title: string
  /** 1 until it is paid, then 2 until the group is full. */
  state: number
  price: string
  /** 0 until it is paid. */
  paymenttime: number
}

const order = (id: number, title: string, price: string): GroupOrder => ({
  id,
  user_id: 1,
  order_no: `T20261220000${id}`,
  title,
  state: 1,
  price,
  paymenttime: 0,
})

export const groupOrders = state(() => [
  order(1, '冻干鸡肉粒 3人团', '39.90'),
  order(2, '豆腐猫砂 5人团', '888.00'),
  { ...order(3, '宠物湿巾 3人团', '28.00'), state: 2, paymenttime: Math.floor(Date.now() / 1000) - 18 * 86_400 },
])
