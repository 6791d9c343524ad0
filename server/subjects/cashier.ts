/*
 * Takes payments for a user's own orders, for orders that a friend has asked to have paid, and for
 * transfers between users, and draws QR codes. For own orders, paySummary hands out a token, and
 * readTicket later turns it back into the ticket that payOrders charges. A friend's request needs
 * no such first step, since readShare builds the ticket from the token in paymentRequests. A
 * transfer has no ticket either: it goes straight to charge, with a callback that credits the
 * receiver.
 */
import type { SharedOrder } from '../../src/types/cashier'
import { money } from '../../src/common/number'
import { parseAmount } from '../../src/models/wallet'
import { refuse } from '../base/call'
import { state } from '../base/world'
import { drawCode } from '../pictures/code'
import { accountById } from '../records/account'
import type { Call, Routes } from '../records/call'
import { charge, payOrders, readTicket, paySummary, ticketFor, type Ticket } from '../records/cashier'
import { deliverTransfer } from '../records/chat'
import { orders, stateText, thumbOf, unitPrice } from '../records/order'
import { isAgent, personOf } from '../records/people'
import { changeBalance } from '../records/wallet'

/** Orders that users have asked friends to pay, by token. Such requests are made outside the app. */
const paymentRequests = state(
  () =>
    new Map([
      ['share-maomao', { id: 1, user_id: 1, order_ids: [1] }],
      ['share-juzuo', { id: 2, user_id: 2004, order_ids: [202] }],
    ]),
)

/**
 * The input must name both the token and the id of the request, which differs from the ids of its
 * orders: share-juzuo with order_id 2 leads to order 202. The ticket is made out for the user who
 * asked, while the call that is charged belongs to the friend.
 */
function readShare({ input }: Call) {
  const share = paymentRequests().get(input.text('token'))
  // With an unknown token, share is undefined and its id can't equal a number, so this one check
  // covers both a wrong token and a wrong id.
  if (share?.id !== input.number('order_id')) refuse('代付订单不存在或已失效')
  const sharedOrders = orders().filter(({ id }) => share.order_ids.includes(id))
  return { sharedOrders, ticket: ticketFor('goods', share.user_id, sharedOrders) }
}

function getShareOrder(call: Call): SharedOrder {
  const { sharedOrders, ticket } = readShare(call)
  // The person shown is the one who asked for the payment, not the one who is looking at it.
  const { id, avatar, nickname } = personOf(ticket.user_id) ?? refuse('对方账号已注销')
  return {
    user: { id, avatar, nickname },
    tip: '我在 Tovimo 预约了宠物服务，帮我付一下吧～',
    tip1: '好友付款后，订单会自动开始安排服务',
    tip2: '付款后如订单退款，款项将退回您的账户',
    totalPrice: ticket.price,
    order: sharedOrders.map((order) => ({
      ordertype: order.ordertype,
      state: order.state,
      state_text: stateText(order),
    })),
    orderGoods: sharedOrders.map((order) => ({
      image: thumbOf(order),
      title: order.title,
      price: unitPrice(order),
      number: order.number,
    })),
  }
}

function transfer(call: Call) {
  const { input, user } = call
  if (user.status !== 'normal') refuse('账号封禁期间不能转账')
  // An amount that can't be parsed, or is zero, ends in the refusal. The result is formatted once,
  // so that the charge, the credit and the chat message all use the same text.
  const amount = money(parseAmount(input.text('money')) || refuse('转账金额有误，请核对无误后发起转账'))
  const receiver = personOf(input.number('to_user_id'))
  if (!receiver || receiver.id === user.id || isAgent(receiver.id)) refuse('不能转账给该用户')
  return charge(call, {
    amount,
    subject: `转账给${receiver.nickname}`,
    bill: { type: 'sys', memo: `转账给${receiver.nickname}`, service_ids: '' },
    // Runs when the payment has gone through, which may be in a later request than this one. The
    // amount and the receiver stay those that were checked above.
    paid() {
      // A payment app may confirm a payment long after it was requested.
      if (!personOf(receiver.id)) refuse('对方账号已注销，无法转账')
      // Sitters have their balance in an app of their own.
      const account = accountById(receiver.id)
      // A receiver without an account here gets no balance entry, but the chat message below is
      // still delivered.
      if (account) changeBalance(account, amount, { type: 'sys', memo: `收到${user.nickname}的转账`, service_ids: '' })
      deliverTransfer(user.id, receiver.id, amount)
    },
  })
}

/**
 * Keeps this route to group orders: a token that was made out for goods is refused, though
 * readTicket accepts it.
 */
const payGroupOrder = (call: Call, ticket: Ticket) =>
  ticket.kind === 'groups' ? payOrders(call, ticket) : refuse('请在订单中支付')

export const routes: Routes = {
  'POST /v1/rededa.store.order.pay/getpay': (call) =>
    paySummary(call, call.input.text('moduleType') === 'integral' ? 'integral' : 'goods'),
  'POST /v1/rededa.store.order.pay/pay': (call) => payOrders(call, readTicket(call)),

  'POST /v1/vururada/pay/getPay': (call) => paySummary(call, 'groups', 'order_id'),
  'POST /v1/vururada/pay/payment': (call) => payGroupOrder(call, readTicket(call)),

  'GET /v1/rededa.store.order.share/getShareOrder': getShareOrder,
  'POST /v1/rededa.store.order.friendpay/pay': (call) => payOrders(call, readShare(call).ticket, 'friendpay'),

  'POST /v1.rededa.store.order.pay/transfer': transfer,

  /** The response is the picture itself. */
  'POST /v1/qrcode/getQrCode': ({ input }) =>
    new Response(drawCode(input.text('url') || refuse('缺少二维码内容')), { headers: { 'Content-Type': 'image/png' } }),
}
