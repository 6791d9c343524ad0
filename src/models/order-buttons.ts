/*
 * Decides which buttons an order in a list gets and which of them stand out. `orderButtons`
 * prepares pairs of a condition and a button that several states share, then picks the pairs for
 * the order's state, with separate rules for transport orders. `shownButtons` keeps the buttons
 * whose condition is truthy, in the order given, so the order of the pairs is the order of the
 * result.
 */
import { OrderCashbackState, OrderState, OrderType, type ListedOrder } from '@/types/order'
import { canCommentAgain, hasReport } from './order'

/**
 * An action can have several texts: `contact` is used for sitters and merchants, `comment` for
 * first and further reviews.
 */
export type OrderAction =
  'address' | 'cancel' | 'pay' | 'cashback' | 'contact' | 'confirm' | 'report' | 'look' | 'comment' | 'quotations'

export interface OrderButton {
  action: OrderAction
  text: string
}

export const button = (action: OrderAction, text: string): OrderButton => ({ action, text })

const address = button('address', '修改地址')
const confirm = button('confirm', '确认服务完成')
const look = button('look', '查看评价')
const commentAgain = button('comment', '再次评价')

/**
 * Any other cashback state falls back to 领返现 in `orderButtons`.
 */
const cashbackTexts: Partial<Record<OrderCashbackState, string>> = {
  [OrderCashbackState.Claimed]: '待返现',
  [OrderCashbackState.Paid]: '已到账',
}

/** Returns the buttons whose condition is met. */
const shownButtons = (buttons: [isShown: unknown, button: OrderButton][]) =>
  buttons.flatMap(([isShown, button]) => (isShown ? button : []))

/** Returns the buttons of an order in a list. `hasCashback` is set if the platform offers cashback. */
export function orderButtons(order: ListedOrder, { hasCashback = false } = {}): OrderButton[] {
  const { state, ordertype, iscomment, peisongid, isaddress, orderid, isaddtip } = order
  const isTransport = ordertype === OrderType.Transport
  // An order without goods counts as no year card, as `goods[0]` is then `undefined`.
  const isYearCard = !!order.goods[0]?.yearcard
  const cashback: [unknown, OrderButton] = [
    hasCashback && ordertype !== OrderType.Sitter,
    button('cashback', cashbackTexts[order.cashback] ?? '领返现'),
  ]
  const contact = button('contact', '联系宠托师')
  const carrier = button('contact', '联系商家')
  const report: [unknown, OrderButton] = [hasReport(order), button('report', '服务报告')]
  // A reviewed order can have two of these buttons: with `iscomment` 2 and `iscommentnum` 1 it
  // gets 查看评价 and 再次评价, with `iscommentnum` 2 just the former.
  const comments: [unknown, OrderButton][] = [
    [iscomment, look],
    [!iscomment && state === OrderState.Completed, button('comment', '评价订单')],
    [canCommentAgain(order), commentAgain],
  ]

  if (isTransport) {
    // Payment and quotations exclude each other through `orderid`. With two offers, an unpaid
    // order gets 查看报价 if `orderid` is 0, and 立即支付 if it is 9.
    const pay: [unknown, OrderButton] = [orderid, button('pay', '立即支付')]
    const quotations = button('quotations', '查看报价')
    const hasOffers = order.OrderOfferResNum > 0 && !orderid
    const contactOnceReviewed: [unknown, OrderButton] = [iscomment && !isYearCard, contact]
    switch (state) {
      case OrderState.Unpaid:
      case OrderState.Assigned:
        return shownButtons([[true, button('cancel', '取消订单')], [hasOffers, quotations], pay])
      case OrderState.Paid:
        // A set `peisongid` adds the contact button and hides the quotations, even if there are
        // offers.
        return shownButtons([[peisongid, carrier], [hasOffers && !peisongid, quotations], pay])
      case OrderState.Serving:
        return shownButtons([cashback, [true, carrier], [true, confirm]])
      case OrderState.Served:
        return shownButtons([cashback, report, [true, carrier], [true, confirm]])
      case OrderState.Completed:
        return shownButtons([cashback, report, ...comments, contactOnceReviewed])
      case OrderState.Refunding:
        return shownButtons([...comments, contactOnceReviewed])
      default:
        return []
    }
  }

  const isMovable = !isYearCard && isaddress === 0
  switch (state) {
    case OrderState.Unpaid:
      // The address button of a movable order disappears here only if `orderid` is set and
      // `isaddtip` is exactly 0.
      return shownButtons([
        [isMovable && !(orderid && isaddtip === 0), address],
        [true, button('cancel', '取消订单')],
        [true, button('pay', '立即支付')],
      ])
    case OrderState.Paid:
    case OrderState.Dispatching:
    case OrderState.Assigned:
      // If the address can't be changed, the cashback button goes too: a paid order with
      // `isaddress` 1 has an empty list.
      return isMovable ? shownButtons([cashback, [true, address]]) : []
    case OrderState.Accepted:
      return shownButtons([cashback, [true, contact]])
    case OrderState.OnTheWay:
    case OrderState.Serving:
      return shownButtons([cashback, [true, contact], [true, confirm]])
    case OrderState.Served:
      return shownButtons([cashback, report, [peisongid, contact], [true, confirm]])
    case OrderState.Completed:
      // A completed year card has no buttons at all, not even for its report.
      return isYearCard ? [] : shownButtons([cashback, report, ...comments, [true, contact]])
    case OrderState.Refunding:
      // Either condition is enough, so a year card keeps the contact button here if `peisongid` is
      // set.
      return shownButtons([...comments, [(iscomment && !isYearCard) || peisongid, contact]])
    default:
      return []
  }
}

/** Returns whether a button is highlighted as the next step. Confirming isn't, until all visits are done. */
export const isNextStep = (action: OrderAction, { state, iscomment }: ListedOrder) =>
  action === 'pay' ||
  action === 'quotations' ||
  (action === 'confirm' && state === OrderState.Served) ||
  (action === 'comment' && !iscomment)

/** Returns whether an order has a menu for complaints. */
export const hasMenu = ({ state }: ListedOrder) =>
  !([OrderState.Unpaid, OrderState.Cancelled, OrderState.Refunded, OrderState.Refunding] as OrderState[]).includes(
    state,
  )
