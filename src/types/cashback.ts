import type { AssistanceActivity } from './promote'
import type { MoneyLogEntry } from './wallet'

/** What an order brings back once friends have helped. */
export interface OrderCashback extends AssistanceActivity {
  id: number
  /** 1 once it has reached the balance, by that bill. */
  isturnrider: 0 | 1
  moneylog: MoneyLogEntry | null
}

export interface CashbackOrderRow extends Pick<OrderCashback, 'price' | 'status' | 'receive' | 'isturnrider'> {
  good: { order_id: number; image: string; title: string; difference: string; price: string; number: number }
}
