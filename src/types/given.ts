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

/** The message of the success page. "pay" is for a payment of one's own, "payReplace" for a payment for a friend. */
export type SuccessMessage =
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
 * What a page passes to the next page besides its address: records, amounts and QR codes, which links must not contain.
 */
export interface Given {
  /** The page title. Texts, albums and categories of goods also read it from their address. */
  title?: string
  done?: SuccessMessage
  /** The user has read the warning about strangers who ask others to pay their orders. */
  isWarned?: boolean
  /** The visit to show first, for an order with several visits. */
  visit?: Pick<OrderVisit, 'servicedate' | 'doortime'>
  /** The content of the poster to draw, and the address in its QR code. */
  poster?: { text: string; images: string[]; url: string }
  /** The goods or the order that a chat is about. */
  goods?: ChatContents['goods'] | ChatContents['order']
  /** What is known about the chat partner. `username` is the partner's real name if the user has given another one. */
  partner?: { name: string; avatar: string; username?: string }

  /* login */
  mobile?: string
  sms?: SmsStep

  /* bookings and purchases */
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

  /* payments and refunds */
  orders?: PayableOrder[]
  code?: CodePayment
  transfer?: Transfer
  /** The accepted offer of a carrier, and the chosen way of shipping. */
  offer?: { order_offer_id: number; shippingway_id: number }
  refundOf?: RefundApplyInput
  purchase?: GoodsPurchase
  pointsPurchase?: PointsPurchase

  /* records of the user */
  account?: PayoutAccount
  address?: AddressRecord
  bill?: MoneyLogEntry
  dynamic?: Dynamic
}
