import type { OrderState } from '@/models/order'

/** An order as short lists show it. */
export interface OrderRow {
  id: number
  order_no: string
  state: OrderState
  state_text: string
  goods: { image: string; title: string; price: string }[]
}

/** A sitter who has served the user before. */
export interface FormerSitter {
  /** Of the sitter's account. */
  id: number
  avatar: string
  nickname: string
  bio: string
}
