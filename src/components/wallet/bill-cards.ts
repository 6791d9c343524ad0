/*
 * Turns an entry of the money log into cards of labelled values. simpleCard needs nothing but the
 * entry, while loadCards requests the record behind it and chooses the builder of the facts by the
 * entry's type. The builders share small helpers that format prices and times and leave out facts
 * that don't apply. The order of the facts in each array is the order in which a card holds them.
 */
import { getBillOrders, getBillPayout, getBillRefund, getBillTopUp } from '@/api/wallet'
import { money, type Decimal } from '@/common/number'
import { platformTime } from '@/common/time'
import { bankName } from '@/models/bank'
import { goodsRefundChoices } from '@/models/goods-refund'
import { refundKinds, refundReasons } from '@/models/refund'
import { withSign, withdrawalStates } from '@/models/wallet'
import { address } from '@/platform/pages'
import type { BillOrder, BillRefund, BillTopUp, MoneyLogEntry, WithdrawalRecord } from '@/types/wallet'

/** A labelled value of a bill or a withdrawal. */
export type Fact = [label: string, value: string]

const priceFact = (label: string, amount: Decimal): Fact => [label, `¥${money(amount)}`]
const timeFact = (label: string, seconds: number): Fact => [label, platformTime(seconds)]
/**
 * Made to be spread into a list, where an empty array adds nothing. The facts are arguments and so
 * are built before the condition is tested: an expression passed here runs even when its fact is
 * left out, and must not throw on a missing value.
 */
const factsIf = (condition: unknown, ...facts: Fact[]) => (condition ? facts : [])

const balance = ({ after, before }: Pick<MoneyLogEntry, 'after' | 'before'>) => [
  ...factsIf(after, priceFact('变动后', after)),
  ...factsIf(before, priceFact('变动前', before)),
]

const changeFacts = (bill: MoneyLogEntry): Fact[] => [...balance(bill), timeFact('时间', bill.createtime)]

const orderFacts = (bill: MoneyLogEntry, { pay, paymenttime_text, createtime_text }: BillOrder): Fact[] => {
  // Group orders show their order price, trade number and freight, but no balance. The other types
  // end with the balance before and after and the time of the entry instead.
  const isGroup = bill.type === 'groups'
  return [
    ['订单号', pay.order_no],
    ['交易号', pay.pay_no],
    ...factsIf(isGroup, priceFact('订单价格', pay.order_price)),
    ['支付方式', bill.memo],
    ...factsIf(isGroup, ['交易订单号', pay.trade_no ?? '']),
    priceFact('实际支付', pay.actual_payment),
    ['支付时间', paymenttime_text],
    ...factsIf(isGroup, priceFact('快递费', pay.freight_price)),
    priceFact('优惠金额', pay.discount_price),
    priceFact('总金额', pay.total_amount),
    ['交易时间', createtime_text],
    ...factsIf(!isGroup, ...changeFacts(bill)),
  ]
}

const topUpFacts = (bill: MoneyLogEntry, { orderid, paytype, memo }: BillTopUp): Fact[] => [
  ['状态', '充值成功'],
  ['订单号', orderid],
  ['支付类型', bankName(paytype)],
  ['交易号', memo],
  ...balance(bill),
  timeFact('充值时间', bill.createtime),
]

export const withdrawalFacts = (record: Omit<WithdrawalRecord, 'id'>): Fact[] => [
  ['状态', `提现${withdrawalStates[record.status] ?? ''}`],
  priceFact('提现金额', record.money),
  priceFact('服务费', record.handingfee),
  ...factsIf(record.status === 'successed' && record.transfertime, timeFact('转账时间', record.transfertime)),
  ...factsIf(record.status === 'rejected' && record.memo, ['拒绝理由', record.memo]),
  ['类型', bankName(record.type)],
  ['账号', record.account],
  ['交易号', record.orderid],
  ...balance(record),
  timeFact('提交时间', record.createtime),
]

/** The refund pages for goods, by the kind that precedes the number in `service_ids`. */
const goodsPages: Record<string, string> = {
  integral: '/pages/petservices/refund/integral/order_refund_detail',
  groups: '/pages/user/refund/details',
}
/**
 * Doubles as the test for a goods refund. 'groups:12' gives 'groups' and its page; a plain 12
 * becomes '12', which has no page, so the result is undefined and callers fall back to services.
 */
const goodsPage = ({ service_ids }: MoneyLogEntry) => goodsPages[String(service_ids).split(':')[0] ?? '']

const refundPage = (bill: MoneyLogEntry, { refund: { id } }: BillRefund) =>
  address(goodsPage(bill) ?? '/pages/petservices/refund/details', { id })

const goodsNames = { types: ['无需退货', '退货退款'], reasons: goodsRefundChoices.reason }
/**
 * The names are looked up by position, so the order of refundKinds and refundReasons has to match
 * the numbers in the refund record.
 */
const serviceNames = { types: refundKinds.map(({ name }) => name), reasons: refundReasons.map(({ name }) => name) }

/**
 * An index that no array has: looking it up gives undefined, which becomes an empty text for the
 * type.
 */
const NONE = -1

function refundFacts(bill: MoneyLogEntry, { refund, order_no, createtime_text, paymenttime_text }: BillRefund): Fact[] {
  const { types, reasons } = goodsPage(bill) ? goodsNames : serviceNames
  const { reason = NONE } = refund
  // Reason 0 is the first entry of the list, so the reason is compared with 0 below instead of
  // being tested for truth. A missing reason is -1 and drops the line.
  return [
    ['订单号', order_no],
    ['下单时间', createtime_text],
    ['支付时间', paymenttime_text],
    priceFact('退款金额', refund.price),
    ['退款类型', types[refund.type ?? NONE] ?? ''],
    ...factsIf(reason >= 0, ['退款理由', reasons[reason] ?? '']),
    ...factsIf(refund.createtime, timeFact('创建时间', refund.createtime)),
    ...factsIf(refund.completetime, timeFact('退款时间', refund.completetime)),
  ]
}

interface BillCard {
  title?: string
  amount?: string
  goods?: BillOrder['goods']
  facts: Fact[]
  /** The address of the refund's page. */
  refund?: string
}

/**
 * Here money is the amount of the entry and hides the imported formatter of the same name.
 */
const titleAndAmount = ({ memo, money }: MoneyLogEntry) => ({ title: memo, amount: withSign(money) })

/** Returns the card that is shown without any request. */
export const simpleCard = (bill: MoneyLogEntry): BillCard => ({ ...titleAndAmount(bill), facts: changeFacts(bill) })

/** Loads the records behind a bill and returns their cards. Some kinds of bills have none. */
export async function loadCards(bill: MoneyLogEntry): Promise<BillCard[]> {
  const head = titleAndAmount(bill)
  // An entry without service_ids makes the value falsy, matches no case and gets an empty list
  // without a request, just like an unlisted type.
  switch (bill.service_ids && bill.type) {
    case 'pay':
    case 'couriercomment':
    case 'courierfine':
    case 'groups':
      // One entry can stand for several orders, and each gets its own card. These cards carry
      // goods in place of a title and an amount.
      return (await getBillOrders(bill)).map((order) => ({ goods: order.goods, facts: orderFacts(bill, order) }))
    case 'recharge':
      return [{ ...head, facts: topUpFacts(bill, await getBillTopUp(bill)) }]
    case 'withdraw':
      // Fields of the payout replace those of the same name in the entry; what the payout lacks
      // still comes from the entry.
      return [{ ...head, facts: withdrawalFacts({ ...bill, ...(await getBillPayout(bill)) }) }]
    case 'refund': {
      const refund = await getBillRefund(bill)
      return [{ ...head, facts: refundFacts(bill, refund), refund: refundPage(bill, refund) }]
    }
    default:
      return []
  }
}
