import type { SmsStep } from './account'
import type { AddressRecord } from './address'
import type { PayoutAccount } from './bank'
import type { AdditionalDraft, BookingDraft, ServiceMode, ServiceModeOptions, SitterChoiceLists } from './booking'
import type { CartCheckoutLine } from './cart'
import type { CodePayment, PayableOrder, Transfer } from './cashier'
import type { SitterGoods } from './catalogue-goods'
import type { ChatContents } from './chat'
import type { Dynamic } from './dynamic'
import type { GoodsPurchase } from './goods-refund'
import type { GroupOrderDraft } from './groups'
import type { PointsPurchase } from './points-refund'
import type { RefundApplyInput } from './refund'
import type { TransportHallOrder } from './transport'
import type { PriceQuestion, TransportFormField } from './transport-hall'
import type { OrderVisit } from './visit'
import type { MoneyLogEntry } from './wallet'

/** What the success page tells: "pay" is the user's own payment, "payReplace" one for a friend. */
export type Done =
  | 'pay'
  | 'payReplace'
  | 'comment'
  | 'feedback'
  | 'withdraw'
  | 'recharge'
  | 'complaint'
  | 'find'
  | 'fine'
  | 'transport'
  | 'exchange'

/**
 * What a page hands to the next one beside its address, because no link may say it: records, amounts and codes to scan.
 */
export interface Given {
  /** The headline of the page. Texts, albums and categories of goods also take it from their address. */
  title?: string
  done?: Done
  /** The user has read the warning of strangers who want their orders paid. */
  isWarned?: boolean
  /** The visit that the page begins with, of an order that has several. */
  visit?: Pick<OrderVisit, 'servicedate' | 'doortime'>
  /** What is on the poster that is made, and where its code leads. */
  poster?: { text: string; images: string[]; url: string }
  /** The goods or the order that a chat is about. */
  goods?: ChatContents['goods'] | ChatContents['order']
  /** The chat partner, as far as it is known. `username` is the partner's own name, where the user gave another. */
  partner?: { name: string; avatar: string; username?: string }

  /* what a login has asked for */
  mobile?: string
  sms?: SmsStep

  /* what is booked or bought */
  drafts?: BookingDraft[]
  addition?: AdditionalDraft
  cartLines?: CartCheckoutLine[]
  groupDrafts?: GroupOrderDraft[]
  sitterGoods?: SitterGoods
  sitterChoice?: SitterChoiceLists
  serviceModes?: ServiceModeOptions
  serviceMode?: ServiceMode
  transportFields?: TransportFormField[]
  hallOrder?: TransportHallOrder
  priceQuestion?: PriceQuestion

  /* what is paid or paid back */
  orders?: PayableOrder[]
  code?: CodePayment
  transfer?: Transfer
  /** Which offer of a carrier is taken, and for which way. */
  offer?: { order_offer_id: number; shippingway_id: number }
  refundOf?: RefundApplyInput
  purchase?: GoodsPurchase
  pointsPurchase?: PointsPurchase

  /* what is the user's */
  account?: PayoutAccount
  address?: AddressRecord
  bill?: MoneyLogEntry
  dynamic?: Dynamic
}
