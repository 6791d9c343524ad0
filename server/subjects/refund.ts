/*
 * Serves the requests about refunds of orders: reading them, previewing an amount, applying,
 * editing and closing. Preview and application both take their quote from `readTerms`, so the
 * amount shown and the limit checked later come from the same calculation on stored data. Applying
 * and editing both leave the refund in the state Asked and schedule `review`, which later refuses
 * it, pays it or passes it to the dispute code. Requests about group purchases are handed to their
 * own functions on the two endpoints that check for them.
 */
import { mostLetters, mostPictures } from '../../src/common/limits'
import { OrderState, OrderType } from '../../src/types/order'
import {
  REFUNDED_IN_CREDITS,
  RefundKind,
  RefundState,
  type RefundBreakdown,
  type RefundLogEntry,
  type RefundPayout,
  type RefundPreview,
  type ServiceRefund,
} from '../../src/types/refund'
import { VisitStatus } from '../../src/types/visit'
import { lettersLeft } from '../../src/common/letters'
import { bcadd, bcdiv, bcmin, bcmul, bcsub } from '../../src/common/decimal'
import { money } from '../../src/common/number'
import { orderTypeTexts } from '../../src/models/order'
import {
  canClose,
  canEdit,
  canRefundVisit,
  isRefundable,
  lacksAmount,
  reasonsFor,
  refundKind,
} from '../../src/models/refund'
import { ownRecord, pageOf, refuse, type Input } from '../base/call'
import { momentText } from '../base/time'
import { ownPictures } from '../base/uploads'
import { later } from '../base/world'
import type { Call, Routes } from '../records/call'
import { creditsWorth } from '../records/cards'
import { vuruRadaConfig } from '../records/config'
import { answerRefund, renewDeadline } from '../records/dispute-life'
import { applyForGroupRefund, groupRefundLimit } from '../records/goods-refund-life'
import { ownOrder, type Order } from '../records/order'
import { orderLine } from '../records/order-info'
import { assistant } from '../records/people'
import {
  reasonFields,
  isDisputed,
  isRunning,
  newRefund,
  addLogEntry,
  orderOf,
  refunds,
  refundsOf,
  refundTerms,
  refundTexts,
  type Refund,
} from '../records/refund'
import {
  closeRefund,
  reserveVisits,
  openRefund,
  payRefund,
  quoteFor,
  refusalOfServed,
  refuseRefund,
  visitsOf,
} from '../records/refund-life'
import { quoteVisits, freeCancellationCard, unusedCards, type RefundQuote } from '../records/refund-price'
import type { Counter } from '../records/statistics'

/**
 * The delay passed to `later` before `review` runs. Each application and each edit starts its own
 * delay, so several reviews can be pending for one refund.
 */
const REVIEW_SECONDS = 20

export const counters: Counter = ({ id }) => ({
  order: { customer: refunds().filter((refund) => refund.user_id === id && canClose(refund)).length },
})

const ownRefund = ({ input, user }: Call, field = 'id') => ownRecord(refunds(), input.number(field), user)

/* ---- reading ---- */

function breakdown(refund: Refund): RefundBreakdown {
  // A refund in credits keeps its total, but its price moves to another field. With a price of 80
  // and a coupon of 10, `priceTotal` is 90 either way; `price` is 80 and `refundInfoPrice` 0 for
  // money, and the reverse for credits.
  const { price, couponrice, cardVisits, inCredits, credits } = refund
  return {
    createtime_text: momentText(refund.createtime),
    agreetime_text: momentText(refund.agreetime),
    completetime_text: momentText(refund.completetime),
    priceTotal: bcadd(price, couponrice),
    couponrice,
    price: inCredits ? '0.00' : price,
    newRefundInfo: refund.payouts,
    autorefundcardnum: cardVisits,
    isautorefundcardnum: 0,
    autorefund: inCredits ? REFUNDED_IN_CREDITS : 0,
    refundInfoPrice: inCredits ? price : '0.00',
    orderrefundtemrtotalprice: creditsWorth(credits),
  }
}

/**
 * Replaces the dispute fields of a refund that isn't disputed, so the answer has the same shape
 * either way and whatever the refund itself holds in these fields stays out of it.
 */
const undisputedFields = { overduetime: 0, interventiontime: 0, intervention: 0, refusereason: '' }

function serviceRefund(refund: Refund, origin: string): ServiceRefund {
  const { id, order_id, state, type, reasonId, price, images, refund_content } = refund
  const order = orderOf(refund)
  const { image, title, difference } = orderLine(order)
  const { overduetime, interventiontime, intervention, refusereason } = isDisputed(refund) ? refund : undisputedFields
  // The order of the fields matters: the later `price` overrides the one from `breakdown`, which
  // is 0.00 for refunds in credits. `visitRefund` divides this full price among the visits.
  return {
    ...breakdown(refund),
    id,
    order_id,
    order_type: orderTypeTexts[order.ordertype],
    state,
    type,
    reason: reasonId,
    ...refundTexts(refund),
    price,
    pricetoamount: refund.toBalance,
    images: images.map((path) => `${origin}/cdn${path}`),
    refund_content,
    expressType: 0,
    refund_type: order.ordertype === OrderType.Transport ? 'business' : 'courier',
    goods: { image, title, difference },
    shopConfig: { returnAddr: vuruRadaConfig().config.integral_order_returnaddress },
    overduetime,
    interventiontime,
    intervention,
    refusereason,
  }
}

function listRefunds({ input, user, origin }: Call) {
  const types = input.list('order_type')
  // `filter` returns a new array, so sorting it leaves the stored order of the refunds alone. An
  // empty list of types matches no refund.
  const ownRefunds = refunds()
    .filter((refund) => refund.user_id === user.id && types.includes(orderTypeTexts[orderOf(refund).ordertype]))
    .sort((one, other) => other.createtime - one.createtime)
  return pageOf(ownRefunds, input, (refund) => serviceRefund(refund, origin))
}

/** Returns the part of each payout that lies between two running totals of all payouts. */
function payoutsBetween(payouts: RefundPayout[], start: string, end: string): RefundPayout[] {
  // `sum` is the running total up to the current payout. With payouts of 30 and 50 and the range
  // from 20 to 60, the first gives 30 − 20 = 10 and the second 60 − 30 = 30, together the 40 of
  // the range.
  let sum = 0
  return payouts.map((payout) => {
    const from = Math.max(Number(start), sum)
    sum += Number(payout.price)
    // A payout outside the range would get a negative part, so it is raised to 0. It stays in the
    // list with that price.
    return { ...payout, price: money(Math.max(0, Math.min(Number(end), sum) - from)) }
  })
}

/** Returns the refund of one visit, with only this visit's part of the amounts. */
function visitRefund({ input, user, origin }: Call): ServiceRefund {
  const id = input.number('servicechedule_id')
  // One visit can occur in several refunds, for example in a closed one and in the one that
  // replaced it. The last stored one counts.
  const refund = refunds().findLast(({ user_id, visits }) => user_id === user.id && visits.includes(id))
  if (!refund) refuse('退款记录不存在')
  const wholeRefund = serviceRefund(refund, origin)
  if (refund.visits.length < 2) return wholeRefund

  // A visit's part is what it adds to the refund of the visits before it. Visits that had started come first.
  const visits = visitsOf(refund)
    .map((visit, at) => ({ ...visit, status: refund.statusesBefore[at]! }))
    .sort((one, other) => other.status - one.status)
  // Quotes the first `count` visits under the conditions of this refund: what earlier refunds had
  // paid and the same annual card. The copies above carry the status from before the refund.
  // `statusesBefore` is matched by position, so it has to be read before the visits are sorted.
  const upTo = (count: number) =>
    quoteVisits(orderOf(refund), visits.slice(0, count), { paid: refund.earlier, asked: [] }, refund.annualCard)
  // Both parts are needed because the price of a refund includes what goes back to the balance.
  const sumOf = ({ price, toBalance }: RefundQuote) => bcadd(price, toBalance)
  const at = visits.findIndex((visit) => visit.id === id)
  // The bounds scale these quotes to the requested price. If the quotes are 60 before the visit,
  // 120 after it and 150 for all, and the refund is 100, the bounds are 40 and 80, so the visit
  // gets 40. Neighbouring visits share a rounded bound, so rounding loses nothing between them. If
  // the whole quote is 0, the divisor 1 prevents a division by zero.
  const [quoteBefore, quoteAfter, quoteOfAll] = [upTo(at), upTo(at + 1), upTo(visits.length)]
  // The user may have requested less than the highest amount.
  const [start = '', end = ''] = [quoteBefore, quoteAfter].map((quote) =>
    money(bcdiv(bcmul(wholeRefund.price, sumOf(quote)), Number(sumOf(quoteOfAll)) || 1)),
  )
  // Coupons are returned with the last visit, like extra payments for the order.
  const couponrice = at === visits.length - 1 ? wholeRefund.couponrice : '0.00'
  // Fields that aren't listed here keep the values of the whole refund. The credits of this visit
  // are those that the longer quote has beyond the shorter one, which relies on the list only
  // growing at its end as visits are added.
  return {
    ...wholeRefund,
    priceTotal: bcadd(bcsub(end, start), couponrice),
    couponrice,
    price: bcsub(end, start),
    newRefundInfo: payoutsBetween(wholeRefund.newRefundInfo, start, end),
    autorefundcardnum: quoteAfter.cardVisits - quoteBefore.cardVisits,
    orderrefundtemrtotalprice: creditsWorth(quoteAfter.credits.slice(quoteBefore.credits.length)),
  }
}

/** Newest first. */
const readLog = (call: Call): RefundLogEntry[] =>
  ownRefund(call)
    .log.toReversed()
    .map(({ id, person, createtime, content }) => ({
      id,
      avatar: person.avatar,
      name: person.nickname,
      createtime_text: momentText(createtime),
      content,
    }))

/* ---- applications ---- */

/** Returns the visits that the user can choose for a refund. */
const choosableVisits = ({ visits, ordertype, state }: Order) =>
  visits.filter(({ status }) => canRefundVisit(status, orderTypeTexts[ordertype], state))

/**
 * Quotes a refund of these visits, or of all open ones if there are no ids. If no visit is open, it quotes the served
 * ones.
 */
function termsFor(order: Order, visitIds: number[], wantsSparing: boolean): RefundQuote {
  if (order.state === OrderState.Refunding) refuse('该订单正在退款中，请勿重复申请')
  // An order with unused cards can be refunded even if `isRefundable` says no, but it must have
  // been paid like any other.
  const isCard = unusedCards(order).length > 0
  if (!order.paymenttime || !(isCard || isRefundable(order))) refuse('当前订单状态不能申请退款')

  const openVisits = choosableVisits(order)
  const offeredVisits = openVisits.length
    ? openVisits
    : order.visits.filter(({ status }) => status === VisitStatus.Served)
  // No ids means all offered visits. An order without visits ends up with an empty list here,
  // which is passed on to `quoteFor`.
  const visits = offeredVisits.filter(({ id }) => !visitIds.length || visitIds.includes(id))
  // An id that is no longer offered is refused, not dropped. Otherwise the user would get a quote
  // for fewer visits than they chose: with 4 and 5 on offer, a request for 4 and 9 would silently
  // become one for 4.
  if (visitIds.some((id) => !visits.some((visit) => visit.id === id))) refuse('所选服务日期已变动，请重新选择')
  return quoteFor(order, visits, wantsSparing)
}

/** Quotes the refund in the request, from the server's own records. */
function readTerms(call: Call): { order: Order; quote: RefundQuote } {
  const { input } = call
  const order = ownOrder(call, 'order_id')
  const visitIds = input.list('servicecheduleid').map(Number)
  const disputedRefund = refundsOf(order).find((refund) => isDisputed(refund) && isRunning(refund))
  if (!disputedRefund) return { order, quote: termsFor(order, visitIds, input.number('isyearcard') === 1) }

  // The user and the sitter settle one refund at a time. After a refusal, the same refund can be requested again.
  if (disputedRefund.state !== RefundState.Refused || visitIds.some((id) => !disputedRefund.visits.includes(id)))
    refuse('您正在和伴宠师协商退款，处理完后可以再申请')
  // The quote is rebuilt from the stored refund and not calculated again, so a repeated request
  // keeps the limit of the first one.
  const { visits, most, worth, kept, toBalance, cardVisits, credits, spent, annualCard } = disputedRefund
  // `most` includes the part for the balance, whereas the price of a quote doesn't. With a limit
  // of 100 and 30 for the balance, the price is 70, and `apply` adds the 30 again.
  const price = bcsub(most, toBalance)
  return { order, quote: { visits, worth, price, kept, toBalance, cardVisits, credits, spent, annualCard } }
}

function preview(call: Call): RefundPreview {
  const { order, quote } = readTerms(call)
  // Becomes the number of chosen visits, or a falsy value that turns into 0 below. An order with a
  // single visit gives 0 even if its id was sent.
  const hasChosen = order.visits.length > 1 && call.input.list('servicecheduleid').length
  return {
    pricetotal: quote.price,
    platformprice: quote.kept,
    pricetoamount: quote.toBalance,
    timecardnum: quote.cardVisits,
    forServiceTimes: hasChosen || 0,
  }
}

function readReason(input: Input, kind: RefundKind | undefined): number {
  // The accepted reasons depend on the kind of refund. `apply` derives the kind from the order,
  // while `edit` takes it from the request, so a reason that fits one kind can be refused for the
  // other.
  const reason = input.number('reason', -1)
  return reasonsFor(kind).some(({ id }) => id === reason) ? reason : refuse('请选择退款原因')
}

/** Reads the user's text and pictures. `keptPictures` are those that the refund already contains. */
function readExplanation({ input, user }: Call, keptPictures: string[] = []) {
  // Only text that is too long is refused here. `apply` itself insists that there is some.
  const refund_content = input.text('refund_content')
  if (lettersLeft(mostLetters.reason, refund_content) < 0) refuse(`退款理由不能超过${mostLetters.reason}字`)
  return {
    refund_content,
    images: ownPictures(user, input.list('images'), { most: mostPictures.reason, kept: keptPictures }),
  }
}

function readPrice(input: Input, field: string, mostPrice: string): string {
  const price = input.text(field)
  // The pattern admits plain amounts such as 12 or 12.5, but no sign, exponent or third decimal.
  // The conversions to numbers below rely on this.
  if (!/^\d{1,6}(\.\d{1,2})?$/.test(price) || lacksAmount(price, mostPrice)) refuse('请输入退款金额')
  if (Number(price) > Number(mostPrice)) refuse(`退款金额不能超过 ￥${mostPrice} 元`)
  return money(price)
}

/**
 * Decides a refund as the staff, who agree unless a visit was served or the text contains 驳回. A refund that the user
 * and the sitter settle between them goes to the sitter.
 */
function review(refund: Refund) {
  // The refund may have been closed or decided during the delay. Only one that is still waiting is
  // decided, so a second pending review does nothing after the first.
  if (refund.state !== RefundState.Asked) return
  if (isDisputed(refund)) return answerRefund(orderOf(refund), refund)
  // This is asked before the text is examined, so a served visit determines the reason for the
  // refusal even if the text would lead to one as well.
  const servedReason = refusalOfServed(refund)
  if (servedReason) refuseRefund(refund, servedReason, assistant, '对服务不满意，请联系客服')
  else if (refund.refund_content.includes('驳回')) refuseRefund(refund, '申请理由不够具体，请补充说明后重新提交')
  else payRefund(refund)
}

/**
 * Reads and checks the whole request before it changes any refund. If a check fails, the refused
 * refunds that the new one would replace are still open.
 */
function apply(call: Call) {
  const { input } = call
  const { order, quote } = readTerms(call)
  // A refused refund is replaced only if the new quote covers all its visits. One for the visits 1
  // and 2 stays if only 1 is requested now. A refund without visits always qualifies.
  const refusedRefunds = refundsOf(order).filter(
    (refund) => refund.state === RefundState.Refused && refund.visits.every((id) => quote.visits.includes(id)),
  )
  // A choice is required only if there is one to make. A refused refund that is still running
  // already determines its visits.
  const canChoose = order.visits.length > 1 && choosableVisits(order).length && !refusedRefunds.some(isRunning)
  if (canChoose && !input.list('servicecheduleid').length) refuse('请选择退订服务日期')
  // During a refund the order's own state no longer tells how far the service had got, so the
  // earlier state is preferred.
  const kind = refundKind(orderTypeTexts[order.ordertype], order.stateBeforeRefund ?? order.state)
  const wish = {
    reasonId: readReason(input, kind),
    ...readExplanation(call),
    isVisible: input.number('isvisible', 1) === 1,
  }
  if (!wish.refund_content) refuse('请填写退款理由')
  // If the quote has no price, the user needn't enter an amount, for example when everything goes
  // back to the balance.
  const price = Number(quote.price) ? readPrice(input, 'money', quote.price) : '0.00'

  // The new refund replaces them.
  for (const refund of refusedRefunds) closeRefund(refund)
  const refund = newRefund(order, quote, wish)
  // The user enters the amount without the balance part. Asking for 50 of a price of 70, with 30
  // for the balance, makes a refund of 80.
  refund.price = bcadd(price, quote.toBalance)
  openRefund(refund)
  later(REVIEW_SECONDS, () => review(refund))
  return { refund_id: refund.id }
}

/** Quotes a refused refund again, since the order has gone on in the meantime. */
function renewedTerms(refund: Refund) {
  // A positive `annualCard` shows that the card was used for this refund, so the new quote asks
  // for the same. If a visit can't be refunded any more, `termsFor` refuses the edit.
  const order = orderOf(refund)
  return refundTerms(order, termsFor(order, refund.visits, refund.annualCard > 0))
}

function edit(call: Call) {
  const refund = ownRefund(call)
  if (!canEdit(refund)) refuse('退款已处理，不能再修改')
  // Has to be read before the state is overwritten below, because the visits are reserved again
  // depending on it.
  const wasRunning = isRunning(refund)
  const terms = wasRunning ? refund : renewedTerms(refund)
  const type = call.input.number('type') ? RefundKind.Accepted : RefundKind.NotAccepted
  const askedPrice = readPrice(call.input, 'price', terms.most)
  // The user's amount refers to the limit at the time of the refusal. What was added to the limit since then is
  // refunded too.
  const addedPrice = bcsub(terms.most, refund.most)
  // If the limit rose from 100 to 120, a request for 90 becomes 110, and one for 115 is capped at
  // 120. If the limit fell, the amount stays as entered, since `readPrice` has already held it to
  // the new limit.
  const price = Number(addedPrice) > 0 ? bcmin(terms.most, bcadd(askedPrice, addedPrice)) : askedPrice
  // Unlike in an application, the amount here includes the balance part, so it can't be lower than
  // that.
  if (Number(price) < Number(terms.toBalance)) refuse(`退款金额不能低于转入余额的 ￥${terms.toBalance} 元`)
  // The reason and the explanation are read while the new values are being collected, so a refusal
  // there leaves the refund unchanged. The fields after `terms` override it, which matters for a
  // running refund, whose terms are the refund itself.
  Object.assign(refund, {
    ...terms,
    type,
    ...reasonFields(readReason(call.input, type)),
    price,
    ...readExplanation(call, refund.images),
    state: RefundState.Asked,
  })
  // A refund that was still running has kept its visits reserved. The others need them again,
  // under the new terms.
  if (!wasRunning) reserveVisits(refund)
  addLogEntry(refund, call.user, '修改了退款申请')
  if (isDisputed(refund)) renewDeadline(orderOf(refund), refund)
  later(REVIEW_SECONDS, () => review(refund))
  return refund.id
}

function close(call: Call) {
  const refund = ownRefund(call)
  if (!canClose(refund)) refuse('退款已处理，不能再关闭')
  closeRefund(refund)
}

/**
 * Returns whether the request is about goods that were bought in a group. Their refunds are separate, but use the same
 * endpoints.
 */
const isGroup = ({ input }: Call) => input.text('order_type') === 'groups'

/**
 * Both endpoints for closing, one GET and one POST, lead to the same function.
 */
export const routes: Routes = {
  'GET /v1/rededa.store.order.refund/refundlist': listRefunds,
  'GET /v2/rededa.store.order.refund/getrefundinfo': (call) => serviceRefund(ownRefund(call), call.origin),
  'GET /v2/rededa.store.order.refund/getRefundDetailByServicecheduleId': visitRefund,
  'GET /v1/rededa.store.order.refund/getrefundlog': readLog,

  'POST /v1/rededa.store.order.refund/calculatePriceBeforeRefund': (call) =>
    isGroup(call) ? groupRefundLimit(call) : preview(call),
  'POST /v1/rededa.store.order.refund/getOrderRefundNum': (call) => ({
    isUserCard: Boolean(freeCancellationCard(ownOrder(call, 'order_id'))),
  }),
  'POST /v1/rededa.store.order.refund/addapply': (call) => (isGroup(call) ? applyForGroupRefund(call) : apply(call)),
  'POST /v1/rededa.store.order.refund/editrefund': edit,
  'GET /v1/rededa.store.order.refund/closerefund': close,
  'POST /v1/rededa.store.order.refund/close': close,
}
